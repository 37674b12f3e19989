namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Hires heroes.</summary>
public class AltarDialog : MissingScreen;
