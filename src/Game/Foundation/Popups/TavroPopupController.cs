/*
 * Carries a popup's texts and outcome between its opener and the state that shows it. The
 * controller travels as a push argument: the state calls Show when it is pushed and Complete when
 * it is popped, while a dropped push completes it with None. Close itself completes nothing, it
 * only makes the state exit.
 */
namespace Brindlemor.Game.Foundation.Popups;

public sealed class TavroPopupController(PopupTypeId type, string text, string title, PopupMessageTypeId messageType)
    : Disposable, IPopupController, IPushArgument
{
    private TavroPopupState? _parentState;
    private bool _isClosing;

    public event EventHandler<PopupEventArgs>? PopupClosed;

    public PopupTypeId PopupType => type;
    public PopupMessageTypeId MessageType => messageType;
    public string Text => text;
    public string TitleText => title;
    public bool LosesSomething { get; set; }
    public PopupCommandId Result { get; private set; }
    public bool IsCompleted { get; private set; }
    public object? WaitHandle => null;

    public void Close()
    {
        // Remembered for Show, which lets a state that arrives after the close exit at once.
        _isClosing = true;
        _parentState?.Exit();
        _parentState = null;
    }

    void IPushArgument.OnPushDropped() => Complete(PopupCommandId.None);

    internal void Show(TavroPopupState state)
    {
        // Closed before it came: it leaves with the next step of the stack.
        if (_isClosing) state.Exit();
        else _parentState = state;
    }

    internal void Complete(PopupCommandId command)
    {
        // The first command stands; a later call neither changes Result nor raises PopupClosed
        // again.
        if (IsCompleted) return;
        _parentState = null;
        // Result and IsCompleted are set before the event, so its handlers already see the
        // outcome.
        Result = command;
        IsCompleted = true;
        PopupClosed.RaiseEach(this, new PopupEventArgs { Command = command });
    }

    protected override void Dispose(bool disposing) => Close();
}
