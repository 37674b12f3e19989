using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.Templates;

/// <summary>Keeps a part turned as the camera is, so that it always faces the player.</summary>
public sealed class BillboardsBehaviour : Component, ILateSteps
{
    /// <summary>None: the main camera.</summary>
    public Camera? Camera { get; init; }

    public void LateStep(float seconds)
    {
        if ((Camera ?? FindMainCamera()) is { } camera) Host.WorldRotation = camera.Host.WorldRotation;
    }

    private Camera? FindMainCamera()
    {
        var cameras = Stage.Cameras;
        for (var i = 0; i < cameras.Count; i++)
        {
            if (cameras[i].Host.Tag == "MainCamera") return cameras[i];
        }
        return null;
    }
}
