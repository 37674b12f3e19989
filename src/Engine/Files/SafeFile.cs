namespace Brindlemor.Engine.Files;

/// <summary>Files that are whole at any moment, whenever the program or the computer stops.</summary>
public static class SafeFile
{
    /// <summary>Replaces the file in one go; only the player may read it.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;

        var fresh = path + ".new";
        // Who can't open it has no business to delete it: another game may be writing.
        var file = new FileStream(fresh, options);
        try
        {
            using (file)
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
        }
        catch (IOException)
        {
            // On a full disk half a file would take the last room from everything else.
            Discard(fresh);
            throw;
        }
        File.Move(fresh, path, overwrite: true);
    }

    /// <summary>Renames a file that can't be read, so that nothing overwrites it, and tells its new name.</summary>
    public static string SetAside(string path)
    {
        var aside = $"{path}.damaged";
        for (var i = 2; File.Exists(aside); i++) aside = $"{path}.damaged{i}";
        File.Move(path, aside);
        return aside;
    }

    private static void Discard(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Why it could not be written is what the caller has to hear.
        }
    }
}
