using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Map;

/// <summary>The player's armies, in a panel that slides in at the side of the map screens.</summary>
public sealed class UnitUiGroupViewManager : GameViewManager<IUnitView>, IUiUnitViewManager, IHideablePanel, IButtonClickEvent, ILateSteps
{
    private const float FocusTime = 0.5f;

    private readonly Subscriptions _heard = new();
    private GameInfo? _gameInfo;
    private IGameResources _gameResources = null!;
    private IMapNavigationTools? _mapNavigationTools;

    public event Action<ButtonClickId>? ButtonClickEvent;

    public required Kit Ui { get; init; }
    public required ScrollList Rows { get; init; }
    public required Button OpenCloseButton { get; init; }

    /// <summary>What lies behind the open panel: a click there closes it.</summary>
    public required ClickedRaycasterComponent Background { get; init; }

    /// <summary>Closes the panel; it is there only while the panel rests open.</summary>
    public required Button ClosePanel { get; init; }

    public required SlidingPanel Sliding { get; init; }
    public required SizeUiAnimation SizeAnimation { get; init; }

    /// <summary>There is room for one panel at a time.</summary>
    public IHideablePanel? ChatPanel { get; set; }

    public UnitManager? Model => _gameInfo?.UnitManager;
    public ContainerStateId Stat => Sliding.Stat;

    private UiRect Rect => field ??= Host.Get<UiRect>()!;

    public void Initialize(GameInfo gameInfo, IGameResources gameResources)
    {
        (_gameInfo, _gameResources) = (gameInfo, gameResources);
        Initialize();
        _heard.Any(gameInfo.UnitManager.Groups, _ => UpdateView());
        _heard.Synced(gameInfo.UnitManager.Groups, UpdateView);
        _heard.Changed(gameInfo.Users, OnUserChanged);
    }

    public void Initialize(IMapNavigationTools mapNavigationTools) => _mapNavigationTools = mapNavigationTools;

    public void MoveCameraToGroup(UnitGroup group) => _mapNavigationTools?.FocusOnGroup(group, FocusTime);

    public void Show()
    {
        if (Stat == ContainerStateId.Closed) Toggle();
    }

    public void Hide()
    {
        if (Stat == ContainerStateId.Opened) Toggle();
    }

    public void LateStep(float seconds) => OpenCloseButton.IsInteractable = !IsEmpty;

    protected override SceneObject CreateViewsRoot() => Rows.Content;

    protected override SceneObject CreateViewScenode() => Ui.Child(ViewsPool, Rows.View.Rect.Width, UnitUiGroupView.Height).Host;

    protected override GameView CreateView(SceneObject scenode) => UnitUiGroupView.Build(Ui.In(scenode), _gameInfo!, _gameResources);

    protected override bool UpdateViews()
    {
        foreach (var group in Model!.Groups)
        {
            if (IsListed(group)) AddOrUpdateView(group.Id, group);
        }
        return true;
    }

    protected override bool IsViewVisible(GameView view) => view is UnitUiGroupView { Model: { } group } && IsListed(group);

    // What was listed when the map was left is still there on the return.
    protected override bool CanReleaseViewsIfDisabled() => false;

    protected override void OnChanged()
    {
        base.OnChanged();
        if (IsEmpty) CloseAtOnce();
        else FitToRows();
    }

    protected override void OnCreated()
    {
        OpenCloseButton.Clicked += Toggle;
        ClosePanel.Clicked += Toggle;
        Background.ComponentClicked += Toggle;
        Sliding.Arrived += () => OfferToClose(Sliding.IsOpen);
        OfferToClose(false);
    }

    protected override void OnDestroyed()
    {
        _heard.End();
        base.OnDestroyed();
    }

    private bool IsListed(UnitGroup group) => group.UserId == _gameInfo!.Player.Id && group is { IsDisposed: false, IsEmpty: false };

    private void OnUserChanged(IUserInfo user)
    {
        if (user.IsPlayer) UpdateView();
    }

    private void Toggle()
    {
        if (Stat == ContainerStateId.Opened)
        {
            Sliding.Close();
        }
        else if (Stat == ContainerStateId.Closed)
        {
            Sliding.Open();
            ChatPanel?.Hide();
        }
        OfferToClose(false);
        Stage.Log.Raise(ButtonClickEvent, Sliding.IsOpen ? ButtonClickId.WindowOpen : ButtonClickId.WindowClose, nameof(UnitUiGroupViewManager));
    }

    private void OfferToClose(bool isOffered) => ClosePanel.IsVisible = Background.IsVisible = isOffered;

    /// <summary>The last army is gone, and the button that would close the panel with it.</summary>
    private void CloseAtOnce()
    {
        Sliding.CloseAtOnce();
        OfferToClose(false);
    }

    /// <summary>As high as the armies, or as the screen allows: then half an army at the lower edge shows that there are more.</summary>
    private void FitToRows()
    {
        var spacing = Rows.Layout.Spacing;
        var most = (int)(Rect.Canvas!.Size.Y / (2 * spacing + UnitUiGroupView.Height)) - 1;
        var isLong = Count >= most;
        var rows = isLong ? most - 0.5f : Count;
        Rows.View.IsVertical = isLong;
        if (!isLong) Rows.View.VerticalPosition = 1;
        var size = new Vector2(Rect.Width, rows * (UnitUiGroupView.Height + spacing) + spacing);
        if (SizeAnimation.FinishSize == size) return;
        SizeAnimation.Initialize(Rect.Size, size);
        SizeAnimation.Play();
    }
}
