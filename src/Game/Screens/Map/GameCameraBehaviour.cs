using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Map;

/// <summary>The camera of a map, as the settings know it.</summary>
public sealed class GameCameraBehaviour : Component, IGameCamera
{
    public ShadowsQualityId ShadowsQuality { get; set; }
}
