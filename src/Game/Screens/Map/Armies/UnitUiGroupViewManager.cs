using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>The list of the player's armies at the side of the map screens. It can't be opened yet.</summary>
public sealed class UnitUiGroupViewManager : TavroScenelet, IUiUnitViewManager, IHideablePanel, IButtonClickEvent
{
    public event Action<ButtonClickId>? ButtonClickEvent
    {
        add { }
        remove { }
    }

    public required Button OpenCloseButton { get; init; }

    public UnitManager? Model { get; private set; }
    public ContainerStateId Stat => ContainerStateId.Closed;

    public bool Enabled
    {
        get => IsEnabled;
        set => IsEnabled = value;
    }

    public void Initialize(GameInfo gameInfo, IGameResources gameResources) => Model = gameInfo.UnitManager;

    public void Initialize(IMapNavigationTools mapNavigationTools)
    {
    }

    public void UpdateView()
    {
    }

    public void Show()
    {
    }

    public void Hide()
    {
    }

    protected override void OnCreated() => OpenCloseButton.Clicked += MissingScreen.Tell;
}
