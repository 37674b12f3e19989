/*
 * Speeds up a running task of a tile, with one server request for each kind of task. The switch
 * picks the request and the way its answer is merged, and the local Boost passes both to Order.
 * There the tile first accepts the boost, then the request goes out, and the tile settles the
 * outcome before anything is merged.
 */
namespace Brindlemor.Game.GameLogic.Commands;

internal sealed class BoostCommands : CommandFamily, IGameCommands_Boost
{
    public void BoostTask(TileInfo tile, Task? task)
    {
        var tasks = Model.TaskManager;
        // No task, or one of a kind not listed here, sends nothing.
        switch (task)
        {
            case TileBuildingConstruction:
                Boost(Server.BoostBuilding, (answer, timestamp) =>
                {
                    // The answer may lack either part; what is missing leaves the model as it is.
                    if (answer.Task is { } construction) tasks.TileBuildingTasks.AddOrUpdate(construction, timestamp);
                    if (answer.Building is { } building) Model.Map.Buildings.AddOrUpdate(building, timestamp);
                }, tile.NotifyBuildingChanged);
                break;
            case TileRoadsConstruction:
                Boost(Server.BoostRoads, (answer, timestamp) => tasks.TileRoadTasks.AddOrUpdate(answer, timestamp), tile.NotifyRoadsChanged);
                break;
            case UnitSpawn:
                // Collected before the boost begins, to go out in the same request: task 12 with
                // 13 and 14 initialized in the queue sends [12, 13, 14]. A tile without a building
                // adds none.
                int[] waiting = [.. tile.Building?.QueuedTasks.Where(queued => queued.IsInitialized).Select(queued => queued.Id) ?? []];
                Boost(id => Server.BoostCreateUnitsEx([id, .. waiting]), (answer, timestamp) =>
                {
                    Model.UnitManager.Groups.AddOrUpdate(answer.Groups ?? [], timestamp);
                    tasks.UnitSpawns.AddOrUpdate(answer.Tasks ?? [], timestamp);
                    if (answer.NextTask is { } next) tasks.UnitSpawns.AddOrUpdate(next, timestamp);
                });
                break;
            case HeroSpawn:
                Boost(Server.BoostHero, (answer, timestamp) =>
                {
                    Model.UnitManager.Groups.AddOrUpdate(answer.Groups ?? [], timestamp);
                    Model.UnitManager.Heroes.AddOrUpdate(answer.Heroes ?? [], timestamp);
                    if (answer.Task is { } hire) tasks.HeroSpawns.AddOrUpdate(hire, timestamp);
                });
                break;
            case RealmUpgrade upgrade:
                Boost(Server.BoostRealmUpgrade, (answer, timestamp) =>
                {
                    tasks.RealmUpgrades.AddOrUpdate(answer, timestamp);

                    // Now the next one begins.
                    if (upgrade.Building.IsTaskAssigned) AskForNewsSoon();
                });
                break;
            case UnitUpgrade:
                Boost(Server.BoostUnitUpgrade, (answer, timestamp) => tasks.UnitUpgrades.AddOrUpdate(answer, timestamp));
                break;
        }

        void Boost<TAnswer>(Func<int, IServerRequest<TAnswer>> send, Action<TAnswer, long> merge, Action? changed = null) => Order(
            begin: () => task is TileTask work && tile.BeginBoostTask(work) ? work : null,
            send: work => send(work.Id),
            end: (work, success) => tile.EndBoostTask(success, work),
            merge: (_, answer, timestamp) => merge(answer, timestamp),
            changed: changed);
    }
}
