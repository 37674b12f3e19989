/*
 * Exchanges soldiers and heroes between the player's garrison and the army outside on the same
 * cell. Change works out both sides in local values and makes its refusals there, so that a
 * refused exchange moves nobody. Only then does Settle write each side back, adding or removing a
 * group where needed. The answer holds the groups concerned and the heroes of both sides.
 */
namespace Brindlemor.LocalServer.World.War;

/// <summary>Soldiers who go into a garrison or come out of it.</summary>
internal sealed class Garrisons(GameWorld world)
{
    /// <param name="cellId">The garrison's cell.</param>
    /// <param name="leaving">Who comes out; the game names only those who change sides.</param>
    /// <param name="leavingHeroes">Their hero.</param>
    /// <param name="entering">Who goes in.</param>
    /// <param name="enteringHeroes">Their hero.</param>
    public UnitHeroState Change(int cellId, UnitArray leaving, int[] leavingHeroes, UnitArray entering, int[] enteringHeroes)
    {
        var cell = world.Land.Find(cellId);
        // Somebody else's cell, or one that isn't found, gives no building and is refused like a
        // missing garrison.
        var building = cell?.UserId == GameWorld.PlayerId ? world.Buildings.At(cell) : null;
        if (building is not { Type: TileBuildingId.Garrison, Level: > 0 }) throw new Refusal("There is no garrison here");

        var outside = world.Armies.FindHost(cell!.Position);
        var inside = Find(cell.Position);
        if (inside != null && world.Armies.IsBusy(inside)) throw new Refusal("The garrison is fighting");

        // A side without a group counts as empty, so the first soldiers can enter a garrison that
        // holds nobody yet.
        var (unitsOutside, unitsInside) = (outside?.Units ?? default, inside?.Units ?? default);
        var (heroesOutside, heroesInside) = (GetHeroes(outside), GetHeroes(inside));
        if (!Covers(unitsInside, leaving) || !Covers(unitsOutside, entering)
            || leavingHeroes.Except(heroesInside).Any() || enteringHeroes.Except(heroesOutside).Any())
        {
            throw new Refusal("They aren't here any more");
        }

        unitsInside = Armies.Join(unitsInside - leaving, entering);
        unitsOutside = Armies.Join(unitsOutside - entering, leaving);
        // Leavers are taken out before newcomers are added, so two heroes can change places: with
        // hero 7 inside, 7 leaving and 9 entering, only 9 is inside, and the check for two heroes
        // passes.
        heroesInside = [.. heroesInside.Except(leavingHeroes), .. enteringHeroes];
        heroesOutside = [.. heroesOutside.Except(enteringHeroes), .. leavingHeroes];
        if (heroesInside.Length > 1 || heroesOutside.Length > 1) throw new Refusal("Two heroes never lead together");
        // Counts kinds and not soldiers: three kinds and a hero need a capacity of 4, however many
        // soldiers there are.
        if (unitsInside.Types.Count() + heroesInside.Length > world.Rules.GetBuildingUnitCapacity(building.Type, building.Level))
            throw new Refusal("The garrison has no place for that many kinds");

        var state = new UnitHeroState
        {
            Groups =
            [
                .. Settle(outside, cell.Position, unitsOutside, heroesOutside, UnitStatusId.Idle),
                .. Settle(inside, cell.Position, unitsInside, heroesInside, UnitStatusId.InGarrison),
            ],
        };
        state.Heroes = [.. heroesInside.Concat(heroesOutside).Select(id => world.State.Armies.Heroes[id])];
        return state;
    }

    private static bool Covers(UnitArray units, UnitArray part) => part.All(pair => units[pair.Type] >= pair.Count);

    private UnitGroupData? Find(TileId position) =>
        world.Armies.At(position).FirstOrDefault(group => group is { UserId: GameWorld.PlayerId, Status: UnitStatusId.InGarrison });

    private int[] GetHeroes(UnitGroupData? group) => group != null && world.Armies.FindHero(group) is { } hero ? [hero.Id] : [];

    private IEnumerable<UnitGroupData> Settle(UnitGroupData? group, TileId position, UnitArray units, int[] heroes, UnitStatusId status)
    {
        // A side left with nobody loses its group. The removed group is still returned, so that
        // the answer names it.
        if (units.Count + heroes.Length == 0) return group == null ? [] : [world.Armies.Remove(group)];

        group ??= world.Armies.Add(GameWorld.PlayerId, position, default, status);
        group.Units = units;
        world.Touch(group);
        // Only heroes who change sides are written and touched; one who stays already has this
        // group's id.
        foreach (var hero in heroes.Select(id => world.State.Armies.Heroes[id]).Where(hero => hero.GroupId != group.Id))
        {
            hero.GroupId = group.Id;
            world.Touch(hero);
        }
        return [group];
    }
}
