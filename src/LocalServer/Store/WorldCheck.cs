/*
 * Answers with one yes or no whether a loaded WorldState agrees with itself, and changes nothing
 * in it. IsWhole joins the partial checks with &&, so the first failure ends the test and later
 * checks may lean on earlier ones. These go through the map, the armies, the tasks and at last the
 * ids, and use the small helpers at the end to ask whether a cell, place, building or army exists.
 * The set of known users is filled once, on construction; everything else is read from the state
 * when IsWhole is asked.
 */
using Brindlemor.LocalServer.World;
using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.LocalServer.Store;

/// <summary>
/// Finds out whether a world can be played that was read from a file. A single bad letter may leave a text that still reads well, in which
/// somebody stands beyond the edge of the world: whoever stumbles over him would do so every second, or at every login.
/// </summary>
internal sealed class WorldCheck(WorldState state)
{
    /// <summary>
    /// For one kind of unit in one army, not for the army as a whole.
    /// </summary>
    private const int MostSoldiers = 1_000_000;
    /// <summary>
    /// LastId must stay below this. An int ends at 2,147,483,647, so more than 1.1 billion numbers
    /// are left for what is still to come.
    /// </summary>
    private const int HighestId = 1_000_000_000;

    /// <summary>
    /// Nobody and the bandits own cells or armies without being in the list of users, so their ids
    /// are added by hand.
    /// </summary>
    private readonly HashSet<int> _users = [UserIds.Nobody, UserIds.Bandits, .. state.Users.Select(user => user.Id)];

    /// <summary>
    /// The pattern has to come first: it makes sure that the player is the first user, which
    /// HasHome takes for granted when it reads Users[0].
    /// </summary>
    public bool IsWhole =>
        state is { Format: WorldState.CurrentFormat, Terrain.Length: Land.Side * Land.Side, Users: [{ Id: GameWorld.PlayerId }, ..], Quests: not null }
        && state.Now >= state.StartTime && state.Terrain.All(char.IsAsciiDigit)
        && state.Users.TrueForAll(IsWholeUser) && HasHome
        && IsWholeMap && AreWholeArmies && AreWholeWorks && AreWholeOrders && AreIdsUsed;

    /// <summary>Whoever rules has a palace. Without it a whole list is missing.</summary>
    private bool HasHome => state.IsLeft || state.Users[0].State != UserStateId.WorldDefault || state.Map.Buildings.Values.Any(building =>
        building.Type == TileBuildingId.Palace && state.Map.Tiles.GetValueOrDefault(building.TileId)?.UserId == GameWorld.PlayerId);

    /// <summary>
    /// Cells are numbered from 1, row by row: 1 lies at (0, 0), and Land.Side + 1 at (0, 1). A cell
    /// that has an owner must be passable as well.
    /// </summary>
    private bool IsWholeMap =>
        state.Map.Tiles.Values.All(cell => IsCell(cell.Id) && cell.Position == new TileId((cell.Id - 1) % Land.Side, (cell.Id - 1) / Land.Side)
            && (cell.UserId == UserIds.Nobody || Land.IsPassable(cell)) && _users.Contains(cell.UserId))
        && state.Map.Buildings.Values.All(building =>
            IsCell(building.TileId) && building is { Type: not TileBuildingId.None, Level: >= 0 and <= TileInfo.MaxLevel })
        && state.Yields.Values.All(yield => IsBuilding(yield.BuildingId))
        && state.Map.BonusChests.TrueForAll(chest => IsCell(chest.TileId) && chest.Reward != null)
        && state.Map.MapSigns.TrueForAll(sign => IsCell(sign.TileId));

    private bool AreWholeArmies => state.Armies.Groups.Values.All(army =>
        IsPlace(army.Position) && _users.Contains(army.UserId) && army.Units.All(pair => pair.Count is >= 0 and <= MostSoldiers));

    private IEnumerable<TileBuildingTaskData> Works =>
    [
        .. state.Tasks.Buildings.Values, .. state.Tasks.RealmUpgrades.Values, .. state.Tasks.UnitSpawns.Values,
        .. state.Tasks.UnitUpgrades.Values, .. state.Tasks.HeroSpawns.Values,
    ];

    /// <summary>
    /// Roads are tested apart because their id is the number of a cell, not one given out under
    /// LastId. AreIdsUsed leaves them out for the same reason.
    /// </summary>
    private bool AreWholeWorks =>
        Works.All(work => IsPlace(work.Position) && IsBuilding(work.BuildingId))
        && state.Tasks.Roads.Values.All(work => IsCell(work.Id) && IsPlace(work.Position));

    private IEnumerable<UnitTaskData> Orders =>
    [
        .. state.Tasks.Routes.Values, .. state.Tasks.RoutesNpc.Values, .. state.Tasks.Merges.Values, .. state.Tasks.Captures.Values,
    ];

    /// <summary>
    /// Battles name no army by id here; they must carry the states of both sides instead.
    /// </summary>
    private bool AreWholeOrders =>
        Orders.All(order => IsPlace(order.Position) && IsPlace(order.TargetPosition) && IsArmy(order.GroupId))
        && state.Tasks.Routes.Values.All(IsWholeMarch)
        && state.Tasks.Merges.Values.All(merge => IsArmy(merge.TargetGroupId))
        && state.Tasks.Battles.Values.All(battle =>
            IsPlace(battle.Position) && IsPlace(battle.TargetPosition) && battle.State is { ArmyState: not null, TargetArmyState: not null });

    /// <summary>Whatever comes next gets an id that nothing else has.</summary>
    private bool AreIdsUsed
    {
        get
        {
            IEnumerable<RemoteObjectData> all =
            [
                .. state.Map.Buildings.Values, .. state.Map.BonusChests, .. state.Map.MapSigns,
                .. state.Armies.Groups.Values, .. state.Armies.Heroes.Values, .. Works, .. Orders, .. state.Tasks.Battles.Values,
            ];
            // With a LastId of 40, a record 40 passes and a record 41 fails, since a new record
            // could get the same number.
            return state.LastId < HighestId && all.All(record => record.Id > 0 && record.Id <= state.LastId);
        }
    }

    private static bool IsCell(int id) => id is > 0 and <= Land.Side * Land.Side;

    private static bool IsPlace(TileId position) => Land.Bounds.Contains(position);

    private static bool IsWholeUser(UserInfoData user) => user.RealmInfo is { UnitLevels: not null, Upgrades: not null } realm && IsPlace(realm.Capital);

    /// <summary>
    /// There must be a step left to take: on a way of four waypoints the indices 0 to 2 pass, while
    /// 3, the end, and -1, not on the way, fail.
    /// </summary>
    private static bool IsOnItsWay(UnitRouteData march, UnitRouteWaypoint[] way) =>
        Array.FindIndex(way, waypoint => waypoint.Position == march.Position) is >= 0 and var here && here < way.Length - 1;

    private bool IsBuilding(int id) => state.Map.Buildings.ContainsKey(id);

    private bool IsArmy(int id) => state.Armies.Groups.ContainsKey(id);

    /// <summary>
    /// The length is tested before the way is used, so way[^1] has something to read.
    /// </summary>
    private bool IsWholeMarch(UnitRouteData march) =>
        state.AttackOrders.ContainsKey(march.Id) && march.Route is { Length: > 1 } way && IsOnItsWay(march, way)
        && way[^1].Position == march.TargetPosition && Array.TrueForAll(way, waypoint => IsPlace(waypoint.Position));
}
