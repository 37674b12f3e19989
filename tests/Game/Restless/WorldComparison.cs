/*
 * Holds the game's model against a second one, built on the spot from the local server's state,
 * and fails when they stay apart. Both models are turned into sorted lines of text, one for each
 * thing, and the lines that only one side has are the differences. Check lets the game run between
 * looks and keeps the differences found in each of them, so news still on its way has time to
 * arrive. Both sides are cut to the same view, because the server shows tasks only for that
 * rectangle.
 */
using Brindlemor.Game.GameLogic;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.World;
using Xunit;
using static Brindlemor.Tests.Game.GameLogic.WorldText;

namespace Brindlemor.Tests.Game.Restless;

/// <summary>Compares what the game knows of its world with what a fresh login would tell.</summary>
internal static class WorldComparison
{
    /// <summary>The slowest questions are asked every nine minutes; most heals within one.</summary>
    private const int LongestHealing = 60;

    /// <summary>
    /// Returns quietly if the game takes up another world meanwhile, so a caller learns only that
    /// no lasting difference was found in this one.
    /// </summary>
    public static void Check(TestGame game, GameInfo world)
    {
        var differences = Compare(game, world);
        // Something is always on its way: only what stays is a fault.
        for (var i = 0; i < 5 && differences.Length > 0; i++)
        {
            // The looks come after 60, 67.3, 74.6, 81.9 and 89.2 seconds at the latest, and stop
            // as soon as nothing differs.
            game.Step(i == 0 ? LongestHealing : 7.3);
            if (GameInfo.Instance != world) return;
            // Lines are matched as whole texts. A stock that reads 10 at one look and 12 at the
            // next gives two different lines and drops out, while a missing letter gives the same
            // line again and stays.
            differences = [.. Compare(game, world).Intersect(differences)];
        }
        Assert.True(differences.Length == 0, $"The game's world differs from the server's:\n{string.Join('\n', differences.Take(30))}");
    }

    private static string[] Compare(TestGame game, GameInfo world)
    {
        var site = game.Servers.Site;
        // Taken once, so that the server's answer and both descriptions speak of the same
        // rectangle.
        var view = ((GameCommands)game.Commands).ViewRect;
        string[] fresh = [];
        // A model of its own does not take the place of the game's.
        ExecutionContext.Run(ExecutionContext.Capture()!, _ =>
        {
            using var scope = new ModelScope(game.Clock, error => game.Errors.Add(error.ToString()));
            // Held until the fresh model is described, so that all its parts come from one moment
            // of the server.
            lock (site.World.Gate)
            {
                var server = site.World;
                var user = Copy(UserFormats.User, server.Player);
                var model = new GameInfo(user, Copy(WorldFormats.World, site.Describe()), game.Clock.UnixNow, game.Clock);
                model.Rules.Sync(Copy(RuleFormats.Rules, server.Tables));
                model.Sync(Copy(TaskFormats.Sync, server.View.Show(view)), 1);
                model.RealmStats.Sync(Copy(EconomyFormats.Statistics, server.Treasury.GetStatistics()));
                model.Users.Sync(server.State.Users.Select(other => Copy(UserFormats.User, other)), 1);
                model.NotificationManager.Messages.Sync(server.Letters.GetMessages().Select(letter => Copy(SocialFormats.Message, letter)), 1);
                model.NotificationManager.DiplomacyOffers.Sync(server.Diplomacy.GetOffers().Select(offer => Copy(SocialFormats.DiplomacyOffer, offer)), 1);
                model.NotificationManager.BattleResults.Sync(server.Letters.GetReports().Select(report => Copy(SocialFormats.BattleReport, report)), 1);
                // Run returns only when this is done, and the lines are plain strings that outlive
                // the model's scope.
                fresh = DescribeSeen(model, view);
            }
        }, null);
        var shown = DescribeSeen(world, view);
        return [.. fresh.Except(shown).Select(line => $"server: {line}"), .. shown.Except(fresh).Select(line => $"  game: {line}")];
    }

    /// <summary>
    /// Goes through the JSON text and back, so the model owns its objects, and whatever the format
    /// doesn't carry is lost here as it would be on the way to the game.
    /// </summary>
    private static T Copy<T>(JsonKind<T?> kind, T value)
        where T : class => kind.Parse(kind.ToUtf8(value))!;

    /// <summary>
    /// Only what is written into a line is compared. Cells, buildings and tasks are limited to the
    /// view; armies, users, letters, offers and reports are not. Letters of the system are left out
    /// on both sides.
    /// </summary>
    private static string[] DescribeSeen(GameInfo world, TileIdRect view)
    {
        var player = world.Player;
        var statistics = world.RealmStats;
        IEnumerable<string> lines =
        [
            Text($"{player.Name} {player.AvatarId} {player.EmblemId} {player.State} {player.Level} at {player.Realm.CapitalPosition}"),
            Text($"upgrades {List(Enum.GetValues<RealmUpgradeId>().Select(player.Realm.GetUpgradeLevel))}"),
            Text($"stock {List(Enum.GetValues<ResourceTypeId>().Select(type => statistics.Resources[type]))}"),
            Text($"units {statistics.Count}/{statistics.Limit}, builders {statistics.AvailableBuilders}/{statistics.TotalBuilders}"),
            .. world.Map.Where(cell => view.Contains(cell.Position)).Select(cell =>
                Text($"cell {cell.Position} {cell.Id} {cell.Type} {cell.DecorationType} of {cell.UserId}, ")
                + Text($"roads {cell.RoadsLevel} {cell.MapSign?.Text} {cell.BonusChest?.Id} {cell.Building?.Id} {Work(cell)}")),
            .. world.Map.Buildings.Where(building => view.Contains(building.Position)).Select(building =>
                Text($"building {building.Id} {building.Type} {building.Level}, makes {building.IncomeSchemaIndex}, at {building.Position} {Work(building)}")),
            .. world.UnitManager.Groups.Select(group =>
                Text($"army {group.Id} of {group.UserId} at {group.Position}, {group.Status}, ")
                + Text($"{List(group.UnitTypes.Select(type => $"{type} {group.GetUnitCount(type)}"))}, hero {group.Hero?.Id} {Work(group)}")),
            .. world.TaskManager.Where(task => view.Contains(task.Position)).Select(task => Text($"task {task.GetType().Name} {task.Id} {task.Status}")),
            .. world.Users.Select(user => Text($"user {user.Id} {user.Name} {user.Relation} {user.State}")),
            .. world.NotificationManager.Messages.Where(letter => !letter.IsSystem).Select(letter => Text($"letter {letter.Id}")),
            .. world.NotificationManager.DiplomacyOffers.Select(offer => Text($"offer {offer.Id} {offer.OfferRelation} {offer.OfferStatus}")),
            .. world.NotificationManager.BattleResults.Select(report => Text($"report {report.Id}")),
        ];
        // The order doesn't matter for Except and Intersect, but they keep it, so the list of
        // differences comes out sorted.
        return [.. lines.Order(StringComparer.Ordinal)];
    }
}
