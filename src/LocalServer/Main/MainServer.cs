using System.Security.Cryptography;
using Brindlemor.LocalServer.Http;
using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.Store;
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
    private readonly bool _isForgetful;
    private readonly Func<string> _language;

    public MainServer(LocalServerOptions options, DataFolder folder)
    {
        (_folder, _language) = (folder, options.Language);
        Clock = new ServerClock(options.Clock);
        Worlds = [.. WorldPlan.All.Select(plan => new WorldSite(plan, this, folder, options))];
        folder.Adopt(OnlyWorld, Worlds[0].Plan.Key);
        Player = folder.Open(PlayerFile, Read, () => NewPlayer(options.FirstWorld), out var loss);
        if (loss > Player.Loss) Player.Loss = loss;
        Bank = new Bank(Player);
        Accounts = new Accounts(this);
        _isForgetful = !Player.IsWhole || (Player.World != "" && Current == null);
    }

    public ServerClock Clock { get; }
    public Player Player { get; }
    public Bank Bank { get; }
    public Accounts Accounts { get; }
    public IReadOnlyList<WorldSite> Worlds { get; }

    /// <summary>The world that the player is in.</summary>
    public WorldSite? Current => Worlds.FirstOrDefault(site => site.Plan.Key == Player.World);

    /// <summary>The player, then those who live with him.</summary>
    public IReadOnlyList<UserInfoData> Rulers => Current?.World.State.Users ?? [Player.Account];

    /// <summary>What a game is told when it logs in, and must show for everything in the worlds.</summary>
    public string Token { get; } = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(20));

    /// <summary>Known before anybody is answered.</summary>
    public Uri Address { get; set; } = new("http://localhost");

    /// <summary>Reads the world that the player is in, and plays what was missed there.</summary>
    public void Open()
    {
        if (_isForgetful) Remember();
        if (Current is not { } site) return;
        // The world knows more than the copy before the last one, perhaps even its own end.
        if (site.World.State.IsFinished && !IsRewarded(site)) Reward(site);
        if (Player.Loss == Loss.Moments && site.World.State.Loss == Loss.Nothing) Player.Learn(site.World.Player);
        // What was finished while nobody played adds to what the player has learned before.
        Player.Introduce(site.World.Player);
        site.Wake();
    }

    /// <summary>Who is in no world is shown the list of all.</summary>
    public LoginInfo LogIn()
    {
        if (Current is { World.State.IsFinished: true }) Leave();
        if (Current != null) Player.Learn(Current.World.Player);
        if (Player.Account.Name.Length == 0)
        {
            // At the first start nobody knows the player's language before the login.
            Player.Account.Name = Translation.Of(_language()).Newcomer;
            if (Current != null) Player.Introduce(Current.World.Player);
        }
        Player.Account.Rank = Ranking.GetPlace(Rulers, Clock.Now);
        // Who has lost a realm hears to whom, though its world has ended since.
        Player.Account.RealmInfo = Current?.World.Player.RealmInfo
            ?? new UserRealmInfo { UserId = Player.Id, EnemyPlayerName = Player.Account.RealmInfo?.EnemyPlayerName ?? "" };
        Player.Account.RealmInfo.WorldUrl = Current?.Address ?? "";
        return Describe(Player.Account);
    }

    /// <summary>All worlds, and before them the lessons that the player has not had.</summary>
    public WorldInfo[] GetWorlds() =>
        [.. Worlds.OrderBy(site => !site.Plan.IsLesson || Player.HasLearned(site.Plan.Lesson)).Select(site => Renew(site).Describe())];

    /// <param name="site">Where the player goes.</param>
    /// <param name="heroes">Who of the bank goes along.</param>
    public LoginInfo Enter(WorldSite site, int[] heroes)
    {
        if (site == Current) Player.Learn(site.World.Player);
        else Depart();
        Renew(site);
        Player.World = site.Plan.Key;
        if (site.World.Founding.Arrive(Bank.Find(heroes))) Bank.Provide(site.World);
        Player.Introduce(site.World.Player);
        site.World.Player.RealmInfo!.WorldUrl = site.Address;
        site.World.Fame.Rank();
        // However quickly the map opens, today's gift is there.
        if (site.Plan.IsLesson) site.World.Account.ShowGifts();
        else site.World.Account.PlaySecond();
        site.Sockets.Begin(site.World.Chat.Recall());
        TellOfLosses(site);

        var login = Describe(site.World.Player);
        login.WorldMap = site.Plan.IsLesson ? null : site.Map;
        login.WsInfo = Describe(site, EventSockets.MainPath);
        login.WsChatInfo = Describe(site, EventSockets.ChatPath);
        return login;
    }

    /// <summary>Lets the player begin anew in the world.</summary>
    public void Restart(WorldSite site)
    {
        if (!site.Plan.IsLesson)
        {
            site.World.Founding.Restart();
            Bank.Provide(site.World);
            return;
        }
        // A lesson tells its story from one beginning only, where everything is in its place.
        Player.Learn(site.World.Player);
        site.Renew();
        Player.Introduce(site.World.Player);
    }

    /// <summary>Takes the player out of the world. The realm is lost, but a lesson waits.</summary>
    public UserInfoData Leave()
    {
        if (Current is { Plan.IsLesson: false, World.State.IsFinished: false } site) site.World.Founding.GiveUp();
        Depart();
        return LogIn().User!;
    }

    /// <summary>Something has happened in a world of which the player must hear, now or at the next login.</summary>
    public void Note(WorldSite site, UserNotificationId notice)
    {
        if (site != Current) return;
        if (notice == UserNotificationId.WorldFinished)
        {
            var rewards = site.World.Ending.Describe().Rewards!;
            if (!IsRewarded(site)) site.World.Fame.Give(rewards.Xp, rewards.Rating);
            Reward(site);
        }
        else if (!site.Sockets.IsOpen) Player.Note(notice);
    }

    /// <summary>Notes for the next writing who the player is and what goes on in the world.</summary>
    public void Keep()
    {
        if (Current != null) Player.Learn(Current.World.Player);
        KeepPlayer();
        Current?.Keep();
    }

    /// <summary>
    /// Tells a player who comes to a world what could not be read, until it was heard, and as long as it is so, that nothing is kept. In
    /// lessons nobody interrupts.
    /// </summary>
    public void TellOfLosses(WorldSite site)
    {
        lock (Clock.Gate)
        {
            if (site.Plan.IsLesson) return;
            var (letters, state) = (site.World.Letters, site.World.State);
            if (Player.Loss == Loss.Everything) letters.Tell("new_player", Forget);
            if (state.Loss == Loss.Everything) letters.Tell("new_world", Forget);
            if (Player.Loss == Loss.Moments || state.Loss == Loss.Moments) letters.Tell("earlier_copy", Forget);
            if (_folder.IsFull) letters.Tell("not_kept", () => { });

            void Forget()
            {
                if (site.Sockets.IsOpen) Player.Loss = state.Loss = Loss.Nothing;
            }
        }
    }

    private static Player Read(byte[] text) =>
        PlayerFormats.Player.Parse(text) is { IsWhole: true } player ? player : throw new InvalidDataException("This is no player");

    private static Player NewPlayer(string world)
    {
        var player = new Player { World = world };
        player.Account.Level = new LevelInfo(1, 0, Fame.GetLevelXp(RuleTables.Read("Players", RuleFormats.Users), 1));
        return player;
    }

    /// <summary>Whoever has no file, or one that names no world, goes on playing where he was last, and is known there.</summary>
    private void Remember()
    {
        var known = Worlds.Select(site => (Site: site, Time: site.GetLastVisit())).Where(known => known.Time > 0).OrderByDescending(known => known.Time);
        // A world whose file turns out to be damaged as well begins anew and knows nobody.
        if (known.Select(known => known.Site).FirstOrDefault(site => site.World.Player.Name.Length > 0) is not { } last) return;
        Player.Learn(last.World.Player);
        Player.World = last.World.State.IsLeft ? "" : last.Plan.Key;
    }

    /// <summary>The next round of a world begins when the player has left the last one.</summary>
    private WorldSite Renew(WorldSite site)
    {
        if (site.Wake().State.IsFinished && site != Current) site.Renew();
        return site;
    }

    /// <summary>What was won in the world is the player's before the world is written down as finished or left.</summary>
    private void Depart()
    {
        if (Current is not { } site) return;
        Player.Learn(site.World.Player);
        Player.World = "";
        KeepPlayer();
        site.Keep();
    }

    /// <summary>Before the first login there is nobody yet.</summary>
    private void KeepPlayer()
    {
        if (Player.Account.Name.Length > 0) _folder.Keep(PlayerFile, PlayerFormats.Player.ToUtf8(Player));
    }

    private bool IsRewarded(WorldSite site) =>
        site.Plan.IsLesson ? Player.HasLearned(site.Plan.Lesson) : Player.FinishedRound == site.World.Round;

    /// <summary>Gives the player what goes along into other worlds.</summary>
    private void Reward(WorldSite site)
    {
        var finish = site.World.Ending.Describe();
        if (!IsRewarded(site)) Bank.Add(finish.Rewards!.Resources);
        Player.Learn(site.World.Player);
        if (site.Plan.IsLesson)
        {
            Bank.Unlock(site.Plan.UnlockedHero);
            Player.LearnLesson(site.Plan.Lesson);
            Player.Introduce(site.World.Player);
            return;
        }

        (Player.Finish, Player.FinishedRound) = (finish, site.World.Round);
        Player.Note(UserNotificationId.WorldFinished);
        site.World.Push("WorldFinished", new JsonBody().Add("data", WorldFormats.Finish, finish));
        site.Announce();
    }

    private LoginInfo Describe(UserInfoData user) => new() { User = user, Token = Token, ResourcesUrl = Address.GetLeftPart(UriPartial.Authority) };

    private static WsInfo Describe(WorldSite site, string path) =>
        new() { WsAddress = new Uri(site.Address).Authority + site.Path + path, WsDisconnectTimeout = PingTimeout };
}
