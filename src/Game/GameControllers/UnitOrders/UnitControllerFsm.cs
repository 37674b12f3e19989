namespace Brindlemor.Game.GameControllers.UnitOrders;

/// <summary>
/// Turns taps and buttons into selections, routes and orders of armies. The machine is in one of four states and hands everything to it;
/// it decides nothing itself but tells others of it.
/// </summary>
internal sealed class UnitControllerFsm : IFsmStateSwitcher, IUnitControllerCommands
{
    private readonly GameInfo _gameInfo;
    private readonly UnitControllerData _data;
    private readonly Dictionary<Type, UnitControllerState> _states;
    private UnitControllerState _currentState;

    public UnitControllerFsm(GameInfo gameInfo, UnitControllerData data)
    {
        (_gameInfo, _data) = (gameInfo, data);
        UnitControllerState[] states =
        [
            _currentState = new UnitControllerState_Default(this, gameInfo, data),
            new UnitControllerState_UnitSelectedDefault(this, gameInfo, data),
            new UnitControllerState_UnitRouteSelected(this, gameInfo, data),
            new UnitControllerState_UnitSelectedRealmSelected(this, gameInfo, data),
        ];
        _states = states.ToDictionary(state => state.GetType());
        RealmSelectionState();
    }

    /// <summary>Another state was entered. A second army that is tapped becomes the selected one without that.</summary>
    public event EventHandler<GameViewEventArgs<UnitGroup?>>? SelectedUnitGroupChanged;

    public event Action<UnitGroup?>? SetStateEvent;

    // These two tell of the army that is selected afterwards, all others of the one that was selected before.
    public event Action<UnitGroup?>? TileTappedEvent;
    public event Action<UnitGroup?>? UnitGroupTappedEvent;
    public event Action<UnitGroup?>? DeselectEvent;
    public event Action<UnitGroup?>? MergeEvent;
    public event Action<UnitGroup?>? AttackEvent;
    public event Action<UnitGroup?>? StopEvent;
    public event Action<UnitGroup?>? CaptureEvent;

    public IFsmState ActiveState => _currentState;

    public void SetState<T>(params object[] args)
        where T : IFsmState => SetState(typeof(T), args);

    /// <summary>Nothing happens when the machine is in that state already, whatever the arguments.</summary>
    public void SetState(Type stateType, object[] args)
    {
        if (_currentState.GetType() == stateType) return;
        _currentState.OnDeactivate();
        _currentState = _states[stateType];
        _currentState.OnActivate(args);
        SelectedUnitGroupChanged.RaiseEach(this, new GameViewEventArgs<UnitGroup?>(SelectedGroup()));
        SetStateEvent.RaiseEach(SelectedGroup());
    }

    /// <summary>Selects nothing, or the founders as long as there is no realm.</summary>
    public void Reset()
    {
        if (!RealmSelectionState()) SetState<UnitControllerState_Default>();
    }

    /// <summary>Selects the army that is to found the player's realm. False when there is nothing to found, or nobody to do it.</summary>
    public bool RealmSelectionState()
    {
        if (_gameInfo.Player.State != UserStateId.WorldInitRealmLocation) return false;
        if (_currentState is UnitControllerState_UnitSelectedRealmSelected) return true;
        foreach (var group in _data.UnitViewManager.Model!.Groups)
        {
            if (group.UserId != _gameInfo.Player.Id || group.Hero == null) continue;
            SetState<UnitControllerState_UnitSelectedRealmSelected>(group);
            return true;
        }
        return false;
    }

    public void TileTapped(TileId tileId)
    {
        _currentState.TileTapped(tileId);
        TileTappedEvent.RaiseEach(SelectedGroup());
    }

    public void UnitGroupTapped(UnitGroup group)
    {
        _currentState.UnitGroupTapped(group);
        UnitGroupTappedEvent.RaiseEach(SelectedGroup());
    }

    public void Deselect()
    {
        DeselectEvent.RaiseEach(SelectedGroup());
        _currentState.Deselect();
    }

    public void Merge(UnitGroup group)
    {
        MergeEvent.RaiseEach(SelectedGroup());
        _currentState.Merge(group);
    }

    public void Attack(UnitGroup group)
    {
        AttackEvent.RaiseEach(SelectedGroup());
        _currentState.Attack(group);
    }

    public void Stop()
    {
        StopEvent.RaiseEach(SelectedGroup());
        _currentState.Stop();
    }

    public void Capture()
    {
        CaptureEvent.RaiseEach(SelectedGroup());
        _currentState.Capture();
    }

    public IAsyncWaitHandle? CreateRealm() => _currentState.CreateRealm();

    public void UpdateUiFrames() => _currentState.UpdateUiFrames();

    public void UpdateButtons() => _currentState.UpdateButtons();

    public void GroupRemoved(int groupId) => _currentState.GroupRemoved(groupId);

    public UnitGroup? SelectedGroup() => _currentState.SelectedGroup();
}
