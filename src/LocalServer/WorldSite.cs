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
        Requests = new RequestTable(main.Clock, main.Token, options.Failed, () => World);
        Sockets = new EventSockets(Requests);
    }

    public WorldPlan Plan { get; }
    public RequestTable Requests { get; }
    public EventSockets Sockets { get; }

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

    public void PlaySecond()
    {
        World.CatchUp();
        Sockets.SendPings();
    }

    public void Keep() => _folder.Keep(Plan.Key, WorldFormat.State.ToUtf8(World.State));

    public WorldInfo Describe()
    {
        var state = World.State;
        return new WorldInfo
        {
            Id = Plan.Id,
            Name = Plan.Name,
            Description = Plan.Description,
            Enabled = true,
            Url = Address,
            Type = Plan.Type,
            Size = Land.Bounds,
            PlayersCount = new LimitedValue(state.Users.Count, state.Users.Count + 1),
            StartTime = state.StartTime,
            DurationTime = Plan.Days * 24L * 3600,
            MaxPlayerLevel = 1000,
        };
    }

    private GameWorld Open()
    {
        var state = _folder.Load(Plan.Key, WorldFormat.State, WorldState.IsWhole, out var isLost);
        _world = state == null
            ? WorldMaker.Make(Plan, _main.Clock, _options.Random)
            : new GameWorld(Plan, state, RuleTables.Load(), _main.Clock, _options.Random);
        _world.Failed += _options.Failed;
        _world.Pushed += Sockets.Send;
        if (isLost) Sockets.MainOpened += TellOfNewWorld;

        SessionRequests.AddTo(Requests, this, _main);
        RealmRequests.AddTo(Requests, _world);
        ArmyRequests.AddTo(Requests, _world);
        SocialRequests.AddTo(Requests, _world);
        _world.CatchUp();
        return _world;
    }

    private void TellOfNewWorld()
    {
        Sockets.MainOpened -= TellOfNewWorld;
        World.Letters.TellOfNewWorld();
    }
}
