namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What a farm, a mine or a sawmill produces, and what lies ready there.</summary>
public class ChooseResourceState : MissingScreen;
