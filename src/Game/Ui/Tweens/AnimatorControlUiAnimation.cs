using Brindlemor.Engine.Models;

namespace Brindlemor.Game.Ui.Tweens;

/// <summary>Sets a model on the screen in motion, for as long as its clip lasts.</summary>
public sealed class AnimatorControlUiAnimation : UiAnimation
{
    public required Animator Animator { get; init; }

    protected override void UpdateAnimation(float normalizedTime)
    {
        if (normalizedTime != 1) Animator.IsEnabled = true;
    }

    protected override void OnCreated()
    {
        Animator.IsEnabled = false;
        if (Animator.Length == 0) return;
        Duration = Animator.Length;
        Looped = Animator.IsLoop;
    }
}
