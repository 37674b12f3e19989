/*
 * Checks how frames pushed over the main socket become calls on the event handler. The tests open
 * the sockets through the fixture, speak as the server on Lines[0], run frames until enough has
 * been heard, and compare the recorder's lines with what they expect. OpenSockets empties Told at
 * its end, so the counts below start from zero. A table pairs event names and data with the
 * expected text, and the other tests cover damaged frames and a connection that ends under load.
 */
using Xunit;

namespace Brindlemor.Tests.Game.ServerApi;

public sealed class PushedEventTests : ServerApiFixture
{
    /// <summary>What the server sends as data, and what the game must hear of it. Each record has an id of its own.</summary>
    private static readonly (string Name, string Data, string Heard)[] Events =
    [
        ("Disconnect", """{"reason":"disconnect.maintenance"}""", "disconnect.maintenance"),
        ("WorldUpdated", """{"data":{"id":3}}""", "WorldInfo"),
        ("WorldFinished", """{"data":{"player":{"id":7}}}""", "WorldFinishInfo"),
        ("RealmStatisticsUpdated", """{"resources":{"Wood":5}}""", "RealmStatisticsData"),
        ("UsersAddedOrUpdated", """{"users":[{"id":1},{"id":2}]}""", "[1,2]"),
        ("UsersRemoved", """{"users":[1,2]}""", "[1,2]"),
        ("UsersRealmUpdated", """{"users":[{"userId":1}]}""", "[UserRealmInfo]"),
        ("ChatMessageReceived", """{"senderUserId":1,"recipientUserId":2,"createTime":1700000000123,"text":"Hail"}""", "1 2 1700000000123 Hail"),
        ("ChatOnlineStatusUpdated", """{"users":[{"userId":1}]}""", "[UserOnlineStatusInfo]"),
        ("MessagesAddedOrUpdated", """{"messages":[{"id":1}]}""", "[1]"),
        ("BattleResultsAddedOrUpdated", """{"battles":[{"id":1}]}""", "[1]"),
        ("DiplomacyOffersAddedOrUpdated", """{"diplomacyOffers":[{"id":1}]}""", "[1]"),
        ("UnitsAddedOrUpdated", """{"tasks":[{"id":2}],"groups":[{"id":1}]}""", "[1] [2]"),
        ("HeroesAddedOrUpdated", """{"tasks":[{"id":3}],"groups":[{"id":2}],"heroes":[{"id":1}]}""", "[1] [2] [3]"),
        ("TilesUpdated", """{"tiles":[{"id":1}]}""", "[1]"),
        ("TileBuildingsAddedOrUpdated", """{"buildings":[{"id":2}],"tasks":[{"id":1}]}""", "[1] [2]"),
        ("TileBuildingsRemoved", """{"buildings":[1]}""", "[1]"),
        ("MapSignsAddedOrUpdated", """{"mapSigns":[{"id":1}]}""", "[1]"),
        ("BonusChestsAddedOrUpdated", """{"bonusChests":[{"id":1}]}""", "[1]"),
        ("BonusChestsCollected", """{"bonusChests":[{"id":1}]}""", "[1]"),
        ("DailyQuestsAddedOrUpdated", """{"quests":{"quests":[{"id":1}]}}""", "DailyQuestsInfo"),
        ("TileRoadsAddedOrUpdated", """{"tiles":[{"id":2}],"roads":[{"id":1}]}""", "[1] [2]"),
        ("RoutesAddedOrUpdated", """{"tasks":[{"id":1}],"groups":[{"id":2}]}""", "[1] [2]"),
        ("NpcRoutesAddedOrUpdated", """{"tasks":[{"id":1}],"groups":[{"id":2}]}""", "[1] [2]"),
        ("MergesAddedOrUpdated", """{"tasks":[{"id":1}],"groups":[{"id":2}],"heroes":[{"id":3}]}""", "[1] [2] [3]"),
        ("UnmergesAddedOrUpdated", """{"tasks":[{"id":1}],"groups":[{"id":2}],"heroes":[{"id":3}]}""", "[1] [2] [3]"),
        ("CapturesAddedOrUpdated", """{"tasks":[{"id":1}],"groups":[{"id":2}],"tiles":[{"id":3}]}""", "[1] [2] [3]"),
        ("BattlesAddedOrUpdated", """{"tasks":[{"id":1}],"groups":[{"id":2}],"heroes":[{"id":3}],"tiles":[{"id":4}],"buildings":[{"id":5}]}""",
            "[1] [2] [3] [4] [5]"),
    ];

    [Fact]
    public void Every_event_brings_its_records_to_its_own_place()
    {
        OpenSockets();
        // The data is placed in the frame as raw JSON, and the common timestamp 123 must come out
        // as the last argument of the call.
        foreach (var (name, data, _) in Events) Server.Lines[0].Say($$"""{"event":"{{name}}","data":{{data}},"timestamp":123}""");
        Until(() => Told.Count == Events.Length, "all events are heard");
        // The ids reveal swapped arguments. HeroesAddedOrUpdated names its tasks first in the
        // JSON, yet the hero with id 1 must be heard first and the task with id 3 last, which
        // gives [1] [2] [3].
        Assert.Equal(Events.Select(e => $"{e.Name} {e.Heard} 123"), Told);
    }

    [Fact]
    public void Broken_and_unknown_frames_cost_only_themselves()
    {
        OpenSockets();
        // Ten frames must pass without a call, among them an event without data, a name in the
        // wrong case and answers to questions that were not asked. The two intact ones stand last,
        // so hearing them proves that the connection outlived the rest.
        string[] frames =
        [
            "", "null", "[]", "{", "no json",
            """{"event":"TilesUpdated","data":{"tiles":[{"id":""", """{"event":"TilesUpdated"}""", """{"event":"tilesupdated","data":{}}""",
            """{"requestId":"x12"}""", """{"requestId":99,"success":true}""",
            """{"event":"ChatMessageReceived","data":{"text":"\"requestId\":1, and more"},"timestamp":2}""",
            """{"event":"TilesUpdated","data":{"tiles":null}}""",
        ];
        foreach (var frame in frames) Server.Lines[0].Say(frame);
        Until(() => Told.Count == 2, "the intact events are heard");
        // Missing numbers arrive as 0 and a null list as null, shown as a dash. The words
        // "requestId":1 inside the chat text must not make the event pass for an answer.
        Assert.Equal(["""ChatMessageReceived 0 0 0 "requestId":1, and more 2""", "TilesUpdated - 0"], Told);
    }

    [Fact]
    public void A_thousand_events_in_one_frame_are_heard_once_and_in_order()
    {
        OpenSockets();
        // No frame of the game runs while these are sent, so all thousand wait for the single one
        // below.
        for (var i = 0; i < 1000; i++) Server.Lines[0].Say($$"""{"event":"UsersRemoved","data":{"users":[{{i}}]},"timestamp":{{i}}}""");
        // The message is left open and the line cut, so its end never comes and it must not be
        // heard.
        Server.Lines[0].Say("{\"event\":\"UsersRemoved\",\"data\":", whole: false);
        Server.Lines[0].Cut();
        // Waits without running frames, unlike Until, which would hand out the events little by
        // little.
        Assert.True(Patience.Sees(() => !Api.IsConnected));
        Stage.Frame(0.1f);
        // One frame must have delivered the whole backlog in the order of sending, even though the
        // connection is already gone.
        Assert.Equal(Enumerable.Range(0, 1000).Select(i => $"UsersRemoved [{i}] {i}"), Told.Take(1000));
        Until(() => Told.Count > 1000, "the end of the connection is noticed");
        // Exactly one more line may follow: the half message adds nothing, and the loss is told
        // after the events that came before it.
        Assert.Equal(["Disconnected False"], Told.Skip(1000));
    }
}
