/*
 * Prepares a server world in which the player has land, buildings, stock, armies, heroes, quests,
 * offers, messages and reports. Found runs once after the player has arrived and builds in steps
 * that rest on each other: land first, then buildings on it, then armies on the cells still empty.
 * CalmDown is called between orders and removes what they left running. Both hold world.Gate
 * throughout, so nobody else who takes that lock sees a half-made realm.
 */
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.LocalServer.World;
using Brindlemor.LocalServer.World.Map;
using static Brindlemor.GameCommon.Map.TileBuildingId;
using UserIds = Brindlemor.GameCommon.Users.UserIds;

namespace Brindlemor.Tests.Game.GameLogic;

/// <summary>Makes a ruler of the player who has just arrived, with one of everything about which orders can be given.</summary>
internal static class GreatRealm
{
    private const int Player = 1;

    /// <summary>
    /// Each entry takes one free cell near the capital; the list must not outgrow these cells, or
    /// Dequeue throws.
    /// </summary>
    private static readonly TileBuildingId[] Buildings =
        [Barracks, Altar, Blacksmith, Garrison, Market, Embassy, Watchtower, Storage, Storage];

    public static void Found(GameWorld world)
    {
        lock (world.Gate)
        {
            var capital = world.Player.RealmInfo!.Capital;
            foreach (var cell in world.Land.Around(capital, 3).Where(world.Wilds.IsFree)) Claim(world, cell);

            // Only cells of the player qualify, so the claims above must come first. The queue is
            // filled at once and hands out each cell once, so no two buildings share one.
            var free = new Queue<TileInfoData>(world.Land.Around(capital, 2).Where(cell => cell.UserId == Player && IsEmpty(world, cell)));
            foreach (var type in Buildings) world.Buildings.Add(free.Dequeue(), type, 1);
            // Covers the buildings that were there before as well as the new ones.
            foreach (var building in world.Buildings.Of(Player)) building.Level = building.Type is Palace or Farm or Storage ? 10 : 3;
            world.State.Stock = new ResourceArray([.. Enum.GetValues<ResourceTypeId>().Select(type => new ResourceValue(type, 5000))]);

            // The garrison's own, two who can join each other, and heroes at the border, each beside some bandits.
            Recruit(world, FindCell(world, Garrison));
            // An empty cell of the player with at least one empty neighbour of the same owner, so
            // that the two armies stand side by side.
            var meadow = world.Land.Around(capital, 3).First(cell => cell.UserId == Player && IsEmpty(world, cell) && NextTo(world, cell).Any());
            Recruit(world, NextTo(world, meadow).First());
            Recruit(world, meadow);
            for (var i = 0; i < 4; i++)
            {
                // Searched anew in each round: the armies just placed make their cells count as
                // occupied, so the next hero gets another cell.
                var border = world.Land.Around(capital, 5).First(cell => IsEmpty(world, cell) && IsFrontier(world, cell) && NextTo(world, cell).Any());
                // NextTo keeps to cells of the same owner, and a border cell has none, so the
                // bandits stand on unowned land too.
                world.Armies.Add(UserIds.Bandits, NextTo(world, border).Last().Position, new UnitArray(new UnitTypeCountPair(UnitTypeId.Bandit, 3)));
                world.Armies.AddHero(world.Tables.HeroEstimations!.CatalogEstimations![0]).GroupId = Recruit(world, border).Id;
            }

            // Sets the progress of each quest to its goal, so that it counts as fulfilled.
            foreach (var quest in world.State.Quests.Quests ?? []) quest.ProgressArg1 = quest.Arg1;
            for (var i = 0; i < 5; i++)
            {
                world.State.Offers.Add(new DiplomacyOfferData
                {
                    Id = world.NextId(), Version = 1, SenderUserId = 4, RecipientUserId = Player, Type = UserRelationTypeId.Ally,
                });
                world.State.Messages.Add(
                    new MessageInfoData { Id = world.NextId(), Version = 1, SenderUserId = 2, RecipientUserId = Player, Text = "help_sent" });
                world.State.Reports.Add(new BattleResultInfoData { Id = world.NextId(), Version = 1, RecipientUserId = Player });
            }
        }
    }

    /// <summary>Ends all that is under way, as if it had never begun.</summary>
    public static void CalmDown(GameWorld world)
    {
        lock (world.Gate)
        {
            foreach (var group in world.Armies.Of(Player)) world.Armies.Halt(group);
            var tasks = world.State.Tasks;
            tasks.Battles.Clear();
            tasks.Buildings.Clear();
            tasks.Roads.Clear();
            tasks.RealmUpgrades.Clear();
            tasks.UnitUpgrades.Clear();
            tasks.UnitSpawns.Clear();
            tasks.HeroSpawns.Clear();
            // Level 0 marks a building that was never finished; with its task cleared above,
            // nothing would complete it. ToArray copies the selection, because Remove changes what
            // is being enumerated.
            foreach (var building in world.Buildings.Of(Player).Where(building => building.Level == 0).ToArray()) world.Buildings.Remove(building);
        }
    }

    private static void Claim(GameWorld world, TileInfoData cell)
    {
        cell.UserId = Player;
        // Touch follows the change of owner, so that the cell is marked with its new content.
        world.Touch(cell);
    }

    private static UnitGroupData Recruit(GameWorld world, TileInfoData cell) =>
        world.Armies.Add(Player, cell.Position, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 5)));

    /// <summary>
    /// First throws if the player has no building of this type, so the buildings must be placed
    /// before.
    /// </summary>
    private static TileInfoData FindCell(GameWorld world, TileBuildingId type) =>
        world.Land.Find(world.Buildings.Of(Player).First(building => building.Type == type).TileId)!;

    private static bool IsEmpty(GameWorld world, TileInfoData cell) =>
        Land.IsPassable(cell) && world.Buildings.At(cell) == null && !world.Armies.At(cell.Position).Any() && !world.Wilds.HasChest(cell);

    private static IEnumerable<TileInfoData> NextTo(GameWorld world, TileInfoData cell) =>
        world.Land.Neighbors(cell.Position).Where(next => next.UserId == cell.UserId && IsEmpty(world, next));

    /// <summary>
    /// An unowned cell whose owned neighbours all belong to the player. Owners 0, 1, 1 reduce to
    /// [1] and match; 0, 1, 2 give two owners and only 0 gives none, so neither matches.
    /// </summary>
    private static bool IsFrontier(GameWorld world, TileInfoData cell) =>
        cell.UserId == 0 && world.Land.Neighbors(cell.Position).Select(next => next.UserId).Where(owner => owner != 0).Distinct().ToArray() is [Player];
}
