using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Game.ServerApi;
using Brindlemor.Tests.GameCommon;
using Xunit;

namespace Brindlemor.Tests.Game.ServerApi;

/// <summary>The client of the servers alone, and a server that does as it is told.</summary>
public abstract class ServerApiFixture : IAsyncDisposable
{
    protected const string DeviceId = "device-of-the-player";

    private readonly EventRecorder _recorder = EventRecorder.Create();

    // The game belongs to whoever starts it, so a test must do that in its own flow and not in one that it only waits for.
    protected ServerApiFixture()
    {
        Server.Start().GetAwaiter().GetResult();
        Stage.Log.Written += (_, text) => Log.Add(text);
        Api = Start(ServerSettings.Load().At(Server.Address));
    }

    protected ScriptedServer Server { get; } = new();
    protected Stage Stage { get; } = new(new TestClock(), new Random(1));
    protected List<string> Log { get; } = [];
    protected IServerEventHandler Receiver => _recorder.Handler;
    protected List<string> Told => _recorder.Told;
    protected WwwServerApi Api { get; }

    public async ValueTask DisposeAsync()
    {
        Stage.Dispose();
        await Server.DisposeAsync();
        GC.SuppressFinalize(this);
    }

    protected WwwServerApi Start(ServerSettings settings)
    {
        foreach (var root in Stage.Scenes.Active.Roots.ToArray()) root.Destroy();
        Stage.Frame(0);
        var services = Stage.Scenes.Active.Add("Root").Add(new Root(settings));
        return (WwwServerApi)services.Api;
    }

    /// <summary>Runs frames until something has happened, without letting any of the game's time pass.</summary>
    protected void Until(Func<bool> happened, string what = "")
    {
        var hasHappened = Patience.Sees(() =>
        {
            if (happened()) return true;
            Stage.Frame(0);
            return false;
        });
        Assert.True(hasHappened, $"This did not happen: {what}");
    }

    protected T Ended<T>(T request)
        where T : IServerRequest
    {
        Until(() =>
        {
            // Answers in the chat are looked for now and then, for which a little time has to pass. Not before they have come: sockets count it as silence.
            if (!request.IsCompleted && Stage.Web.UnderWay == 0 && !Api.Sockets.Any(socket => socket.IsWaiting)) Stage.Frame(0.001f);
            return request.IsCompleted;
        }, $"{request.Name} ends");
        return request;
    }

    /// <summary>Lets the game's time pass.</summary>
    protected void Pass(float seconds)
    {
        for (; seconds > 0; seconds -= 0.1f) Stage.Frame(MathF.Min(seconds, 0.1f));
    }

    protected void LogIn()
    {
        Server.Answer = _ => Server.Login();
        Assert.Equal("", Ended(Api.Login(ServerId.Production)).StatusText);
        Server.Answer = _ => """{"success":true}""";
    }

    protected void OpenSockets()
    {
        LogIn();
        Api.EventHandler = Receiver;
        var opening = Api.InitializeSocketConnections();
        Until(() => opening.IsDone && Told.Contains("Connected"), "both sockets open");
        Told.Clear();
    }

    private sealed class Root(ServerSettings settings) : TavroAppRoot
    {
        public IServerApi Api { get; private set; } = null!;

        protected override void InitializeAppServices(SceneObject services, TavroIocContainer scope) =>
            Api = ServerApiRoot.InitializeServerApi(services, DeviceId, new CryptographicService(settings.ToolsSecretKey), settings);
    }
}
