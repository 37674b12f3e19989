using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.GameMap.Templates;

/// <summary>
/// Shows a text or a picture at a point of the world. It faces the camera that draws what it belongs to, and is drawn over that.
/// </summary>
/// <param name="size">Of a side, in metres.</param>
/// <param name="liesFlat">Lies on the ground, and does not stand.</param>
public sealed class WorldWidget(Graphic content, float size, bool liesFlat = false) : Component, ILateSteps
{
    private Canvas _canvas = null!;
    private UiRect _rect = null!;

    public void LateStep(float seconds)
    {
        _canvas.Camera = FindCamera();
        if (_canvas.Camera is not { } camera) return;
        var seen = camera.WorldToViewport(Host.WorldPosition);
        _rect.Host.Active = seen.Z > camera.Near;
        var half = camera.Orthographic ? camera.OrthographicSize : seen.Z * MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        var scale = size / half * _canvas.Size.Y / 2 / _rect.SizeDelta.Y;
        var ahead = Vector3.Transform(Vector3.UnitZ, camera.Host.WorldRotation);
        _rect.AnchoredPosition = new Vector2(seen.X, seen.Y) * _canvas.Size;
        _rect.Scale = new Vector2(scale, liesFlat ? scale * MathF.Abs(ahead.Y) : scale);
    }

    protected override void OnCreated()
    {
        var surface = Host.AddChild("canvas");
        surface.Add<UiRect>();
        _canvas = surface.Add<Canvas>();
        var face = surface.AddChild("face");
        // Until it has found its place it would lie in a corner of the window.
        face.Active = false;
        _rect = face.Add(new UiRect { AnchorMin = Vector2.Zero, AnchorMax = Vector2.Zero });
        face.Add(content);
    }

    // The last one that sees this layer: figures have a camera of their own, over that of the land.
    private Camera? FindCamera()
    {
        var cameras = Stage.Cameras;
        for (var i = cameras.Count - 1; i >= 0; i--)
        {
            if (cameras[i].Sees(Host.Layer)) return cameras[i];
        }
        return null;
    }
}
