using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.App.Sounds;

/// <summary>Makes an element of a screen heard as soon as it is touched.</summary>
public sealed class AudioPointerDownHandler(ButtonClickId buttonId) : Widget, IPointerDown
{
    public static event Action<ButtonClickId>? ButtonClickEvent
    {
        add => ClassClicks.Subscribe<AudioPointerDownHandler>(value);
        remove => ClassClicks.Unsubscribe<AudioPointerDownHandler>(value);
    }

    public void OnPointerDown(PointerPress press) => ClassClicks.Raise<AudioPointerDownHandler>(buttonId);
}
