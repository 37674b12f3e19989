/*
 * Holds the selected army for the states derived from it and keeps the map view and the buttons in
 * line with it. OnActivate takes the army from the arguments, and a tap on another one swaps it
 * without a change of state. A second tap on the same army, or its removal, leads to
 * UnitControllerState_Default, and on the way there OnDeactivate forgets it.
 */
namespace Brindlemor.Game.GameControllers.UnitOrders;

/// <summary>An army is selected, the player's own or that of somebody else.</summary>
internal abstract class UnitControllerState_UnitSelectBase(IFsmStateSwitcher fsm, GameInfo gameInfo, UnitControllerData data)
    : UnitControllerState(fsm, gameInfo, data)
{
    private UnitGroup? _selectedGroup;

    public override void OnActivate(object[] args)
    {
        base.OnActivate(args);
        Select(args.OfType<UnitGroup>().FirstOrDefault() ?? throw new ArgumentException("Invalid unit group specified", nameof(args)));
        ViewManager.UpdateView();
    }

    public override void OnDeactivate()
    {
        base.OnDeactivate();
        _selectedGroup = null;
    }

    public override void UnitGroupTapped(UnitGroup group)
    {
        if (group == _selectedGroup) Deselect();
        else Select(group);
    }

    public override void Deselect() => Fsm.SetState<UnitControllerState_Default>();

    public override void UpdateUiFrames()
    {
        if (_selectedGroup != null) ShowButtonsOf(_selectedGroup);
    }

    public override void GroupRemoved(int groupId)
    {
        if (_selectedGroup == null || _selectedGroup.Id == groupId) Deselect();
    }

    public override UnitGroup? SelectedGroup() => _selectedGroup;

    private void Select(UnitGroup group)
    {
        _selectedGroup = group;
        ViewManager.SelectedGroupId = group.Id;
        // Reads the army back through SelectedGroup(), so the field must be set before this.
        UpdateButtons();
    }
}
