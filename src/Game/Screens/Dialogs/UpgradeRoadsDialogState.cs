namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>The roads of a cell, and what a better level costs.</summary>
public class UpgradeRoadsDialogState : MissingScreen;
