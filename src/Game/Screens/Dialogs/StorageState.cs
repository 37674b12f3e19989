namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What lies in one storehouse, or in all of them.</summary>
public class StorageState : MissingScreen;
