using System.Collections.Concurrent;

namespace Brindlemor.Engine.Text;

/// <summary>
/// The fonts of the system, for scripts and emoji that the game's own lacks. Nobody looks for them before the first such character is
/// to be shown, and no frame waits: it comes when it is found.
/// </summary>
internal static class SystemFonts
{
    private const int Smile = 0x1F600;

    /// <summary>Beginnings of the names of those that know much and look plain, the best first. They are tried before all others.</summary>
    private static readonly string[] Preferred =
    [
        "NotoColorEmoji", "Apple Color Emoji", "seguiemj", "NotoSans-Regular", "NotoSansCJK-Regular", "DejaVuSans.ttf", "segoeui.ttf", "arial.ttf",
        "Arial Unicode", "ArialHB", "GeezaPro", "YuGothM", "YuGothR", "meiryo.ttc", "msgothic", "Hiragino Sans", "PingFang", "msyh.ttc", "malgun.ttf",
        "seguisym", "Apple Symbols",
    ];

    private static readonly string[] Fancy =
        ["Bold", "Black", "Light", "Thin", "Medium", "Italic", "Oblique", "Condensed", "Serif", "Mono", "Looped", "Nastaliq", "Kufi"];

    private static readonly ConcurrentDictionary<int, Font?> Known = [];
    private static readonly HashSet<int> Asked = [];
    private static readonly Queue<int> Waiting = [];
    private static readonly List<(FontFile File, Font Font)> Opened = [];
    private static string[]? _files;
    private static bool _isSearching;
    private static volatile int _searches;

    /// <summary>Grows when a search has ended. Texts that waited for it are laid out anew.</summary>
    public static int Searches => _searches;

    /// <summary>The font for a character; none when there is none, or none yet.</summary>
    public static Font? Find(int character, ref bool isWaiting)
    {
        if (Known.TryGetValue(character, out var font)) return font;
        isWaiting = true;
        lock (Asked)
        {
            if (!Asked.Add(character)) return null;
            Waiting.Enqueue(character);
            if (_isSearching) return null;
            _isSearching = true;
        }
        ThreadPool.QueueUserWorkItem(static _ => Search());
        return null;
    }

    private static void Search()
    {
        while (true)
        {
            int character;
            lock (Asked)
            {
                _isSearching = Waiting.TryDequeue(out character);
                if (!_isSearching) break;
            }
            Known[character] = Search(character);
        }
        Interlocked.Increment(ref _searches);
    }

    private static Font? Search(int character)
    {
        if (_files == null)
        {
            _files = ListFonts();
            // Opened first: other fonts have some of the emoji, too, without colours.
            Search(Smile);
        }
        if (Opened.Find(opened => Holds(opened.Font, character)).Font is { } known) return known;
        foreach (var path in _files)
        {
            if (Opened.Exists(opened => opened.Font.Name == path)) continue;
            FontFile? file = null;
            try
            {
                file = new FontFile(path);
                if (file.Open(character) is { } font)
                {
                    Opened.Add((file, font));
                    return font;
                }
            }
            catch (Exception)
            {
                // One font that can't be read: there are others.
            }
            file?.Dispose();
        }
        return null;
    }

    /// <summary>A font may turn out to be damaged only after it was opened.</summary>
    private static bool Holds(Font font, int character)
    {
        try
        {
            return font.GlyphOf(character) != 0;
        }
        catch (Exception)
        {
            return false;
        }
    }

    private static string[] Folders()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        if (OperatingSystem.IsWindows())
        {
            var own = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData);
            return [Environment.GetFolderPath(Environment.SpecialFolder.Fonts), Path.Combine(own, "Microsoft", "Windows", "Fonts")];
        }
        if (OperatingSystem.IsMacOS()) return ["/System/Library/Fonts", "/Library/Fonts", Path.Combine(home, "Library", "Fonts")];
        return ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(home, ".local", "share", "fonts"), Path.Combine(home, ".fonts")];
    }

    private static string[] ListFonts()
    {
        var deep = new EnumerationOptions { RecurseSubdirectories = true, MaxRecursionDepth = 5, MatchCasing = MatchCasing.CaseInsensitive };
        try
        {
            return [.. Folders().Where(Directory.Exists).SelectMany(folder => Directory.EnumerateFiles(folder, "*.?t?", deep)).Where(IsFont).OrderBy(RankOf)];
        }
        catch (IOException)
        {
            return [];
        }

        static bool IsFont(string path) => Path.GetExtension(path).ToUpperInvariant() is ".TTF" or ".OTF" or ".TTC";
    }

    private static int RankOf(string path)
    {
        var name = Path.GetFileName(path);
        var place = Array.FindIndex(Preferred, each => name.StartsWith(each, StringComparison.OrdinalIgnoreCase));
        return place >= 0 ? place : Preferred.Length + Fancy.Count(word => name.Contains(word, StringComparison.OrdinalIgnoreCase));
    }
}
