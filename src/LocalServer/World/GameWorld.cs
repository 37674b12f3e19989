using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.LocalServer.World;

/// <summary>The one world: its state, its rules and its clock. Whoever uses it holds its <see cref="Gate"/>.</summary>
internal sealed class GameWorld
{
    /// <summary>What a longer absence would have brought did not happen.</summary>
    private const long LongestAbsence = 8 * 3600;

    private const long Duration = 90 * 24 * 3600;

    private readonly TimeProvider _clock;

    public GameWorld(WorldState state, GameRulesData tables, TimeProvider clock, Random random)
    {
        _clock = clock;
        State = state;
        Tables = tables;
        Rules.Sync(tables);
        Random = random;
        Land = new Land(state.Terrain);
        foreach (var cell in state.Map.Tiles.Values)
            Land.Restore(cell);

        Realm = new PlayerRealm(this);
        View = new PlayerView(this);
    }

    /// <summary>Raised for all that the player's game must hear at once: the name of the event and its text.</summary>
    public event Action<string, byte[]>? Pushed;

    public Lock Gate { get; } = new();

    public WorldState State { get; }

    public GameRulesData Tables { get; }

    public GameRules Rules { get; } = new();

    public Random Random { get; }

    public Land Land { get; }

    public PlayerRealm Realm { get; }

    public PlayerView View { get; }

    public UserInfoData Player => State.Users[0];

    public WorldInfo Describe() => new()
    {
        Id = 1,
        Name = "Brindlemor",
        Enabled = true,
        Type = WorldTypeId.Game,
        Size = Land.Bounds,
        PlayersCount = new LimitedValue(State.Users.Count, 8),
        StartTime = State.StartTime,
        DurationTime = Duration,
        MaxPlayerLevel = 1000,
    };

    public int NextId() => ++State.LastId;

    /// <summary>Each answer and event is later than the one before, else the client ignores it.</summary>
    public long NextStamp() => State.Stamp = Math.Max(State.Stamp + 1, _clock.GetUtcNow().ToUnixTimeMilliseconds());

    public void Push(string name, JsonBody data) => Push(name, body => body.Add("data", data));

    public void Push<T>(string name, JsonKind<T> kind, T data) => Push(name, body => body.Add("data", kind, data));

    /// <summary>Counts a change, so that the client takes the record over.</summary>
    public void Touch(RemoteObjectData record)
    {
        record.Version++;
        if (record is TileInfoData cell)
            State.Map.Tiles[cell.Id] = cell;
    }

    /// <summary>Plays all seconds that have passed.</summary>
    public void CatchUp()
    {
        var now = _clock.GetUtcNow().ToUnixTimeSeconds();
        if (now - State.Now > LongestAbsence)
            SkipTo(now - LongestAbsence);
        while (State.Now < now)
        {
            State.Now++;
            PlaySecond();
        }
    }

    private void Push(string name, Func<JsonBody, JsonBody> addData) =>
        Pushed?.Invoke(name, addData(new JsonBody().Add("event", name)).Add("timestamp", NextStamp()).ToUtf8());

    private void PlaySecond() => Realm.PlaySecond();

    private void SkipTo(long time)
    {
        State.StartTime += time - State.Now;
        State.Now = time;
    }
}
