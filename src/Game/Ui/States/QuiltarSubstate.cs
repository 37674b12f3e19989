using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Ui.States;

/// <summary>The base of what takes turns within one screen.</summary>
public abstract class QuiltarSubstate : TavroAppSubstate
{
    /// <summary>The clicks of all substates.</summary>
    public static event Action<ButtonClickId>? ButtonClickEvent
    {
        add => ClassClicks.Subscribe<QuiltarSubstate>(value);
        remove => ClassClicks.Unsubscribe<QuiltarSubstate>(value);
    }

    public static void OnButtonClick(ButtonClickId click) => ClassClicks.Raise<QuiltarSubstate>(click);
}

/// <summary>A substate with a view of its own, which waits in the screen's scene until it is shown.</summary>
public abstract class QuiltarSubstate<T> : QuiltarSubstate
    where T : QuiltarSubstateBehaviour
{
    private T? _substateBehaviour;

    public T SubstateBehaviour => _substateBehaviour ?? throw new InvalidOperationException($"{GetType().Name} is not on the screen");

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _substateBehaviour = ContentManager.GetComponent<T>()
            ?? throw new InvalidOperationException($"{GetType().Name} finds no {typeof(T).Name} in the scenes of its screen");
        _substateBehaviour.Close += OnClose;
    }

    protected override void OnPop()
    {
        base.OnPop();
        _substateBehaviour?.Close -= OnClose;
    }

    /// <summary>The view's close button was clicked.</summary>
    protected virtual void OnClose()
    {
    }

    protected internal override IEnumerator? PlayPushAnimation(PdaStackOperationId op) => SubstateBehaviour.Show();

    protected internal override IEnumerator? PlayPopAnimation(PdaStackOperationId op) => SubstateBehaviour.Hide();
}

/// <summary>What a substate shows. It stands on a root object of the screen's scene, so that it is found while it is hidden.</summary>
public class QuiltarSubstateBehaviour : Component
{
    public event Action? Close;

    /// <summary>What appears and disappears.</summary>
    public required SceneObject RootGo { get; init; }

    public UiAnimation? ShowAnimation { get; set; }
    public UiAnimation? HideAnimation { get; set; }

    /// <summary>Nothing moves any more.</summary>
    public bool IsShowAnimationFinished => ShowAnimation is not { IsFinished: false };

    public virtual IEnumerator Show()
    {
        RootGo.Active = true;
        if (ShowAnimation == null) yield break;
        ShowAnimation.Play();
        yield return Wait.Seconds(ShowAnimation.Duration);
    }

    public virtual IEnumerator Hide()
    {
        if (HideAnimation != null)
        {
            HideAnimation.Play();
            yield return Wait.Seconds(HideAnimation.Duration);
        }
        RootGo.Active = false;
    }

    public void OnCloseClicked() => Stage.Log.Raise(Close, GetType().Name);
}
