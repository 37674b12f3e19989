/*
 * Starts and cancels realm upgrades and founds the realm. For upgrades the tile is changed first
 * by its Begin methods and settled by its End methods, while the task list changes only when an
 * answer is merged. Found is a coroutine that creates the realm, and only if that worked asks for
 * the statistics and the daily quests.
 */
using System.Collections;

namespace Brindlemor.Game.GameLogic.Commands;

internal sealed class RealmCommands : CommandFamily, IGameCommands_Realm
{
    /// <summary>
    /// A level that the rules don't allow is logged and otherwise ignored, so the caller gets no
    /// exception.
    /// </summary>
    public void Upgrade(TileInfo tile, RealmUpgradeId upgradeId, int targetLevel)
    {
        if (!Model.Rules.CanStartRealmUpgrade(upgradeId, Model.RealmStats, targetLevel))
        {
            Console.LogWarning("Can't start upgrade {0} to level {1}", upgradeId, targetLevel);
            return;
        }

        Order(
            begin: () => tile.BeginRealmUpgrade(upgradeId, targetLevel),
            send: task => Server.StartRealmUpgrade(task.Building.Id, upgradeId),
            end: (task, success) => tile.EndRealmUpgrade(success, task),
            merge: (task, answer, timestamp) =>
            {
                Model.TaskManager.RealmUpgrades.Add(task, answer, timestamp);
                Events.RealmUpgradeClicked(upgradeId);
            },
            once: (tile, upgradeId, targetLevel));
    }

    public void CancelUpgrade(TileInfo tile, RealmUpgrade task)
    {
        if (task == null) throw new ArgumentException("Task cannot be null");
        if (tile == null) throw new ArgumentException("Tile cannot be null");

        // A task that is not initialized never reaches BeginCancelRealmUpgrade. In that case, or
        // when the tile declines, begin gives null and nothing is sent.
        Order(
            begin: () => task.IsInitialized && tile.BeginCancelRealmUpgrade(task) ? task : null,
            send: _ => Server.CancelRealmUpgrade(task.Id),
            end: (_, success) => tile.EndCancelRealmUpgrade(success, task),
            merge: (_, _, timestamp) =>
            {
                Model.TaskManager.RealmUpgrades.Remove(task, timestamp);

                // Now the next one begins.
                if (task.Building.IsTaskAssigned) AskForNewsSoon();
            },
            once: task);
    }

    /// <summary>
    /// Gives null when the rules don't let the group found a realm. The capital is the place where
    /// the group stands at the time of the call.
    /// </summary>
    public IAsyncWaitHandle? CreateRealm(UnitGroup group) =>
        GameRules.CanGroupCreateRealm(Model, group) ? TavroUtility.CreateWaitObject(this, Found(group.Position)) : null;

    private IEnumerator Found(TileId capital)
    {
        var isFounded = false;
        yield return Ask(() => Server.CreateRealm(capital), Merge, once: nameof(Found));
        // The wait above ends after a failure too, and then there is no realm to ask about.
        if (!isFounded) yield break;

        // There are quests only for players who have a realm, so this must be known first.
        var statistics = Ask(Server.GetRealmStatistics, (answer, timestamp) =>
        {
            Model.RealmStats.Sync(answer, timestamp);
            Events.RealmInit();
        }, refusal: Silence);
        // The statistics have been asked for already, so the two requests overlap, and the
        // caller's wait ends only when both are done.
        yield return Host.Get<IGameCommands_DailyQuests>()?.Sync();
        yield return statistics;

        void Merge(RealmStateInfo realm, long timestamp)
        {
            isFounded = true;
            // The quests' Sync looks at the player's state, so the player has to be merged before
            // it runs. Missing tiles or buildings count as empty lists.
            if (realm.User is { } player) Model.Users.AddOrUpdate(player, timestamp);
            Model.Map.AddOrUpdate(realm.Tiles ?? [], timestamp);
            Model.Map.Buildings.AddOrUpdate(realm.Buildings ?? [], timestamp);
        }
    }
}
