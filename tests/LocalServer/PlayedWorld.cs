/*
 * Runs a GameWorld on a test clock and writes down what it pushes. Play and Leave move the clock
 * and then let the world catch up; meanwhile the world raises Pushed, and Hear turns the events it
 * knows into entries of Diary. Callers add their own orders with NoteOrder, stamped by the same
 * clock. An error that the world reports through Failed is thrown on as an exception, so that a
 * test can't pass over it.
 */
using System.Text.Json.Nodes;
using Brindlemor.LocalServer;
using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.World;
using Brindlemor.Tests.GameCommon;

namespace Brindlemor.Tests.LocalServer;

/// <summary>A world without a network, in which hours pass in a moment, and a diary of what its player does and hears.</summary>
internal sealed class PlayedWorld
{
    private readonly TestClock _clock = new();
    private readonly long _start;
    /// <summary>
    /// The highest level noted so far, kept because news of users also come when no level has
    /// changed.
    /// </summary>
    private int _level = 1;

    /// <summary>
    /// The name must be the key of a plan, or First throws. The handlers are attached once the
    /// world is made, so the diary holds nothing from its making.
    /// </summary>
    public PlayedWorld(string name, int seed, string language = "en-US")
    {
        World = WorldMaker.Make(WorldPlan.All.First(plan => plan.Key == name), new ServerClock(_clock), new Random(seed));
        World.Chat.Language = () => language;
        World.Failed += error => throw new InvalidOperationException("The world made a mistake", error);
        World.Pushed += Hear;
        _start = _clock.UnixNow;
    }

    public GameWorld World { get; }

    public List<DiaryEntry> Diary { get; } = [];

    private int Time => (int)(_clock.UnixNow - _start);

    /// <summary>Somebody sits before the screen.</summary>
    public void Play(int seconds)
    {
        // The world catches up after every single second, so an hour takes 3600 rounds. Leave
        // makes one jump of it, and the world can tell the two apart through IsLate.
        for (var i = 0; i < seconds; i++) Leave(1);
    }

    /// <summary>The game is closed, and opened again so much later.</summary>
    public void Leave(int seconds)
    {
        // The clock must move first, as CatchUp has nothing to make up for otherwise.
        _clock.Advance(seconds);
        World.CatchUp();
    }

    public void NoteOrder(string text) => Diary.Add(new DiaryEntry(Time, "", text, IsOrder: true));

    private void Note(string text) => Diary.Add(new DiaryEntry(Time, "", text));

    /// <summary>
    /// Writes a line only if the writer is found among the neighbors. Words of others leave no
    /// entry.
    /// </summary>
    private void NoteLine(JsonNode writer, string deed, JsonNode line)
    {
        if (World.Neighbors.Find((int)writer) is { } ruler) Diary.Add(new DiaryEntry(Time, ruler.Name, $"{deed}“{line}”"));
    }

    /// <summary>
    /// Names that the switch doesn't list are passed over, and the text is parsed only in the
    /// branches that need it.
    /// </summary>
    private void Hear(string name, byte[] text)
    {
        // Of what passed while nobody played only letters are left.
        if (World.IsLate && name != "MessagesAddedOrUpdated") return;
        switch (name)
        {
            case "ChatMessageReceived":
                NoteLine(Read()["senderUserId"]!, "", Read()["text"]!);
                break;
            case "MessagesAddedOrUpdated":
                foreach (var letter in Read()["messages"]!.AsArray()) NoteLine(letter!["senderUserId"]!, "writes ", letter["text"]!);
                break;
            case "MapSignsAddedOrUpdated":
                // A sign may come without a text, and then there is nothing to quote.
                foreach (var sign in Read()["mapSigns"]!.AsArray().Where(sign => sign!["text"] != null))
                    NoteLine(sign!["ownerUserId"]!, "leaves a sign: ", sign["text"]!);
                break;
            case "BattleResultsAddedOrUpdated":
                var report = Read()["battles"]![0]!;
                Note($"battle: {GetName(report["attackerUserId"]!)} against {GetName(report["defenderUserId"]!)}, {report["result"]!["status"]}");
                break;
            case "TileBuildingsAddedOrUpdated":
                // News without tasks count as an empty list. Of the finished works only those on
                // the player's land are noted, since neighbors build too.
                foreach (var work in Read()["tasks"]?.AsArray().Where(work => (string?)work!["status"] == "Complete") ?? [])
                {
                    var place = work!["position"]!;
                    if (World.Land[new((int)place["x"]!, (int)place["y"]!)].UserId == GameWorld.PlayerId) Note($"{work["type"]} {work["level"]} stands");
                }
                break;
            case "CapturesAddedOrUpdated":
                Note("new land");
                break;
            case "BonusChestsCollected":
                Note("a chest is found");
                break;
            // The guard compares with the last noted level, so each rise is written once. A jump
            // from 2 to 4 gives a single entry, for 4.
            case "UsersAddedOrUpdated" when World.Player.Level.Level > _level:
                _level = World.Player.Level.Level;
                Note($"level {_level}");
                break;
        }

        JsonNode Read() => JsonNode.Parse(text)!["data"]!;
    }

    /// <summary>
    /// An id that belongs neither to the player nor to a known user is written as bandits.
    /// </summary>
    private string GetName(JsonNode id) => (int)id == GameWorld.PlayerId ? "the player" : World.Users.Find((int)id)?.Name ?? "bandits";
}

/// <summary>Something that happened, counted in seconds from the beginning of the world.</summary>
/// <param name="Speaker">The neighbor whose words these are.</param>
internal sealed record DiaryEntry(int Time, string Speaker, string Text, bool IsOrder = false)
{
    /// <summary>
    /// Hours are padded to three places and minutes to two digits, with seconds cut off: 3725 is
    /// written as "  1:02".
    /// </summary>
    public override string ToString() => $"{Time / 3600,3}:{Time / 60 % 60:00} {(IsOrder ? "> " : "")}{Speaker} {Text}";
}
