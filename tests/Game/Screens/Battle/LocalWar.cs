/*
 * Stages battles in the world of the local server, with sides, place and units fixed beforehand. A
 * test picks an entry from the table by its key and calls it with a LocalWar; the entry looks for
 * a tile and hands it to Fight. Fight empties that tile, lets Muster put the armies down, tells
 * the game of them, and starts and pushes the battle. The tile is looked for before Fight takes
 * the gate, and the changes to the world are made while it is held.
 */
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.LocalServer.World;
using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.Tests.Game.Screens.Battle;

/// <summary>Lets the armies of the local world meet wherever a test wants them to.</summary>
internal sealed class LocalWar(TestGame game)
{
    /// <summary>The battles that show what a screen must cope with.</summary>
    public static readonly Dictionary<string, Func<LocalWar, UnitBattleData>> Battles = new()
    {
        ["field"] = war => war.Fight(war.World.Player.Id, war.Enemy, war.FindField(), "Warrior 18, Archer 12, Cavalry 6", "Warrior 14, Archer 9, Bandit 5"),
        ["wall"] = war =>
            war.Fight(war.World.Player.Id, war.Enemy, war.FindBuilding(TileBuildingId.Watchtower), "Warrior 60, Archer 40, Wizard 25", "Warrior 12, Archer 8"),
        ["siege"] = war => war.Fight(war.World.Player.Id, war.Enemy, war.FindBuilding(TileBuildingId.Watchtower),
            "Warrior 90, Archer 60, Wizard 30, Cavalry 40", "Warrior 60, Archer 40, Wizard 20, Cavalry 20", HeroTypeId.General, HeroTypeId.Barbarian),
        ["camp"] = war => war.Fight(war.World.Player.Id, UserIds.Bandits, war.FindBuilding(TileBuildingId.NeutralCamp), "Warrior 20, Archer 10", "Bandit 6"),
        ["house"] = war => war.Fight(war.World.Player.Id, war.Enemy, war.FindBuilding(TileBuildingId.Farm), "Warrior 12, Wizard 5", ""),
        ["towers"] = war => war.Fight(war.World.Player.Id, war.Enemy, war.FindBuilding(TileBuildingId.Storage), "Warrior 15", ""),
        ["guard"] = war => war.Fight(war.World.Player.Id, war.Enemy, war.FindBuilding(TileBuildingId.Storage), "Warrior 15", "Spy 1"),
        ["heroes"] = war => war.Fight(war.World.Player.Id, war.Enemy, war.FindField(), "", "", HeroTypeId.Hunter, HeroTypeId.Barbarian),
        ["raid"] = war =>
            war.Fight(war.Enemy, war.World.Player.Id, war.FindOwnHouse(), "Warrior 30, Cavalry 8", "Archer 10, Spy 5", HeroTypeId.General, HeroTypeId.Defender),
        ["robbery"] = war => war.Fight(war.Enemy, war.World.Player.Id, war.FindOwnHouse(), "Spy 4", ""),
        ["draw"] = war => war.Fight(war.World.Player.Id, UserIds.Bandits, war.FindField(), "Bandit 20", "Bandit 20"),
    };

    private GameWorld World => game.Servers.World;
    /// <summary>
    /// The first user whose relation is Enemy, looked up anew at each use. A world without one
    /// makes this throw.
    /// </summary>
    private int Enemy => World.State.Users.First(user => user.Relation == UserRelationTypeId.Enemy).Id;

    /// <summary>
    /// Units are written as "Warrior 18, Archer 12". An empty text with a default hero means that
    /// nobody of that side is there.
    /// </summary>
    private UnitBattleData Fight(
        int attacker, int defender, TileId target, string attackers, string defenders, HeroTypeId attackingHero = default, HeroTypeId defendingHero = default)
    {
        // Held from the first change to the last push, so that nobody else who takes the gate
        // finds the armies half placed.
        lock (World.Gate)
        {
            // A young realm is left alone.
            World.Player.RealmInfo!.Buffs = [];
            // The copy lets groups be removed while the loop goes through them. Afterwards the
            // tile holds no units but those mustered below.
            foreach (var group in World.Armies.At(target).ToArray()) World.Armies.Remove(group);
            // The attackers start beside the target, on passable land where no army stands. So the
            // push below finds nobody but them on this tile.
            var start = World.Land.Neighbors(target).First(cell => Land.IsPassable(cell) && !World.Armies.At(cell.Position).Any()).Position;
            var army = Muster(attacker, start, attackers, attackingHero);
            // A place without defenders gets no group at all, not an empty one: "house" and
            // "towers" leave just the attackers.
            if (defenders != "" || defendingHero != default) Muster(defender, target, defenders, defendingHero);
            // The groups go out before the battle does, so the game has been told of them when the
            // battle arrives.
            World.Push("UnitsAddedOrUpdated", new JsonBody()
                .Add("groups", ArmyFormats.Group.List(), [.. World.Armies.At(start), .. World.Armies.At(target)])
                .Add("heroes", ArmyFormats.Hero.List(), [.. World.State.Armies.Heroes.Values]));
            // Defenders are not passed here; they already stand on the target.
            var battle = World.Battles.Start(army, target);
            // Chance must not decide how a test ends.
            battle.State = battle.State with { Seed = 50 };
            // Comes after the seed is set, so the battle goes out with it.
            World.Battles.Push(battle);
            return battle;
        }
    }

    /// <summary>
    /// Expects the caller to hold the gate. With no units but a hero, as in "heroes", the group
    /// consists of him alone.
    /// </summary>
    private UnitGroupData Muster(int userId, TileId position, string units, HeroTypeId hero)
    {
        // "Warrior 18, Archer 12" becomes two entries, then the pairs (Warrior, 18) and (Archer,
        // 12). Dropping empty entries lets "" give no soldiers instead of failing at entry[1]. The
        // separator is a comma with a space, and an unknown unit name throws.
        var soldiers = units.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(entry => entry.Split(' '))
            .Select(entry => new UnitTypeCountPair(Enum.Parse<UnitTypeId>(entry[0]), int.Parse(entry[1], System.Globalization.CultureInfo.InvariantCulture)));
        var group = World.Armies.Add(userId, position, new UnitArray([.. soldiers]));
        // The hero is made from the first catalog offer of his type and joins the army through its
        // id. A type that the catalog lacks throws.
        if (hero != default) World.Armies.AddHero(World.Tables.HeroEstimations!.CatalogEstimations!.First(offer => offer.Type == hero)).GroupId = group.Id;
        return group;
    }

    /// <summary>Land that is nobody's, with more of it beside it.</summary>
    private TileId FindField() => World.Land.Around(World.Player.RealmInfo!.Capital, 8)
        .First(cell => World.Wilds.IsFree(cell) && World.Buildings.At(cell) == null
            && World.Land.Neighbors(cell.Position).Count(World.Wilds.IsFree) > 3).Position;

    /// <summary>
    /// Camps are sought among the bandits' buildings, other types among the enemy's. Of several,
    /// the one nearest to the player's capital is taken.
    /// </summary>
    private TileId FindBuilding(TileBuildingId type) =>
        World.Buildings.Of(type == TileBuildingId.NeutralCamp ? UserIds.Bandits : Enemy).Where(building => building.Type == type)
            .Select(building => World.Buildings.GetPosition(building.Id))
            .MinBy(position => TileHelpers.GetTileDistance(position, World.Player.RealmInfo!.Capital));

    /// <summary>
    /// The player's first building that is not the palace, whatever its type.
    /// </summary>
    private TileId FindOwnHouse() =>
        World.Buildings.GetPosition(World.Buildings.Of(World.Player.Id).First(building => building.Type != TileBuildingId.Palace).Id);
}
