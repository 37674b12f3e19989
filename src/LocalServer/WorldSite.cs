using System.Diagnostics.CodeAnalysis;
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

    /// <summary>Whether the world has been played before.</summary>
    public bool IsKept => _folder.Holds(Plan.Key);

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
    }

    /// <summary>Plays what was missed. A world that nobody has seen begins only when the player comes.</summary>
    public GameWorld Wake()
    {
        if (!World.State.IsVisited && this != _main.Current) World.Wait();
        World.CatchUp();
        return World;
    }

    /// <summary>Writes to the player as soon as the game listens.</summary>
    /// <param name="text">The end of a text's key.</param>
    public void Tell(string text)
    {
        Sockets.MainOpened += TellOnce;

        void TellOnce()
        {
            Sockets.MainOpened -= TellOnce;
            lock (_main.Clock.Gate) World.Letters.Tell(text);
        }
    }

    public void PlaySecond()
    {
        World.CatchUp();
        Sockets.SendPings();
    }

    public void Keep() => _folder.Keep(Plan.Key, WorldFormat.State.ToUtf8(World.State));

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
            Rewards = Plan.Rewards,
            Url = Address,
            Type = Plan.Type,
            Size = Plan.Scene?.Bounds ?? Land.Bounds,
            PlayersCount = new LimitedValue(state.Users.Count + Plan.Strangers, (state.Users.Count + Plan.Strangers) * 3 / 2),
            StartTime = state.StartTime,
            DurationTime = World.Ending.Duration,
            MinPlayerLevel = Plan.MinLevel,
            MaxPlayerLevel = Plan.MaxLevel,
            IsClosed = World.Ending.IsNear,
            IsFinished = state.IsFinished,
        };
    }

    private GameWorld Open()
    {
        var state = _folder.Load(Plan.Key, WorldFormat.State, WorldState.IsWhole, out var isLost);
        _world = state == null
            ? WorldMaker.Make(Plan, _main.Clock, _options.Random)
            : new GameWorld(Plan, state, RuleTables.Load(Plan), _main.Clock, _options.Random);
        _world.Chat.Language = _options.Language;
        _world.Failed += _options.Failed;
        _world.Pushed += Sockets.Send;
        _world.Noted += notice => _main.Note(this, notice);
        if (isLost) Tell("new_world");

        SessionRequests.AddTo(Requests, this, _main);
        RealmRequests.AddTo(Requests, _world);
        ArmyRequests.AddTo(Requests, _world);
        SocialRequests.AddTo(Requests, _world);
        if (Plan.IsLesson) LessonRequests.AddTo(Requests, _world);
        _world.CatchUp();
        return _world;
    }

}
