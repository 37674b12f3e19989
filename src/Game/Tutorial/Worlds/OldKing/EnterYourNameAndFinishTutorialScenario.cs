using System.Collections;

namespace Brindlemor.Game.Tutorial;

/// <summary>The king asks whom he has to thank.</summary>
public sealed class EnterYourNameAndFinishTutorialScenario : TutorialScenarioBase
{
    protected override IEnumerator Tell()
    {
        yield return Say(HintCharacterId.King, "tutorial.scenario.first.king_say_what_is_name".Localized());
        // A name that was given by a machine is none.
        Player.Name = "";
        while (string.IsNullOrEmpty(Player.Name))
        {
            HelpTools.OpenUserInfoDialog(Player);
            yield return WaitForDialog();
        }
        yield return Say(HintCharacterId.King, "tutorial.scenario.first.king_say_thanks".Localized().Fill(Player.Name));
        yield return FinishWorld(HeroTypeId.Undefined);
    }
}
