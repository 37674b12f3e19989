namespace Brindlemor.Game.GameControllers.UnitOrders;

/// <summary>
/// What taps and orders mean for as long as one thing is selected. By itself a state takes none of them. The orders that the states share
/// are refused here without a word when they can't succeed; what passes, the player sees at once and the server decides.
/// </summary>
internal abstract class UnitControllerState(IFsmStateSwitcher fsm, GameInfo gameInfo, UnitControllerData data)
    : IFsmState, INamedContext, IUnitControllerCommands
{
    public string Name => GetType().Name is var name ? name[(name.LastIndexOf('_') + 1)..] : "";

    public bool IsActive { get; private set; }

    protected IFsmStateSwitcher Fsm => fsm;
    protected GameInfo GameInfo => gameInfo;
    protected UnitControllerData Data => data;
    protected IUnitMapViewManager ViewManager => data.UnitViewManager;

    /// <summary>Begins with what the last state has left to it.</summary>
    public virtual void OnActivate(object[] args) => IsActive = true;

    public virtual void OnDeactivate() => IsActive = false;

    public virtual void TileTapped(TileId tileId)
    {
    }

    public virtual void UnitGroupTapped(UnitGroup group)
    {
    }

    public virtual void Deselect()
    {
    }

    public virtual void Merge(UnitGroup group)
    {
    }

    public virtual void Attack(UnitGroup group)
    {
    }

    public virtual void Stop()
    {
    }

    public virtual void Capture()
    {
    }

    public virtual IAsyncWaitHandle? CreateRealm() => null;

    public virtual void UpdateUiFrames()
    {
    }

    public virtual void GroupRemoved(int groupId)
    {
    }

    public virtual UnitGroup? SelectedGroup() => null;

    public void UpdateButtons()
    {
        var (ui, group) = (data.UiManager, SelectedGroup());
        ui.ShowArmyManagementButton = GameRules.CanSeeArmyDetails(group, gameInfo);
        var name = FindName(group);
        ui.ShowArmyName = name != null;
        if (name != null) ui.ArmyName = name;
    }

    protected bool IsOwn(UnitGroup group) => group.UserId == gameInfo.Player.Id;

    /// <summary>The selected army, if it is still there to be ordered about. If not, nothing is selected any more.</summary>
    protected UnitGroup? CheckSelection()
    {
        if (SelectedGroup() is { IsEmpty: false, IsDisposed: false } group) return group;
        Deselect();
        return null;
    }

    protected void ShowButtonsOf(UnitGroup group)
    {
        var ui = data.UiManager;
        var (isOwn, task) = (IsOwn(group), group.Task);
        ui.ShowStopButton = isOwn && task != null;
        if (isOwn && task != null) ui.EnableStopButton = task.Status == TaskStatusId.InProgress && !group.IsSuspended && CanTurnBack(task);
        ui.ShowGarrisonButton = isOwn && task == null
            && gameInfo.Map.GetValue(group.Position)?.Building is { Type: TileBuildingId.Garrison, Level: not 0 };
    }

    protected bool Merge(UnitGroup? group, UnitGroup? target)
    {
        if (!AreSideBySide(group, target)) return false;
        data.UnitCommands.Units?.Merge(group!, target!);
        return true;
    }

    protected bool Attack(UnitGroup? group, UnitGroup? target)
    {
        if (!AreSideBySide(group, target) || group!.IsTaskAssigned) return false;
        data.UnitCommands.Units?.Attack(group, target!.Position, manual: false);
        return true;
    }

    protected bool Move(UnitGroup group, TileId[] path)
    {
        if (group.IsTaskAssigned) return false;
        data.UnitCommands.Units?.Move(group, path);
        return true;
    }

    /// <summary>Founders need no time for their way, but the place must be free.</summary>
    protected bool MoveImmediately(UnitGroup group, TileId target)
    {
        if (gameInfo.Map.GetValue(target) is not { IsNeutral: true, BonusChest: null } tile || target == group.Position) return false;
        if (group is not { Hero: not null, IsTaskAssigned: false } || gameInfo.Player.State != UserStateId.WorldInitRealmLocation) return false;
        if (!GameRules.IsTilePassable(gameInfo, tile)) return false;
        data.UnitCommands.Units?.MoveImmediately(group, target);
        return true;
    }

    protected bool Stop(UnitGroup? group)
    {
        // The button may be pressed once more before it is gone.
        if (group is not { IsTaskAssigned: true, IsSuspended: false } || !IsOwn(group)) return false;
        data.UnitCommands.Units?.Stop(group);
        return true;
    }

    protected bool Capture(UnitGroup? group)
    {
        if (group == null || !gameInfo.Rules.CanTileBeCapturedByGroup(group, group.Position, gameInfo.Map, gameInfo.RealmStats)) return false;
        data.UnitCommands.Units?.CaptureTile(group);
        return true;
    }

    /// <summary>The target may be gone by the time that the player has answered a question.</summary>
    private static bool AreSideBySide(UnitGroup? group, UnitGroup? target) =>
        group != null && target is { IsDisposed: false } && group != target && TileHelpers.GetTileDistance(group.Position, target.Position) == 1;

    /// <summary>An attacker can think better of it until the fight begins.</summary>
    private bool CanTurnBack(UnitTask task) => task is not UnitBattle battle
        || (battle.UserId == gameInfo.Player.Id && (battle.EstimatedTime < 1 || battle.ElapsedTime < battle.PreparationTime));

    private string? FindName(UnitGroup? group) => group switch
    {
        null => null,
        _ when IsOwn(group) => MessageHelpers.GetLocalizedArmyName(group),
        { IsBandits: true } => "users.bandits".Localized(),
        _ => gameInfo.Users.GetValue(group.UserId)?.Name,
    };
}
