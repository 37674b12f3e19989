/*
 * Turns a plan into a running world, either by chance or from a lesson's fixed scene. Both ways
 * first lay out the land and pass it to Begin, which loads the rules, fills a new state with
 * terrain, time, stock and the player, and wraps it in a GameWorld. Only then are neighbors,
 * buildings and armies added through the world's own parts. Fame is ranked last, when every realm
 * is in place.
 */
using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.World.Map;
using Brindlemor.LocalServer.World.Realm;

namespace Brindlemor.LocalServer.World;

/// <summary>Makes a new world and puts everybody in it.</summary>
internal static class WorldMaker
{
    public static GameWorld Make(WorldPlan plan, ServerClock clock, Random random) =>
        plan.Scene == null ? MakeByChance(plan, clock, random) : MakeScene(plan, plan.Scene, clock, random);

    private static GameWorld MakeByChance(WorldPlan plan, ServerClock clock, Random random)
    {
        // The capitals are read only after Make has run: the first is the player's, the rest go to
        // the neighbors.
        var maker = new LandMaker(random, plan);
        var land = maker.Make();
        var world = Begin(plan, land, maker.Capitals[0], clock, random);
        world.Founding.Begin(maker.Capitals[0]);
        world.Founding.Shield(world.Tables.UserEstimations!.ShieldSettings?.FirstLoginTime ?? 0);
        world.Neighbors.Settle(maker.Capitals[1..]);
        world.Camps.Populate();
        world.Wilds.Populate();
        world.Fame.Rank();
        return world;
    }

    /// <summary>Puts everything where the lesson expects it.</summary>
    private static GameWorld MakeScene(WorldPlan plan, Scene scene, ServerClock clock, Random random)
    {
        // Cells run row by row, so if a side had 10 cells, index 23 would be the cell (3, 2). Each
        // type becomes one digit of the terrain, which only works while its number is below 10.
        var cells = Enumerable.Range(0, Land.Side * Land.Side).Select(index => scene.GetType(new TileId(index % Land.Side, index / Land.Side)));
        var world = Begin(plan, new Land(string.Concat(cells.Select(type => (int)type))), scene.Capital, clock, random);
        world.Player.State = scene.State;
        world.Player.RealmInfo!.Upgrades![(int)RealmUpgradeId.Walls] = scene.Walls;
        foreach (var (place, cell) in (scene.Places ?? []).Select(place => (place, world.Land[place.At])))
        {
            (cell.UserId, cell.IsCapital) = (place.User, place.Building == TileBuildingId.Palace);
            world.Touch(cell);
            // Begin has already entered the player, so only a palace of somebody else brings in a
            // neighbor.
            if (cell.IsCapital && place.User > GameWorld.PlayerId) world.Neighbors.Introduce(place.User, place.At);
            if (place.Building != TileBuildingId.None) world.Buildings.Add(cell, place.Building, place.Level);
        }
        foreach (var army in scene.Armies ?? [])
        {
            var group = world.Armies.Add(army.User, army.At, army.Units, army.IsInside ? UnitStatusId.InGarrison : UnitStatusId.Idle, army.Level);
            // The hero is tied to the army by its id, so the army has to be added first.
            if (army.Hero != HeroTypeId.Undefined) world.Armies.AddHero(army.Hero).GroupId = group.Id;
        }
        world.Fame.Rank();
        return world;
    }

    private static GameWorld Begin(WorldPlan plan, Land land, TileId capital, ServerClock clock, Random random)
    {
        var rules = RuleTables.Load(plan);
        var state = new WorldState
        {
            Terrain = string.Concat(land.Cells.Select(cell => (int)cell.Type)),
            StartTime = clock.Now,
            Now = clock.Now,
            DayLead = clock.MidnightLead,
            Stock = rules.UserEstimations!.StartResources,
        };
        // The terrain string holds nothing but types, so cells with a ridge are also kept as
        // tiles, or their ridges would be missing from the state.
        foreach (var cell in land.Cells.Where(cell => cell.RidgeId != 0)) state.Map.AddTile(cell);

        state.Users.Add(new UserInfoData
        {
            Id = GameWorld.PlayerId,
            Version = 1,
            Relation = UserRelationTypeId.Player,
            RealmInfo = Founding.NewRealm(GameWorld.PlayerId, capital),
        });
        return new GameWorld(plan, state, rules, clock, random);
    }
}
