/*
 * Lists named ways to bring a tutorial hint, or the level-up dialog with its tutorial, onto the
 * screen of a TestGame that already shows the map. The entries that show hints themselves go
 * through HintsOf, which hands them a freshly loaded hint service.
 */
using System.Numerics;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Tutorial;

namespace Brindlemor.Tests.Game.Screens.Tutorial;

/// <summary>What a lesson lays over the map.</summary>
internal static class LessonScreens
{
    public static readonly (string Name, Action<TestGame> Open)[] All =
    [
        ("tutorial-speech", game => HintsOf(game).CharacterHint.Show(HintCharacterId.King, "tutorial.scenario.first.king_say_welcome".Localized())),
        ("tutorial-army", game =>
        {
            var hints = HintsOf(game);
            hints.Mask.ShowOnGroupInCreenCenter();
            hints.CharacterHint.ShowWithoutBackground(HintCharacterId.King, "tutorial.scenario.first.king_say_backup".Localized());
        }),
        ("tutorial-arrow", game => HintsOf(game).Arrow.Show(new Vector3(0.5f, 0.55f, 0), HintArrowAnchorId.Top)),
        ("tutorial-button", game =>
        {
            var hints = HintsOf(game);
            // The palace button is looked up only after the capital tile is selected and a step
            // has run; a missing button would fail below, where its Rect is read.
            game.Await<GameMapController>().SelectTile(game.World.Map.CapitalTile);
            game.Step();
            var button = game.View<GameUiController>().SubtileView.GetButton(SubtileButtonId.PalaceRealmUpgrade)!;
            hints.Mask.Show(button, 65);
            hints.Arrow.Show(button.Rect, HintArrowAnchorId.Top);
        }),
        ("level-up-tutorial", game =>
        {
            game.Root.ResolveDependency<IGameHintService>()!.Dispose();
            game.Open<UserLevelUpDialogWithTutorial>(new UserLevelUpDialog.PushParams { ReachedLevel = 3 });
        }),
    ];

    /// <summary>
    /// Disposes the service before loading it, so that an entry does not start from hints shown
    /// earlier, and waits for IsLoaded because callers show hints at once.
    /// </summary>
    private static IGameHintService HintsOf(TestGame game)
    {
        var hints = game.Root.ResolveDependency<IGameHintService>()!;
        hints.Dispose();
        hints.Load();
        game.Until(() => hints.IsLoaded, "the hints");
        return hints;
    }
}
