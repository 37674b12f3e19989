namespace Brindlemor.LocalServer.World.War;

/// <summary>What a lesson lets happen that otherwise others would do: armies that appear, march and attack when the story needs it.</summary>
internal sealed class Staging(GameWorld world)
{
    public UnitGroupData Recruit(int userId, TileId position, UnitArray units)
    {
        if (world.Land.Find(position) == null || units.Count == 0) throw new Refusal("Nobody can stand there");
        return world.Armies.Add(userId, position, units);
    }

    public UnitRouteData March(int groupId, TileId[] route) => world.Marches.Start(Get(groupId), route, []);

    /// <param name="groupId">Who attacks.</param>
    /// <param name="target">The cell next to it that is attacked.</param>
    /// <param name="isPaused">Whether the armies line up and wait for a word.</param>
    public UnitBattleData Attack(int groupId, TileId target, bool isPaused)
    {
        var battle = world.Battles.Start(Get(groupId), target);
        if (isPaused) (battle.Status, battle.TimeLeft) = (TaskStatusId.Paused, battle.TotalTime - battle.PreparationTime);
        return battle;
    }

    public UnitBattleData Resume(int battleId)
    {
        var battle = world.State.Tasks.Battles.Get(battleId);
        battle.Status = TaskStatusId.InProgress;
        return battle;
    }

    private UnitGroupData Get(int groupId) =>
        world.State.Armies.Groups.TryGetValue(groupId, out var group) && !world.Armies.IsBusy(group)
            ? group
            : throw new Refusal("This army has something else to do");
}
