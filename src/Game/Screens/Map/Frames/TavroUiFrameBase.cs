namespace Brindlemor.Game.Screens.Map;

/// <summary>A frame over the map that has something to press. Clicks on any of them are told of in one place, so that they are heard.</summary>
public abstract class TavroUiFrameBase : TavroUiFrame
{
    public static event Action<ButtonClickId>? ButtonClickEvent
    {
        add => ClassClicks.Subscribe<TavroUiFrameBase>(value);
        remove => ClassClicks.Unsubscribe<TavroUiFrameBase>(value);
    }

    /// <summary>Follows every button of the frame.</summary>
    protected void OnButtonClick() => ClassClicks.Raise<TavroUiFrameBase>(ButtonClickId.Default);
}
