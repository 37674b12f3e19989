namespace Brindlemor.Content;

/// <summary>Where the sources of the game's content lie.</summary>
public sealed class ContentSources(string folder)
{
    public string Folder { get; } = Path.GetFullPath(folder);

    public string File(string path) => Path.GetFullPath(path, Folder);

    /// <summary>Reads one of the files. What is wrong with it is told with its name, as the build tells of mistakes in code.</summary>
    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    public static T Read<T>(string path, Func<string, T> read)
    {
        try
        {
            return read(path);
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            throw new InvalidDataException(Problem(path, exception.Message), exception);
        }
    }

    public static string Problem(string path, string text) => $"{path} : error CONTENT: {text}";

    /// <summary>Files by their name without extension, in an order that is the same everywhere.</summary>
    public IReadOnlyList<(string Name, string Path)> Files(string path, string extension) =>
        [.. Directory.GetFiles(File(path), "*" + extension).Select(file => (Name: Path.GetFileNameWithoutExtension(file), Path: file))
            .OrderBy(file => file.Name, StringComparer.Ordinal)];
}
