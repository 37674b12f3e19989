/*
 * Plays the real game commands against local servers and checks what a player would find. Each
 * test enters the world through TestGame, gives orders and lets time pass with Step, since answers
 * come only as the game runs. Some tests change the server's world first, so that the very first
 * view of it contains the change. The helpers at the end join an order with the waiting it needs:
 * Until steps the game up to a limit, and Build, Upgrade, Hurry and March rest on it.
 */
using Brindlemor.Game.GameLogic;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.LocalServer;
using Xunit;
using static Brindlemor.GameCommon.Economy.ResourceTypeId;
using static Brindlemor.GameCommon.Map.TileBuildingId;

namespace Brindlemor.Tests.Game.GameLogic;

/// <summary>A visit to the world of the local servers.</summary>
public sealed class VisitTests : IDisposable
{
    /// <summary>
    /// A new one for each test, because xUnit makes a new instance of the class for every test and
    /// disposes of it afterwards.
    /// </summary>
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_farm_grows_and_is_still_there_at_the_next_visit()
    {
        _game.EnterWorld();
        var field = _game.World.Map.First(t => t.UserId == _game.World.Player.Id && t.Type == TileTypeId.FarmingLand && t.Building == null);
        _game.Commands.Tiles!.CreateBuilding(field, TileBuildingId.Farm, 1);
        // The building is shown as soon as the order is given, and stays suspended until the
        // server has answered. Half a second later it is at level 0 and under construction.
        Assert.True(field.Building!.IsSuspended);
        _game.Step(0.5);
        Assert.Equal((TileBuildingId.Farm, 0, false), (field.Building!.Type, field.Building.Level, field.Building.IsSuspended));
        // The time comes from the task itself, with 2 seconds more for the news of the end to
        // arrive.
        _game.Step(field.Building.Task!.TimeToNextEvent + 2);
        Assert.Equal((1, null), (field.Building.Level, field.Building.Task));

        _game.Commands.Reset();
        Assert.Null(GameInfo.Instance);
        _game.EnterWorld();
        // The world is asked for again through _game, as the one from before the reset is gone.
        // The field is used only for its position.
        Assert.Equal((TileBuildingId.Farm, 1), (_game.World.Map[field.Position].BuildingType, _game.World.Map[field.Position].Building!.Level));
        Assert.True(_game.Api.IsConnected);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_ruler_builds_collects_trains_conquers_fights_hires_and_trades()
    {
        _game.EnterWorld();
        // These locals hold good until the reset near the end; after that the test reads
        // _game.World.
        var (world, tiles, units, boost) = (_game.World, _game.Commands.Tiles!, _game.Commands.Units!, _game.Commands.Boost!);
        Assert.Single(world.Map.Buildings.GetBuildings(Farm, world.Player.Id));

        var farm = Build(Farm);
        Until(() => !world.RealmStats.GetStorage(farm.Position).IsEmpty);

        // No building outgrows the palace.
        tiles.UpgradeBuilding(farm);
        // The game shows the upgrade at first and takes it back when the server says no: a second
        // later the farm has level 1 and neither a task nor a suspended state.
        Assert.True(farm.Building!.IsSuspended);
        _game.Step(1);
        Assert.Equal((1, null, false), (farm.Building.Level, farm.Building.Task, farm.Building.IsSuspended));

        var bread = world.RealmStats.Resources[Bread];
        tiles.CollectResources(farm);
        _game.Step(2);
        // A lower bound is enough, as the exact amount depends on how long the farm has been at
        // work.
        Assert.InRange(world.RealmStats.Resources[Bread], bread + 1, int.MaxValue);

        // Riches shorten the first hours.
        _game.Servers.MakeRich(20_000);
        // One level at a time, each finished before the next is ordered. The palace has to lead,
        // since the farm could not go past it just before.
        for (var level = 2; level <= 4; level++) Upgrade(world.Map.CapitalTile!, level);
        Upgrade(farm, 2);
        var barracks = Build(Barracks);
        for (var i = 0; i < 3; i++) units.CreateUnit(barracks, UnitTypeId.Warrior, 1);
        // Three orders of one warrior each end in a single army at the barracks, so its count must
        // be 3 and not the number of armies.
        Until(() => Armies.Any(army => army.Position == barracks.Position && army.GetUnitCount(UnitTypeId.Warrior) == 3));

        var heroes = Armies.Single(army => army.Hero != null);
        // Not yet a list: the query runs again whenever it is used. March checks the place reached
        // against it, which works because the cell is captured only afterwards and is still
        // neutral then.
        var border = world.Map.Where(cell => cell is { IsNeutral: true, IsPassable: true } && world.Map.IsFrontierTile(cell.Position, world.Player.Id));
        March(heroes, border.Select(cell => cell.Position));
        units.CaptureTile(heroes);
        Until(() => world.Map[heroes.Position].UserId == world.Player.Id);

        var camp = world.Map.Buildings.Where(building => building.Type == NeutralCamp).MinBy(building => Distance(building.Position, heroes.Position))!;
        // An attack is made from beside the camp, so the goals are the cells around it on all
        // sides, and March takes the one that is quickest to reach.
        March(heroes, Enumerable.Range(0, TileInfo.SidesCount).Select(side => TileHelpers.GetTileNeighborId(camp.Position, side)));
        units.Attack(heroes, camp.Position, manual: false);
        Until(() => world.NotificationManager.BattleResults.Count == 1);
        Assert.Equal((TileBuildingId.None, BattleResultStatusId.AttackerWins), (
            world.Map[camp.Position].BuildingType, world.NotificationManager.BattleResults.Single().Result!.Status));

        var altar = Build(Altar);
        // The heroes on offer are known only after they have been asked for, so this and the step
        // have to come before the choice from HeroStore.
        units.GetAltarHeroes();
        _game.Step(1);
        units.CreateHero(world.HeroStore.First(offer => offer.Type == HeroTypeId.General), altar);
        _game.Step(1);
        boost.BoostTask(altar, altar.Building!.Task);
        Until(() => Armies.Any(army => army.Hero is { Type: HeroTypeId.General }));

        Build(Market);
        // Both amounts are noted before the trade. Exactly 100 wood has to go, while for the coins
        // any gain will do, as the rate is not fixed here.
        var (wood, coins) = (world.RealmStats.Resources[Wood], world.RealmStats.Resources[Quilcoins]);
        _game.Commands.Market!.MakeTradeOffer(Wood, 100, Quilcoins);
        Until(() => world.RealmStats.Resources[Wood] == wood - 100 && world.RealmStats.Resources[Quilcoins] > coins);

        // After all of this the game still shows what a newcomer would see.
        var shown = WorldText.Describe(world);
        _game.Commands.Reset();
        _game.EnterWorld();
        Assert.Equal(WorldText.Describe(_game.World), shown);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void What_was_hurried_while_the_line_was_broken_is_known_to_be_done()
    {
        GreatRealm.Found(_game.Servers.World);
        _game.EnterWorld();
        var (palace, smithy) = (_game.World.Map.CapitalTile!, _game.World.Map.Buildings.GetBuilding(Blacksmith, _game.World.Player.Id)!.Tile);
        // Levels reads the player anew at each call, so the same function gives the values before
        // and after.
        var (walls, archers) = Levels();
        _game.Commands.Realm!.Upgrade(palace, RealmUpgradeId.Walls, walls + 1);
        _game.Commands.Units!.UpgradeUnit(smithy, UnitTypeId.Archer);
        _game.Step(2);
        // The upgrades are under way by now and only then is the connection cut. The boosts are
        // ordered after the cut, and one second later both levels must be known all the same.
        _game.CutSockets();
        foreach (var cell in (TileInfo[])[palace, smithy]) _game.Commands.Boost!.BoostTask(cell, cell.Building!.Task);
        _game.Step(1);
        Assert.Equal((walls + 1, archers + 1), Levels());

        (int Walls, int Archers) Levels() =>
            (_game.World.Player.Realm.GetUpgradeLevel(RealmUpgradeId.Walls), _game.World.Player.Realm.GetUnitTypeLevel(UnitTypeId.Archer));
    }

    [Fact]
    public void When_an_upgrade_of_the_realm_is_called_off_the_next_one_soon_begins()
    {
        GreatRealm.Found(_game.Servers.World);
        _game.EnterWorld();
        var (palace, realm) = (_game.World.Map.CapitalTile!, _game.Commands.Realm!);
        realm.Upgrade(palace, RealmUpgradeId.Farming, 1);
        // Two orders of one moment may overtake each other on the way.
        _game.Step();
        // The palace is still busy with Farming, so Mining has to wait for its turn.
        realm.Upgrade(palace, RealmUpgradeId.Mining, 1);
        _game.Step(1);
        // The task of the palace is still Farming here. With it cancelled, Mining must have moved
        // up and be in progress within 12 seconds.
        realm.CancelUpgrade(palace, (RealmUpgrade)palace.Building!.Task!);
        _game.Step(12);
        Assert.Equal((RealmUpgradeId.Mining, TaskStatusId.InProgress), (((RealmUpgrade)palace.Building.Task!).Type, palace.Building.Task.Status));
    }

    [Fact]
    public void Land_far_from_the_palace_counts_at_the_next_visit()
    {
        var server = _game.Servers.World;
        // The server's world is changed directly, so its gate is held meanwhile. The game enters
        // only after the lock is released and so sees the land from the start.
        lock (server.Gate)
        {
            var cell = server.Land.Around(server.Player.RealmInfo!.Capital, 30).Last(server.Wilds.IsFree);
            cell.UserId = 1;
            // The owner is set straight on the cell, and Touch follows at once to let the server
            // know that it was changed.
            server.Touch(cell);
            server.Buildings.Add(cell, Storage, 1);
        }
        _game.EnterWorld();
        Assert.Equal((8, 1), (_game.World.RealmStats.RealmSize, _game.World.Map.Buildings.GetBuildingsCount(Storage, 1)));
    }

    [Fact]
    public void A_wounded_hero_comes_back_though_the_army_is_full_and_the_altar_too_small_to_hire_him()
    {
        var server = _game.Servers.World;
        GreatRealm.Found(server);
        lock (server.Gate)
        {
            server.Armies.AddHero(HeroTypeId.Alchemist);
            var barracks = server.State.Map.Buildings.Values.First(building => building.Type == Barracks && server.Buildings.GetOwner(building) == 1);
            // 500 warriors push the army past its limit, which the test checks below before it
            // hires anyone. The hero added above is the one who is to come back.
            server.Armies.Reinforce(server.Buildings.GetPosition(barracks.Id), new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 500)));
        }
        _game.EnterWorld();
        var (world, units) = (_game.World, _game.Commands.Units!);
        units.GetAltarHeroes();
        _game.Step(1);
        Assert.True(world.RealmStats.Count > world.RealmStats.Limit);
        var altar = world.Map.Buildings.GetBuilding(Altar, world.Player.Id)!.Tile;
        Assert.Equal((1, 7), (world.Rules.GetHeroMinAltarLevel(HeroTypeId.Alchemist), world.Rules.GetHeroMinAltarLevel(HeroTypeId.Engineer)));
        units.CreateHero(world.HeroStore.First(offer => offer is { IsEnabled: true, Status: HeroStoreItemStatusId.NotSpawned }), altar);
        // Looked at without any step in between: a new hero is turned down at once and the altar
        // stays free.
        Assert.Null(altar.Building!.Task);
        // The same order for a wounded hero goes through although the army is over its limit.
        // After a second the server has confirmed the task.
        units.CreateHero(world.HeroStore.First(offer => offer.Status == HeroStoreItemStatusId.Wounded), altar);
        _game.Step(1);
        Assert.True(altar.Building.Task is HeroSpawn { IsInitialized: true });
    }

    [Fact]
    public void Armies_find_their_way_to_places_that_nobody_has_seen_yet()
    {
        _game.EnterWorld();
        var world = _game.World;
        var army = world.UnitManager.Groups.First(g => g.UserId == world.Player.Id && !g.IsInGarrison);
        // Takes only cells whose id is a multiple of 97, a sample spread over the map, since a
        // search for every cell would take long. Goals without a path give null and are dropped by
        // OfType.
        var paths = world.Map.Where(t => t.Id % 97 == 0)
            .Select(t => _game.Commands.Pathfinder!.GetPath(army, t.Position, PathfinderFlags.None))
            .OfType<TileId[]>()
            .ToList();
        Assert.Contains(paths, path => path.Length > 40);
        // Zip joins each cell with the one after it, so a path of 41 cells gives 40 pairs. Each
        // pair must be neighbours, which shows that no path jumps.
        Assert.All(paths, path => Assert.All(path.Zip(path.Skip(1)), step => Assert.True(TileHelpers.IsNeighborTiles(step.First, step.Second))));
    }

    private IEnumerable<UnitGroup> Armies => _game.World.UnitManager.Groups.Where(army => army.UserId == _game.World.Player.Id);

    private static int Distance(TileId from, TileId to) => TileHelpers.GetTileDistance(from, to);

    /// <summary>
    /// Looks at the condition before each step, so one that already holds costs no time. After at
    /// most 300 steps of one second it gives up and the test fails.
    /// </summary>
    private void Until(Func<bool> isDone)
    {
        for (var seconds = 0; seconds < 300 && !isDone(); seconds++) _game.Step(1);
        Assert.True(isDone());
    }

    private TileInfo Build(TileBuildingId type)
    {
        var world = _game.World;
        // The rules are asked too, as being free and owned does not make a cell fit for each type
        // of building.
        var cell = world.Map.First(cell => cell.UserId == world.Player.Id && cell.Building == null && world.Rules.CanCreateBuildingOnTile(type, cell));
        _game.Commands.Tiles!.CreateBuilding(cell, type, 1);
        Hurry(cell, 1);
        return cell;
    }

    private void Upgrade(TileInfo cell, int level)
    {
        _game.Commands.Tiles!.UpgradeBuilding(cell);
        Hurry(cell, level);
    }

    /// <summary>
    /// The boost waits until the server has confirmed the task. The pattern also covers a task that
    /// is still null. Afterwards it waits for the level itself, so callers can go on to what
    /// depends on it.
    /// </summary>
    private void Hurry(TileInfo cell, int level)
    {
        Until(() => cell.Building!.Task is { IsInitialized: true });
        _game.Commands.Boost!.BoostTask(cell, cell.Building!.Task);
        Until(() => cell.Building!.Level == level);
    }

    /// <summary>Goes to the nearest of some cells.</summary>
    private void March(UnitGroup army, IEnumerable<TileId> goals)
    {
        // Goals that cannot be reached give null and drop out, and the shortest of the remaining
        // paths wins. At least one goal has to be reachable.
        var way = goals.Select(goal => _game.Commands.Pathfinder!.GetPath(army, goal, PathfinderFlags.None)).OfType<TileId[]>().MinBy(way => way.Length)!;
        // An empty path means that the army is there already, and no order is given.
        if (way.Length > 0) _game.Commands.Units!.Move(army, way);
        // Until looks before it steps, so this relies on Move marking the army as busy at once.
        // The check below makes sure that it has really arrived.
        Until(() => !army.IsTaskAssigned);
        Assert.Contains(army.Position, goals);
    }
}
