using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Ui.States;

/// <summary>A view that moves when it comes and goes.</summary>
public interface IAnimationTransitionBehaviour
{
    IEnumerator PlayShowAnimation();

    IEnumerator PlayHideAnimation();
}

/// <summary>What shows a screen of this type. Its scene gives it its widgets and connects its buttons.</summary>
public abstract class QuiltarBehaviour<T> : TavroSceneBehaviour<T>, IAnimationTransitionBehaviour, IButtonClickEvent
    where T : class
{
    public event Action<ButtonClickId>? ButtonClickEvent;

    public UiAnimation? ShowAnimation { get; init; }
    public UiAnimation? HideAnimation { get; init; }

    /// <summary>Nothing moves any more.</summary>
    public bool IsShowAnimationFinished => ShowAnimation is not { IsFinished: false };

    public virtual IEnumerator PlayShowAnimation() => Play(ShowAnimation);

    public virtual IEnumerator PlayHideAnimation() => Play(HideAnimation);

    /// <summary>Lets a click be heard.</summary>
    public void OnButtonClick() => Stage.Log.Raise(ButtonClickEvent, ButtonClickId.Default, GetType().Name);

    /// <summary>Closes the screen.</summary>
    public virtual void OnClose() => (Owner as IAppState)?.Exit();

    private static IEnumerator Play(UiAnimation? animation)
    {
        if (animation == null)
        {
            yield return null;
            yield break;
        }
        animation.Play();
        if (animation.Host.ActiveInTree) yield return Wait.Seconds(animation.Duration);
    }
}
