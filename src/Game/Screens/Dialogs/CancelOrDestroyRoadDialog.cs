namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Gives up the work on roads, or removes them.</summary>
public class CancelOrDestroyRoadDialog : MissingScreen;
