/*
 * Maps names to actions that open the information about a cell or the dialog for its sign, and
 * offers two helpers to the tests of these dialogs. Wild finds a cell that is free for a sign, and
 * SearchedMap is a small state that takes the place of the map under the search window. The
 * actions open their dialogs through the bottom state of the game.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Ui.States;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Users;

namespace Brindlemor.Tests.Game.Screens.Dialogs;

/// <summary>What can be learned about a cell, and left on it for others.</summary>
internal static class TileScreens
{
    /// <summary>
    /// Each pattern rules out whatever would add to the screen, such as a chest in the plain
    /// forest. First throws if the map has no such cell.
    /// </summary>
    public static readonly (string Name, Action<TestGame> Open)[] All =
    [
        ("tile-information", game => Map(game).OpenTileInfoDialog(
            game.World.Map.First(tile => tile is { Type: TileTypeId.Forest, RidgeId: 0, BonusChest: null, HasBuilding: false }))),
        ("tile-information-camp", game => Map(game).OpenTileInfoDialog(game.World.Map.First(tile => tile is { UserId: UserIds.Bandits, HasBuilding: true }))),
        ("tile-information-chest", game => Map(game).OpenTileInfoDialog(game.World.Map.First(tile => tile.BonusChest != null))),
        ("map-sign", game =>
        {
            Map(game).OpenMapSignsDialog(Wild(game));
            game.Await<MapSignsDialogState>();
            // The text is only typed and not sent, so the cell stays without a sign.
            game.View<MapSignsDialogBehaviour>().TextInput.Text = "Wolves in the forest to the west. Take the road along the coast";
        }),
        ("map-sign-read", game =>
        {
            var cell = Wild(game);
            game.Commands.Tiles!.CreateMapSign(
                cell, "Wolves in the forest to the west. Take the road along the coast, it is safe as far as the ford.", UserGroupId.All);
            // The dialog is opened only once the client knows of the sign, since otherwise it
            // would offer to write one.
            game.Until(() => cell.MapSign != null, "the sign stands");
            Map(game).OpenMapSignsDialog(cell);
        }),
    ];

    /// <summary>A cell on which a sign may stand, and none does.</summary>
    public static TileInfo Wild(TestGame game) => game.World.Map.First(tile => tile is { UserId: UserIds.Nobody, Type: TileTypeId.FarmingLand, MapSign: null });

    private static IGameAppTools Map(TestGame game) => (IGameAppTools)game.Screens.States[0];

    /// <summary>Opens the window as the map of the world does.</summary>
    internal sealed class SearchedMap : QuiltarState, ITileSearchMap
    {
        public TileIdRect MaxRect => new(-20, -20, 20, 20);
        /// <summary>
        /// Stays null until the window selects a cell, which is how a test sees that a search was
        /// refused.
        /// </summary>
        public TileId? Found { get; private set; }

        public override IReadOnlyList<string> GetSceneNames() => ["SearchTileWindow"];

        /// <summary>
        /// There is no camera to move here, so nothing happens and no routine is returned.
        /// </summary>
        public Routine MoveCameraOnTile(TileId tileId, float animationTime) => null!;

        public void SelectTile(TileId tileId) => Found = tileId;

        protected override void OnActivate(bool firstActivate)
        {
            base.OnActivate(firstActivate);
            // Only the first activation opens the window. Otherwise a second one would be pushed
            // when this state comes to the top again.
            if (firstActivate) SubstateManager.PushState<SearchTileWindowSubstate>(this, new TileId(12, -4));
        }
    }
}
