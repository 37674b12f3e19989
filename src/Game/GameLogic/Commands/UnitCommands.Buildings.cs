/*
 * Handles training and upgrading units, hiring and dismissing heroes, and moving armies in and out
 * of a garrison. Orders that cost resources are first checked against the model, and a failed
 * check logs a warning and returns. Spawns and upgrades then use the tile's matching Begin and End
 * methods, and the task that begin yields is added to its task manager collection, or removed from
 * it on cancelling. Garrison changes, altar offers and dismissals have no local begin: they ask
 * the server and change the model only from the answer.
 */
namespace Brindlemor.Game.GameLogic.Commands;

// Orders to the buildings where soldiers and heroes are trained, armed, hired and kept.
internal sealed partial class UnitCommands
{
    /// <summary>Each call is a training of its own, whatever has become of those before it.</summary>
    public void CreateUnit(TileInfo tile, UnitTypeId unitType, int count)
    {
        var (rules, statistics) = (Model.Rules, Model.RealmStats);
        var level = Model.Player.Realm.GetUnitTypeLevel(unitType);
        // The undefined type is tested first, so no price is looked up for it. The price is
        // multiplied by the count before it is compared with the resources.
        if (unitType == UnitTypeId.Undefined
            || !statistics.Resources.IsGreater(rules.GetUnitSpawnPrice(unitType, level) * count)
            || statistics.Count + rules.GetUnitLimit(unitType) > statistics.Limit)
        {
            Console.LogWarning("Can't start unit spawn for {0} with level={1}", unitType, level);
            return;
        }

        // The building id comes from the task that begin made, not from the tile again.
        Order(
            begin: () => tile.BeginCreateUnit(unitType, count),
            send: task => Server.CreateUnits(task.Building.Id, unitType, count),
            end: (task, success) => tile.EndCreateUnit(success, task),
            merge: (task, answer, timestamp) => Model.TaskManager.UnitSpawns.Add(task, answer, timestamp));
    }

    /// <summary>
    /// The task's own flag is tested first, so a task that is not initialized never reaches
    /// BeginCancelUnit and leaves the tile alone.
    /// </summary>
    public void CancelUnitSpawn(TileInfo tile, UnitSpawn unitSpawnTask) => Order(
        begin: () => unitSpawnTask.IsInitialized && tile.BeginCancelUnit(unitSpawnTask) ? unitSpawnTask : null,
        send: task => Server.CancelUnit(task.Id),
        end: (task, success) => tile.EndCancelUnit(success, task),
        merge: (task, answer, timestamp) =>
        {
            Model.TaskManager.UnitSpawns.Remove(task, timestamp);
            // Cancelling can bring another task forward. It is merged after the cancelled one has
            // been removed.
            if (answer.NextTask is { } next) Model.TaskManager.UnitSpawns.AddOrUpdate(next, timestamp);
        });

    public IAsyncWaitHandle MoveToGarrison(TileInfo tile, int[] heroes, UnitArray units, int[] garrisonHeroes, UnitArray garrisonUnits)
    {
        ArgumentNullException.ThrowIfNull(tile);
        // Arrays compare by reference, so the hero ids are joined into text to make equal lists
        // give equal keys: [3, 7] becomes "3 7". Their order counts, as [7, 3] gives another key.
        // Neither hero array may be null, since Join would throw.
        var order = (tile, units, string.Join(' ', heroes), garrisonUnits, string.Join(' ', garrisonHeroes));
        return Ask(() => Server.SetGarrisonStatus(tile.Id, units, heroes, garrisonUnits, garrisonHeroes), MergeArmies, once: order);
    }

    public void UpgradeUnit(TileInfo tile, UnitTypeId type)
    {
        // The level to be reached: with the type at level 4, price and task are those of level 5.
        var level = Model.Player.Realm.GetUnitTypeLevel(type) + 1;
        if (!Model.RealmStats.Resources.IsGreater(Model.Rules.GetUnitUpgradePrice(type, level))
            || tile is not { Task: null, Building.Task: null }
            || tile.UserId != Model.Player.Id)
        {
            Console.LogWarning("Can't start unit upgrade for {0} to level={1}", type, level);
            return;
        }

        Order(
            begin: () => tile.BeginUpgradeUnit(type, level),
            send: task => Server.UpgradeUnit(task.Building.Id, type),
            end: (task, success) => tile.EndUpgradeUnit(success, task),
            merge: (task, answer, timestamp) =>
            {
                Model.TaskManager.UnitUpgrades.Add(task, answer, timestamp);
                Events.UnitUpgradeClicked(type);
            });
    }

    public void CancelUpgradeUnit(TileInfo tile, UnitUpgrade task)
    {
        if (tile == null || task == null) return;

        // An uninitialized task yields null before the tile is touched. The same task serves as
        // the once key.
        Order(
            begin: () => task.IsInitialized && tile.BeginCancelUpgradeUnit(task) ? task : null,
            send: _ => Server.CancelUnitUpgrade(task.Id),
            end: (_, success) => tile.EndCancelUpgradeUnit(success, task),
            merge: (_, _, timestamp) => Model.TaskManager.UnitUpgrades.Remove(task, timestamp),
            once: task);
    }

    public IAsyncWaitHandle GetAltarHeroes() => Ask(Server.GetAltarHeroes, (answer, timestamp) =>
    {
        // The offers replace the store's content as a whole; an answer without them leaves the
        // store as it was.
        if (answer.Objects is { } offers) Model.HeroStore.Reset(offers, timestamp);
    }, once: nameof(GetAltarHeroes));

    public void CreateHero(HeroStoreItem heroInfo, TileInfo tile)
    {
        ArgumentNullException.ThrowIfNull(heroInfo);
        var statistics = Model.RealmStats;
        // All three conditions must hold: the offer is enabled, the resources cover its price and
        // the realm can feed one more hero.
        if (!heroInfo.IsEnabled
            || !statistics.Resources.IsGreater(heroInfo.Price)
            || !Model.Rules.CanFeedHero(statistics, heroInfo))
        {
            Console.LogWarning("Can't start hero spawn for {0}", heroInfo.Type);
            return;
        }

        // A wounded hero already exists and is brought back by its hero id; any other offer is
        // bought by the id of the offer itself.
        Order(
            begin: () => tile.BeginCreateHero(heroInfo),
            send: task => heroInfo.Status == HeroStoreItemStatusId.Wounded
                ? Server.RespawnHero(heroInfo.HeroId, task.Building.Id)
                : Server.CreateHero(heroInfo.Id, task.Building.Id),
            end: (task, success) => tile.EndCreateHero(success, task),
            merge: (task, answer, timestamp) => Model.TaskManager.HeroSpawns.Add(task, answer, timestamp));
    }

    public void CancelHeroSpawn(TileInfo tile, HeroSpawn spawnTask)
    {
        ArgumentNullException.ThrowIfNull(spawnTask);

        // BeginCancelHero is not told which task is meant, so the caller must pass the spawn that
        // belongs to this tile.
        Order(
            begin: () => tile.BeginCancelHero() ? spawnTask : null,
            send: _ => Server.CancelHero(spawnTask.Id),
            end: (_, success) => tile.EndCancelHero(success, spawnTask),
            merge: (_, _, timestamp) => Model.TaskManager.HeroSpawns.Remove(spawnTask, timestamp));
    }

    /// <summary>Lets a hero go for good.</summary>
    public void DismissHero(HeroInfo hero)
    {
        ArgumentNullException.ThrowIfNull(hero);
        // The hero stays in the model until the answer is merged, so a failed request needs no
        // undoing.
        Ask(() => Server.DismissHeroes([hero.Id]), (_, timestamp) => Model.UnitManager.Heroes.Remove(hero.Id, timestamp), once: hero);
    }
}
