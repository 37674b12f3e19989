namespace Brindlemor.Game.GameUi;

public enum UnitGroupFrameActionId
{
    Merge = 0,
    Attack = 1,
    CaptureTile = 2,
    ChoosingRealmLocation = 3,
    Chat = 4,
}

/// <summary>A button on the frame of an army was clicked.</summary>
public sealed class GroupFrameEventArgs(int groupId, UnitGroupFrameActionId action) : EventArgs
{
    public int GroupId { get; } = groupId;
    public UnitGroupFrameActionId Action { get; } = action;
}
