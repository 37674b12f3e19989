using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Map;

/// <summary>
/// A screen that shows a map of the world being played: it builds its parts in their order, and opens dialogs for whoever asks.
/// </summary>
public abstract partial class MapBaseState : QuiltarFullscreenState, IMapNavigationTools, IGameAppTools
{
    private GameInfo? _gameInfo;
    private IGameCommands? _gameCommands;
    private ISharedGameUi? _sharedUi;

    public IMapNavigationTools MapNavigationTools => this;

    /// <summary>The world being played.</summary>
    protected GameInfo GameInfo
    {
        get => _gameInfo ?? throw Gone();
        set => _gameInfo = value;
    }

    protected bool HasGameInfo => _gameInfo != null;
    protected IGameCommands GameCommands => _gameCommands ?? throw Gone();

    /// <summary>What both map screens show.</summary>
    protected ISharedGameUi SharedUi => _sharedUi ?? throw Gone();

    /// <summary>The place that the realm map and the world map hand to each other.</summary>
    protected MapAttributes? MapAttributes { get; set; }

    /// <summary>Dialogs that wait until this screen is on top.</summary>
    protected StateQueueManager? StateQueue { get; private set; }

    public abstract Routine MoveCameraOnTile(TileId tileId, float animationTime);

    public abstract Routine FocusOnGroup(UnitGroup? group, float animationTime);

    /// <inheritdoc/>
    public virtual Vector2? FindInWindow(TileId tileId) => null;

    /// <summary>To the player's capital, or to the hero who will found it.</summary>
    public void MoveCameraToCapitalTile()
    {
        var target = GameInfo.Player.Realm.CapitalPosition;
        if (GameInfo.Player.State == UserStateId.WorldInitRealmLocation && FindFounder() is { } founder) target = founder.Position;
        MoveCameraOnTile(target, 0.5f);
    }

    public override Vector3 GetLevelSize() => new(100);

    protected abstract void CreateUiModule();

    protected abstract void CreateMapViewModule();

    protected abstract void CreateUnitViewModule();

    protected abstract void SubscribeForEvents();

    protected abstract void UnsubscribeForEvents();

    protected virtual void CreateExtraModules()
    {
        StateQueue = ContentManager.Root.Add<StateQueueManager>();
        StateQueue.Initialize(this);
    }

    protected virtual void DestroyModules()
    {
        // What notices lead to is this screen.
        (ResolveDependency<INotificationService>() as GameNotificationService)?.Initialize(null);
        _gameInfo = null;
        _gameCommands = null;
    }

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _gameCommands = RequireDependency<IGameCommands>();
        _gameInfo = GameInfo.Instance;
    }

    protected override void OnAddContent(SceneObject content)
    {
        base.OnAddContent(content);
        if (_sharedUi != null || content.Get<SharedUiBehaviour>() is not { } sharedUi) return;
        _sharedUi = sharedUi;
        sharedUi.ButtonClickEvent += OnButtonClick;
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        CreateUiModule();
        CreateMapViewModule();
        CreateUnitViewModule();
        CreateExtraModules();
        SubscribeForEvents();
    }

    // The land appears at once, without a frame in which there is only sky.
    protected internal override IEnumerator? PlayPushAnimation(PdaStackOperationId op) => null;

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        ResolveDependency<DebugStatistics>()?.SetMapNavigationTools(this);
        if (_sharedUi is SharedUiBehaviour sharedUi && GameCommands.Messages is { } messages)
        {
            sharedUi.Initialize(new SharedUiInitData(GameResources, messages, this, this, GameInfo));
        }
        SharedUi.ArmyManager.UpdateView();
    }

    protected override void OnPop()
    {
        // The world's surface goes with its scenes; whoever still listens to the world would be called without it.
        try
        {
            UnsubscribeForEvents();
            DestroyModules();
        }
        finally
        {
            ResolveDependency<DebugStatistics>()?.SetMapNavigationTools(null);
            base.OnPop();
        }
    }

    private HeroInfo? FindFounder() => GameInfo.UnitManager.Heroes.FirstOrDefault(hero => hero.UserId == GameInfo.Player.Id);

    private InvalidOperationException Gone() => new($"{GetType().Name} is not on the screen");
}
