using Brindlemor.LocalServer.Content;
using Brindlemor.LocalServer.World;

namespace Brindlemor.LocalServer.Http;

/// <summary>Tells a game that logs in where everything is.</summary>
internal sealed class LoginDesk(GameWorld world, string token, ContentFolder content)
{
    private const int PingTimeout = 30;

    /// <summary>Known once the web server listens.</summary>
    public Uri? Address { get; set; }

    private string Site => Address!.GetLeftPart(UriPartial.Authority);

    public LoginInfo LogIn() => new()
    {
        User = GetPlayer(),
        Token = token,
        ResourcesUrl = Site,
        WorldMap = new RemoteResourceInfo { Url = Site + content.MapPath, Hash = content.MapHash },
        WsInfo = new WsInfo { WsAddress = Address!.Host, WsPort = Address.Port, WsDisconnectTimeout = PingTimeout },
        WsChatInfo = new WsInfo { WsAddress = Address.Authority + EventSockets.ChatPath, WsDisconnectTimeout = PingTimeout },
    };

    private UserInfoData GetPlayer()
    {
        world.Player.RealmInfo!.WorldUrl = Site;
        return world.Player;
    }
}
