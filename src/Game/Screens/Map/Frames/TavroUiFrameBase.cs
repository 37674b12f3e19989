using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>A frame over the map that has something to press. Clicks on any of them are told of in one place, so that they are heard.</summary>
public abstract class TavroUiFrameBase : TavroUiFrame
{
    /// <summary>What the counters and, at the left, the player's own picture take of the top of the screen, with room for a name below.</summary>
    private const float CounterHeight = 120;
    private const float PlayerHeight = 170;
    private const float PlayerWidth = 430;

    public static event Action<ButtonClickId>? ButtonClickEvent
    {
        add => ClassClicks.Subscribe<TavroUiFrameBase>(value);
        remove => ClassClicks.Unsubscribe<TavroUiFrameBase>(value);
    }

    private Canvas? Canvas => field ??= Host.GetInParents<Canvas>();

    /// <summary>Follows every button of the frame.</summary>
    protected void OnButtonClick() => ClassClicks.Raise<TavroUiFrameBase>(ButtonClickId.Default);

    /// <summary>There a name or a number would read as one of the counters along the top of the screen.</summary>
    protected bool IsAmongCounters(Vector3 worldPosition)
    {
        var place = CalcAnchorPosition(worldPosition);
        return Canvas is { } canvas && canvas.Size.Y - place.Y < (place.X < PlayerWidth ? PlayerHeight : CounterHeight);
    }
}
