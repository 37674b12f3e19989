/*
 * Shows a card for each kind of building offered on a tile, beside the realm's builders and stock.
 * CreateBuildingDialogState calls Initialize to make the cards, then UpdateCards to refill them
 * when buildings change. Step keeps builders and stock current in between. GetCardData turns rules
 * and map into the record that a card draws from, and clicks on a card come back through this
 * class to the state.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>A card for each kind of building, and the realm's stock.</summary>
public sealed class CreateBuildingDialogBehaviour : QuiltarBehaviour<CreateBuildingDialogState>, ISteps
{
    /// <summary>
    /// Filled only by Initialize. UpdateCards goes through it to refill the cards, so a kind that
    /// was not offered at the start gets no card later.
    /// </summary>
    private readonly Dictionary<TileBuildingId, CreateBuildingContentElementBehaviour> _content = [];
    private GameInfo? _gameInfo;
    private TileInfo? _tile;

    public required Label Title { get; init; }
    public required Button Back { get; init; }
    public required Label BuildersHud { get; init; }
    public required UiHudAnimation HudAnimation { get; init; }
    public required SceneObject BuildingsContentRoot { get; init; }
    public required Func<CreateBuildingDialogBehaviour, CreateBuildingContentElementBehaviour> CreateBuildingContent { get; init; }
    public required StockPanel Stock { get; init; }
    public required FallDownDialogAnimation AppearAnimation { get; init; }

    public bool IsAppearAnimationFinished => AppearAnimation.IsDone;

    /// <summary>What is to be clicked to build this; none when it is not offered.</summary>
    public Button? GetClickAreaForBuilding(TileBuildingId buildingType) => _content.GetValueOrDefault(buildingType)?.Button;

    public void Initialize(GameInfo gameInfo, TileInfo tile, TileBuildingId[] buildings)
    {
        Title.Text = "buttons.build".Localized();
        Back.Text = "buttons.back".Localized();
        (_gameInfo, _tile) = (gameInfo, tile);
        // Add throws on a key that is already there, so the kinds must not repeat and a second
        // Initialize on the same view would fail. Use UpdateCards to refresh.
        foreach (var building in buildings) _content.Add(building, CreateBuildingContent(this));
        UpdateCards();
        // Hands the HUD its current amounts before Settle is called on it.
        Step(0);
        HudAnimation.Settle();
        AppearAnimation.Play();
    }

    /// <summary>What may be built follows from what stands in the realm.</summary>
    public void UpdateCards()
    {
        if (_gameInfo is not { } game || _tile is not { } tile) return;
        // A realm without a palace counts as palace level 0, and the limits are looked up for that
        // level.
        var palaceLevel = game.Map.Buildings.GetBuilding(TileBuildingId.Palace, game.Player.Id)?.Level ?? 0;
        foreach (var (building, card) in _content) card.Initialize(GetCardData(game, tile, building, palaceLevel));
    }

    public void OnCreateBuildingClicked(TileBuildingId buildingType, int level) => ParentState?.CreateBuilding(buildingType, level);

    public void OnShowInfoDialogClicked(TileBuildingId buildingType, int level) => ParentState?.ShowBuildingInfoDialog(buildingType, level);

    public void Step(float seconds)
    {
        // Steps before Initialize have no realm to read and change nothing.
        if (_gameInfo?.RealmStats is not { } stats) return;
        BuildersHud.Write($"{stats.AvailableBuilders}/{stats.TotalBuilders}");
        BuildersHud.Color = stats.AvailableBuilders > 0 ? Theme.White : Theme.Bad;
        HudAnimation.SetResource(stats.Resources);
        Stock.Show(stats.Resources);
    }

    private CreateBuildingContentElementBehaviour.InitializeData GetCardData(GameInfo gameInfo, TileInfo tile, TileBuildingId building, int palaceLevel)
    {
        var (rules, realm) = (gameInfo.Rules, gameInfo.Player.Realm);
        var total = gameInfo.Map.Buildings.GetBuildingsCount(building, gameInfo.Player.Id);
        var limit = rules.GetMaxBuildingNumber(building, palaceLevel);
        var level = realm.GetMinBuildingConstructionLevel(building);
        // The returned bool is left aside because the out value is passed on either way; the card
        // reads a negative one as no such level.
        rules.TryGetNearPalaceLevelToBuildMore(building, palaceLevel, out var nextPalaceLevel);
        // With 2 standing and a limit of 3, Enabled depends on the land alone; with 3 of 3 it is
        // false on any land. CanBuildMoreThanMaxBuildings compares the limit now with the one at
        // the highest palace level: 3 now and 5 there gives true.
        return new CreateBuildingContentElementBehaviour.InitializeData(
            Parent: this,
            BuildingType: building,
            BuildingLevel: level,
            TileType: tile.Type,
            CreateCost: rules.GetBuildingCosts(realm, building, level, isBuildingExist: false),
            UserBalance: gameInfo.RealmStats,
            Enabled: total < limit && rules.CanCreateBuildingOnTile(building, tile),
            BuildingsTotal: total,
            MaxBuildings: limit,
            CanBuildMoreThanMaxBuildings: limit < rules.GetMaxBuildingNumber(building, TileInfo.MaxLevel),
            NearPalaceLevelToBuildMore: nextPalaceLevel);
    }
}
