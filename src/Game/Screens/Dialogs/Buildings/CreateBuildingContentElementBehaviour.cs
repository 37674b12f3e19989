/*
 * Shows one kind of building as a card and keeps its look in step with whether it can be built.
 * Initialize writes what follows from the InitializeData record, such as limit, lock and reasons.
 * Step repeats only the price check, so a change of stock or builders in UserBalance shows without
 * new data. CheckPrice decides whether the card can be clicked, Show applies that to button,
 * tooltip and colours, and clicks go to the Parent given in the data.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>A kind of building that the player may choose: what it costs, or why it can't be built here and now.</summary>
public sealed class CreateBuildingContentElementBehaviour : TavroScenelet, ISteps
{
    /// <summary>
    /// Null until Initialize has run; until then Step and clicks do nothing. The click handlers
    /// read it at the time of the click, so a refilled card sends its newest type and level.
    /// </summary>
    private InitializeData? _data;
    private IGameResources? _resources;

    public required Button Button { get; init; }
    public required Picture Background { get; init; }
    public required Button InfoButton { get; init; }
    public required Label Name { get; init; }
    public required Halo Halo { get; init; }
    public required Picture PreviewImage { get; init; }
    public required SceneObject LockObject { get; init; }
    public required Label BuildingLimit { get; init; }
    public required Label NeedLevelPalaceText { get; init; }

    /// <summary>Price and time.</summary>
    public required SceneObject Costs { get; init; }
    public required ResourceValueBehaviour CreateTime { get; init; }
    public required PriceCells Prices { get; init; }
    public required ColorRect Line { get; init; }
    public required TooltipController Tooltip { get; init; }

    private static Sprite EnabledSprite => Sprites.BuiltIn["frames/card"];
    private static Sprite DisabledSprite => Sprites.BuiltIn["frames/card_disabled"];

    public void Initialize(InitializeData data)
    {
        _data = data;
        _resources = RequireDependency<IGameResources>();
        var name = MessageHelpers.GetLocalizedBuildingName(data.BuildingType, 0);
        Name.Text = name;
        // The clamp keeps the level within the range of pictures asked for: 0 becomes 1.
        PreviewImage.Sprite = _resources.GetBuildingPreviewImage(data.BuildingType, Math.Clamp(data.BuildingLevel, 1, TileInfo.MaxLevel));
        // It would reach into the name.
        if (data.BuildingType == TileBuildingId.Watchtower) PreviewImage.Rect.Scale = new(0.9f);
        // With a limit of 0 the counter is hidden, and the palace text below takes over the
        // explanation.
        BuildingLimit.IsVisible = data.MaxBuildings > 0;
        BuildingLimit.Write($"{data.BuildingsTotal}/{data.MaxBuildings}");
        var reason = GetReason(data, name);
        // A lock alone doesn't say what is wrong.
        var isWrongLand = !data.Enabled && !data.IsOutOfLimit;
        // On unsuitable land the card itself carries the same reason as the tooltip. Otherwise it
        // carries the palace text, which is empty while more may be built.
        NeedLevelPalaceText.Text = isWrongLand ? reason : GetPalaceText(data, name);
        // Has to come before CheckPrice, which replaces this text on an enabled card and leaves it
        // alone on a disabled one.
        Tooltip.LocalizeTextId = reason;
        CreateTime.SetValue(MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(data.CreateCost.UpgradeTime)).ToString(), true);
        Costs.Active = data.Enabled;
        // A card that is merely over its limit shows neither lock nor costs, only the limit and
        // the palace text.
        LockObject.Active = isWrongLand;
        CheckPrice(data);
    }

    public void Step(float seconds)
    {
        if (_data != null) CheckPrice(_data);
    }

    protected override void OnCreated()
    {
        // Subscribed here and not in Initialize, which runs again at every refresh and would add
        // one more handler each time.
        Button.Clicked += () => _data?.Parent.OnCreateBuildingClicked(_data.BuildingType, _data.BuildingLevel);
        InfoButton.Clicked += () => _data?.Parent.OnShowInfoDialogClicked(_data.BuildingType, _data.BuildingLevel);
    }

    /// <summary>
    /// Explains a used-up limit. A limit of 0 with next palace level 3 asks for level 3, and with
    /// -1 gives no text. 2 of 5 gives no text either; 5 of 5 asks for a better palace if that
    /// helps, or else states the final limit.
    /// </summary>
    private static string GetPalaceText(InitializeData data, string name)
    {
        if (data.MaxBuildings == 0)
            return data.NearPalaceLevelToBuildMore < 0 ? "" : "upgrades.need_palace_level_pattern".Localized().Fill(data.NearPalaceLevelToBuildMore);
        if (data.BuildingsTotal != data.MaxBuildings) return "";
        return data.CanBuildMoreThanMaxBuildings
            ? "upgrades.upgrade_palace_to_build_more".Localized().Fill(data.NearPalaceLevelToBuildMore)
            : "upgrades.build_limit_message".Localized().Fill(name, data.BuildingsTotal);
    }

    private static string GetReason(InitializeData data, string name)
    {
        if (data.Enabled) return "";
        // Reached only below the limit, so when both land and limit stand in the way, the limit is
        // named: 3 of 3 on the wrong land speaks of the limit.
        if (!data.IsOutOfLimit) return "upgrades.upgrades_building_not_match_tile".Localized().Fill(name, MessageHelpers.GetLocalizedTileName(data.TileType));
        // Without this case the message would speak of a limit of 0 where a palace level is what
        // is needed.
        if (data.MaxBuildings == 0 && data.NearPalaceLevelToBuildMore > 0) return GetPalaceText(data, name);
        var reason = "upgrades.build_limit_message".Localized().Fill(name, data.MaxBuildings);
        return data.CanBuildMoreThanMaxBuildings
            ? $"{reason} {"upgrades.upgrade_palace_message".Localized().Fill(MessageHelpers.GetLocalizedBuildingName(TileBuildingId.Palace, 0))}"
            : reason;
    }

    private void CheckPrice(InitializeData data)
    {
        var price = data.CreateCost.Price.BasePrice;
        Prices.Show(price, data.UserBalance.Resources, _resources!);
        var hasBuilder = data.UserBalance.AvailableBuilders > 0;
        // A missing builder is named before missing resources. The text is also set when nothing
        // is missing, but Show switches the tooltip off then.
        if (data.Enabled) Tooltip.LocalizeTextId = hasBuilder ? "upgrades.upgrade_resource_message" : "upgrades.upgrade_builders_limit_message";
        Show(data.Enabled && hasBuilder && data.UserBalance.Resources.IsGreater(price));
    }

    private void Show(bool canBeBuilt)
    {
        Button.IsInteractable = canBeBuilt;
        // The tooltip explains a refusal, so it is on exactly while the button is off.
        Tooltip.IsEnabled = !canBeBuilt;
        Background.Sprite = canBeBuilt ? EnabledSprite : DisabledSprite;
        Halo.IsDark = !canBeBuilt;
        PreviewImage.Color = canBeBuilt ? Theme.White : Theme.Shade;
        Name.Color = canBeBuilt ? Theme.Cream : Theme.OffName;
        Line.Color = canBeBuilt ? Theme.High : Theme.Raised;
    }

    /// <param name="BuildingLevel">At which a new one begins.</param>
    /// <param name="Enabled">The land suits it, and there are not too many of them.</param>
    /// <param name="NearPalaceLevelToBuildMore">The next palace level that allows more of them; -1 when none does.</param>
    public sealed record InitializeData(
        CreateBuildingDialogBehaviour Parent,
        TileBuildingId BuildingType,
        int BuildingLevel,
        TileTypeId TileType,
        UpgradeCosts CreateCost,
        RealmStatistics UserBalance,
        bool Enabled,
        int BuildingsTotal,
        int MaxBuildings,
        bool CanBuildMoreThanMaxBuildings,
        int NearPalaceLevelToBuildMore)
    {
        public bool IsOutOfLimit => BuildingsTotal >= MaxBuildings;
    }
}
