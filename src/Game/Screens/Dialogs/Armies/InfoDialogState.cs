namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What an information dialog is about.</summary>
public abstract record InfoDialogStateParams;

/// <summary>Tells about one kind of soldiers or heroes.</summary>
public abstract class InfoDialogState<T> : QuiltarState
    where T : InfoDialogStateParams
{
    private T? _params;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    protected T StateParams => _params!;

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        var given = args.FirstOrDefault();
        _params = given as T ?? throw new ArgumentException($"{GetType().FullName}: incorrect args type ({given?.GetType().FullName})");
    }
}
