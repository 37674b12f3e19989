/*
 * Sorts files by path in ordinal order, gives their entries one fixed date and returns the zip as
 * bytes, so neither the order of the input nor the clock changes the result.
 */
using System.IO.Compression;

namespace Brindlemor.Content;

/// <summary>Packs files into a zip whose bytes depend on nothing but them.</summary>
public static class BundleWriter
{
    /// <summary>
    /// The earliest date a zip entry can hold; without it CreateEntry would stamp the current time.
    /// </summary>
    private static readonly DateTimeOffset Date = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static byte[] Pack(IEnumerable<KeyValuePair<string, byte[]>> files)
    {
        var bundle = new MemoryStream();
        using (var zip = new ZipArchive(bundle, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (path, content) in files.OrderBy(file => file.Key, StringComparer.Ordinal))
            {
                // These formats are compressed already.
                bool packed = Path.GetExtension(path) is ".png" or ".ogg";
                var entry = zip.CreateEntry(path, packed ? CompressionLevel.NoCompression : CompressionLevel.Optimal);
                entry.LastWriteTime = Date;
                using var stream = entry.Open();
                stream.Write(content);
            }
        }
        // Disposing the archive writes its central directory, so the bytes are taken only after
        // the block.
        return bundle.ToArray();
    }
}
