/*
 * Turns a world into sorted lines of plain text, so that two worlds can be compared line by line
 * and a difference shows as a readable line. Describe gathers the lines; Work, Soldiers and List
 * write the parts that repeat within them, and Text formats a finished line. What is left out
 * matters as much: buildings and armies of other users, system letters and cells that are neither
 * the player's nor marked with a sign do not appear.
 */
using System.Globalization;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.World;
using Task = Brindlemor.GameCommon.Tasks.Task;

namespace Brindlemor.Tests.Game.GameLogic;

/// <summary>All that a player can tell of his world, a line for each thing.</summary>
internal static class WorldText
{
    /// <summary>
    /// Upgrades and arms are written as bare levels in the order of their enum values, so a new
    /// enum member shifts the numbers after it. A worker's timeout is reduced to whether it is
    /// above zero, which keeps a running countdown from making two texts differ.
    /// </summary>
    public static string[] Describe(GameInfo world)
    {
        var player = world.Player;
        var statistics = world.RealmStats;
        var notes = world.NotificationManager;
        IEnumerable<string> lines =
        [
            Text($"{player.Name} {player.AvatarId} {player.EmblemId} {player.State} {player.Level} at {player.Realm.CapitalPosition}"),
            Text($"upgrades {List(Enum.GetValues<RealmUpgradeId>().Select(player.Realm.GetUpgradeLevel))}"),
            Text($"arms {List(Enum.GetValues<UnitTypeId>().Select(player.Realm.GetUnitTypeLevel))}"),
            Text($"stock {List(statistics.Resources.OrderBy(entry => entry.Type).Select(entry => $"{entry.Type} {entry.Value}"))}"),
            Text($"units {statistics.Count}/{statistics.Limit}, builders {statistics.AvailableBuilders}/{statistics.TotalBuilders}"),
            Text($"cells {statistics.RealmSize}"),
            .. world.Map.Where(cell => cell.UserId == player.Id || cell.MapSign != null).Select(cell =>
                Text($"cell {cell.Position} of {cell.UserId}, roads {cell.RoadsLevel} {cell.MapSign?.Text} {Work(cell)}")),
            .. world.Map.Buildings.Where(building => building.UserId == player.Id).Select(building =>
                Text($"building {building.Id} {building.Type} {building.Level}, makes {building.IncomeSchemaIndex}, at {building.Position} {Work(building)}")),
            .. world.UnitManager.Groups.Where(group => group.UserId == player.Id).Select(group =>
                Text($"army {group.Id} at {group.Position}, {group.Status}, {Soldiers(group)}, hero {group.Hero?.Id} {Work(group)}")),
            .. world.Users.Select(user => Text($"user {user.Id} {user.Relation} {user.State} muted {user.ChatStatus.MuteState}")),
            .. notes.Messages.Where(letter => !letter.IsSystem).Select(letter => Text($"letter {letter.Id}")),
            .. notes.DiplomacyOffers.Select(offer => Text($"offer {offer.Id} {offer.OfferRelation} {offer.OfferStatus}")),
            .. notes.BattleResults.Select(report => Text($"report {report.Id}")),
            .. world.DailyQuests.Select(quest => Text($"quest {quest.Id} {quest.CurrentProgress} {quest.IsCompleted}")),
            Text($"quests {world.DailyQuests.Rewards.Count}"),
            .. world.Market.Select(offer => Text($"market {offer.Id} {offer.IsUsed}")),
            .. world.InternalWorkerStore.Select(worker => Text($"worker {worker.Id} {worker.Timeout > 0}")),
        ];
        // Ordinal sorting makes the result independent of the order in which the collections list
        // their entries, and of the machine's language.
        return [.. lines.Order(StringComparer.Ordinal)];
    }

    private static string Soldiers(UnitGroup group) => List(group.UnitTypes.Select(type => $"{type} {group.GetUnitCount(type)}"));

    /// <summary>
    /// Lists the current task first and the queued ones after it, as type name, id and status. An
    /// idle owner gives an empty text, a suspended idle one just " locked".
    /// </summary>
    public static string Work<T>(ITaskOwner<T> owner)
        where T : Task
    {
        // OfType also drops the null that Prepend puts in front when there is no current task.
        var tasks = owner.QueuedTasks.Prepend(owner.Task).OfType<Task>().Select(task => $"{task.GetType().Name} {task.Id} {task.Status}");
        return List(tasks) + (owner.IsSuspended ? " locked" : "");
    }

    public static string List<T>(IEnumerable<T> things) => string.Join(' ', things);

    /// <summary>
    /// The parameter type makes the compiler pass an interpolated string unformatted, so its
    /// numbers are written in the invariant culture and not in that of the machine.
    /// </summary>
    public static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
