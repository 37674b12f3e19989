using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Map;

/// <summary>The camera of a map, as the settings know it.</summary>
public sealed class GameCameraBehaviour : Component, IGameCamera
{
    public ShadowsQualityId ShadowsQuality
    {
        set => Host.Get<Camera>()!.Shadows = value switch
        {
            ShadowsQualityId.None => 0,
            ShadowsQualityId.Low => 0.5f,
            ShadowsQualityId.High => 1.5f,
            _ => 1,
        };
    }
}
