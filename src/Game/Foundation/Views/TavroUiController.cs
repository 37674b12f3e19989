using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Views;

public enum UiLayerId
{
    Default = 0,
    Frames = 1,
    Hud = 2,
    Menu = 3,
}

public interface ITavroUiController
{
    /// <summary>Puts every frame where the camera sees what it belongs to. Whoever moves the camera calls it.</summary>
    void UpdateFrames();
}

/// <summary>What the panels along the edges of a canvas leave free, in canvas units from its lower left corner. The right side has none.</summary>
public readonly record struct FrameRoom(float Left, float Bottom, float Top);

/// <summary>The canvas over a world: a layer of frames that follow things in it, the counters and buttons, and the menus on top.</summary>
public abstract class TavroUiController : TavroScenelet, ITavroUiController
{
    private readonly List<ITavroUiFrame> _frames = [];

    public required SceneObject FramesLayerRoot { get; init; }
    public required SceneObject HudLayerRoot { get; init; }
    public required SceneObject MenuLayerRoot { get; init; }
    public required Camera UiCamera { get; init; }

    /// <summary>The camera that sees the world; set by the screen.</summary>
    public virtual Camera? MainCamera { get; set; }

    public virtual void UpdateFrames()
    {
        for (var i = 0; i < _frames.Count;)
        {
            var frame = _frames[i];
            try
            {
                frame.UpdateFrame();
            }
            catch (Exception exception)
            {
                Stage.Log.Fault(frame.GetType().Name, exception);
            }
            // A frame may go while it finds its place; then the next one has moved up.
            if (i < _frames.Count && _frames[i] == frame) i++;
        }
    }

    /// <summary>Whether a point of the world is in the window, or no farther beyond its edge than this part of it.</summary>
    public bool Sees(Vector3 worldPosition, float beyond = 0) => MainCamera?.WorldToViewport(worldPosition) is { Z: > 0 } seen
        && MathF.Max(MathF.Abs(seen.X - 0.5f), MathF.Abs(seen.Y - 0.5f)) <= 0.5f + beyond;

    public SceneObject? GetLayerRoot(UiLayerId layer) => layer switch
    {
        UiLayerId.Frames => FramesLayerRoot,
        UiLayerId.Hud => HudLayerRoot,
        UiLayerId.Menu => MenuLayerRoot,
        _ => null,
    };

    public virtual bool IsLayerEnabled(UiLayerId layer) => GetLayerRoot(layer)?.Active ?? false;

    public virtual void EnableLayer(UiLayerId layer, bool enabled) => GetLayerRoot(layer)?.Active = enabled;

    /// <summary>Where a frame that reaches from left to right can be seen and pressed; none where nothing lies over the frames.</summary>
    protected internal virtual FrameRoom? FindRoom(Vector2 canvas, float left, float right) => null;

    internal void AddFrame(ITavroUiFrame frame) => _frames.Add(frame);

    internal void ReleaseControl(ITavroUiControl control)
    {
        if (control is ITavroUiFrame frame) _frames.Remove(frame);
    }
}
