using System.Numerics;

namespace Brindlemor.Game.Screens.Map;

/// <summary>A screen that shows a map of the world being played.</summary>
public abstract class MapBaseState : QuiltarFullscreenState
{
    public override Vector3 GetLevelSize() => new(100);
}
