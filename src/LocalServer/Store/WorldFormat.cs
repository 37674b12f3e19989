/*
 * Maps a WorldState to JSON and back through tables of field names and kinds, so that one entry
 * serves both directions. State is the root table and draws on the small ones above it and on
 * those of other topics. Dictionaries are written as plain lists of their values, and reading puts
 * the items back under their keys. Read parses with State and then adapts the result in memory:
 * amounts follow the present order of resource kinds, unit levels are at least 1, and talk with
 * users who aren't there is dropped.
 */
using Brindlemor.LocalServer.World;
using Brindlemor.LocalServer.World.Society;
using Brindlemor.LocalServer.World.War;
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Store;

/// <summary>How a world is written down: like everything that is sent, and with what the servers alone know.</summary>
internal static class WorldFormat
{
    /// <summary>
    /// Holds the place of a name that is no kind now, so that the positions after it still match
    /// the amounts in the yields.
    /// </summary>
    private const ResourceTypeId Unknown = (ResourceTypeId)(-1);

    /// <summary>The order in worlds that don't name one.</summary>
    private static readonly ResourceTypeId[] FirstResources =
    [
        ResourceTypeId.Quilcoins, ResourceTypeId.Quilnite, ResourceTypeId.Stone, ResourceTypeId.Wood, ResourceTypeId.Bread, ResourceTypeId.Board,
        ResourceTypeId.Meat, ResourceTypeId.Ale, ResourceTypeId.Fur, ResourceTypeId.Ore, ResourceTypeId.Iron,
    ];

    /// <summary>
    /// The amounts carry no names: their positions mean something only together with the
    /// "resources" list of the same world.
    /// </summary>
    private static readonly RecordFormat<BuildingYield> Yield = new()
    {
        { "buildingId", Int },
        { "amounts", Long.Array()! },
    };

    /// <summary>
    /// Kept by march. Camps looks through the targets too, and doesn't let a gang wander off from
    /// one of them.
    /// </summary>
    private static readonly RecordFormat<AttackOrder> Attack = new()
    {
        { "marchId", Int },
        { "targets", Cell.Array()! },
    };

    private static readonly RecordFormat<RaidOrder> Raid = new()
    {
        { "groupId", Int },
        { "target", Cell },
    };

    /// <summary>
    /// A status whose name isn't known falls back to Undefined, so that it doesn't cost the whole
    /// world.
    /// </summary>
    private static readonly RecordFormat<BattleOutcome> Outcome = new()
    {
        { "battleId", Int },
        { "status", NameOr(BattleResultStatusId.Undefined) },
        { "attackerLosses", Float },
        { "defenderLosses", Float },
    };

    private static readonly RecordFormat<Grudge> Grudge = new()
    {
        { "userId", Int },
        { "end", Long },
        { "offences", Int },
    };

    private static readonly RecordFormat<Plea> Plea = new()
    {
        { "userId", Int },
        { "foeId", Int },
        { "lastFoeId", Int },
        { "age", Long },
    };

    /// <summary>
    /// The stamp is in milliseconds, unlike the world's clock in seconds: a skip of 5 seconds back
    /// moves it by 5000.
    /// </summary>
    private static readonly RecordFormat<ChatLine> Talk = new()
    {
        { "senderId", Int },
        { "recipientId", Int },
        { "stamp", Long },
        { "text", PlainText },
    };

    private static readonly RecordFormat<PlannedLine> Plan = new()
    {
        { "age", Long },
        { "userId", Int },
        { "text", PlainText },
    };

    /// <summary>
    /// Said is a dictionary from text to age. It is written as a list of pairs, so that no spoken
    /// text has to serve as a field name.
    /// </summary>
    private static readonly RecordFormat<SaidLine> Line = new()
    {
        { "text", PlainText },
        { "age", Long },
    };

    /// <summary>Of all that is written the time alone.</summary>
    public static readonly RecordFormat<WorldState> Clock = new() { { "now", Long } };

    /// <summary>
    /// Static fields are set in the order of the text, so this one must stay below the tables it
    /// names, or it would take them in as null. The order of users matters as well, since the first
    /// is the player. An id that comes twice among the yields, orders, outcomes or grudges makes
    /// Add throw, while in "said" the later line wins.
    /// </summary>
    public static readonly RecordFormat<WorldState> State = new()
    {
        { "format", Int },
        { "startTime", Long },
        { "now", Long },
        { "lastId", Int },
        { "terrain", PlainText },
        { "users", UserFormats.User, (state, user) => state.Users.Add(user), state => state.Users },
        { "stock", Resources },
        { "resources", NameOr(Unknown).Array() },
        { "yields", Yield, (state, item) => state.Yields.Add(item.BuildingId, item), state => state.Yields.Values },
        { state => state.Map, MapFormats.TileMap },
        { state => state.Armies, ArmyFormats.Units },
        { state => state.Tasks, TaskFormats.Tasks },
        { "attackOrders", Attack, (state, order) => state.AttackOrders.Add(order.MarchId, order), state => state.AttackOrders.Values },
        { "raidOrders", Raid, (state, order) => state.RaidOrders.Add(order.GroupId, order), state => state.RaidOrders.Values },
        { "outcomes", Outcome, (state, outcome) => state.Outcomes.Add(outcome.BattleId, outcome), state => state.Outcomes.Values },
        { "messages", SocialFormats.Message, (state, letter) => state.Messages.Add(letter), state => state.Messages },
        { "reports", SocialFormats.BattleReport, (state, report) => state.Reports.Add(report), state => state.Reports },
        { "offers", SocialFormats.DiplomacyOffer, (state, offer) => state.Offers.Add(offer), state => state.Offers },
        { "marketOffers", EconomyFormats.MarketOffer, (state, offer) => state.MarketOffers.Add(offer), state => state.MarketOffers },
        { "quests", EconomyFormats.Quests! },
        { "dayLead", Long },
        { "questDay", Long },
        { "giftDay", Long },
        { "relivedDay", Long },
        { "workerId", PlainText },
        { "workerUntil", Long },
        { "isWorkerOnSale", Flag },
        { "grudges", Grudge, (state, grudge) => state.Grudges.Add(grudge.UserId, grudge), state => state.Grudges.Values },
        { "pleas", Plea, (state, plea) => state.Pleas.Add(plea), state => state.Pleas },
        { "nextRuin", Long },
        {
            "said", Line, (state, line) => state.Said[line.Text] = line.Age,
            state => state.Said.Select(pair => new SaidLine { Text = pair.Key, Age = pair.Value })
        },
        { "plans", Plan, (state, line) => state.Plans.Add(line), state => state.Plans },
        { "talk", Talk, (state, line) => state.Talk.Add(line), state => state.Talk },
        { "muted", Int.Array()! },
        { "isVisited", FlagOr(true) },
        { "isLeft", Flag },
        { "isFinished", Flag },
        { "taughtXp", Int },
        { "taughtRating", Int },
        { "loss", NameOr(Loss.Nothing) },
    };

    /// <summary>Reads a world, and lets it know the kinds that have come since it was kept.</summary>
    public static WorldState? Read(byte[] text)
    {
        if (State.Parse(text) is not { } state) return null;
        // GetValues sorts by number, so a new kind with a low number shifts all that follow it.
        var (old, now) = (state.Resources ?? FirstResources, Enum.GetValues<ResourceTypeId>());
        // In a world without a list Wood is at 3, so its amount comes from position 3, wherever
        // Wood stands now. A kind that the old list lacks is asked for at -1, which At has to
        // bear. The new array is complete before it replaces the one it is read from.
        foreach (var yield in state.Yields.Values) yield.Amounts = Array.ConvertAll(now, type => yield.Amounts.At(Array.IndexOf(old, type)));
        // The names must change along with the amounts. Otherwise the next reading would sort
        // amounts by an order they no longer have.
        state.Resources = now;
        // Soldiers of a new kind begin as all others did.
        foreach (var realm in state.Users.Select(user => user.RealmInfo).OfType<UserRealmInfo>())
            realm.UnitLevels = realm.UnitLevels?.Select(level => Math.Max(level, 1)).ToArray();
        // Earlier versions kept the talk with rulers who had left the world.
        state.Talk.RemoveAll(line => !IsThere(line.SenderId) || !IsThere(line.RecipientId));
        return state;

        // Goes through the users for each call. One missing side is enough for a line of talk to
        // go.
        bool IsThere(int userId) => state.Users.Exists(user => user.Id == userId);
    }
}

/// <summary>A line of a neighbor's, as it is written down.</summary>
internal sealed class SaidLine
{
    /// <summary>
    /// Becomes the key in Said, so it must not be null.
    /// </summary>
    public string Text { get; set; } = "";
    public long Age { get; set; }
}
