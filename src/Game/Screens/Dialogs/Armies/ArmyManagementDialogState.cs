namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Who serves in an army.</summary>
public class ArmyManagementDialogState : MissingScreen;
