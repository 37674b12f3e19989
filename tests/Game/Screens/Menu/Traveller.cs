using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Menu;

/// <summary>Goes from world to world as a player does, with the mouse.</summary>
internal static class Traveller
{
    /// <summary>From the list of worlds to the map of one.</summary>
    public static void ChooseWorld(this TestGame game, string name)
    {
        game.Click(game.FindWorld(name).ClickArea);
        game.Await<WorldInfoDialogState>();
        game.Until(() => ((WorldInfoDialogState)game.Screens.TopState!).IsShowAnimationFinished, "the page of the world");
        game.Click(game.View<WorldInfoSubstateBehaviour>().PlayButton);
        game.Await<GameMapState>();
        Assert.Equal(name, game.World.World.Name);
    }

    /// <summary>The row of a world in the list, when that is before the player.</summary>
    public static WorldListContentElementBehaviour FindWorld(this TestGame game, string name)
    {
        game.Await<QuiltarWorldSelectionSubstate>();
        game.Until(() => game.GetWorlds().Any(), "the list of worlds");
        game.Step(0.5);
        return game.GetWorlds().Single(row => row.WorldName.Text == name);
    }

    public static IEnumerable<WorldListContentElementBehaviour> GetWorlds(this TestGame game) =>
        game.View<QuiltarWorldSelectionBehaviour>().Worlds.ContentRoot.Children.Select(row => row.Get<WorldListContentElementBehaviour>()!);

    /// <summary>From the map to the start menu.</summary>
    public static void LeaveWorld(this TestGame game)
    {
        game.Open<SettingsState>(new SettingsState.PushParams(null!, hasExtraButtons: true));
        game.Click(game.View<SettingsBehaviour>().Home);
        game.Await<QuiltarPauseSubstate>();
        game.Step(0.5);
        game.Click(game.View<QuiltarPauseBehaviour>().Exit);
        game.Await<MessageBoxState>();
        game.Click(game.View<MessageBoxBehaviour>().RedOk);
        game.Await<QuiltarStartSubstate>();
        Assert.Null(GameInfo.Instance);
    }
}
