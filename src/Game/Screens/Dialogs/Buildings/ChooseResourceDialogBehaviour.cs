/*
 * Fills one card for each resource that the building on a tile can collect, and hands collect and
 * choose requests to ChooseResourceState. That state calls Initialize once the level is loaded and
 * again whenever the picture has to be refreshed. Requests carry only a resource type or an income
 * schema index, so the view keeps no choice of its own and reads the current one from the
 * building.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class ChooseResourceDialogBehaviour : QuiltarBehaviour<ChooseResourceState>
{
    private readonly List<ChooseResourceContentBehaviour> _resourcesToChoose = [];

    public required Label CaptionText { get; init; }
    public required Func<ChooseResourceDialogBehaviour, ChooseResourceContentBehaviour> CreateContent { get; init; }

    /// <summary>What is to be clicked to produce something else.</summary>
    public Button GetClickArea() => _resourcesToChoose[1].ChooseButton;

    public void Initialize(GameInfo gameInfo, TileInfo tile)
    {
        if (tile.Building is not { } building) return;
        var (rules, stored) = (gameInfo.Rules, gameInfo.RealmStats.GetStorage(tile.Position));
        var count = 0;
        foreach (var resource in rules.GetTileDeposits(tile.Type))
        {
            if (!rules.TryGetBuildingLevelToCollectResource(building.Type, resource, out var unlockLevel, out var schema)) continue;
            // Cards are reused by position. With two cards at hand and two matching deposits, a
            // second call creates none.
            if (count == _resourcesToChoose.Count) _resourcesToChoose.Add(CreateContent(this));
            // A locked resource shows the income of the level that unlocks it: level 1 with unlock
            // level 3 asks for 3, level 5 asks for 5.
            var income = rules.GetBuildingLevelIncomeSchema(gameInfo.Player.Realm, building.Type, Math.Max(building.Level, unlockLevel), schema);
            _resourcesToChoose[count++].Initialize(new ChooseResourceContentBehaviour.InitializeData(
                ResourceType: resource,
                IncomeSchema: schema,
                Income: income[resource],
                Stored: stored[resource],
                IsChosen: building.IncomeSchemaIndex == schema,
                IsLocked: building.Level < unlockLevel,
                CanCollect: gameInfo.RealmStats.CanCollectResources(stored),
                UnlockLevel: unlockLevel));
        }
    }

    public void OnCollectButtonClicked(ResourceTypeId resourceType) => ParentState?.CollectResources(resourceType);

    public void OnChooseButtonClicked(int incomeSchema) => ParentState?.ChooseCollectableResource(incomeSchema);

    protected internal override void OnStart() => CaptionText.Text = "choose_resource_state.caption".Localized();
}
