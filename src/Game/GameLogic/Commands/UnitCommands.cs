/*
 * Sends armies to fight, march, merge, capture and stop. Each order begins on the group, goes to
 * the server, ends on the group with the success flag, and merges the answer into the matching
 * task collection; an instant move merges groups and heroes instead. Attack ignores an order that
 * does not apply, while the other methods throw when their preconditions fail. Apart from orders,
 * Initialize listens for removed routes, and ReportObstacle turns those blocked on their way into
 * notifications for the player.
 */
namespace Brindlemor.Game.GameLogic.Commands;

/// <summary>Orders to armies.</summary>
internal sealed partial class UnitCommands : CommandFamily, IGameCommands_Units
{
    /// <summary>In place of a refusal's text, for orders that an army waits for.</summary>
    private const string ArmyWaits = "game.order_refused";

    /// <summary>
    /// Raised by Move when a route ends without success, with the last tile of the requested path.
    /// </summary>
    public event EventHandler<DataEventArgs<TileId>>? CreateRouteStoppedByServer;

    public override void Initialize(GameInfo gameInfo)
    {
        base.Initialize(gameInfo);
        // Each call adds another handler and none is taken off here, so this should run once per
        // model.
        Model.TaskManager.Routes.ObjectRemoved += (_, args) => ReportObstacle(args.Object);
    }

    public void Attack(UnitGroup group, TileId targetPosition, bool manual)
    {
        // Only a neighbouring tile qualifies: distance 0, the group's own tile, and 2 or more are
        // both ignored. So are groups of others and groups that already have a task.
        if (Model.Map.CalcTileDistance(targetPosition, group.Position) != 1 || !IsOwn(group) || group.IsTaskAssigned) return;

        // A garrisoned group is not taken as the target; the battle then begins against the tile.
        // The server gets just the position in either case.
        Order(
            begin: () => Model.UnitManager.Groups.SelectOne(targetPosition) is { IsInGarrison: false } target
                ? group.BeginBattle(target, manual)
                : group.BeginBattle(targetPosition, manual),
            send: _ => Server.CreateBattle(group.Id, targetPosition),
            end: (_, success) => group.EndBattle(success),
            merge: (battle, answer, timestamp) =>
            {
                Model.TaskManager.Battles.Add(battle, answer, timestamp);
                Events.CreateBattleClicked();
            },
            refused: ("BeginBattle", group),
            failed: ("EndBattle", group),
            refusal: ArmyWaits);
    }

    public void Move(UnitGroup group, TileId[] path)
    {
        ArgumentNullException.ThrowIfNull(group);
        ArgumentNullException.ThrowIfNull(path);
        RequireOwn(group);

        // Besides the full path the server gets those of its cells that can be attacked, in path
        // order. That list may be empty.
        Order(
            begin: () => group.BeginRoute(path),
            send: _ => Server.CreateRoute(
                group.Id, path, [.. path.Where(cell => GameRules.CanTileBeAttacked(Model.Users, Model.Map.GetValue(cell)))]),
            end: (_, success) =>
            {
                // The group's route is ended before the event is raised, so listeners find the
                // group already settled. For a path A, B, C the event carries C; an empty path
                // raises nothing.
                group.EndRoute(success);
                if (!success && path is [.., var goal])
                    Stage.Log.Raise(CreateRouteStoppedByServer, this, new(goal), nameof(CreateRouteStoppedByServer));
                return success;
            },
            merge: (route, answer, timestamp) =>
            {
                // A null from Add means the route was not taken into the collection. That is only
                // warned about, under the same label as a failed order.
                if (Model.TaskManager.Routes.Add(route, answer, timestamp) == null) Warn(("EndRoute", group));
            },
            refused: ("BeginRoute", group),
            failed: ("EndRoute", group),
            refusal: "game.busy_tile");
    }

    public void MoveImmediately(UnitGroup group, TileId tileId)
    {
        ArgumentNullException.ThrowIfNull(group);
        RequireOwn(group);

        // The target tile is read from the move that begin returned, not from the argument. No
        // task is stored, because the answer already holds the resulting groups and heroes.
        Order(
            begin: () => group.BeginMoveImmediately(tileId),
            send: move => Server.MoveGroupInstantly(group.Id, move.TargetTile),
            end: (_, success) => group.EndMoveImmediately(success),
            merge: (_, answer, timestamp) => MergeArmies(answer, timestamp),
            refused: ("BeginMoveImmediately", group),
            failed: ("EndMoveImmediately", group),
            refusal: ArmyWaits);
    }

    public void Merge(UnitGroup group, UnitGroup group2)
    {
        ArgumentNullException.ThrowIfNull(group);
        ArgumentNullException.ThrowIfNull(group2);
        // Both groups must be the player's, though the merge begins and ends on the first one
        // only.
        RequireOwn(group);
        RequireOwn(group2);

        Order(
            begin: () => group.BeginMerge(group2),
            send: _ => Server.CreateMerge(group.Id, group2.Id),
            end: (_, success) => group.EndMerge(success),
            merge: (merge, answer, timestamp) => Model.TaskManager.Merges.Add(merge, answer, timestamp),
            refused: ("BeginMerge", group),
            failed: ("EndMerge", group),
            refusal: ArmyWaits);
    }

    public void CaptureTile(UnitGroup group)
    {
        ArgumentNullException.ThrowIfNull(group);
        // The rules decide here in place of RequireOwn. The caller should ask them before
        // ordering, since a refusal throws.
        if (!Model.Rules.CanTileBeCapturedByGroup(group, group.Position, Model.Map, Model.RealmStats))
            throw new InvalidOperationException($"Tile {group.Position} cannot be captured by {group}");
        // Read before the order starts, so the event reports the terrain as it was then, even if
        // the group or the tile has changed when the answer comes.
        var terrain = Model.Map[group.Position].Type;

        Order(
            begin: group.BeginCapture,
            send: _ => Server.CreateCapture(group.Id),
            end: (_, success) => group.EndCapture(success),
            merge: (capture, answer, timestamp) =>
            {
                Model.TaskManager.Captures.Add(capture, answer, timestamp);
                Events.CaptureTileClicked(terrain);
            },
            refused: ("BeginCapture", group),
            failed: ("EndCapture", group),
            refusal: ArmyWaits);
    }

    public void Stop(UnitGroup group)
    {
        ArgumentNullException.ThrowIfNull(group);
        RequireOwn(group);
        // An idle group and a suspended one both throw, so callers must test for an active task
        // first.
        if (!group.IsTaskAssigned || group.IsSuspended) throw new InvalidOperationException($"Group {group} has no active task");

        var tasks = Model.TaskManager;
        // The kind of task picks both the request and the collection to clean. Each case holds on
        // to its task, so the merge removes that one whatever the group is doing by then. A task
        // of another kind matches no case and sends nothing.
        switch (group.Task)
        {
            case UnitRoute route:
                End(Server.DeleteRoutes, timestamp => tasks.Routes.Remove(route, timestamp));
                break;
            case UnitMerge merge:
                End(Server.DeleteMerges, timestamp => tasks.Merges.Remove(merge, timestamp));
                break;
            case UnitCapture capture:
                End(Server.DeleteCaptures, timestamp => tasks.Captures.Remove(capture, timestamp));
                break;
            case UnitBattle battle:
                End(Server.DeleteBattles, timestamp =>
                {
                    tasks.Battles.Remove(battle, timestamp);
                    Events.StopBattleClicked();
                });
                break;
        }

        // The frame shared by all cases. The task is read after BeginStop has agreed, and its id
        // goes out as a list of one.
        void End(Func<int[], IServerRequest<ServerApiData.NoData>> send, Action<long> remove) => Order(
            begin: () => group.BeginStop() ? group.Task : null,
            send: task => send([task.Id]),
            end: (_, success) => group.EndStop(success),
            merge: (_, _, timestamp) => remove(timestamp),
            refused: ("BeginStop", group),
            failed: ("EndStop", group),
            refusal: ArmyWaits);
    }

    private bool IsOwn(UnitGroup group) => group.UserId == Model.Player.Id;

    private void RequireOwn(UnitGroup group)
    {
        if (!IsOwn(group)) throw new ArgumentException("Group isn't belong to player", nameof(group));
    }

    /// <summary>
    /// Missing lists count as empty, so an answer may bring only groups or only heroes.
    /// </summary>
    private void MergeArmies(UnitHeroState answer, long timestamp)
    {
        Model.UnitManager.Groups.AddOrUpdate(answer.Groups ?? [], timestamp);
        Model.UnitManager.Heroes.AddOrUpdate(answer.Heroes ?? [], timestamp);
    }

    /// <summary>Leaves the player a note when something stood in the way of an army. Only this game knows of it.</summary>
    private void ReportObstacle(UnitRoute route)
    {
        // Removal alone is no reason for a note, as routes also leave the collection when Stop
        // deletes them. The route must have been stopped by an obstacle, still have a group of the
        // player's, and not stand on its last tile.
        if (route is not { Status: TaskStatusId.Stopped, StopReason: UnitRouteStopReasonId.Obstacle, Count: > 0, Group: { } group }
            || !IsOwn(group) || route.CurrentTile == route.EndTile)
        {
            return;
        }

        // Read once, so that the creation time and the timestamp of the merge agree. The note
        // takes its id from the route, and the player is both sender and recipient.
        var now = DateTimeHelpers.UnixNow;
        Model.NotificationManager.StoppedRoutes.AddOrUpdate(new StoppedRouteInfoData
        {
            Id = route.Id,
            Version = 1,
            CreateTime = now,
            SenderUserId = Model.Player.Id,
            RecipientUserId = Model.Player.Id,
            ObstaclePosition = route.NextTile,
            StopReason = route.StopReason,
        }, now);
    }
}
