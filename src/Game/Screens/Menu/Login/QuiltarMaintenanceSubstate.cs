using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>The servers rest. There is nothing to do but to wait, so the game itself looks now and then whether they are back.</summary>
public sealed class QuiltarMaintenanceSubstate : QuiltarSubstate<QuiltarMaintenanceBehaviour>
{
    private const float SecondsToNextLogin = 60;

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        if (firstActivate) StartRoutine(LogInAgain());
    }

    private IEnumerator LogInAgain()
    {
        yield return Wait.Seconds(SecondsToNextLogin);
        StateManager.SetState<QuiltarLoginSubstate>(RequireDependency<IGameResources>());
    }
}
