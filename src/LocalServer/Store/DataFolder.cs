using System.Net;
using Brindlemor.LocalServer.Rules;

namespace Brindlemor.LocalServer.Store;

/// <summary>
/// The folder in which the player and the worlds are kept, a file each. A new file replaces an old one only when it is whole, so that
/// a program may end at any moment, and the old one stays beside it, in case the disk forgets a letter.
/// </summary>
internal sealed class DataFolder(string folder, Func<string> language, Action<Exception> failed) : IDisposable
{
    /// <summary>How Linux, macOS and Windows say that somebody else has a file.</summary>
    private static readonly int[] Taken = [11, 35, unchecked((int)0x80070020)];

    /// <summary>Follows the name of the copy before the last one.</summary>
    private const string Earlier = ".before";

    /// <summary>A virus scanner or a backup that reads a file keeps others from it for a moment. After so many failures it is something else.</summary>
    private const int MostFailures = 3;

    private readonly FileStream _lock = Lock(folder, language);

    /// <summary>What is still to be written, in this order; a file without a text is to go.</summary>
    private readonly OrderedDictionary<string, byte[]?> _waiting = [];

    private int _failures;

    /// <summary>Whether nothing can be written any more.</summary>
    public bool IsFull => _failures >= MostFailures;

    /// <summary>Why the last attempt to write has failed.</summary>
    public Exception? Trouble { get; private set; }

    public bool Holds(string name)
    {
        lock (_waiting)
        {
            if (_waiting.TryGetValue(name, out var text)) return text != null;
        }
        return Find(name) != null;
    }

    /// <summary>Gives what was kept under another name in earlier versions its own.</summary>
    public void Adopt(string oldName, string name)
    {
        if (Holds(oldName) && !Holds(name)) File.Move(GetPath(oldName), GetPath(name));
    }

    /// <summary>The file goes when all that was taken before has been written: a world is not lost before its rewards are safe.</summary>
    public void Remove(string name) => Put(name, null);

    /// <summary>None when nothing has been kept under this name.</summary>
    /// <exception cref="IOException">The disk can't be read. What is on it may still be whole.</exception>
    public byte[]? Read(string name) => Holds(name) && Find(name) is { } path ? File.ReadAllBytes(path) : null;

    /// <summary>
    /// Takes into use what was kept under a name. Whatever fails with that would fail at every start, so then the copy before it serves,
    /// or something new, and the file is put aside.
    /// </summary>
    /// <param name="name">The name.</param>
    /// <param name="use">Reads the text, and does with it what can't wait until somebody plays.</param>
    /// <param name="make">Makes what begins anew.</param>
    /// <param name="loss">What was put aside.</param>
    /// <exception cref="InvalidDataException">The program is at fault, and not the files. They are where they were.</exception>
    /// <inheritdoc cref="Read"/>
    public T Open<T>(string name, Func<byte[], T> use, Func<T> make, out Loss loss)
        where T : class
    {
        List<string> unreadable = [];
        T? kept = null;
        foreach (var path in Holds(name) ? FindAll(name) : [])
        {
            var text = File.ReadAllBytes(path);
            try
            {
                kept = use(text);
                break;
            }
            catch (Exception error)
            {
                // What it was matters to nobody who plays, but to those who want to look. The program may be at fault, too.
                failed(new InvalidDataException($"{path} can't be used", error));
                unreadable.Add(path);
            }
        }

        var result = kept ?? Make(make);
        foreach (var path in unreadable) File.Move(path, GetPath($"{name}-unreadable-{Path.GetRandomFileName()[..8]}"));
        loss = unreadable.Count == 0 ? Loss.Nothing : kept != null ? Loss.Moments : Loss.Everything;
        return result;
    }

    /// <summary>Takes a text that <see cref="Write"/> will write: nobody waits for the disk while the worlds stand still.</summary>
    public void Keep(string name, byte[] text) => Put(name, text);

    /// <summary>Writes all that was taken, and tells whether that went well. What can't be written goes on waiting.</summary>
    public bool Write()
    {
        lock (_lock)
        {
            try
            {
                WriteAll();
                _failures = 0;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                _failures++;
                Trouble = error;
            }
            return _failures == 0;
        }
    }

    /// <summary>Nobody reads it here, but it is not lost.</summary>
    public void KeepFeedback(string text)
    {
        Directory.CreateDirectory(folder);
        using var file = new StreamWriter(OpenForPlayer(Path.Combine(folder, "Feedback.txt"), FileMode.Append));
        file.WriteLine(WebUtility.UrlDecode(text));
    }

    public void Dispose() => _lock.Dispose();

    /// <summary>Two programs that play one world would each overwrite what happens in the other.</summary>
    private static FileStream Lock(string folder, Func<string> language)
    {
        Directory.CreateDirectory(folder);
        try
        {
            return new FileStream(Path.Combine(folder, "world.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error) when (Taken.Contains(error.HResult))
        {
            throw new IOException(Translation.Of(language()).IsPlayed.Replace("{0}", folder, StringComparison.Ordinal), error);
        }
    }

    private T Make<T>(Func<T> make)
    {
        try
        {
            return make();
        }
        catch (Exception error)
        {
            var reason = error.GetBaseException().Message;
            throw new InvalidDataException(Translation.Of(language()).IsFaulty.Replace("{0}", reason, StringComparison.Ordinal), error);
        }
    }

    /// <summary>Other accounts of the computer have no business here. On Windows the folder keeps them out.</summary>
    private static FileStream OpenForPlayer(string path, FileMode mode)
    {
        var options = new FileStreamOptions { Mode = mode, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new FileStream(path, options);
    }

    private static void Write(string path, byte[] text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var next = $"{path}.new";
        var file = OpenForPlayer(next, FileMode.Create);
        try
        {
            using (file)
            {
                file.Write(text);
                file.Flush(flushToDisk: true);
            }
        }
        catch (IOException)
        {
            // On a full disk half a world would take the last room from everything else, the player's own file included.
            File.Delete(next);
            throw;
        }
        if (File.Exists(path)) File.Move(path, path + Earlier, overwrite: true);
        File.Move(next, path, overwrite: true);
    }

    private void WriteAll()
    {
        KeyValuePair<string, byte[]?>[] all;
        lock (_waiting) all = [.. _waiting];
        foreach (var (name, text) in all)
        {
            if (text == null)
            {
                File.Delete(GetPath(name) + Earlier);
                File.Delete(GetPath(name));
            }
            else Write(GetPath(name), text);
            lock (_waiting)
            {
                if (_waiting.TryGetValue(name, out var last) && last == text) _waiting.Remove(name);
            }
        }
    }

    private void Put(string name, byte[]? text)
    {
        lock (_waiting)
        {
            _waiting.Remove(name);
            _waiting.Add(name, text);
        }
    }

    /// <summary>The last copy, or the one before it where the program ended between the two.</summary>
    private string? Find(string name) => FindAll(name).FirstOrDefault();

    private IEnumerable<string> FindAll(string name) => new[] { GetPath(name), GetPath(name) + Earlier }.Where(File.Exists);

    private string GetPath(string name) => Path.Combine(folder, $"{name}.json");
}

/// <summary>How much of what was kept could not be read.</summary>
internal enum Loss
{
    Nothing,

    /// <summary>The copy before the last one serves.</summary>
    Moments,
    Everything,
}
