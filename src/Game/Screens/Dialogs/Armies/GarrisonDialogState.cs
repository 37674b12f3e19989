namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Moves soldiers between an army and a garrison.</summary>
public class GarrisonDialogState : MissingScreen;
