using Brindlemor.Game.App;
using Brindlemor.Game.Foundation.Application;

namespace Brindlemor.Tests.Game.Restless;

/// <summary>What a restless player did and what befell him. A full one also has what the game logged, and is kept in artifacts/restless.</summary>
internal sealed class Diary(TestGame game, bool isFull)
{
    private const int Told = 30;

    private readonly List<string> _lines = [];
    private readonly SortedDictionary<string, int> _places = [];

    /// <summary>The last things that happened.</summary>
    public string End => string.Join('\n', _lines.Where(line => line[0] != ' ').TakeLast(Told));

    public void Note(string what)
    {
        lock (_lines) _lines.Add($"{game.Clock.UnixNow % 100_000} {what}");
    }

    public void Note(string place, string deed)
    {
        _places[place] = _places.GetValueOrDefault(place) + 1;
        Note($"{place}: {deed}");
    }

    /// <summary>Notes everything that the game logs from now on.</summary>
    public void Listen()
    {
        if (!isFull) return;
        game.Api.LogEnabled = true;
        ((GameConsole)TavroAppRoot.AppTools!.Console).IsVerbose = true;
        game.Stage.Log.Written += (level, text) =>
        {
            lock (_lines) _lines.Add($"    {level} {text}");
        };
    }

    public void Keep(string name)
    {
        if (!isFull) return;
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "../../../../artifacts/restless")).FullName;
        File.WriteAllLines(Path.Combine(folder, $"{name}.txt"), [.. _lines, .. _places.Select(place => $"{place.Value} times {place.Key}")]);
    }
}
