namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Gives soldiers better armor.</summary>
public class BlacksmithDialogState : MissingScreen;
