namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What makes the whole realm better.</summary>
public class RealmUpgradesState : MissingScreen;
