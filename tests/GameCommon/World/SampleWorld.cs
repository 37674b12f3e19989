/*
 * Builds a small world and the payload that fills it, for tests that need one thing of each kind.
 * Create gives an empty GameInfo, and Payload gives the SyncData to merge into it. The two fit
 * together through the same Size and Capital, and things refer to each other by fixed ids, so a
 * changed id or position has to be changed wherever a task names it. Tasks pass through Lasting,
 * which starts their time.
 */
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;

namespace Brindlemor.Tests.GameCommon.World;

/// <summary>
/// A world of 9 x 9 cells. The player has a palace in the middle and five workplaces in the row above; seven armies stand in the first row.
/// </summary>
internal static class SampleWorld
{
    public const int Player = 1;
    public const int Enemy = 2;

    /// <summary>
    /// Both corners belong to the rectangle: 0 to 8 makes nine cells each way, which the 9 in
    /// CellId relies on.
    /// </summary>
    public static readonly TileIdRect Size = new(0, 0, 8, 8);
    public static readonly TileId Capital = new(4, 4);

    public static GameInfo Create(TimeProvider clock) => new(
        new UserInfoData { Id = Player, Relation = UserRelationTypeId.Player, RealmInfo = new UserRealmInfo { Capital = Capital } },
        new WorldInfo { Id = 3, Size = Size },
        1,
        clock);

    /// <summary>
    /// Counts row by row from 1, so no cell has the id 0: (0, 0) is 1, (4, 4) is 1 + 4 + 36 = 41
    /// and (8, 8) is 81.
    /// </summary>
    public static int CellId(int x, int y) => 1 + x + (9 * y);

    /// <summary>Everything there is, with one task of each kind, or the cells alone.</summary>
    public static SyncData Payload(bool cellsOnly = false)
    {
        var payload = new SyncData { ViewRect = Size };
        foreach (var position in Size)
        {
            // Rows 3 and 4 are the player's, because the workplaces stand in the one and the
            // palace in the other.
            payload.TileData.AddTile(new TileInfoData
            {
                Id = CellId(position.X, position.Y),
                Position = position,
                Type = TileTypeId.FarmingLand,
                UserId = position.Y is 3 or 4 ? Player : 0,
            });
        }

        if (cellsOnly) return payload;

        // The order decides the ids, which the tasks below use as BuildingId: Farm 1, Academy 2,
        // Blacksmith 3, Barracks 4, Altar 5.
        TileBuildingId[] workplaces = [TileBuildingId.Farm, TileBuildingId.Academy, TileBuildingId.Blacksmith, TileBuildingId.Barracks, TileBuildingId.Altar];
        for (var i = 0; i < workplaces.Length; i++)
            payload.TileData.AddBuilding(new TileBuildingInfoData { Id = 1 + i, TileId = CellId(i, 3), Type = workplaces[i], Level = 2 });

        payload.TileData.AddBuilding(new TileBuildingInfoData { Id = 6, TileId = CellId(4, 4), Type = TileBuildingId.Palace, Level = 3 });
        payload.TileData.Add(new MapSignData { Id = 1, TileId = CellId(0, 8), Text = "Here" });
        payload.TileData.Add(new BonusChestData { Id = 1, TileId = CellId(1, 8), Reward = new RewardInfo { Xp = 5 } });

        // Army i stands at (i, 0) with 10 * i warriors. The owners suit the tasks below: 2 has the
        // route of an NPC, and 7 is the enemy that 6 fights.
        for (var i = 1; i <= 7; i++)
        {
            payload.UnitData.AddGroup(new UnitGroupData
            {
                Id = i,
                UserId = i == 2 ? -1 : i == 7 ? Enemy : Player,
                Position = new TileId(i, 0),
                Units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 10 * i)),
            });
        }

        payload.UnitData.AddHero(new HeroInfoData { Id = 1, GroupId = 5, Type = HeroTypeId.General, Level = new LevelInfo(1, 0, 0) });

        var tasks = payload.TaskData;
        // Each task is kept under its own Id. No army has two tasks: 1 marches, 2 has the NPC
        // route, 3 merges into 4, 5 captures, 6 fights 7.
        tasks.Buildings[1] = Lasting(10, new TileBuildingConstructionData { Id = 1, BuildingId = 1, Type = TileBuildingId.Farm, Level = 3 });
        tasks.RealmUpgrades[1] = Lasting(10, new RealmUpgradeData { Id = 1, BuildingId = 2, Type = RealmUpgradeId.Farming, Level = 1 });
        tasks.UnitUpgrades[1] = Lasting(10, new UnitUpgradeData { Id = 1, BuildingId = 3, Type = UnitTypeId.Archer, Level = 2 });
        tasks.UnitSpawns[1] = Lasting(10, new UnitSpawnData { Id = 1, BuildingId = 4, Type = UnitTypeId.Archer, Count = 5 });
        tasks.HeroSpawns[1] = Lasting(10, new HeroSpawnData { Id = 1, BuildingId = 5, Type = HeroTypeId.Hunter });
        // Roads belong to a cell and not to a building, so the cell's id, here 41, is both key and
        // Id.
        tasks.Roads[CellId(4, 4)] = Lasting(10, new TileRoadsConstructionData { Id = CellId(4, 4), Level = 1 });
        tasks.Routes[1] = Lasting(10, new UnitRouteData
        {
            Id = 1,
            GroupId = 1,
            Position = new TileId(1, 0),
            Route =
            [
                new() { Position = new(1, 0), TimeToNextTile = 2, EstimateTime = 5 }, new() { Position = new(1, 1), EstimateTime = 5, TimeToNextTile = 5 },
            ],
        });
        tasks.RoutesNpc[1] = Lasting(10, new UnitNpcRouteData { Id = 1, GroupId = 2 });
        tasks.Merges[1] = Lasting(10, new UnitMergeData { Id = 1, GroupId = 3, TargetGroupId = 4 });
        tasks.Captures[1] = Lasting(10, new UnitCaptureData { Id = 1, GroupId = 5 });
        tasks.Battles[1] = Lasting(10, new UnitBattleData { Id = 1, GroupId = 6, TargetGroupId = 7, UserId = Player, TargetUserId = Enemy });
        return payload;
    }

    /// <summary>
    /// Sets the time left to the whole time, so that the task has just begun. It changes the task
    /// it is given and returns the same one, which lets it wrap an initializer.
    /// </summary>
    private static T Lasting<T>(int seconds, T task)
        where T : TaskData
    {
        task.Status = TaskStatusId.InProgress;
        task.TotalTime = seconds;
        task.TimeLeft = seconds;
        return task;
    }
}
