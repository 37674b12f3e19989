namespace Brindlemor.Engine.Files;

/// <summary>Text files that come with the program. They are asked for by their path in the folder, without extension.</summary>
public sealed class ResourceFolder(string folder)
{
    public static readonly ResourceFolder BuiltIn = new(Path.Combine(AppContext.BaseDirectory, "resources"));

    /// <exception cref="IOException">There is no such file.</exception>
    public string ReadText(string path) => File.ReadAllText(Find(path) ?? throw new FileNotFoundException($"There is no resource '{path}'"));

    private string? Find(string path)
    {
        var parts = path.Split('/');
        // Only names lead on: nothing that climbs out of the folder, and no path of its own.
        if (parts.Any(p => p.Trim(' ', '.') == "" || p.AsSpan().ContainsAny(Path.GetInvalidFileNameChars()) || p.AsSpan().ContainsAny(@"\:"))) return null;

        var place = Path.Combine([folder, .. parts[..^1]]);
        return Directory.Exists(place) ? Directory.EnumerateFiles(place).FirstOrDefault(f => Path.GetFileNameWithoutExtension(f) == parts[^1]) : null;
    }
}
