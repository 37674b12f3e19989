/*
 * Fills the road dialog for one tile: header, description, preview, move speed and, below the best
 * level, the price of the next one. OnStart sets the fixed texts and wires the buttons; Initialize
 * writes all that depends on the tile and can be run again whenever the world changes. The confirm
 * and destroy buttons do no work here but pass the click on to UpgradeRoadsDialogState.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class UpgradeRoadDialogBehaviour : QuiltarBehaviour<UpgradeRoadsDialogState>
{
    private const float UpgradeHeight = 786;

    /// <summary>The best roads have no price.</summary>
    private const float InfoHeight = 634;

    public required Window Window { get; init; }
    public required UpgradeDialogHeaderBehaviour Header { get; init; }
    public required Label DescriptionText { get; init; }
    public required Picture PreviewImage { get; init; }
    public required CharacteristicUiData MoveSpeed { get; init; }
    public required UpgradePanel UpgradePanel { get; init; }
    public required Button DestroyButton { get; init; }

    public void Initialize(TileInfo tile, GameInfo gameInfo)
    {
        int level = tile.RoadsLevel;
        var (hasRoads, isBest) = (level > 0, level == TileInfo.MaxRoadsLevel);
        // Roads that can still improve pass the next level, so level 1 passes 2. A tile without
        // roads passes 1, and the best roads pass their own level.
        if (hasRoads && !isBest) Header.Initialize(level + 1);
        else Header.Initialize("game.roads".Localized(), Math.Max(level, 1));
        DescriptionText.Text = (isBest ? "game.roads_desc_max_level" : hasRoads ? "game.roads_desc" : "game.roads_desc_zero_level").Localized();
        PreviewImage.Sprite = RequireDependency<IGameResources>().GetRoadPreviewImage(level);
        DestroyButton.IsVisible = hasRoads;
        ShowSpeed(tile, gameInfo, level);

        UpgradePanel.Host.Active = !isBest;
        Window.Rect.Height = isBest ? InfoHeight : UpgradeHeight;
        if (!isBest) ShowPrice(gameInfo, level);
    }

    protected internal override void OnStart()
    {
        MoveSpeed.Icon.Sprite = Sprites.BuiltIn["map_speed"];
        MoveSpeed.DescriptionText.Text = "building_characteristics.move_speed".Localized();
        DestroyButton.Text = "buttons.destroy".Localized();
        DestroyButton.Clicked += OnButtonClick;
        DestroyButton.Clicked += () => ParentState?.DestroyRoad();
        UpgradePanel.ConfirmButton.Clicked += OnButtonClick;
        UpgradePanel.ConfirmButton.Clicked += () => ParentState?.UpgradeRoads();
    }

    private void ShowSpeed(TileInfo tile, GameInfo gameInfo, int level)
    {
        var speed = SpeedAt(level);
        // The next level is capped at the maximum, so the best roads are compared with themselves,
        // the gain is 0 and its label is hidden.
        var gain = SpeedAt(Math.Min(level + 1, TileInfo.MaxRoadsLevel)) - speed;
        MoveSpeed.ValueText.Write(speed);
        MoveSpeed.ValueText.IsVisible = speed > 0;
        MoveSpeed.NextLevelValueText.Write($"+{gain}");
        MoveSpeed.NextLevelValueText.IsVisible = level == 0 || gain > 0;

        int SpeedAt(int roadsLevel) => gameInfo.Rules.GetTileMoveSpeed(gameInfo.Player.Realm, tile, roadsLevel);
    }

    private void ShowPrice(GameInfo gameInfo, int level)
    {
        var costs = gameInfo.Rules.GetRoadsCosts(level + 1);
        // Level 2 roads need a capital building of level 3 or more to become level 3. Without a
        // capital tile or building the comparison with null is false, so the needed level is
        // passed on as unmet.
        var isAllowed = level < gameInfo.Map.CapitalTile?.Building?.Level;
        UpgradePanel.SetCosts(costs, gameInfo.RealmStats, RequireDependency<IGameResources>(), isAllowed ? null : level + 1);
        UpgradePanel.ConfirmButton.Text = (level > 0 ? "building_actions.upgrading" : "building_actions.building").Localized();
    }
}
