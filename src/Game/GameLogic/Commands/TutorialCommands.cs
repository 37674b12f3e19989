/*
 * Gives the orders a tutorial needs, through server calls of its own, and merges the answers into
 * the same model collections that ordinary play uses. Battles and routes go through Order, with a
 * begin and an end on the local group. The other orders go through Ask, which changes nothing on a
 * group beforehand and merges an answer if there is something to merge. No method here checks
 * ownership or price.
 */
namespace Brindlemor.Game.GameLogic.Commands;

internal sealed class TutorialCommands : CommandFamily, IGameCommands_Tutorial
{
    /// <summary>The lesson gives these orders, and gives them again.</summary>
    protected override string RefusalTextId => Silence;

    public void CreateBattle(int groupId, TileId targetPosition) => Fight(groupId, targetPosition, Server.TutorialCreateBattle);

    public IAsyncWaitHandle CreatePausedBattle(int groupId, TileId targetPosition) =>
        Fight(groupId, targetPosition, Server.TutorialCreatePausedBattle);

    /// <summary>
    /// There is no local begin, so the battle comes entirely from the answer and is added or
    /// updated in one call.
    /// </summary>
    public void ResumePausedBattle(int battleId) => Ask(
        () => Server.TutorialResumePausedBattle(battleId),
        (answer, timestamp) => Model.TaskManager.Battles.AddOrUpdate(answer, timestamp),
        once: battleId);

    public IAsyncWaitHandle CreateUnitGroup(int userId, UnitArray units, TileId position) => Ask(
        () => Server.TutorialCreateGroup(userId, position, units),
        (answer, timestamp) => Model.UnitManager.Groups.AddOrUpdate(answer, timestamp),
        once: (userId, units, position));

    public IAsyncWaitHandle CreateRoute(UnitGroup group, TileId[] path)
    {
        ArgumentNullException.ThrowIfNull(group);
        ArgumentNullException.ThrowIfNull(path);

        return Order(
            begin: () => group.BeginRoute(path),
            send: _ => Server.TutorialCreateRoute(group.Id, path),
            end: (_, success) => group.EndRoute(success),
            merge: (route, answer, timestamp) => Model.TaskManager.Routes.Add(route, answer, timestamp));
    }

    /// <summary>Whatever the server says, a tutorial that was played to its end is over.</summary>
    public IAsyncWaitHandle FinishWorld()
    {
        Model.World.IsFinished = true;
        // No merge callback is given, so the answer changes nothing in the model.
        return Ask(Server.TutorialFinishWorld, once: nameof(FinishWorld));
    }

    /// <summary>
    /// Both battle orders come here and differ only in the request passed as send.
    /// </summary>
    private IAsyncWaitHandle Fight(int groupId, TileId targetPosition, Func<int, TileId, IServerRequest<UnitBattleData>> send)
    {
        var groups = Model.UnitManager.Groups;
        var attacker = groups.GetValue(groupId);
        // A group found on the target tile is attacked itself, otherwise the tile is. With no
        // attacker the begin callback yields null, and the end callback relies on Order not
        // reaching it then.
        return Order(
            begin: () => groups.SelectOne(targetPosition) is { } target
                ? attacker?.BeginBattle(target, manual: false)
                : attacker?.BeginBattle(targetPosition, manual: false),
            send: _ => send(groupId, targetPosition),
            end: (_, success) => attacker!.EndBattle(success),
            merge: (battle, answer, timestamp) => Model.TaskManager.Battles.Add(battle, answer, timestamp));
    }
}
