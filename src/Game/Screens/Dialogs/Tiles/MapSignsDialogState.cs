namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Reads a sign, or puts one up.</summary>
public class MapSignsDialogState : MissingScreen;
