using System.Security.Cryptography;
using Brindlemor.LocalServer.Http;
using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.Store;
using Brindlemor.LocalServer.World;
using Brindlemor.LocalServer.World.Society;

namespace Brindlemor.LocalServer.Main;

/// <summary>Where every visit begins: knows the player and all worlds, and shows the way from one to the other.</summary>
internal sealed class MainServer
{
    private const string PlayerFile = "player";

    /// <summary>When there was one world only, its file also told who the player is.</summary>
    private const string OnlyWorld = "world";

    private const int PingTimeout = 30;

    private readonly DataFolder _folder;

    public MainServer(LocalServerOptions options, DataFolder folder)
    {
        _folder = folder;
        Clock = new ServerClock(options.Clock);
        Worlds = [.. WorldPlan.All.Select(plan => new WorldSite(plan, this, folder, options))];
        folder.Adopt(OnlyWorld, Worlds[0].Plan.Key);
        var player = folder.Load(PlayerFile, PlayerFormats.Player, player => player.Format == Player.CurrentFormat, out _);
        Player = player ?? NewPlayer(options.FirstWorld);

        // Whoever has no file is perhaps known in the first world.
        if (player == null && Current is { IsKept: true } site) Player.Learn(site.World.Player);
        if (Current != null) Player.Introduce(Current.World.Player);
    }

    public ServerClock Clock { get; }
    public Player Player { get; }
    public IReadOnlyList<WorldSite> Worlds { get; }

    /// <summary>The world that the player is in.</summary>
    public WorldSite? Current => Worlds.FirstOrDefault(site => site.Plan.Key == Player.World);

    /// <summary>What a game is told when it logs in, and must show for everything in the worlds.</summary>
    public string Token { get; } = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(20));

    /// <summary>Known once the web server listens.</summary>
    public Uri Address { get; set; } = new("http://localhost");

    /// <summary>Who is in no world is shown the list of all.</summary>
    public LoginInfo LogIn()
    {
        if (Current != null) Player.Learn(Current.World.Player);
        Player.Account.RealmInfo = new UserRealmInfo { UserId = Player.Id, WorldUrl = Current?.Address ?? "" };
        return Describe(Player.Account);
    }

    public LoginInfo Enter(WorldSite site)
    {
        if (site != Current) Leave();
        Player.World = site.Plan.Key;
        Player.Introduce(site.World.Player);
        site.World.Player.RealmInfo!.WorldUrl = site.Address;
        var login = Describe(site.World.Player);
        login.WorldMap = site.Map;
        login.WsInfo = Describe(site, EventSockets.MainPath);
        login.WsChatInfo = Describe(site, EventSockets.ChatPath);
        return login;
    }

    /// <summary>Takes the player out of the world, which stands still until somebody comes back.</summary>
    public UserInfoData Leave()
    {
        if (Current is { } site)
        {
            Player.Learn(site.World.Player);
            site.Keep();
        }
        Player.World = "";
        return Player.Account;
    }

    public UserInfoData Bind(string email)
    {
        if (!email.Contains('@')) throw new Refusal("login_email.invalid_email_format");
        if (Current != null) Player.Learn(Current.World.Player);
        Player.Account.Email = email;
        if (Current == null) return Player.Account;
        Player.Introduce(Current.World.Player);
        return Current.World.Player;
    }

    /// <summary>Notes for the next writing who the player is and what goes on in the world.</summary>
    public void Keep()
    {
        if (Current != null) Player.Learn(Current.World.Player);
        _folder.Keep(PlayerFile, PlayerFormats.Player.ToUtf8(Player));
        Current?.Keep();
    }

    private static Player NewPlayer(string world)
    {
        var player = new Player { World = world };
        player.Account.Level = new LevelInfo(1, 0, Fame.GetLevelXp(RuleTables.Read("Players", RuleFormats.Users), 1));
        return player;
    }

    private LoginInfo Describe(UserInfoData user) => new() { User = user, Token = Token, ResourcesUrl = Address.GetLeftPart(UriPartial.Authority) };

    private WsInfo Describe(WorldSite site, string path) =>
        new() { WsAddress = new Uri(site.Address).Authority + site.Path + path, WsDisconnectTimeout = PingTimeout };
}
