namespace Brindlemor.Game.GameControllers.UnitOrders;

/// <summary>The way of one of the player's armies is shown. A second tap on its end sends the army there.</summary>
internal sealed class UnitControllerState_UnitRouteSelected(IFsmStateSwitcher fsm, GameInfo gameInfo, UnitControllerData data)
    : UnitControllerState(fsm, gameInfo, data)
{
    private UnitGroup? _selectedGroup;
    private UnitRoute? _route;

    public override void OnActivate(object[] args)
    {
        base.OnActivate(args);
        _selectedGroup = args.OfType<UnitGroup>().LastOrDefault();
        ResetRoute(args.OfType<TileId[]>().LastOrDefault() ?? throw new ArgumentException("Invalid path specified", nameof(args)));
        Data.UiManager.Visible = true;
    }

    public override void OnDeactivate()
    {
        if (_selectedGroup != null) ViewManager.RouteView.Enabled = false;
        _route = null;
        _selectedGroup = null;
        base.OnDeactivate();
    }

    public override void TileTapped(TileId tileId)
    {
        if (CheckSelection() is not { } group) return;
        if (tileId == _route?.EndTile) TryMove();
        else if (Data.UnitCommands.Pathfinder?.GetPath(group, tileId, PathfinderFlags.None) is { Length: > 0 } path) ResetRoute(path);
    }

    public override void UnitGroupTapped(UnitGroup group)
    {
        if (group == _selectedGroup) Deselect();
        else ReturnTo(group);
    }

    public override void Deselect() => Fsm.SetState<UnitControllerState_Default>();

    public override void Merge(UnitGroup group)
    {
        if (Merge(_selectedGroup, group)) ReturnTo(_selectedGroup);
    }

    public override void Attack(UnitGroup group)
    {
        if (Attack(_selectedGroup, group)) ReturnTo(_selectedGroup);
    }

    public override void Stop()
    {
        if (Stop(_selectedGroup)) ReturnTo(_selectedGroup);
    }

    public override void Capture()
    {
        if (Capture(_selectedGroup)) ReturnTo(_selectedGroup);
    }

    /// <summary>Sends the army on the way that is shown.</summary>
    public void Move(TileId position)
    {
        if (_route == null) throw new InvalidOperationException("This state cannot exist without route.");
        if (position != _route.EndTile) throw new ArgumentException($"The way that is shown does not lead to {position}", nameof(position));
        if (Move(_selectedGroup!, _route.Path)) ReturnTo(_selectedGroup);
    }

    /// <summary>An army that has set out, on this order or on another one, has no way to choose any more.</summary>
    public override void UpdateUiFrames()
    {
        if (_selectedGroup == null || _route == null) return;
        ShowButtonsOf(_selectedGroup);
        if (_selectedGroup.Position != _route.StartTile || _selectedGroup.IsTaskAssigned) ReturnTo(_selectedGroup);
    }

    public override void GroupRemoved(int groupId)
    {
        if (_selectedGroup == null || _selectedGroup.Id == groupId) Deselect();
    }

    public override UnitGroup? SelectedGroup() => _selectedGroup;

    private void ReturnTo(UnitGroup? group) => Fsm.SetState<UnitControllerState_UnitSelectedDefault>(group!);

    private void ResetRoute(TileId[] path)
    {
        var time = GameInfo.Rules.GetRouteEstimatedTime(GameInfo.Player.Realm, _selectedGroup!, path, GameInfo.Map);
        _route = new UnitRoute(path);
        ViewManager.RouteView.SetRoute(_route, time);
    }

    private void TryMove()
    {
        var (route, group) = (_route!, _selectedGroup!);
        // First of all: no question about an attack on the way to where nobody can go.
        if (IsFoughtOver(route.EndTile)) return;
        foreach (var cell in route.Path.AsSpan(1))
        {
            if (IsFoughtOver(cell)) return;
            if (!GameRules.CanTileBeAttacked(GameInfo.Users, GameInfo.Map.GetValue(cell))) continue;
            Data.AppTools.AskForAttack(group, cell, () =>
            {
                // The army may be gone or busy before the player has answered.
                if (_route != route) Data.Notifications.Tell("game.order_refused");
                else if (route.Count == 2) Data.UnitCommands.Units?.Attack(group, cell, manual: false);
                else Move(route.EndTile);
            });
            return;
        }
        Move(route.EndTile);
    }

    /// <summary>Nobody goes where others fight; the player is told so.</summary>
    private bool IsFoughtOver(TileId tileId)
    {
        if (!GameInfo.TaskManager.Battles.ContainsTile(tileId)) return false;
        Data.Notifications.Tell("battles.battle_on_tile", tileId);
        return true;
    }
}
