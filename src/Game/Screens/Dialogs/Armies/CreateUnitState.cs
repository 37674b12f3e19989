namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Trains soldiers.</summary>
public class CreateUnitState : MissingScreen;
