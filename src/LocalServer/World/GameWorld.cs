using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.World.Map;
using Brindlemor.LocalServer.World.Realm;
using Brindlemor.LocalServer.World.Society;
using Brindlemor.LocalServer.World.War;

namespace Brindlemor.LocalServer.World;

/// <summary>A world: its state, its clock, and a part for each topic. Whoever uses it holds its <see cref="Gate"/>.</summary>
internal sealed class GameWorld
{
    /// <summary>The user id of the one player.</summary>
    public const int PlayerId = Main.Player.Id;

    /// <summary>What a longer absence would have brought did not happen.</summary>
    private const long LongestAbsence = 8 * 3600;

    /// <summary>A clock that goes back further than this was set anew.</summary>
    private const long ClockError = 60;

    private const int SecondsPerDay = 24 * 3600;

    private readonly ServerClock _clock;

    /// <summary>What happens in a second, in this order.</summary>
    private readonly Action[] _steps;

    public GameWorld(WorldPlan plan, WorldState state, GameRulesData tables, ServerClock clock, Random random)
    {
        Plan = plan;
        _clock = clock;
        State = state;
        Tables = tables;
        Rules.Sync(tables);
        Random = random;
        Land = new Land(state.Terrain);
        foreach (var cell in state.Map.Tiles.Values) Land.Restore(cell);

        View = new(this);
        Wilds = new(this);
        Camps = new(this);
        Treasury = new(this);
        Production = new(this);
        Buildings = new(this);
        Construction = new(this);
        Roads = new(this);
        Research = new(this);
        Smithy = new(this);
        Training = new(this);
        Altar = new(this);
        Founding = new(this);
        Armies = new(this);
        Garrisons = new(this);
        Marches = new(this);
        Merges = new(this);
        Captures = new(this);
        Battles = new(this);
        Raids = new(this);
        Staging = new(this);
        Users = new(this);
        Fame = new(this);
        Neighbors = new(this);
        Growth = new(this);
        Pleas = new(this);
        Diplomacy = new(this);
        Letters = new(this);
        Chat = new(this);
        Market = new(this);
        Quests = new(this);
        Workers = new(this);
        Adverts = new(this);
        Account = new(this);
        Ending = new(this);
        _steps = plan.IsLesson ? GetLessonSteps() :
        [
            Production.PlaySecond, Construction.PlaySecond, Roads.PlaySecond, Research.PlaySecond, Smithy.PlaySecond, Training.PlaySecond, Altar.PlaySecond,
            Marches.PlaySecond, Merges.PlaySecond, Captures.PlaySecond, Battles.PlaySecond,
            Wilds.PlaySecond, Camps.PlaySecond, Neighbors.PlaySecond, Raids.PlaySecond,
            Fame.PlaySecond, Diplomacy.PlaySecond, Letters.PlaySecond, Chat.PlaySecond, Market.PlaySecond, Quests.PlaySecond, Account.PlaySecond,
            Ending.PlaySecond,
        ];
    }

    /// <summary>Raised for all that the player's game must hear at once: the name of the event and its text.</summary>
    public event Action<string, byte[]>? Pushed;

    /// <summary>Raised for what the player must hear of at the next login, when nobody plays now.</summary>
    public event Action<UserNotificationId>? Noted;

    /// <summary>Raised for an error in one of the parts; the others go on.</summary>
    public event Action<Exception>? Failed;

    public Lock Gate => _clock.Gate;
    public WorldPlan Plan { get; }
    public WorldState State { get; }
    public GameRulesData Tables { get; }
    public GameRules Rules { get; } = new();
    public Random Random { get; }
    public UserInfoData Player => State.Users[0];
    public Land Land { get; }
    public PlayerView View { get; }
    public Wilds Wilds { get; }
    public Camps Camps { get; }
    public Treasury Treasury { get; }
    public Production Production { get; }
    public Buildings Buildings { get; }
    public Construction Construction { get; }
    public Roads Roads { get; }
    public Research Research { get; }
    public Smithy Smithy { get; }
    public Training Training { get; }
    public Altar Altar { get; }
    public Founding Founding { get; }
    public Armies Armies { get; }
    public Garrisons Garrisons { get; }
    public Marches Marches { get; }
    public Merges Merges { get; }
    public Captures Captures { get; }
    public Battles Battles { get; }
    public Raids Raids { get; }
    public Staging Staging { get; }
    public Users Users { get; }
    public Fame Fame { get; }
    public Neighbors Neighbors { get; }
    public Growth Growth { get; }
    public Pleas Pleas { get; }
    public Diplomacy Diplomacy { get; }
    public Letters Letters { get; }
    public Chat Chat { get; }
    public Market Market { get; }
    public Quests Quests { get; }
    public Workers Workers { get; }
    public Adverts Adverts { get; }
    public Account Account { get; }
    public Ending Ending { get; }

    /// <summary>
    /// How many seconds have been played. They follow each other evenly, whenever somebody sets the clock: whatever only the servers reckon
    /// with is counted by them. Only what the game hears of has a date.
    /// </summary>
    public long Age => State.Now - State.StartTime;

    /// <summary>Counted from 1970. Each begins at the player's midnight.</summary>
    public long Today => (State.Now + State.DayLead) / SecondsPerDay;

    /// <summary>How many seconds the time that is played lies behind the clock.</summary>
    public long Lag { get; private set; }

    /// <summary>Whether a time is played that the player has missed: nobody would hear who speaks.</summary>
    public bool IsLate => Lag > ClockError;

    /// <summary>Whether this second can do without what is only there to be seen, or can be made up for at the end of the minute.</summary>
    public bool IsHurried => IsLate && State.Now % 60 != 0;

    /// <summary>Tells this world from others with the same plan.</summary>
    public string Round => Land.MapHash[..16];

    public int NextId() => ++State.LastId;

    /// <summary>Whether the player hasn't lived this day yet.</summary>
    /// <param name="last">The last day that counted as one.</param>
    public bool IsNewDay(long last) => Today != last && State.RelivedDay - Today is not (0 or 1);

    /// <summary>Counts a change, so that the client takes the record over.</summary>
    public void Touch(RemoteObjectData record)
    {
        record.Version++;
        if (record is TileInfoData cell) State.Map.Tiles[cell.Id] = cell;
    }

    public void TellOfEnd() => Noted?.Invoke(UserNotificationId.WorldFinished);

    public void TellOfDefeat() => Noted?.Invoke(UserNotificationId.RealmDestroyed);

    public void Push(string name, JsonBody data) => Push(name, body => body.Add("data", data));

    public void Push<T>(string name, JsonKind<T> kind, T data) => Push(name, body => body.Add("data", kind, data));

    public void PushCells(params TileInfoData[] cells) => Push("TilesUpdated", new JsonBody().Add("tiles", MapFormats.Tile.List(), cells));

    /// <summary>Plays all seconds that have passed.</summary>
    public void CatchUp()
    {
        if (State.IsFinished) return;
        var now = _clock.Now;
        // A lesson waits for its player.
        var longestAbsence = Plan.IsLesson ? ClockError : LongestAbsence;
        if (now - State.Now > longestAbsence) SkipTo(now - longestAbsence);
        else if (State.Now - now > ClockError) SkipTo(now);
        if (State.Now >= now) return;

        while (State.Now < now && !State.IsFinished)
        {
            GoTo(State.Now + 1);
            Lag = now - State.Now;
            foreach (var step in _steps) Try(step);
        }
        Try(Treasury.PushChanges);
    }

    /// <summary>Lets time pass without anything happening.</summary>
    public void Wait() => SkipTo(_clock.Now);

    /// <summary>Tells what was described before.</summary>
    public void Push(string name, byte[] text) => Pushed?.Invoke(name, text);

    /// <inheritdoc cref="ServerClock.NextStamp"/>
    public long NextStamp() => _clock.NextStamp();

    public static byte[] Describe(string name, long stamp, Func<JsonBody, JsonBody> addData) =>
        addData(new JsonBody().Add("event", name)).Add("timestamp", stamp).ToUtf8();

    private void Push(string name, Func<JsonBody, JsonBody> addData) => Pushed?.Invoke(name, Describe(name, NextStamp(), addData));

    /// <summary>In a lesson nobody does anything that it doesn't tell of.</summary>
    private Action[] GetLessonSteps() =>
    [
        Production.PlaySecond, Construction.PlaySecond, Roads.PlaySecond, Research.PlaySecond, Smithy.PlaySecond, Training.PlaySecond, Altar.PlaySecond,
        Marches.PlaySecond, Merges.PlaySecond, Captures.PlaySecond, Battles.PlaySecond, Wilds.RemoveOldSigns, Market.PlaySecond,
    ];

    private void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Failed?.Invoke(error);
        }
    }

    /// <summary>Goes to another time without playing. What runs out keeps the time that it had left.</summary>
    private void SkipTo(long time)
    {
        var (skipped, day) = (time - State.Now, Today);
        // Nothing was written in the future, and who is about to answer still is.
        NotificationData[] written = skipped < 0 ? [.. State.Messages, .. State.Reports, .. State.Offers] : Letters.Unanswered;
        foreach (var letter in written)
        {
            letter.CreateTime += skipped;
            Touch(letter);
        }
        GoTo(time);
        State.StartTime += skipped;
        State.WorkerUntil += skipped;
        foreach (var line in State.Talk.Where(_ => skipped < 0)) line.Stamp += 1000 * skipped;
        foreach (var sign in State.Map.MapSigns.Where(_ => skipped < 0))
        {
            sign.CreateTimestamp += skipped;
            Touch(sign);
        }
        foreach (var realm in State.Users.Select(user => user.RealmInfo!))
            realm.Buffs = Array.ConvertAll(realm.Buffs ?? [], buff => buff with { CreateTime = buff.CreateTime + skipped });
        if (Today < day)
        {
            // It is still the same day, whatever it is called, and the other one has been lived.
            State.RelivedDay = day;
            if (State.GiftDay == day) State.GiftDay = Today;
            if (State.QuestDay == day) State.QuestDay = Today;
        }
        Users.Push([.. State.Users]);
    }

    private void GoTo(long time)
    {
        var day = Today;
        State.Now = time;
        // Whoever has moved meanwhile, or set the clocks to summer time, has the day to the end that it had when it began.
        if (Today > day) State.DayLead = _clock.MidnightLead;
    }
}
