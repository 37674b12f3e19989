/*
 * Lets map tests place and change armies on the test server and gives them back as the game knows
 * them. Post and Change only describe what happens; Tell does it on the server, pushes the group
 * to the game and steps once, so that the game has heard of it before the test goes on. The Find
 * methods pick heroes and cells from the game's own copy of the world.
 */
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>Moves armies about behind the player's back: the servers do it and tell the game.</summary>
internal static class Troops
{
    /// <summary>
    /// Throws if the player has no army with a hero.
    /// </summary>
    public static UnitGroup FindHero(this TestGame game) =>
        game.World.UnitManager.Groups.First(group => group.UserId == game.World.Player.Id && group.Hero != null);

    /// <summary>A cell where an army can stand, so many steps from another one.</summary>
    public static TileInfo FindFree(this TestGame game, TileId from, int distance) =>
        game.World.Map.First(tile => TileHelpers.GetTileDistance(tile.Position, from) == distance && game.IsFree(tile));

    /// <summary>
    /// A null cell isn't free, because the pattern doesn't match it. An army on the cell rules it
    /// out too.
    /// </summary>
    public static bool IsFree(this TestGame game, TileInfo? tile) =>
        tile is { IsPassable: true, HasBuilding: false, BonusChest: null, UserId: UserIds.Nobody or 1 }
        && game.World.UnitManager.Groups.SelectOne(tile.Position) == null;

    /// <summary>Lets an army appear.</summary>
    public static UnitGroup Post(this TestGame game, TileId position, UnitTypeId type, int count, int userId = 1)
    {
        var world = game.Servers.World;
        return game.Tell(() => world.Armies.Add(userId, position, new UnitArray(new UnitTypeCountPair(type, count))));
    }

    /// <summary>Gives an army other soldiers, or another place.</summary>
    public static void Change(this TestGame game, UnitGroup army, Action<UnitGroupData> change)
    {
        var world = game.Servers.World;
        game.Tell(() =>
        {
            // The army handed in is the game's view of it, so the server's own group is found by
            // its id and changed instead.
            var group = world.State.Armies.Groups[army.Id];
            change(group);
            world.Touch(group);
            return group;
        });
    }

    private static UnitGroup Tell(this TestGame game, Func<UnitGroupData> happens)
    {
        var world = game.Servers.World;
        UnitGroupData group;
        // Change and push happen under one lock, so that no other work that takes the gate comes
        // between them.
        lock (world.Gate)
        {
            group = happens();
            world.Push("UnitsAddedOrUpdated", new JsonBody().Add("groups", ArmyFormats.Group.List(), [group]));
        }
        game.Step(1);
        // Works only after the push has arrived, which is why the step comes before it.
        return game.World.UnitManager.Groups[group.Id];
    }
}
