/*
 * Chooses the next scenario of the lesson from the state of the map, the realm and the armies, so
 * the order of the checks is the order of the story. The palace grows to level 6, a farm is
 * upgraded and switched, a hostile army is created and marches up, then the nearest watchtower and
 * the walls are strengthened before it attacks. A step whose result is already there is passed
 * over at the next call. The one thing remembered is that the closing scenario was handed out.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Tutorial;

/// <summary>The third lesson: a realm that grows, a neighbor who comes by with an army, and a visit in return.</summary>
public sealed class TutorialScenarioFactoryRudoze(GameInfo gameInfo, SceneObject scenarioRootGo) : TutorialScenarioFactory(gameInfo, scenarioRootGo)
{
    private const int StartLevel = 5;
    private const int TargetLevel = 6;
    private const int TargetWalls = 2;

    private static readonly UnitArray EnemyArmy = new(new UnitTypeCountPair(UnitTypeId.Warrior, 10), new UnitTypeCountPair(UnitTypeId.Archer, 20));

    private bool _isLastTutorialShown;

    private TileId Capital => GameInfo.Map.CapitalTileId;

    public override ITutorialScenario? GetNextScenario(ITutorialHelpTools helpTools)
    {
        if (GameInfo.Map.CapitalTile?.Building is not { } palace) return null;
        if (palace.Level == StartLevel)
            return Create(new UpgradePalaceTutorialScenario { TargetTilePosition = palace.Position, TargetLevel = TargetLevel }, helpTools);

        // As long as his land is not known, there is nobody to be afraid of.
        if (FindEnemy() is not { } enemy || GameInfo.Map.GetValue(enemy.Realm.CapitalPosition) is not { } enemyCapital) return null;
        var walls = Player.Realm.GetUpgradeLevel(RealmUpgradeId.Walls);
        var army = SelectGroup(enemy.Id, group => !group.IsInGarrison && group.Position != enemyCapital.Position);
        // The closing scenario has two ways in: the enemy capital has no building, or the walls
        // stand at 2 and no hostile army is in the field. With walls at 1 a missing army means
        // that it has yet to come, so the steps below go on and create it.
        if (!enemyCapital.HasBuilding || walls >= TargetWalls && army == null)
        {
            if (_isLastTutorialShown) return null;
            // Set before the scenario is handed out, so this factory offers it once and answers
            // null when it gets here again.
            _isLastTutorialShown = true;
            return Create(new DefeatEnemyKingdomTutorialScenario { EnemyCapital = enemyCapital }, helpTools);
        }

        var farms = GameInfo.Map.Buildings.GetBuildings(TileBuildingId.Farm, Player.Id);
        // One farm at level 6 is enough, and without a level 5 farm on farming land next to the
        // capital the step is skipped.
        if (!farms.Any(farm => farm.Level >= TargetLevel) && farms.FirstOrDefault(IsFarmToUpgrade) is { } farm)
            return Create(new UpgradeFarmTutorialScenario { TargetTilePosition = farm.Position, TargetLevel = TargetLevel }, helpTools);
        if (farms.FirstOrDefault(farm => farm is { Level: >= TargetLevel, IncomeSchemaIndex: 0 }) is { } plainFarm)
            return Create(new SwitchFarmResourceTutorialScenario { TargetTilePosition = plainFarm.Position, TargetLevel = TargetLevel }, helpTools);

        var border = GetEnemyClosestTile(enemy) ?? enemyCapital;
        if (army == null)
            return Create(new CreateBackupTutorialScenario
            {
                UserId = enemy.Id,
                Position = GetClosestToTileNeighbor(border, Capital).Position,
                Units = EnemyArmy,
            }, helpTools);

        var target = GetClosestToEnemy(border.Position, _ => true) ?? palace.Tile;
        var distance = TileHelpers.GetTileDistance(army.Position, target.Position);
        // At distance 1 the army already stands beside its target, and one with a task is left to
        // it; both cases go on to the tower and the walls.
        if (distance > 1 && !army.IsTaskAssigned)
            return Create(
                new WeAreNotAloneTutorialScenario { EnemyGroup = army, EnemyPalace = enemyCapital.Position, EnemyTarget = target.Position }, helpTools);
        if (GetClosestToEnemy(border.Position, tile => tile.BuildingType == TileBuildingId.Watchtower)?.Building is { Level: StartLevel } tower)
            return Create(new UpgradeWatchtowerTutorialScenario { TargetTilePosition = tower.Position, TargetLevel = TargetLevel }, helpTools);
        if (walls < TargetWalls) return Create(new UpgradeWallsTutorialScenario { TargetTilePosition = palace.Position, TargetLevel = TargetWalls }, helpTools);
        return Create(new AttackWithEnemyOnTileTutorialScenario { EnemyGroup = army, AttackTarget = target.Position }, helpTools);
    }

    private IUserInfo? FindEnemy() => GameInfo.Users.FirstOrDefault(user => !user.IsPlayer && user.Id > 0);

    private bool IsFarmToUpgrade(ITileBuilding farm) =>
        farm is { Level: StartLevel, Tile.Type: TileTypeId.FarmingLand } && TileHelpers.GetTileDistance(farm.Position, Capital) == 1;

    /// <summary>
    /// Null when the enemy has no watchtower; the caller then measures from his capital.
    /// </summary>
    private TileInfo? GetEnemyClosestTile(IUserInfo enemy) => GameInfo.Map
        .Where(tile => tile.UserId == enemy.Id && tile.BuildingType == TileBuildingId.Watchtower)
        .MinBy(tile => TileHelpers.GetTileDistance(tile.Position, Capital));

    /// <summary>
    /// Neighbors that don't exist are dropped by OfType, and a tile without any is returned itself.
    /// </summary>
    private static TileInfo GetClosestToTileNeighbor(TileInfo tile, TileId to) => Enumerable.Range(0, 6)
        .Select(tile.GetNeighbor)
        .OfType<TileInfo>()
        .MinBy(neighbor => TileHelpers.GetTileDistance(neighbor.Position, to)) ?? tile;

    /// <summary>Only what is built can be attacked.</summary>
    private TileInfo? GetClosestToEnemy(TileId enemy, Func<TileInfo, bool> condition) => GameInfo.Map
        .Where(tile => tile.UserId == Player.Id && tile.HasBuilding && condition(tile))
        .MinBy(tile => TileHelpers.GetTileDistance(tile.Position, enemy));
}
