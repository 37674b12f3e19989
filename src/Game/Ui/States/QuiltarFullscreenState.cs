/*
 * Hangs the audio listener on the host of the screen's main camera, and lets go of it when the
 * screen is popped.
 */
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Game.Ui.States;

/// <summary>A screen that covers all others; the player hears from its camera.</summary>
public abstract class QuiltarFullscreenState : QuiltarState
{
    private ITavroAudioManager? _audioManager;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.Exclusive;

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _audioManager = RequireDependency<ITavroAudioManager>();
    }

    protected override void OnInitMainCamera(Camera camera)
    {
        base.OnInitMainCamera(camera);
        // Does nothing unless OnInitDependencies has already fetched the manager.
        _audioManager?.ListenerParentGo = camera.Host;
    }

    protected override void OnPop()
    {
        // Must come before the field is emptied, or the listener would keep its parent.
        _audioManager?.ListenerParentGo = null;
        _audioManager = null;
        base.OnPop();
    }
}
