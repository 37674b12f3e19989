using Brindlemor.Game.GameControllers;
using Brindlemor.GameCommon.Map;
using Brindlemor.Tests.Game.Screens.Battle;
using Brindlemor.Tests.Game.Screens.Dialogs;
using Brindlemor.Tests.Game.Screens.Map;
using Brindlemor.Tests.Game.Screens.Menu;
using Brindlemor.Tests.Game.Screens.Social;
using Brindlemor.Tests.Game.Screens.Tutorial;

namespace Brindlemor.Tests.Game.Screens;

/// <summary>
/// Every screen, and how the game opens it while a world is being played. One that is new gets a line in the list of its topic: it is then
/// tested in both languages, and its pictures are taken.
/// </summary>
internal static class ScreenTable
{
    public static readonly (string Name, Action<TestGame> Open)[] Screens =
    [
        .. MapScreens.All,
        .. BuildingScreens.All,
        .. TileScreens.All,
        .. RealmScreens.All,
        .. SocialScreens.All,
        .. BattleScreens.Screens,
        .. ArmyScreens.All,
        .. LessonScreens.All,
        .. MenuScreens.All,
        .. MenuScreens.Last,
    ];

    public static IGameAppTools MapOf(TestGame game) => (IGameAppTools)game.Screens.TopState!;

    public static TileInfo Own(TestGame game, Func<TileInfo, bool> isMeant) =>
        game.World.Map.First(tile => tile.UserId == game.World.Player.Id && isMeant(tile));

    public static TileInfo Farm(TestGame game) => Own(game, tile => tile.BuildingType == TileBuildingId.Farm);
}
