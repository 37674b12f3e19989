using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.World.Map;
using Brindlemor.LocalServer.World.Realm;

namespace Brindlemor.LocalServer.World;

/// <summary>Makes a new world and puts everybody in it.</summary>
internal static class WorldMaker
{
    public static GameWorld Make(WorldPlan plan, ServerClock clock, Random random)
    {
        var rules = RuleTables.Load();
        var maker = new LandMaker(random);
        var land = maker.Make();
        var state = new WorldState
        {
            Terrain = string.Concat(land.Cells.Select(cell => (int)cell.Type)),
            StartTime = clock.Now,
            Now = clock.Now,
            Stock = rules.UserEstimations!.StartResources,
        };
        foreach (var cell in land.Cells.Where(cell => cell.RidgeId != 0)) state.Map.AddTile(cell);

        state.Users.Add(new UserInfoData
        {
            Id = GameWorld.PlayerId,
            Version = 1,
            Relation = UserRelationTypeId.Player,
            RealmInfo = Founding.NewRealm(GameWorld.PlayerId, maker.Capitals[0]),
        });

        var world = new GameWorld(plan, state, rules, clock, random);
        world.Founding.Begin(maker.Capitals[0]);
        world.Founding.Shield(rules.UserEstimations.ShieldSettings?.FirstLoginTime ?? 0);
        world.Neighbors.Settle(maker.Capitals[1..]);
        world.Camps.Populate();
        world.Wilds.Populate();
        world.Fame.Rank();
        return world;
    }
}
