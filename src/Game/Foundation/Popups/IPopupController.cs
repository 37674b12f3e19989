namespace Brindlemor.Game.Foundation.Popups;

public enum PopupTypeId
{
    Dialog = 0,
    WaitBox = 1,
    MessageBox = 2,
    ConfirmationBox = 3,
    Notification = 4,
}

public enum PopupMessageTypeId
{
    Default = 0,
    Info = 1,
    Warning = 2,
    Error = 3,
}

/// <summary>How a popup ended.</summary>
public enum PopupCommandId
{
    None = 0,
    Cancel = 1,
    Ok = 2,
    Retry = 3,
}

public sealed class PopupEventArgs : EventArgs
{
    public PopupCommandId Command { get; set; }
}

/// <summary>A popup as its opener sees it. A routine can wait for its end.</summary>
public interface IPopupController : IAsyncWaitHandle, IDisposable
{
    /// <summary>Raised once, when the popup has left the screen or will never come to it.</summary>
    event EventHandler<PopupEventArgs> PopupClosed;

    PopupTypeId PopupType { get; }
    PopupMessageTypeId MessageType { get; }
    string Text { get; }
    string TitleText { get; }

    /// <summary>Set right after opening it: whoever agrees loses something for good.</summary>
    bool LosesSomething { get; set; }

    /// <summary>What the player chose; none until then, and when the popup was closed from outside.</summary>
    PopupCommandId Result { get; }

    /// <summary>Takes the popup away, also when it has not been shown yet.</summary>
    void Close();
}
