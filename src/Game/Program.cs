/*
 * Starts the game from a command line and returns 0 for a normal end or 1 when it had to refuse.
 * It reads the arguments and checks for a display and for the folders beside the program. Settings
 * and, without --server, the inner servers are then read on other threads while the window opens
 * on this one. The main thread waits for the servers' address, puts the first objects into the
 * scene and stays in the window's loop until that ends. On the way out the stage goes before the
 * servers.
 */
using Brindlemor.Engine;
using Brindlemor.Engine.Files;
using Brindlemor.LocalServer;
using Display = Brindlemor.Engine.Platform.Display;
using Speaker = Brindlemor.Engine.Platform.Speaker;
using SystemMessage = Brindlemor.Engine.Platform.SystemMessage;
using Window = Brindlemor.Engine.Platform.Window;

const string Usage = """
    Usage: play [--server http://game.example:8080] [--verbose] [--time]

      --server    plays on the servers at this address, which begins with http:// or https://, and not on the small ones inside the game
      --verbose   tells everything that the game logs, and not only errors
      --time      ends as soon as the map is there, and tells how long that took
    """;

string? server = null;
var isVerbose = false;
var isTimed = false;
// The address is taken together with its option by stepping i once more. A --server without a web
// address behind it falls through to the usage text, like an unknown word.
for (var i = 0; i < args.Length; i++)
{
    if (args[i] == "--verbose") isVerbose = true;
    else if (args[i] == "--time") isTimed = true;
    else if (args[i] == "--server" && i + 1 < args.Length && IsWebAddress(args[i + 1])) server = args[++i];
    else return Refuse(Usage);
}
if (!Display.IsThere)
{
    return Refuse(
        "Brindlemor opens a window, and there is no display here: start it from a desktop.",
        "Brindlemor открывает окно, а экрана здесь нет: запустите игру с рабочего стола.");
}
// Whoever copies a program by hand easily takes its files alone.
string[] needed = server == null ? ["resources", "server"] : ["resources"];
if (needed.Select(name => Path.Combine(AppContext.BaseDirectory, name)).FirstOrDefault(folder => !Directory.Exists(folder)) is { } missing)
{
    return Refuse(
        $"The folder \"{missing}\" is missing: copy the game once more, with all its folders.",
        $"Не хватает папки «{missing}»: скопируйте игру ещё раз, со всеми папками.");
}

var folders = Folders.Of("Brindlemor");
var stage = new Stage(TimeProvider.System, new Random(), folders);
if (server != null) stage.Device.Server = new Uri(server);
stage.Log.Written += (level, text) =>
{
    if (isVerbose || level == LogLevel.Error) Console.Error.WriteLine(text);
};
// The window opens, and the game begins, while worlds and settings are still read.
var settings = System.Threading.Tasks.Task.Run(ServerSettings.Load);
// Carries the address from the thread that starts the servers to this one, or the reason why there
// is none.
var listening = new TaskCompletionSource<Uri>();
var starting = server == null ? System.Threading.Tasks.Task.Run(() => StartServers(stage, listening)) : null;
using var speaker = new Speaker(stage);
using var window = new Window(stage, "Brindlemor");
// Servers may fail when the window is already running. Closing it lets Run come back, and the wait
// for the servers below then throws their failure into the catch.
_ = starting?.ContinueWith(_ => window.Close(), CancellationToken.None, TaskContinuationOptions.OnlyOnFaulted, TaskScheduler.Default);

try
{
    // Blocks until the inner servers listen. GetResult throws the failure itself and not an
    // AggregateException, so the filter of the catch below can recognise it.
    var address = server ?? listening.Task.GetAwaiter().GetResult().AbsoluteUri;
    // A first question wakes all that stands between game and servers, so that the login finds it awake.
    if (server == null) stage.Web.Get(address);
    // Until the player chooses otherwise.
    if (Window.HasGraphicsCard) stage.Device.Quality = 1;
    stage.Scenes.Active.Add("AppRoot").Add(new AppRoot { Settings = settings.GetAwaiter().GetResult().At(address), IsVerbose = isVerbose });
    if (isTimed) stage.Scenes.Active.Add("StartTimer").Add<StartTimer>();
    window.SystemEnds = () =>
    {
        stage.Preferences.Save();
        // Only a finished start has servers to save, and asking for its result then cannot block.
        if (starting is { IsCompletedSuccessfully: true }) starting.GetAwaiter().GetResult().Save();
    };
    window.Run();
    // The game leaves its servers before they end.
    stage.Dispose();
    // Also waits for a start that is still under way, so that servers which come up late are ended
    // too.
    starting?.GetAwaiter().GetResult().Dispose();
    return 0;
}
catch (Exception exception) when (exception is InvalidDataException or IOException or UnauthorizedAccessException)
{
    return Refuse(exception.Message);
}

// In "game.example:8080" the name counts as the kind of address.
static bool IsWebAddress(string text) => Uri.IsWellFormedUriString(text, UriKind.Absolute) && new Uri(text).Scheme is "http" or "https";

static LocalServers StartServers(Stage stage, TaskCompletionSource<Uri> listening)
{
    try
    {
        return LocalServers.Start(new LocalServerOptions
        {
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "server"),
            WorldFolder = Path.Combine(stage.Folders.Data, "world"),
            Language = () => stage.Preferences.GetString(GameSettings.LanguageKey),
            // Another game of this player's may come with --server.
            IsPlayer = id => id == stage.Device.Id || id == stage.Device.GetIdFor(listening.Task.GetAwaiter().GetResult()),
            Listening = listening.SetResult,
        });
    }
    catch (Exception exception)
    {
        // Frees the main thread, which may be waiting for the address. It only tries, because the
        // address may have been set before the failure, and SetException would then throw.
        // Throwing on marks the start as failed, which closes the window.
        listening.TrySetException(exception);
        throw;
    }
}

static int Refuse(string text, string? russian = null)
{
    SystemMessage.Show("Brindlemor", text, russian);
    return 1;
}
