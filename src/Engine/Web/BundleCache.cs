using System.Collections.Concurrent;
using System.Globalization;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Files;

namespace Brindlemor.Engine.Web;

/// <summary>Keeps the bundles used last on the disk, each under the hash of its content.</summary>
internal sealed class BundleCache(string folder, Log log)
{
    private const string Ending = ".bundle";

    private readonly Lock _lock = new();
    private readonly ConcurrentDictionary<string, bool> _addresses = new();

    /// <exception cref="InvalidDataException">The content is not what it should be.</exception>
    public static void Check(string name, byte[] content, uint crc)
    {
        if (crc != 0 && ManifestBundle.CrcOf(content) != crc) throw new InvalidDataException($"Resource bundle \"{name}\" has a wrong checksum");
    }

    /// <summary>For each bundle that the game asks for two versions are kept: the other one may be that of another server.</summary>
    public void MakeRoom(string address) => _addresses[address] = true;

    public bool Contains(string hash) => File.Exists(PathOf(hash));

    /// <summary>None if it is not there, or no longer whole.</summary>
    public ResourceBundle? Read(string name, string hash, uint crc)
    {
        var path = PathOf(hash);
        if (!File.Exists(path)) return null;
        lock (_lock)
        {
            try
            {
                var content = File.ReadAllBytes(path);
                Check(name, content, crc);
                if (!IsNamedBy(hash, content)) throw new InvalidDataException("Its hash is that of other content");
                File.SetLastWriteTimeUtc(path, TimeProvider.System.GetUtcNow().UtcDateTime);
                return new ResourceBundle(name, content);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                log.Warn($"\"{path}\" is of no use and will be downloaded again: {exception.Message}");
                return null;
            }
        }
    }

    /// <summary>What a server calls by the hash of other content is not kept: all others would get it, too.</summary>
    public void Keep(string name, string hash, byte[] content)
    {
        if (PathOf(hash) is not { } path || !IsNamedBy(hash, content))
        {
            log.Warn($"Resource bundle \"{name}\" is not kept: \"{hash}\" is not the hash of its content");
            return;
        }
        lock (_lock)
        {
            try
            {
                SafeFile.Write(path, content);
                var kept = new DirectoryInfo(folder).GetFiles("*" + Ending).OrderByDescending(file => file.LastWriteTimeUtc);
                foreach (var old in kept.Skip(2 * _addresses.Count)) old.Delete();
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // The game has what it needs; next time it downloads again.
                log.Warn($"\"{path}\" can't be written: {exception.Message}");
            }
        }
    }

    private static bool IsNamedBy(string hash, byte[] content) => ManifestBundle.HashOf(content).Equals(hash, StringComparison.OrdinalIgnoreCase);

    /// <summary>The hash comes from a server: only 128 bits of it become a file name.</summary>
    private string? PathOf(string hash) =>
        hash.Length == 32 && UInt128.TryParse(hash, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var key)
            ? Path.Combine(folder, $"{key:x32}{Ending}")
            : null;
}
