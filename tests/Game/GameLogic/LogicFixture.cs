/*
 * Sets up the commands on a stage with a test clock, puts a HandServer and a call log in place of
 * the real services, and gives derived tests the steps to drive them. An order leaves a request
 * with the server, and Answer or Refuse settles it by name and runs one frame so that the logic
 * takes in the outcome. A test must enter a world before it touches World or gives orders in it.
 */
using Brindlemor.Engine;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Operations;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Game.GameLogic;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.GameCommon;
using Brindlemor.Tests.GameCommon.Rules;
using Brindlemor.Tests.GameCommon.World;
using static Brindlemor.GameCommon.Economy.ResourceTypeId;

namespace Brindlemor.Tests.Game.GameLogic;

/// <summary>The game's logic alone, with servers that answer by hand.</summary>
public abstract class LogicFixture : IDisposable
{
    private readonly CallLog _events;

    protected LogicFixture()
    {
        // The fixed seed makes each run draw the same random numbers.
        Stage = new Stage(Clock, new Random(1));
        Stage.Log.Written += (level, text) =>
        {
            if (level != LogLevel.Information) Logged.Add(text);
        };
        var root = Stage.Scenes.Active.Add("Root").Add<Root>();
        var services = (TavroIocContainer)TavroAppRoot.RootDependencyResolver!;
        // Both doubles are registered before the commands are created, so that these are built
        // upon them.
        services.Register(HandServer.Create(out var server));
        services.Register(CallLog.Create<IGameEvents>(out _events));
        Server = server;
        Commands = GameLogicRoot.InitializeGameCommands(root.Host);
        Frame();
    }

    protected TestClock Clock { get; } = new();
    protected Stage Stage { get; }
    protected HandServer Server { get; }
    protected IGameCommands Commands { get; }

    /// <summary>Warnings and errors.</summary>
    protected List<string> Logged { get; } = [];

    /// <summary>What statistics were told since the last look.</summary>
    protected string Events => _events.Taken;
    protected GameInfo World => GameInfo.Instance!;

    public void Dispose()
    {
        Stage.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Frame(double seconds = 0.02)
    {
        // The clock moves first, so the frame already sees the new time.
        Clock.Advance(seconds);
        Stage.Frame((float)seconds);
    }

    protected void Answer<T>(string request, T answer, long timestamp = 100)
    {
        Server.Answer(request, answer, timestamp);
        Frame();
    }

    protected void Refuse(string request)
    {
        Server.Refuse(request);
        Frame();
    }

    protected IAsyncOperation<LoginInfo> EnterWorld()
    {
        // The login stays open while its two requests are answered in the order in which they are
        // asked.
        var login = Commands.LoginWorld("device", "http://world", null);
        Answer("LoginWorld", new LoginInfo
        {
            User = new()
            {
                Id = SampleWorld.Player,
                Version = 1,
                Relation = UserRelationTypeId.Player,
                RealmInfo = new() { UserId = SampleWorld.Player, Capital = SampleWorld.Capital },
            },
        });
        Answer("GetWorldInfo", new WorldInfo { Id = 3, Size = SampleWorld.Size });
        return login;
    }

    /// <summary>A world with its cells, rules, and enough of everything.</summary>
    protected void EnterLoadedWorld(bool cellsOnly = true)
    {
        EnterWorld();
        World.Rules.Sync(SampleRules.Data());
        // The stamp of 50 lies below the 60 and 100 that tests use later, so their news counts as
        // newer.
        World.Sync(SampleWorld.Payload(cellsOnly), 50);
        World.RealmStats.Sync(new RealmStatisticsData { Resources = new(new ResourceValue(Wood, 1000), new(Quilnite, 1000)) });
        // Reading Asked also empties it, so a test sees only requests of its own.
        _ = Server.Asked;
    }

    private sealed class Root : TavroAppRoot;
}
