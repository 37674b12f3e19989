using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>How frames over the map are put together: each covers its layer, and its parts hang over points of the world.</summary>
internal static class FrameLayout
{
    public static Area NewFrame(this Kit ui, SceneObject layer)
    {
        var frame = ui.Child(layer, 0, 0);
        frame.Rect.Fill();
        return frame;
    }

    /// <summary>Lets a part hang by the middle of its lower side, or by another point.</summary>
    public static SceneObject Hang(this Area part, float height = 0)
    {
        part.Rect.AnchorMin = part.Rect.AnchorMax = Vector2.Zero;
        part.Rect.Pivot = new Vector2(0.5f, height);
        return part.Host;
    }
}
