using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Map;

public partial class GameMapState
{
    private Routine? _moveCameraToTileRoutine;
    private UnitGroup? _wantedGroup;

    /// <summary>One move at a time: whoever asks during one gets that one.</summary>
    public override Routine MoveCameraOnTile(TileId tileId, float animationTime)
    {
        if (_moveCameraToTileRoutine is not { IsDone: false, IsStopped: false }) _moveCameraToTileRoutine = StartRoutine(MoveTo(tileId, animationTime));
        return _moveCameraToTileRoutine;
    }

    public override Routine FocusOnGroup(UnitGroup? group, float animationTime) => StartRoutine(MoveTo(group, animationTime));

    public override Vector2? FindInWindow(TileId tileId) => (ActiveSubstate as GameMapController)?.FindInWindow(tileId);

    private IEnumerator MoveTo(TileId tileId, float animationTime)
    {
        // From close up there is no way to other cells.
        if (ActiveSubstate is GameTileControllerBase closeUp) closeUp.Exit();
        GameMapControllerBase? controller;
        while ((controller = ActiveSubstate as GameMapControllerBase) == null) yield return Wait.EndOfFrame;
        var scroll = controller.FocusOnTile(tileId, animationTime);
        // Whoever looks at a cell from close up meanwhile ends it early.
        while (scroll is { IsDone: false, IsStopped: false }) yield return null;
    }

    private IEnumerator MoveTo(UnitGroup? group, float animationTime)
    {
        _wantedGroup = group;
        if (group != null) yield return MoveTo(group.Position, animationTime);
        // The player may have asked for another one meanwhile.
        if (_wantedGroup == group) (ActiveSubstate as GameMapController)?.SelectGroup(group is { IsInGarrison: false, IsDisposed: false } ? group : null);
    }

    private void StopCamera()
    {
        _moveCameraToTileRoutine?.Stop();
        _moveCameraToTileRoutine = null;
    }
}
