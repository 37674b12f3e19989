/*
 * Opens a zip from a byte array, checks its whole listing before anything is unpacked, and then
 * serves single files by path. The constructor fills the table of entries, which stays unchanged
 * afterwards, so lookups need no lock; only unpacking takes it. Catalogues and atlases go through
 * Read as well, then on to their JSON readers. Damaged content surfaces as InvalidDataException
 * naming the bundle.
 */
using System.Collections.ObjectModel;
using System.IO.Compression;

namespace Brindlemor.Engine.Bundles;

/// <summary>
/// An opened resource bundle: a zip held in memory whose files are unpacked when asked for. Any thread may read.
/// </summary>
public sealed class ResourceBundle : IDisposable
{
    public const string CataloguesFolder = "catalogues/";
    public const string ModelsFolder = "models/";
    public const string PicturesFolder = "pictures/";
    public const string PortraitsFolder = "portraits/";
    public const string SoundsFolder = "sounds/";

    private const int MaximalFiles = 20_000;
    /// <summary>
    /// Sizes are in unpacked bytes: 64 MiB a file, 512 MiB together, so eight files of full size
    /// just fit.
    /// </summary>
    private const long MaximalFileSize = 64L << 20;
    private const long MaximalSize = 512L << 20;

    private readonly Dictionary<string, ZipArchiveEntry> _entries = [];
    private readonly ZipArchive _archive;
    private readonly Lock _lock = new();

    /// <exception cref="InvalidDataException">The content is damaged, too large, or names a file outside of it.</exception>
    public ResourceBundle(string name, byte[] content)
    {
        Name = name;
        try
        {
            // The stream works on the caller's array without copying it, so the array must not
            // change while the bundle is in use.
            _archive = new ZipArchive(new MemoryStream(content, writable: false));
            CheckAndList(_archive.Entries);
        }
        catch (InvalidDataException e)
        {
            // Still null when the ZipArchive constructor itself threw; set when the listing was
            // refused.
            _archive?.Dispose();
            throw new InvalidDataException($"Resource bundle \"{name}\" can't be opened: {e.Message}", e);
        }
    }

    public string Name { get; }

    /// <summary>Where a bundle keeps the model of this name.</summary>
    public static string PathOfModel(string name) => $"{ModelsFolder}{name}.model";

    public IReadOnlyCollection<string> Files => _entries.Keys;

    public bool Contains(string path) => _entries.ContainsKey(path);

    /// <exception cref="InvalidDataException">There is no such file, or it is damaged.</exception>
    public byte[] Read(string path)
    {
        if (!_entries.TryGetValue(path, out var entry)) throw new InvalidDataException($"Resource bundle \"{Name}\" has no \"{path}\"");

        try
        {
            // Length is what the zip's directory states, already limited by CheckAndList. If the
            // data ends sooner, ReadExactly throws EndOfStreamException, which is reported as
            // damage below.
            var content = new byte[entry.Length];
            // All entries read from the archive's one stream, whose position two threads would
            // otherwise move under each other.
            lock (_lock)
            {
                using var file = entry.Open();
                file.ReadExactly(content);
            }
            return ManifestBundle.CrcOf(content) == entry.Crc32 ? content : throw new InvalidDataException("wrong checksum");
        }
        catch (Exception e) when (e is InvalidDataException or EndOfStreamException)
        {
            throw new InvalidDataException($"\"{path}\" in resource bundle \"{Name}\" is damaged: {e.Message}", e);
        }
    }

    public Catalogue ReadCatalogue(string holder)
    {
        var path = $"{CataloguesFolder}{holder}.json";
        return Catalogue.Read($"\"{path}\" in resource bundle \"{Name}\"", Read(path));
    }

    public AtlasFile ReadAtlas(string path) => AtlasFile.Read($"\"{path}\" in resource bundle \"{Name}\"", Read(path));

    public void Dispose() => _archive.Dispose();

    private void CheckAndList(ReadOnlyCollection<ZipArchiveEntry> entries)
    {
        if (entries.Count > MaximalFiles) throw new InvalidDataException($"it holds {entries.Count} files");

        var size = 0L;
        foreach (var entry in entries)
        {
            var path = entry.FullName;
            // Empty parts are refused too, so "models//a" fails, and so does a folder entry such
            // as "models/", whose last part is empty.
            if (path.StartsWith('/') || path.Contains('\\') || path.Contains(':') || path.Split('/').Any(part => part is "" or "." or ".."))
                throw new InvalidDataException($"\"{path}\" is no path inside a bundle");
            // The sum grows only after the file passed its own limit, and it is compared with each
            // file added, so the message names the one that went over.
            if (entry.Length > MaximalFileSize || (size += entry.Length) > MaximalSize) throw new InvalidDataException($"it is too large, from \"{path}\" on");
            if (!_entries.TryAdd(path, entry)) throw new InvalidDataException($"it holds \"{path}\" twice");
        }
    }
}
