using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Asks whether to give something up, and tells what the realm gets back for it and what finds no room in the storages.</summary>
public abstract class CancelOrDestroyDialog : QuiltarState, ISteps
{
    private CancelOrDestroyDialogBehaviour? _view;

    public override string Name => nameof(CancelOrDestroyDialog);

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    protected GameInfo GameInfo { get; private set; } = null!;
    protected IGameCommands_Tiles? Commands => RequireDependency<IGameCommands>().Tiles;
    protected TileInfo Tile { get; private set; } = null!;
    protected CancelOrDestroyDialogBehaviour StateBehaviour => _view!;

    /// <summary>What is being worked on, if anything is.</summary>
    protected abstract Task? Work { get; }

    protected int FreeCapacity => GameInfo.RealmStats.TotalStorageCapacity - GameInfo.RealmStats.StorageFilling;

    /// <summary>What has run out waits for the server: then there is nothing left to cancel.</summary>
    public void Step(float seconds)
    {
        if (_view != null && Work is { } work) _view.ConfirmButton.IsInteractable = !work.IsFinishedOrSuspended;
    }

    protected abstract void OnConfirmButtonClicked();

    protected virtual void OnCloseButtonClicked() => Exit();

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        Tile = args.Need<TileInfo>("TileInfo is expected as state arguments");
        GameInfo = GameInfo.Instance!;
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _view = ContentManager.GetComponent<CancelOrDestroyDialogBehaviour>()!;
        _view.ConfirmButtonClicked += ConfirmOnce;
        _view.CloseButtonClicked += OnCloseButtonClicked;
        this.CloseWith(Tile, GameInfo);
    }

    /// <param name="freeCapacity">What the storages can take.</param>
    /// <param name="content">A part of the refund that lies in the storages already.</param>
    protected void ShowRefund(ResourceArray refund, int freeCapacity, ResourceArray content = default)
    {
        var lost = refund - refund.CalculateResourcesExcess(freeCapacity);
        StateBehaviour.ShowResources(refund - lost - content, lost, GameResources);
    }

    // Whoever clicks once more while the window goes means the same.
    private void ConfirmOnce()
    {
        StateBehaviour.ConfirmButtonClicked -= ConfirmOnce;
        OnConfirmButtonClicked();
        Exit();
    }
}
