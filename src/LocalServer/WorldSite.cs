using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using Brindlemor.LocalServer.Http;
using Brindlemor.LocalServer.Main;
using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.Store;
using Brindlemor.LocalServer.World;
using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.LocalServer;

/// <summary>One world at one address, with its state, requests, sockets and map file. It is made or read when somebody first asks for it.</summary>
internal sealed class WorldSite
{
    /// <summary>Hardly anybody gets further. Who does still hasn't outgrown a world.</summary>
    private const int HighestLevel = 99;

    private readonly MainServer _main;
    private readonly DataFolder _folder;
    private readonly LocalServerOptions _options;
    private GameWorld? _world;

    public WorldSite(WorldPlan plan, MainServer main, DataFolder folder, LocalServerOptions options)
    {
        (Plan, _main, _folder, _options) = (plan, main, folder, options);
        Renew();
    }

    public WorldPlan Plan { get; }
    public RequestTable Requests { get; private set; }
    public EventSockets Sockets { get; private set; }

    public GameWorld World
    {
        get
        {
            lock (_main.Clock.Gate) return _world ?? Open();
        }
    }

    /// <summary>Where the world lies below the address of the servers.</summary>
    public string Path => $"/worlds/{Plan.Key}";

    public string Address => _main.Address.GetLeftPart(UriPartial.Authority) + Path;

    public RemoteResourceInfo Map => new() { Url = $"{Address}{World.Land.MapPath}", Hash = World.Land.MapHash };

    /// <summary>Lets another world with the same plan begin.</summary>
    [MemberNotNull(nameof(Requests), nameof(Sockets))]
    public void Renew()
    {
        if (_world != null) _folder.Remove(Plan.Key);
        _world = null;
        Sockets?.Cut();
        Requests = new RequestTable(_main.Clock, _main.Token, _options.Failed, Wake);
        Sockets = new EventSockets(Requests);
        // Some told it when the player came, but a map may take long to load.
        Sockets.MainOpened += () => _main.TellOfLosses(this);
    }

    /// <summary>Plays what was missed. A lesson waits for its player, and a world that nobody has seen begins only when he comes.</summary>
    public GameWorld Wake()
    {
        if (this != _main.Current && (Plan.IsLesson || !World.State.IsVisited)) World.Wait();
        CatchUp();
        return World;
    }

    /// <summary>When the player was here last, in Unix seconds; 0 when nobody knows.</summary>
    public long GetLastVisit()
    {
        try
        {
            return _folder.Read(Plan.Key) is { } text ? WorldFormat.Clock.Parse(text)?.Now ?? 0 : 0;
        }
        catch (JsonException)
        {
            return 0;
        }
    }

    public void PlaySecond()
    {
        CatchUp();
        Sockets.SendPings();
    }

    public void Keep() => _folder.Keep(Plan.Key, WorldFormat.State.ToUtf8(World.State));

    /// <summary>Tells the game what has become of the world itself.</summary>
    public void Announce() => World.Push("WorldUpdated", new JsonBody().Add("data", WorldFormats.World, Describe()));

    public WorldInfo Describe()
    {
        var state = World.State;
        var texts = Translation.Of(_options.Language()).Find(Plan);
        return new WorldInfo
        {
            Id = Plan.Id,
            Name = texts.Name,
            Description = texts.Description,
            Enabled = true,
            IconId = Plan.Icon,
            WinConditionsDescription = texts.Goal,
            // What a lesson gives, it gives once.
            Rewards = Plan.IsLesson && _main.Player.HasLearned(Plan.Lesson) ? [] : Plan.Rewards,
            Url = Address,
            Type = Plan.Type,
            Size = Plan.Scene?.Bounds ?? Land.Bounds,
            PlayersCount = new LimitedValue(state.Users.Count + Plan.Strangers, (state.Users.Count + Plan.Strangers) * 3 / 2),
            // It begins when the player comes for the first time.
            StartTime = state.IsVisited ? state.StartTime : 0,
            DurationTime = World.Ending.Duration,
            MinPlayerLevel = Plan.MinLevel,
            MaxPlayerLevel = Math.Max(HighestLevel, _main.Player.Account.Level.Level),
            IsClosed = World.Ending.IsNear,
            IsFinished = state.IsFinished,
        };
    }

    private GameWorld Open()
    {
        _world = _folder.Open(Plan.Key, Restore, () => WorldMaker.Make(Plan, _main.Clock, _options.Random), out var loss);
        if (loss > _world.State.Loss) _world.State.Loss = loss;
        if (loss != Loss.Nothing) Keep();
        if (Plan.IsLesson) _world.Fame.Schooling = _main.Player.GetSchooling(Plan.Lesson);
        _world.Chat.Language = _options.Language;
        _world.Failed += _options.Failed;
        _world.Pushed += Sockets.Send;
        _world.Noted += notice => _main.Note(this, notice);

        SessionRequests.AddTo(Requests, this, _main);
        RealmRequests.AddTo(Requests, _world);
        ArmyRequests.AddTo(Requests, _world);
        SocialRequests.AddTo(Requests, _world);
        if (Plan.IsLesson) LessonRequests.AddTo(Requests, _world);
        return _world;
    }

    private void CatchUp()
    {
        var start = World.State.StartTime;
        World.CatchUp();
        // When somebody sets the clock, beginning and end of the world go along.
        if (World.State.StartTime != start) Announce();
    }

    private GameWorld Restore(byte[] text)
    {
        if (WorldFormat.Read(text) is not { } state || !new WorldCheck(state).IsWhole) throw new InvalidDataException("This is no world");
        return new GameWorld(Plan, state, RuleTables.Load(Plan), _main.Clock, _options.Random);
    }
}
