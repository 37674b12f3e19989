namespace Brindlemor.Content;

/// <summary>Where the sources of the game's content lie.</summary>
public sealed class ContentSources(string folder)
{
    public string Folder { get; } = Path.GetFullPath(folder);

    public string File(string path) => Path.Combine(Folder, path);

    /// <summary>Files by their name without extension, in an order that is the same everywhere.</summary>
    public IReadOnlyList<(string Name, string Path)> Files(string path, string extension) =>
        [.. Directory.GetFiles(File(path), "*" + extension).Select(file => (Name: Path.GetFileNameWithoutExtension(file), Path: file)).OrderBy(file => file.Name, StringComparer.Ordinal)];
}
