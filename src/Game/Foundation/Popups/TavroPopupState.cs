/*
 * Ties a pushed screen to the controller among its push arguments and reports the player's choice
 * back when the screen is popped. Exit with a command only stores the choice and starts the exit;
 * the controller hears of it in OnPop.
 */
namespace Brindlemor.Game.Foundation.Popups;

/// <summary>The screen that shows a popup over whatever is below it.</summary>
public abstract class TavroPopupState : TavroAppState
{
    private TavroPopupController? _controller;
    private PopupCommandId _command;

    public IPopupController? Controller => _controller;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    public override TavroAppStateFlags GetFlags() => TavroAppStateFlags.EnableMultipleInstances;

    /// <summary>Ends the popup with the player's choice.</summary>
    public void Exit(PopupCommandId commandId)
    {
        // Stored before the exit because OnPop reads it. A plain Exit() on its own leaves None,
        // the enum's zero value.
        _command = commandId;
        Exit();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _controller = args.Need<TavroPopupController>("TavroPopupController is expected as state argument.");
        _controller.Show(this);
    }

    protected override void OnPop()
    {
        try
        {
            // The controller is null if OnPush failed before finding it. The base still gets its
            // OnPop when completing throws.
            _controller?.Complete(_command);
        }
        finally
        {
            base.OnPop();
        }
    }
}
