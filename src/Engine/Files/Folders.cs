namespace Brindlemor.Engine.Files;

/// <summary>Where a program keeps its files on this computer. A folder is there once something was written to it.</summary>
/// <param name="Data">What must not get lost.</param>
/// <param name="Cache">What can be had again.</param>
/// <param name="Documents">The player's own documents.</param>
public sealed record Folders(string Data, string Cache, string Documents)
{
    /// <summary>The places that this system has for the files of a program of this name.</summary>
    public static Folders Of(string program)
    {
        var data = Path.Combine(Home(Environment.SpecialFolder.LocalApplicationData), program);
        var home = Home(Environment.SpecialFolder.UserProfile);
        var cache = OperatingSystem.IsWindows() ? Path.Combine(data, "Cache")
            : OperatingSystem.IsMacOS() ? Path.Combine(home, "Library", "Caches", program)
            : Path.Combine(Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } folder ? folder : Path.Combine(home, ".cache"), program);
        return new Folders(data, cache, Home(Environment.SpecialFolder.MyDocuments));

        // Accounts without a home have none of these folders.
        static string Home(Environment.SpecialFolder folder) =>
            Environment.GetFolderPath(folder, Environment.SpecialFolderOption.DoNotVerify) is { Length: > 0 } path ? path : Path.GetTempPath();
    }

    /// <summary>All of them below one folder, away from those of the player.</summary>
    public static Folders Below(string folder) =>
        new(Path.Combine(folder, "data"), Path.Combine(folder, "cache"), Path.Combine(folder, "documents"));
}
