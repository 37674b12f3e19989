namespace Brindlemor.Game.Screens.Battle;

/// <summary>Shows a battle while the server fights it.</summary>
public class GameAutoBattleState : MissingScreen;
