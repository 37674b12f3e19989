namespace Brindlemor.Game.Screens;

/// <summary>Stands for a screen that is still to be made: it says so and goes.</summary>
public abstract class MissingScreen : QuiltarState
{
    /// <summary>Nobody asked for a screen that opens by itself, so nobody is told that it is missing.</summary>
    protected virtual bool IsSilent => false;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    public override IReadOnlyList<string> GetSceneNames() => [];

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        Exit();
        if (!IsSilent) Tell();
    }

    /// <summary>For panels of screens that are there.</summary>
    internal static void Tell() => AppTools!.MessageBox("errors.not_there_yet", "errors.not_there_yet_title", PopupMessageTypeId.Info);
}
