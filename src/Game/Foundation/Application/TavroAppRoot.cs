using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Application;

/// <summary>
/// The component from which the application starts: it creates the standard services in a fixed order, lets a derived root add its own,
/// and then makes the stack of screens.
/// </summary>
public abstract class TavroAppRoot : TavroScenelet, INamedContext
{
    // Static members only forward to the application that runs the code that asks; it takes everything along when it ends.
    private static readonly AsyncLocal<TavroAppRoot?> Running = new();

    private TavroAppServices? _services;
    private TavroIocContainer? _scope;
    private ModelScope? _model;

    public static bool IsCreated => Running.Value != null;

    public static new ITavroAppServices? AppTools => Running.Value?._services;

    public static IDependencyResolver? RootDependencyResolver => Running.Value?._scope;

    public virtual string Name => "AppRoot";

    public virtual string AppName => "DefaultApp";

    internal static StateEvents? StateEvents => Running.Value?._services?.StateEvents;

    public static ITavroAppServices? GetAppServices() => AppTools;

    /// <summary>Gives an object a scope of its own.</summary>
    public static IDependencyContainer CreateDependencyContainer(SceneObject host) => host.Add<TavroIocContainer>();

    public static string GetLocalizedString(string stringId) =>
        (Running.Value?._services?.LocalizationManager as ITextProvider)?.GetText(stringId) ?? stringId;

    protected virtual IConsole CreateConsole(SceneObject services) => services.CreateServiceManager<TavroConsole>();

    /// <summary>For a root that wants the traces of libraries in its log: it adds this to those who listen to them.</summary>
    protected virtual TraceListener CreateTraceListener(IConsole console) => new TavroTraceListener(console);

    protected virtual IUserSettings CreateUserSettings(SceneObject services) => services.CreateServiceManager<TavroUserSettings>();

    protected virtual IFileSystem CreateFileSystem(SceneObject services) => services.CreateServiceManager<TavroFileSystem>();

    protected virtual ILocalizationManager CreateLocalizationManager(SceneObject services) => services.CreateServiceManager<TavroLocalizationManager>();

    protected virtual IInputManager CreateInputManager(SceneObject services) => services.CreateServiceManager<TavroInputManager>();

    protected virtual ITavroAudioManager CreateAudioManager(SceneObject services) => services.CreateServiceManager<TavroAudioManager>();

    protected virtual ITavroResourceManager CreateResourceManager(SceneObject services) => services.CreateServiceManager<TavroResourceManager>();

    protected virtual ITavroSceneManager CreateSceneManager(SceneObject services) => services.CreateServiceManager<TavroAppSceneManager>();

    protected virtual IThreadManager CreateThreadManager(SceneObject services) => services.CreateServiceManager<TavroThreadManager>();

    /// <summary>Creates and registers the application's own services, below the given object.</summary>
    protected virtual void InitializeAppServices(SceneObject services, TavroIocContainer scope)
    {
    }

    /// <summary>Chooses the screens that show message, confirmation and wait boxes.</summary>
    protected void InitPopups(Type messageBox, Type confirmationBox, Type waitBox) => _services?.InitPopups(messageBox, confirmationBox, waitBox);

    protected override void OnCreated()
    {
        if (Running.Value != null) throw new InvalidOperationException("Only one instance of AppRoot is allowed");
        Running.Value = this;
        _scope = Host.Add<TavroIocContainer>();
        _model = new ModelScope(Stage.Clock, e => Stage.Log.Fault("World model", e));
        CreateStandardServices(Host.AddChild("Services"));
        InitializeAppServices(Host.AddChild("Services." + AppName), _scope);

        var stateManager = Host.CreateServiceManager<TavroAppStateManager>();
        _services!.StateManager = stateManager;
        _scope.Register<IAppStateManager>(stateManager);
    }

    protected override void OnDestroyed()
    {
        // A refused second root leaves the first one alone.
        if (Running.Value != this) return;
        _model?.Dispose();
        Running.Value = null;
    }

    private void CreateStandardServices(SceneObject services)
    {
        _services = services.Add<TavroAppServices>();
        var scope = _scope!;

        _services.Console = CreateConsole(services);
        _services.Console.Log(this, "{0} v{1} ({2}) is being initialized", AppName, GetType().Assembly.GetName().Version?.ToString(3) ?? "",
            GetType().Assembly.GetName().Name ?? "");
        _services.Console.Log(this, "Tavro runtime: {0}, platform: {1}, system language: {2}",
            RuntimeInformation.FrameworkDescription, RuntimeInformation.OSDescription, CultureInfo.InstalledUICulture.EnglishName);
        scope.Register(_services.Console);
        scope.Register(_services.UserSettings = CreateUserSettings(services));
        scope.Register(_services.FileSystem = CreateFileSystem(services));
        scope.Register(_services.InputManager = CreateInputManager(services));

        _services.LocalizationManager = CreateLocalizationManager(services);
        scope.Register(_services.LocalizationManager);
        scope.Register((ITextProvider)_services.LocalizationManager);

        _services.AudioManager = CreateAudioManager(services);
        scope.Register(_services.AudioManager);
        scope.Register<IAudioManager>(_services.AudioManager);

        scope.Register(_services.ResourceManager = CreateResourceManager(services));
        scope.Register(_services.SceneManager = CreateSceneManager(services));
        scope.Register(_services.ThreadManager = CreateThreadManager(services));
        scope.Register<IAppTools>(_services);
    }
}
