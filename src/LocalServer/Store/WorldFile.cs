using System.Net;
using System.Text.Json;
using Brindlemor.LocalServer.World;
using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.LocalServer.Store;

/// <summary>
/// The file in which the world is kept. A new one replaces it only when it is whole, so that a program may end at any moment.
/// </summary>
internal sealed class WorldFile(string folder) : IDisposable
{
    private readonly FileStream _lock = Lock(folder);
    private readonly string _path = Path.Combine(folder, "world.json");

    /// <summary>None when no world has been kept, or when it can't be read: then it is put aside.</summary>
    public WorldState? Load(out bool isLost)
    {
        isLost = false;
        if (!File.Exists(_path)) return null;
        try
        {
            var text = File.ReadAllBytes(_path);
            if (new JsonData(text).Read("format", JsonKinds.Int) == WorldState.CurrentFormat
                && WorldFormat.State.Parse(text) is { Users.Count: > 0, Terrain.Length: Land.Side * Land.Side } state)
            {
                return state;
            }
        }
        catch (Exception error) when (error is JsonException or ArgumentException or FormatException or IOException)
        {
            // What it was matters to nobody who plays: the file stays for those who want to look.
        }
        isLost = true;
        File.Move(_path, Path.Combine(folder, $"world-unreadable-{Path.GetRandomFileName()[..8]}.json"));
        return null;
    }

    public void Save(byte[] text)
    {
        Directory.CreateDirectory(folder);
        var next = $"{_path}.new";
        using (var file = File.Create(next))
        {
            file.Write(text);
            file.Flush(flushToDisk: true);
        }
        File.Move(next, _path, overwrite: true);
    }

    /// <summary>Nobody reads it here, but it is not lost.</summary>
    public void KeepFeedback(string text)
    {
        Directory.CreateDirectory(folder);
        File.AppendAllText(Path.Combine(folder, "Feedback.txt"), WebUtility.UrlDecode(text) + Environment.NewLine);
    }

    public void Dispose() => _lock.Dispose();

    /// <summary>Two programs that play one world would each overwrite what happens in the other.</summary>
    private static FileStream Lock(string folder)
    {
        Directory.CreateDirectory(folder);
        try
        {
            return new FileStream(Path.Combine(folder, "world.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error)
        {
            throw new IOException($"The world in \"{folder}\" is being played already.", error);
        }
    }
}
