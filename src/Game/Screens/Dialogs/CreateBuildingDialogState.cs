namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>The player chooses what to build on a cell.</summary>
public class CreateBuildingDialogState : MissingScreen;
