/*
 * Ties a message box to its view and passes on its clicks. Opening, closing and the view's own
 * clicks all end in OnButtonClick, which raises them for the class and not for one box, so a
 * listener to the static event hears every box. The view is known only from OnSceneLoaded on;
 * before that the animations are null.
 */
using System.Collections;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>Message, confirmation and wait boxes. One may stand over another.</summary>
public sealed class MessageBoxState : TavroPopupState
{
    private MessageBoxBehaviour? _view;

    /// <summary>The clicks of all boxes.</summary>
    public static event Action<ButtonClickId>? ButtonClickEvent
    {
        add => ClassClicks.Subscribe<MessageBoxState>(value);
        remove => ClassClicks.Unsubscribe<MessageBoxState>(value);
    }

    public override string GetLevelName() => "MessageBox";

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        OnButtonClick(ButtonClickId.WindowOpen);
    }

    protected override void OnPop()
    {
        base.OnPop();
        OnButtonClick(ButtonClickId.WindowClose);
        // Does nothing where the box is popped before its scene has loaded.
        _view?.ButtonClickEvent -= OnButtonClick;
    }

    protected override void OnSceneLoaded(ITavroScene scene)
    {
        base.OnSceneLoaded(scene);
        _view = ContentManager.GetComponent<MessageBoxBehaviour>();
        _view?.ButtonClickEvent += OnButtonClick;
    }

    protected internal override IEnumerator? PlayPushAnimation(PdaStackOperationId op) => _view?.PlayShowAnimation();

    protected internal override IEnumerator? PlayPopAnimation(PdaStackOperationId op) => _view?.PlayHideAnimation();

    private static void OnButtonClick(ButtonClickId click) => ClassClicks.Raise<MessageBoxState>(click);
}
