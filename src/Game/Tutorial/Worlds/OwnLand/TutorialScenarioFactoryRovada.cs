/*
 * Chooses the next lesson from the present state of the player, the map and the stocks instead of
 * from a stored step number. GetNextScenario tests the goals in a fixed order and returns the
 * scenario for the first one not met, so a goal that is lost again brings its scenario back. Null
 * means that there is nothing to start now. The closing harvest is not tested this way but
 * remembered in a field.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Tutorial;

/// <summary>The second lesson: a capital, food and room for it, more land, what lies in it, trade, and the harvest.</summary>
public sealed class TutorialScenarioFactoryRovada(GameInfo gameInfo, SceneObject scenarioRootGo) : TutorialScenarioFactory(gameInfo, scenarioRootGo)
{
    private bool _isCollectAllResourcesScenarioHandle;

    public override ITutorialScenario? GetNextScenario(ITutorialHelpTools helpTools)
    {
        var hero = SelectGroup(Player.Id, _ => true);
        if (Player.State == UserStateId.WorldInitRealmLocation)
        {
            return hero == null
                ? null
                : Create(new CreatePalaceTutorialScenario { Group = hero, Site = FromCapital(1, -4), UserName = Player.Name }, helpTools);
        }
        if (Player.State != UserStateId.WorldDefault) return null;
        if (!IsReady(TileBuildingId.Farm)) return Create(new CreateFarmTutorialScenario { TargetTilePosition = FromCapital(-1, 0) }, helpTools);
        if (!IsReady(TileBuildingId.Storage)) return Create(new CreateStorageTutorialScenario { TargetTilePosition = FromCapital(1, 0) }, helpTools);
        if (hero == null) return null;

        var land = FromCapital(0, -2);
        if (GameInfo.Map.GetValue(land)?.UserId != Player.Id)
        {
            // A hero without a task passes too, since null does not match the pattern; one still
            // moving across the land goes on to the choice below.
            if (hero.Position == land && hero.Task is not { Type: UnitTaskTypeId.Move })
                return Create(new CaptureTileTutorialScenario { Group = hero, Target = land }, helpTools);
            return helpTools.GroupViewManager.SelectedGroupId == hero.Id || hero.IsTaskAssigned
                ? Create(new MoveHeroToTileTutorialScenario { Group = hero, Target = land }, helpTools)
                : Create(new SelectHeroTutorialScenario { Group = hero }, helpTools);
        }
        if (!IsReady(TileBuildingId.Mine)) return Create(new CreateMineTutorialScenario { TargetTilePosition = land }, helpTools);
        if (!IsReady(TileBuildingId.Market)) return Create(new CreateMarketTutorialScenario { TargetTilePosition = FromCapital(0, -1) }, helpTools);
        if (GameInfo.RealmStats.Resources[ResourceTypeId.Wood] == 0)
        {
            // Not null here, because IsReady has just found this player's market.
            var market = GameInfo.Map.Buildings.GetBuilding(TileBuildingId.Market, Player.Id)!;
            return Create(new MarketTradeTutorialScenario { TargetTilePosition = market.Position }, helpTools);
        }
        if (_isCollectAllResourcesScenarioHandle) return null;
        // Set before the scenario is made, so this factory object hands it out once.
        _isCollectAllResourcesScenarioHandle = true;
        return Create(new CollectAllResourcesTutorialScenario(), helpTools);
    }

    private TileId FromCapital(int x, int y)
    {
        var capital = Player.Realm.CapitalPosition;
        // From a capital at (10, 10), the offset (0, -2) gives (10, 8). The sums are wider than
        // short, hence the casts.
        return new TileId((short)(capital.X + x), (short)(capital.Y + y));
    }

    /// <summary>
    /// A missing building is null and fails the pattern, as do level 0 and a building with a task.
    /// </summary>
    private bool IsReady(TileBuildingId type) => GameInfo.Map.Buildings.GetBuilding(type, Player.Id) is { IsTaskAssigned: false, Level: > 0 };
}
