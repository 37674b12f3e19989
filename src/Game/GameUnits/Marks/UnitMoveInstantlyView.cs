/*
 * Marks the target cell of a UnitMoveInstantly task for as long as the player is choosing the
 * realm's location. SetMoveInstantlyTask swaps the mark and switches the view, and Step calls it
 * with null once the player's state changes.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits.Marks;

/// <summary>Where the founders of a realm will be in a moment.</summary>
internal sealed class UnitMoveInstantlyView : TavroGameViewBehaviour, ISteps
{
    private UnitMoveInstantly? _task;
    private GroundMark? _target;

    public required GameInfo GameInfo { get; init; }
    public required IGameResources GameResources { get; init; }

    /// <param name="task">None hides the view.</param>
    public void SetMoveInstantlyTask(UnitMoveInstantly? task)
    {
        if (task != _task)
        {
            _task = task;
            // The old mark must release its model before the field is overwritten, since nothing
            // else here refers to it.
            _target?.Dispose();
            _target = task == null
                ? null
                : new GroundMark(task.TargetTile, ObjectTypeId.MoveInstantlyPoint, GroundMark.PlaceOn(GameInfo.Map, task.TargetTile));
            _target?.Show(GameResources, Host);
        }
        Enabled = task != null;
    }

    public void Step(float seconds)
    {
        if (GameInfo.Player.State != UserStateId.WorldInitRealmLocation) SetMoveInstantlyTask(null);
    }

    protected override void Dispose(bool disposing) => _target?.Dispose();
}
