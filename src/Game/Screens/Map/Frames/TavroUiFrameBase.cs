using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>A frame over the map that has something to press. Clicks on any of them are told of in one place, so that they are heard.</summary>
public abstract class TavroUiFrameBase : TavroUiFrame
{
    public static event Action<ButtonClickId>? ButtonClickEvent
    {
        add => ClassClicks.Subscribe<TavroUiFrameBase>(value);
        remove => ClassClicks.Unsubscribe<TavroUiFrameBase>(value);
    }

    /// <summary>What the counters and, at the left, the player's own picture take of the top of the screen.</summary>
    private const float CounterHeight = 96;
    private const float PlayerHeight = 144;
    private const float PlayerWidth = 430;

    /// <summary>Follows every button of the frame.</summary>
    protected void OnButtonClick() => ClassClicks.Raise<TavroUiFrameBase>(ButtonClickId.Default);

    /// <summary>For what only tells something. Between the counters it would read as one of them, so there it leaves the screen.</summary>
    protected void SetPlatePosition(SceneObject plate, Vector3 worldPosition)
    {
        SetAnchorPosition(plate, worldPosition);
        if (plate.Get<UiRect>() is not { Canvas: { } canvas } rect) return;
        var place = rect.AnchoredPosition;
        var middle = place.Y + (0.5f - rect.Pivot.Y) * rect.Height;
        if (canvas.Size.Y - middle < (place.X < PlayerWidth ? PlayerHeight : CounterHeight)) rect.AnchoredPosition = place with { Y = 2 * canvas.Size.Y };
    }
}
