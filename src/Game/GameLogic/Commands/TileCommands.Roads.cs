/*
 * Builds, upgrades, destroys and cancels the roads of a tile. Each method lets the tile begin the
 * change, asks the server, and lets the tile end the change with the outcome. Only a successful
 * answer reaches merge, which updates the road tasks or reports events.
 */
namespace Brindlemor.Game.GameLogic.Commands;

internal sealed partial class TileCommands
{
    public void CreateOrUpgradeRoads(TileInfo tile)
    {
        ArgumentNullException.ThrowIfNull(tile);
        if (!Model.Rules.CanCreateOrUpgradeRoads(Model.RealmStats, tile.RoadsLevel)) return;
        // Read before BeginUpgradeRoads can change the tile, as it decides two later steps: a tile
        // without roads sends CreateRoads and reports the event, one with roads sends UpgradeRoads
        // and reports none.
        var isFirst = !tile.HasRoads;

        Order(
            begin: tile.BeginUpgradeRoads,
            send: _ => isFirst ? Server.CreateRoads(tile.Id) : Server.UpgradeRoads(tile.Id),
            end: (_, success) => tile.EndUpgradeRoads(success),
            merge: (task, answer, timestamp) =>
            {
                Model.TaskManager.TileRoadTasks.Add(task, answer, timestamp);
                if (isFirst) Events.RoadCreatedClicked();
            },
            changed: tile.NotifyRoadsChanged,
            refused: ("BeginUpgradeRoads", tile),
            failed: ("EndUpgradeRoads", tile));
    }

    public void DestroyRoads(TileInfo tile)
    {
        ArgumentNullException.ThrowIfNull(tile);

        // BeginDestroyRoads only says yes or no, so the tile stands for the order, and null calls
        // it off.
        Order(
            begin: () => tile.BeginDestroyRoads() ? tile : null,
            send: _ => Server.RemoveRoads(tile.Id),
            end: (_, success) => tile.EndDestroyRoads(success),
            merge: (_, _, _) => Events.RoadDestroyClicked(),
            changed: tile.NotifyRoadsChanged,
            refused: ("BeginDestroyRoads", tile),
            failed: ("EndDestroyRoads", tile));
    }

    public void CancelRoads(TileInfo tile)
    {
        ArgumentNullException.ThrowIfNull(tile);
        // The task is held in a variable because the tile may have let go of it by the time merge
        // removes it from the list. A tile with other work or none is left alone.
        if (tile.Task is not TileRoadsConstruction work) return;

        Order(
            begin: () => tile.BeginCancelRoads() ? work : null,
            send: _ => Server.CancelRoads(tile.Id),
            end: (_, success) => tile.EndCancelRoads(success),
            merge: (_, _, timestamp) => Model.TaskManager.TileRoadTasks.Remove(work, timestamp),
            changed: tile.NotifyRoadsChanged,
            refused: ("BeginCancelRoads", tile),
            failed: ("EndCancelRoads", tile));
    }
}
