/*
 * Keeps one training card up to date. Refresh first settles whether a building is missing, if that
 * was marked as stale, then the level and picture, and last the price, which depends on both. A
 * click goes to Parent, which spends from the shared stats, and the price is checked again at
 * once.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>A kind of soldiers that can be trained: what one of them costs, or which building they need.</summary>
public sealed class CreateUnitContentElementBehaviour : Component
{
    /// <summary>
    /// Starts at 0, so the first Refresh loads the picture for any other level. Later the picture
    /// changes only with the level.
    /// </summary>
    private int _unitLevel;
    /// <summary>
    /// True at first, so that the lock is worked out before the first price is shown. After that
    /// only a change of buildings asks for the search again.
    /// </summary>
    private bool _needUpdateRequiredBuildings = true;
    private bool _isLocked;

    public required CreateUnitBehaviour Parent { get; init; }
    public required UnitTypeId UnitType { get; init; }
    public required OfferCard Card { get; init; }
    public required Button InfoButton { get; init; }

    /// <summary>The provisions that a soldier takes.</summary>
    public required ResourceValueBehaviour RequiredLimit { get; init; }
    public required TooltipController Tooltip { get; init; }

    private GameRules Rules => Parent.GameInfo.Rules;

    public void OnBuildingsChanged() => _needUpdateRequiredBuildings = true;

    public void Refresh()
    {
        if (_needUpdateRequiredBuildings) UpdateEnabled();
        var level = Parent.GameInfo.Player.Realm.GetUnitTypeLevel(UnitType);
        if (level != _unitLevel)
        {
            _unitLevel = level;
            Card.Preview.Sprite = Card.Resources.GetUnitPreview(UnitType, level);
        }
        UpdatePrice();
    }

    protected override void OnCreated()
    {
        Card.NameText.Text = MessageHelpers.GetUnitLocalizedDescription(UnitType).Name ?? "";
        // A window about soldiers may have been closed over it, or a notice.
        Card.Button.IsCostly = true;
        Card.Button.Clicked += () =>
        {
            Parent.OnCreateUnitClicked(UnitType);
            // A second click in this frame meets what is left.
            UpdatePrice();
        };
        // The level is read when the button is clicked, so the info window opens with the latest
        // one.
        InfoButton.Clicked += () => Parent.OnInfoClicked(UnitType, _unitLevel);
    }

    private void UpdateEnabled()
    {
        _needUpdateRequiredBuildings = false;
        _isLocked = Rules.TryGetMissingUnitRequiredBuilding(
            UnitType, Parent.Tile.Building, Parent.GameInfo.Player.Id, Parent.GameInfo.Map.Buildings, out var missing);
        // With nothing missing there is no reason to show, and UpdatePrice puts the costs on the
        // card.
        if (missing == null) return;
        var name = MessageHelpers.GetLocalizedBuildingName(missing.Type, 0);
        Card.ShowReason("create_unit.need_upgrade_building".Localized().Fill(name, missing.Level), "lock");
    }

    private void UpdatePrice()
    {
        var costs = Rules.GetUnitSpawnCosts(UnitType, _unitLevel);
        var stats = Parent.PlayerStats;
        var limit = Rules.GetUnitLimit(UnitType);
        var (isEnough, hasProvisions) = (stats.Resources.IsGreater(costs.Price.BasePrice), stats.HasProvisions(limit));
        // A locked card keeps the reason that UpdateEnabled wrote. Showing costs here would
        // replace it.
        if (!_isLocked) Card.ShowCosts(costs, stats.Resources);
        RequiredLimit.SetValue(limit, hasProvisions);

        var canBeTrained = !_isLocked && isEnough && hasProvisions;
        Card.IsLit = canBeTrained;
        Card.Button.IsInteractable = canBeTrained;
        // The tooltip explains a shortage only, since a locked card already names the building it
        // needs.
        Tooltip.IsEnabled = !canBeTrained && !_isLocked;
        // Resources come before provisions when both are short. When neither is, the old text
        // stays, but the tooltip is off.
        if (!isEnough) Tooltip.LocalizeTextId = "upgrades.upgrade_resource_message";
        else if (!hasProvisions) Tooltip.LocalizeTextId = "upgrades.upgrade_food_limit_message";
    }
}
