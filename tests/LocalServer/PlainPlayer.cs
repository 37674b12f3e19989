/*
 * Plays one turn for user 1 at each call of PlayAsync. A turn first fetches the map view and the
 * statistics into fields, then collects what is stored, gives at most one building order and asks
 * for at most one soldier. These steps and the public helpers read the same fields, so GetLimit
 * and ToString need a finished PlayAsync before them. Prices, limits and deposits come from the
 * rules handed to the constructor, looked up by type name.
 */
using System.Text.Json.Nodes;

namespace Brindlemor.Tests.LocalServer;

/// <summary>Always takes the cheapest thing there is, and reads the rules and the map as they come.</summary>
internal sealed class PlainPlayer(ServerClient client, JsonNode rules)
{
    /// <summary>
    /// Types that BuildAsync doesn't create on free land. Those that stand already are still
    /// upgraded like the others.
    /// </summary>
    private static readonly string[] NeverBuilt = ["NeutralCamp", "Palace", "Academy"];

    private const int BuildersBread = 100;

    private readonly JsonObject _types = rules["buildingEstimations"]!["typeEstimations"]!.AsObject();
    private readonly JsonObject _lands = rules["tileEstimations"]!["typeEstimations"]!.AsObject();
    private JsonNode _view = new JsonObject();
    private JsonNode _figures = new JsonObject();
    private JsonNode[] _own = [];

    /// <summary>Buildings that were ordered here and stand.</summary>
    public int Finished { get; private set; }

    /// <summary>
    /// Set by BuildAsync in each turn: true when at least one order that the rules allow can't be
    /// paid from the stock, even if no builder is free anyway.
    /// </summary>
    public bool IsSomethingTooDear { get; private set; }

    /// <summary>
    /// Throws while _own is empty, which it is until the first PlayAsync has read the map.
    /// </summary>
    private int Palace => (int)_own.First(building => (string?)building["type"] == "Palace")["level"]!;

    /// <summary>
    /// The table counts from zero while palace levels count from one, so a palace of level 3 reads
    /// entry 2.
    /// </summary>
    public int GetLimit(string type) => (int)_types[type]!["maxCountTable"]![Palace - 1]!;

    public async ValueTask PlayAsync()
    {
        _view = await client.LookAsync();
        _figures = await client.OrderAsync("/game/realm/get-statistics");
        // Buildings name only their tile, so ownership is found through the land: first the cells
        // of user 1 by id, then the buildings that stand on them.
        var cells = _view["tiles"]!.AsArray().Where(cell => (int)cell!["userId"]! == 1).ToDictionary(cell => (int)cell!["id"]!, cell => cell!);
        _own = [.. _view["buildings"]!.AsArray().Where(building => cells.ContainsKey((int)building!["tileId"]!))!];
        Finished = _own.Count(building => (int)building["level"]! > 0) - 3;

        // The figures aren't fetched again between these steps. What is collected here can be
        // spent only in the next turn.
        await CollectAsync();
        await BuildAsync(cells);
        await TrainAsync();
    }

    public override string ToString()
    {
        var stock = string.Join(' ', _figures["resources"]!.AsObject().Select(entry => $"{entry.Key} {entry.Value}"));
        var buildings = string.Join(' ', _own.Select(building => $"{building["type"]}{building["level"]}"));
        return $"{buildings}; soldiers {_figures["limits"]!["unitLimits"]!["value"]}/{_figures["limits"]!["unitLimits"]!["maxValue"]}; {stock}";
    }

    private async ValueTask CollectAsync()
    {
        if (_figures["storage"]!.AsArray() is { Count: > 0 } storage)
            await client.OrderAsync("/game/user-balance/collect-resources", $$"""{"buildings":{{storage.ToJsonString()}}}""");
    }

    private async ValueTask BuildAsync(Dictionary<int, JsonNode> cells)
    {
        // A building site counts as taken, because _own holds buildings of level 0 too.
        var free = cells.Values.Where(cell => !_own.Any(building => (int)building["tileId"]! == (int)cell["id"]!)).ToArray();
        var busy = _view["constructions"]!.AsArray().Select(task => (int)task!["buildingId"]!).ToHashSet();
        List<(int Price, JsonNode Costs, string Path, string Arguments)> orders = [];
        foreach (var (type, table) in _types.Where(pair => !NeverBuilt.Contains(pair.Key)))
        {
            var place = free.FirstOrDefault(cell => Fits(table!, (string)cell["type"]!));
            if (place != null && _own.Count(building => (string?)building["type"] == type) < GetLimit(type))
                Add(table!["levelEstimations"]![0]!, "create", $$"""{"tileId":{{place["id"]}},"type":"{{type}}"}""");
        }
        // Rows count from zero and row 0 is the price of creating, so a building of level 3 pays
        // row 3 to reach level 4. Nothing but the palace may rise above the palace's level, and
        // level 10 is the end.
        foreach (var building in _own.Where(building => !busy.Contains((int)building["id"]!)))
        {
            var (type, level) = ((string)building["type"]!, (int)building["level"]!);
            if (level < 10 && (type == "Palace" || level < Palace))
                Add(_types[type]!["levelEstimations"]![level]!, "upgrade", $$"""{"buildingId":{{building["id"]}}}""");
        }

        // A price is the plain sum of its amounts, whatever the resource: 30 of one and 20 of
        // another make 50. The sort is stable, so at equal prices new buildings come before
        // upgrades.
        var affordable = orders.Where(order => CanPay(order.Costs)).OrderBy(order => order.Price).ToArray();
        IsSomethingTooDear = affordable.Length < orders.Count;
        var builders = _figures["limits"]!["builderLimits"]!;
        if (affordable.Length > 0 && (int)builders["value"]! < (int)builders["maxValue"]!) await client.AskAsync(affordable[0].Path, affordable[0].Arguments);

        void Add(JsonNode row, string order, string arguments)
        {
            var costs = row["price"]!["basePrice"]!;
            orders.Add((costs.AsObject().Sum(entry => (int)entry.Value!), costs, $"/game/building/{order}", arguments));
        }
    }

    private async ValueTask TrainAsync()
    {
        // Builders eat first.
        if ((int?)_figures["resources"]!["Bread"] < BuildersBread) return;
        if (_own.FirstOrDefault(building => (string?)building["type"] == "Barracks" && (int)building["level"]! > 0) is { } barracks)
            await client.AskAsync("/game/unit/create", $$"""{"buildingId":{{barracks["id"]}},"type":"Warrior","count":1}""");
    }

    /// <summary>
    /// A resource missing from the stock gives null, and null &gt;= n is false, so such a price
    /// can't be paid.
    /// </summary>
    private bool CanPay(JsonNode costs) => costs.AsObject().All(entry => (int?)_figures["resources"]![entry.Key] >= (int)entry.Value!);

    /// <summary>
    /// Reads the row of level 10 and gathers the resource names of its income schemas. One of them
    /// among the land's deposits is enough, and a type without income fits any land.
    /// </summary>
    private bool Fits(JsonNode table, string land)
    {
        var deposits = _lands[land]!["resources"]!.AsArray().Select(resource => (string)resource!).ToHashSet();
        var income = table["levelEstimations"]![9]!["income"]?.AsArray().SelectMany(schema => schema!.AsObject()).Select(entry => entry.Key).ToArray() ?? [];
        return income.Length == 0 || income.Any(deposits.Contains);
    }
}
