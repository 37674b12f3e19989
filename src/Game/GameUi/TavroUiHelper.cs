using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.GameUi;

public static class TavroUiHelper
{
    public static void DestroyAllChildren(SceneObject parent) => parent.DestroyChildren();

    /// <summary>How high an army's figure reaches; frames and boxes stand over it.</summary>
    public static float GetGroupHeight(UnitGroup group, IGameResources resources)
    {
        if (group.Hero is { } hero) return resources.GetHero3dModelHeight(hero.Type);
        var height = 0f;
        foreach (var type in group.UnitTypes)
        {
            // A newer server may know soldiers that this game does not.
            if (type != UnitTypeId.Undefined) height = MathF.Max(height, resources.GetUnit3dModelHeight(type, 1));
        }
        return height;
    }

    /// <summary>Where the camera sees a point of the world, from the canvas's lower left corner.</summary>
    public static Vector2 GetUiAnchorPosition(Camera camera, Canvas canvas, Vector3 worldPosition) => GetUiAnchorPosition(camera, canvas.Size, worldPosition);

    /// <inheritdoc cref="GetUiAnchorPosition(Camera, Canvas, Vector3)"/>
    public static Vector2 GetUiAnchorPosition(Camera camera, Vector2 resolution, Vector3 worldPosition)
    {
        var seen = camera.WorldToViewport(worldPosition);
        return new Vector2(seen.X, seen.Y) * resolution;
    }

    /// <summary>A point on the bow from p0 to p2 that bends towards p1.</summary>
    public static Vector2 GetPointOnBezierCurve(Vector2 p0, Vector2 p1, Vector2 p2, float t)
    {
        var rest = 1 - t;
        return rest * rest * p0 + 2 * t * rest * p1 + t * t * p2;
    }

    /// <summary>Pixels of the window for each unit of the canvas.</summary>
    public static float GetScaleFactor(Canvas canvas) => canvas.PixelsPerUnit;

    /// <summary>The middle and the size of a rectangle as parts of the window, from its lower left corner.</summary>
    public static void GetViewportCoordinates(UiRect? rect, out Vector2 center01, out Vector2 size01)
    {
        (center01, size01) = (Vector2.Zero, Vector2.Zero);
        if (rect?.Canvas is not { } canvas) return;
        center01 = rect.CenterInViewport;
        size01 = rect.Size / canvas.Size;
    }
}
