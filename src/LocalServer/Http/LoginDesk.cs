using Brindlemor.LocalServer.Content;
using Brindlemor.LocalServer.World;
using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.LocalServer.Http;

/// <summary>Tells a game that logs in where everything is.</summary>
internal sealed class LoginDesk(GameWorld world, string token, ContentFolder content)
{
    private const int PingTimeout = 30;

    /// <summary>The end of this world stays as far away as it is.</summary>
    private const long TimeLeft = 90 * 24 * 3600;

    private const int HighestPlayerLevel = 1000;

    /// <summary>Known once the web server listens.</summary>
    public Uri? Address { get; set; }

    private string Site => Address!.GetLeftPart(UriPartial.Authority);

    /// <summary>Who has left the world is not sent back to it: the game then shows the list of worlds.</summary>
    public LoginInfo LogIn()
    {
        world.Player.RealmInfo!.WorldUrl = world.State.IsAway ? "" : Site;
        return new LoginInfo
        {
            User = world.Player,
            Token = token,
            ResourcesUrl = Site,
            WorldMap = new RemoteResourceInfo { Url = Site + content.MapPath, Hash = content.MapHash },
            WsInfo = new WsInfo { WsAddress = Address!.Host, WsPort = Address.Port, WsDisconnectTimeout = PingTimeout },
            WsChatInfo = new WsInfo { WsAddress = Address.Authority + EventSockets.ChatPath, WsDisconnectTimeout = PingTimeout },
        };
    }

    public LoginInfo Enter()
    {
        world.State.IsAway = false;
        return LogIn();
    }

    public WorldInfo DescribeWorld() => new()
    {
        Id = 1,
        Name = "Brindlemor",
        Description = "Meadows in the middle, mountains in the north, sand in the south, and bandits wherever nobody looks.",
        Enabled = true,
        Url = Site,
        Type = WorldTypeId.Game,
        Size = Land.Bounds,
        PlayersCount = new LimitedValue(world.State.Users.Count, world.State.Users.Count + 1),
        StartTime = world.State.StartTime,
        DurationTime = world.State.Now - world.State.StartTime + TimeLeft,
        MaxPlayerLevel = HighestPlayerLevel,
    };
}
