using Brindlemor.Game.Screens.Battle;

namespace Brindlemor.Game.Tutorial;

/// <summary>A beginner sees his battles to their end.</summary>
public sealed class GameAutoBattleStateWithTutorial : GameAutoBattleState
{
    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        ContentManager.GetComponent<GameAutoBattleBehaviour>()!.EnableCloseButton(false);
    }
}
