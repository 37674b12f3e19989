/*
 * Carries out the player's orders about buildings in three stages: a local change that shows at
 * once, a request to the server, and a merge of its answer into the model. Each method checks its
 * arguments, then hands Order a set of callbacks. The begin callback changes the tile or building,
 * end settles that change with the success flag, and merge writes tasks and buildings into the
 * task manager and the map. Methods for an existing building read it before ordering, so their
 * later callbacks use that same object whatever the tile holds by then.
 */
namespace Brindlemor.Game.GameLogic.Commands;

/// <summary>Orders about buildings.</summary>
internal sealed partial class TileCommands : CommandFamily, IGameCommands_Tiles
{
    public void CreateBuilding(TileInfo tile, TileBuildingId buildingType, int level)
    {
        ArgumentNullException.ThrowIfNull(tile);
        // A failed rule check returns without a request. The level serves only this check and the
        // local change; the server is told just the tile and the type.
        if (!Model.Rules.CanCreateOrUpgradeBuilding(Model.RealmStats, buildingType, level, isExist: false)) return;

        Order(
            begin: () => tile.BeginCreateBuilding(buildingType, level),
            send: _ => Server.CreateBuilding(tile.Id, buildingType),
            end: (_, success) => tile.EndCreateBuilding(success),
            merge: (task, answer, timestamp) =>
            {
                // Task and building are optional in the answer, each merged only when present.
                if (answer.Task is { } work) Model.TaskManager.TileBuildingTasks.Add(task, work, timestamp);
                if (answer.Building is { } building) Model.Map.Buildings.Add(tile.Building, building, timestamp);
                Events.BuildingCreatedClicked(buildingType);
            },
            changed: tile.NotifyBuildingChanged,
            refused: ("BeginCreateBuilding", tile),
            failed: ("CreateBuilding", tile));
    }

    public void UpgradeBuilding(TileInfo tile)
    {
        ArgumentNullException.ThrowIfNull(tile);
        // A missing building is the caller's mistake and throws, whereas a failed rule check below
        // just returns.
        var building = tile.Building ?? throw new InvalidOperationException("Tile building should not be null");
        // The rules are asked about the level to be reached: a building at level 2 is checked for
        // level 3.
        if (!Model.Rules.CanCreateOrUpgradeBuilding(Model.RealmStats, building.Type, building.Level + 1, isExist: true)) return;

        Order(
            begin: tile.BeginUpgradeBuilding,
            send: _ => Server.UpgradeBuilding(building.Id),
            end: (_, success) => tile.EndUpgradeBuilding(success),
            merge: (task, answer, timestamp) =>
            {
                if (answer.Task is { } work) Model.TaskManager.TileBuildingTasks.Add(task, work, timestamp);
                MergeBuilding(building, answer, timestamp);
            },
            changed: tile.NotifyBuildingChanged,
            refused: ("BeginUpgrade", tile),
            failed: ("UpgradeBuilding", building));
    }

    public void DestroyBuilding(TileInfo tile)
    {
        ArgumentNullException.ThrowIfNull(tile);
        var building = tile.Building;

        // The begin callback yields null when the tile declines or has no building. The other
        // callbacks dereference the building, so they rely on Order not going on after null.
        Order(
            begin: () => tile.BeginDestroyBuilding() ? building : null,
            send: _ => Server.RemoveBuilding(building!.Id),
            end: (_, success) => tile.EndDestroyBuilding(success),
            merge: (_, _, timestamp) =>
            {
                Model.Map.Buildings.Remove(building, timestamp);
                Events.BuildingDestroyClicked(building!.Type);
            },
            changed: tile.NotifyBuildingChanged,
            refused: ("BeginDestroy", tile),
            failed: ("DestroyBuilding", building));
    }

    public void CancelBuilding(TileInfo tile)
    {
        ArgumentNullException.ThrowIfNull(tile);
        var building = tile.Building;
        // Null when there is no building or its task is of another kind.
        var work = building?.Task as TileBuildingConstruction;

        Order(
            begin: () => tile.BeginCancelBuilding() ? building : null,
            send: _ => Server.CancelBuilding(building!.Id),
            end: (_, success) => tile.EndCancelBuilding(success),
            merge: (_, answer, timestamp) =>
            {
                // An upgrade would lead to a level more than the building has.
                var isFirstConstruction = building!.Level == 0 || work?.Level <= building.Level;
                Model.TaskManager.TileBuildingTasks.Remove(work, timestamp);
                // At building level 1, work of level 1 counts as first construction and the
                // building goes; work of level 2 is an upgrade, so it stays and takes the answer's
                // state. Without work the comparison with null is false, and only level 0 removes
                // the building.
                if (isFirstConstruction) Model.Map.Buildings.Remove(building, timestamp);
                else MergeBuilding(building, answer, timestamp);
            },
            changed: tile.NotifyBuildingChanged,
            refused: ("BeginCancel", tile),
            failed: ("CancelBuilding", building));
    }

    public void SetIncomeSchemaForBuilding(ITileBuilding building, int incomeSchemaIndex)
    {
        ArgumentNullException.ThrowIfNull(building);
        // Taken before the local change, as the state to return to if the server declines.
        var (previous, timestamp) = (building.IncomeSchemaIndex, building.Timestamp);

        Order(
            begin: () =>
            {
                // The index must fit a byte: 256 would be stored as 0 and no longer equal the
                // requested number in IsStillWanted.
                building.IncomeSchemaIndex = (byte)incomeSchemaIndex;
                return building;
            },
            send: _ => Server.SetBuildingIncomeSchema(building.Id, incomeSchemaIndex),
            end: (_, success) =>
            {
                // The old index returns only if the building has not been synced since and still
                // shows this choice. After picking 2 and then 3, a failure of the first order
                // leaves 3 in place.
                if (!success && building.Timestamp == timestamp && IsStillWanted()) building.IncomeSchemaIndex = previous;
                return success;
            },
            merge: (_, answer, time) =>
            {
                // The player has chosen something else since, and its answer follows.
                if (IsStillWanted()) MergeBuilding(building, answer, time);
            },
            failed: ("SetIncomeSchema", building),
            once: (building, incomeSchemaIndex));

        bool IsStillWanted() => building.IncomeSchemaIndex == incomeSchemaIndex;
    }

    private static void MergeBuilding(ITileBuilding building, TileBuildingState answer, long timestamp)
    {
        // An answer without a building leaves the local one as it is.
        if (answer.Building is { } record) building.Sync(record, timestamp);
    }
}
