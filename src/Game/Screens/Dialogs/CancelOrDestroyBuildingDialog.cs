namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Gives up a construction, or demolishes a building.</summary>
public class CancelOrDestroyBuildingDialog : MissingScreen;
