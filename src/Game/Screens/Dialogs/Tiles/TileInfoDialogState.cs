namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What a cell is and what it yields.</summary>
public class TileInfoDialogState : MissingScreen;
