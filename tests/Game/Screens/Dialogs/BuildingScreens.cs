/*
 * Pairs names with actions that open the dialogs about buildings, roads and stocks on a running
 * TestGame. Eight of them go through the map that MapOf finds. The "storage" entry pushes its
 * state straight onto the screens, without a cell.
 */
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.GameCommon.Map;
using static Brindlemor.Tests.Game.Screens.ScreenTable;

namespace Brindlemor.Tests.Game.Screens.Dialogs;

/// <summary>What is built, and what lies in it.</summary>
internal static class BuildingScreens
{
    /// <summary>
    /// The lambdas look up their cells only when they are called, so the world must be there by
    /// then and hold a fitting tile.
    /// </summary>
    public static readonly (string Name, Action<TestGame> Open)[] All =
    [
        ("create-building", game => MapOf(game).OpenCreateNewBuildingDialog(Own(game, tile => tile is { HasBuilding: false, Type: TileTypeId.FarmingLand }))),
        ("building-info", game => MapOf(game).OpenBuildingInfoDialog(Farm(game), TileBuildingId.Farm, isInfoOnly: false)),
        ("building-information", game => MapOf(game).OpenBuildingInfoDialog(Farm(game), TileBuildingId.Farm, isInfoOnly: true)),
        ("palace-upgrade", game => MapOf(game).OpenBuildingInfoDialog(game.World.Map.CapitalTile!, TileBuildingId.Palace, isInfoOnly: false)),
        ("destroy-building", game => MapOf(game).OpenDestroyBuildingDialog(Farm(game))),
        ("road-upgrade", game => MapOf(game).OpenUpgradeRoadsDialog(Farm(game))),
        ("production-choice", game => MapOf(game).OpenChooseResourceDialog(Farm(game))),
        ("storage", game => game.Screens.PushState<StorageState>(game.World, game.Commands)),
        ("storage-empty", game => MapOf(game).OpenStorageDialog(game.World.Map.CapitalTile!)),
    ];
}
