using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Battle;

/// <summary>The surface of a battlefield.</summary>
public sealed class AutoBattleUiFrameManager : TavroUiController, ILateSteps
{
    /// <summary>Makes a new frame for a group.</summary>
    public required Func<bool, AutoBattleUnitFrame> UnitFrame { get; init; }

    public IUiAutoBattleUnitFrame CreateUnitFrame(SceneObject anchor, bool leftSide)
    {
        var frame = UnitFrame(leftSide);
        frame.Initialize(this, FramesLayerRoot, anchor);
        return frame;
    }

    /// <summary>Groups move, and so does the window's edge.</summary>
    public void LateStep(float seconds) => UpdateFrames();
}

/// <summary>Hangs over something that stands still on the field.</summary>
public sealed class BattlePlaceFrame : TavroUiFrame
{
    public required SceneObject Place { get; init; }

    protected override void OnUpdateFrame(SceneObject anchor) => SetAnchorPosition(anchor.WorldPosition);
}
