/*
 * Fills the dialog that describes a tile. Initialize sorts the tile into the first case that fits,
 * camp, chest, stronghold or plain land, and takes name, description and picture from it. The same
 * findings choose the header, the additional line and the resources in the rows. At the end the
 * window is made higher if the texts need it.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class TileInfoDialogBehaviour : QuiltarBehaviour<TileInfoDialogState>
{
    /// <summary>
    /// Listed for camps, chests and strongholds in place of the deposits of the land.
    /// </summary>
    private static readonly ResourceTypeId[] Coins = [ResourceTypeId.Quilcoins];

    public required Window Window { get; init; }

    /// <summary>The column beside the picture.</summary>
    public required Area Texts { get; init; }

    public required Label TileNameText { get; init; }
    public required Label TileCoordinatesText { get; init; }
    public required Label TileDescriptionText { get; init; }
    public required Picture TileImage { get; init; }

    /// <summary>Over the rows; without any it goes.</summary>
    public required Label CharacteristicHeader { get; init; }
    public required SceneObject Characteristics { get; init; }
    /// <summary>
    /// Each call adds a row to Characteristics.
    /// </summary>
    public required Func<CharacteristicView> CreateCharacteristic { get; init; }

    /// <summary>What else a chest holds, how to learn more of a camp, or who can take free land.</summary>
    public required Label AdditionalRewardsName { get; init; }

    public void Initialize(TileInfo tile, GameInfo game)
    {
        TileCoordinatesText.Text = tile.Position.ToString();
        // Both are needed: a tile of the bandits without a building is treated as one of the other
        // cases, and the level below is read from the building.
        var isCamp = tile is { UserId: UserIds.Bandits, HasBuilding: true };
        // A camp goes before a chest on the same tile, so the two are never true together.
        var hasChest = !isCamp && tile.BonusChest != null;
        // A ridge outweighs the tile's own type: any RidgeId but 0 makes it Ridge for the texts,
        // the picture and the yields.
        var type = tile.RidgeId != 0 ? TileTypeId.Ridge : tile.Type;
        var resources = RequireDependency<IGameResources>();
        if (isCamp)
        {
            var level = tile.Building!.Level;
            Show(MessageHelpers.GetLocalizedNeutralCampName(level), MessageHelpers.GetLocalizedNeutralCampDescription(level),
                resources.GetCampPreviewImage(level));
        }
        else if (hasChest)
        {
            Show("game.tiles.bounus_chest.name".Localized(), "game.tiles.bounus_chest.description".Localized(), resources.GetChestPreviewImage());
        }
        else if (tile.IsStronghold)
        {
            // Where no Palace stands yet, the picture is that of level 1.
            var level = tile.Building is { Type: TileBuildingId.Palace } palace ? palace.Level : 1;
            Show("game.tiles.stronghold.name".Localized(), "game.tiles.stronghold.description".Localized(),
                resources.GetBuildingPreviewImage(TileBuildingId.Palace, level));
        }
        else
        {
            Show(MessageHelpers.GetLocalizedTileName(type), MessageHelpers.GetLocalizedTileDescription(type), resources.GetLandPreviewImage(type));
        }

        CharacteristicHeader.Text = (hasChest ? "game.tiles.bounus_chest.rewards_title" : "tile_characteristics.produces").Localized();
        var moreTextId = isCamp ? "game.camp_strength"
            : hasChest ? "game.tiles.bounus_chest.additional_reward_title"
            : GameHelpers.GetLandAdvice(game, tile);
        // Null means that there is nothing to add; the label is then emptied and hidden.
        AdditionalRewardsName.Text = moreTextId?.Localized() ?? "";
        AdditionalRewardsName.IsVisible = moreTextId != null;
        // Water and ridges are checked first, so a chest on water lists nothing, while a chest on
        // other land lists coins.
        ShowYields(resources,
            type is TileTypeId.Water or TileTypeId.Ridge ? [] : isCamp || hasChest || tile.IsStronghold ? Coins : game.Rules.GetTileDeposits(type));
        // How a wounded hero is healed takes more lines than there is room for where the land yields much.
        Texts.Host.Get<ContentFitter>()!.LayoutNow();
        // The height is right just after the layout above has run with the new texts. The window
        // can grow but not shrink: from 800, a need of 860 gives 860, and a need of 700 leaves
        // 800.
        Window.Rect.Height = MathF.Max(Window.Rect.Height, Window.Top + Texts.Height + Window.Side);
    }

    private void Show(string name, string description, Sprite? picture)
    {
        TileNameText.Text = name;
        TileDescriptionText.Text = description;
        TileImage.Sprite = picture;
    }

    private void ShowYields(IGameResources resources, ResourceTypeId[] types)
    {
        foreach (var type in types)
            CreateCharacteristic().Initialize(MessageHelpers.GetLocalizedResourceTypeName(type), resources.GetResourceIcon(type), 0, 0);
        // Header and rows go together when there are no types.
        CharacteristicHeader.IsVisible = Characteristics.Active = types.Length > 0;
    }
}
