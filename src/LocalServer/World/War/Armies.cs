/*
 * Keeps the armies and heroes of all users in the world's state and answers who stands where, who
 * leads and who is free to act. A hero points to his army through GroupId, so taking an army away
 * has two steps: Remove for the army and Wound for its hero. Whether an army is busy isn't stored
 * but read from the running tasks. Halt ends such tasks, except battles.
 */
namespace Brindlemor.LocalServer.World.War;

/// <summary>All soldiers and heroes, and who leads whom.</summary>
internal sealed class Armies(GameWorld world)
{
    private Dictionary<int, UnitGroupData> Groups => world.State.Armies.Groups;
    private Dictionary<int, HeroInfoData> Heroes => world.State.Armies.Heroes;

    /// <summary>The provisions that the player's soldiers and heroes take.</summary>
    public int Appetite => Of(GameWorld.PlayerId).Sum(group =>
        group.Units.Sum(pair => pair.Count * world.Rules.GetUnitLimit(pair.Type)) + (FindHero(group) is { } hero ? world.Rules.GetHeroLimit(hero.Type) : 0));

    public static UnitArray Join(UnitArray first, UnitArray second) => new([.. first, .. second]);

    /// <summary>
    /// Lazy, as is Of: the search runs over the live dictionary while the result is read, so adding
    /// an army in the middle of it throws. Copy the result first if armies may be added.
    /// </summary>
    public IEnumerable<UnitGroupData> At(TileId position) => Groups.Values.Where(group => group.Position == position);

    public IEnumerable<UnitGroupData> Of(int userId) => Groups.Values.Where(group => group.UserId == userId);

    public HeroInfoData? FindHero(UnitGroupData group) => Heroes.Values.FirstOrDefault(hero => hero.GroupId == group.Id);

    /// <summary>Only the player's heroes survive without an army: they lie wounded until the altar heals them.</summary>
    public int GetOwner(HeroInfoData hero) => Groups.TryGetValue(hero.GroupId, out var group) ? group.UserId : GameWorld.PlayerId;

    /// <summary>The player's idle army on a cell, which takes in recruits.</summary>
    public UnitGroupData? FindHost(TileId position) =>
        At(position).FirstOrDefault(group => group is { UserId: GameWorld.PlayerId, Status: UnitStatusId.Idle } && !IsBusy(group));

    /// <summary>
    /// Battles count, too, so an army that Halt has stopped can still be busy.
    /// </summary>
    public bool IsBusy(UnitGroupData group)
    {
        var tasks = world.State.Tasks;
        IEnumerable<UnitTaskData> all =
            [.. tasks.Routes.Values, .. tasks.RoutesNpc.Values, .. tasks.Merges.Values, .. tasks.Captures.Values, .. tasks.Battles.Values];
        return all.Any(task => Concerns(task, group));
    }

    /// <summary>Ends whatever an army was about to do.</summary>
    public void Halt(UnitGroupData group)
    {
        var tasks = world.State.Tasks;
        Drop(tasks.Routes);
        Drop(tasks.RoutesNpc);
        Drop(tasks.Merges);
        Drop(tasks.Captures);

        void Drop<T>(Dictionary<int, T> jobs)
            where T : UnitTaskData
        {
            // Jobs aimed at this army end along with its own: if army 5 is to merge into army 9,
            // halting either stops it. The matches are copied first, so that ending a job can't
            // disturb the search.
            foreach (var job in jobs.Values.Where(job => job.GroupId == group.Id || job.TargetGroupId == group.Id).ToArray())
            {
                jobs.End(job, TaskStatusId.Stopped);
                world.State.AttackOrders.Remove(job.Id);
            }
        }
    }

    public UnitGroupData GetIdle(int groupId)
    {
        // A foreign army is refused just like one that doesn't exist.
        if (!Groups.TryGetValue(groupId, out var group) || group.UserId != GameWorld.PlayerId) throw new Refusal($"You have no army {groupId}");
        if (IsBusy(group) || group.Status != UnitStatusId.Idle) throw new Refusal("This army is busy");
        return group;
    }

    public UnitGroupData Reinforce(TileId position, UnitArray units)
    {
        // Recruits join the first idle army of the player's on the cell; if there is none, they
        // form a new one.
        if (FindHost(position) is not { } group) return Add(GameWorld.PlayerId, position, units);

        group.Units = Join(group.Units, units);
        world.Touch(group);
        return group;
    }

    /// <summary>
    /// The level matters to BattleFormula only for bandits; other users' soldiers take theirs from
    /// the smithy.
    /// </summary>
    public UnitGroupData Add(int userId, TileId position, UnitArray units, UnitStatusId status = UnitStatusId.Idle, int level = 1)
    {
        var group = new UnitGroupData { Id = world.NextId(), Version = 1, UserId = userId, Position = position, Units = units, Status = status, Level = level };
        Groups.Add(group.Id, group);
        return group;
    }

    /// <summary>
    /// Throws if the catalog has no hero of this type.
    /// </summary>
    public HeroInfoData AddHero(HeroTypeId type) => AddHero(world.Tables.HeroEstimations!.CatalogEstimations!.First(offer => offer.Type == type));

    /// <summary>
    /// The hero starts at level 1 with the offer's stats. No army is set here, so a caller who
    /// wants him to lead one must set GroupId.
    /// </summary>
    public HeroInfoData AddHero(HeroCatalogItem offer)
    {
        var hero = new HeroInfoData
        {
            Id = world.NextId(),
            Version = 1,
            CatalogId = offer.Id,
            Type = offer.Type,
            Stats = offer.Stats,
            Level = new LevelInfo(1, 0, GetLevelXp(1)),
        };
        Heroes.Add(hero.Id, hero);
        return hero;
    }

    /// <summary>Takes an army from the map; the record tells the game to do the same. Its hero is left behind.</summary>
    public UnitGroupData Remove(UnitGroupData group)
    {
        Halt(group);
        Groups.Remove(group.Id);
        world.State.RaidOrders.Remove(group.Id);
        // Who has left a battle no longer wins it.
        foreach (var battle in world.State.Tasks.Battles.Values.Where(battle => Concerns(battle, group))) world.State.Outcomes.Remove(battle.Id);
        return new UnitGroupData { Id = group.Id, Removed = true };
    }

    /// <summary>A hero without an army goes to the altar to be healed; a foreign one goes home.</summary>
    public HeroInfoData Wound(HeroInfoData hero, int userId)
    {
        if (userId != GameWorld.PlayerId)
        {
            Heroes.Remove(hero.Id);
            return new HeroInfoData { Id = hero.Id, Removed = true };
        }
        // As no army is found under 0, GetOwner counts the hero as the player's.
        hero.GroupId = 0;
        world.Touch(hero);
        return hero;
    }

    public void Praise(HeroInfoData hero, int xp)
    {
        // One award can bring several levels, and the rest carries over. If level 1 needs 100 and
        // level 2 needs 180, 300 points from zero lead to level 3 with 20 left.
        var level = hero.Level with { Xp = hero.Level.Xp + xp };
        while (level.Xp >= level.LevelXp) level = new LevelInfo(level.Level + 1, level.Xp - level.LevelXp, GetLevelXp(level.Level + 1));
        hero.Level = level;
        // Stats are worked out anew even if the level hasn't risen; without formulas for his type
        // the hero keeps those he has.
        hero.Stats = GetStats(hero.Type, level.Level) ?? hero.Stats;
        world.Touch(hero);
    }

    private static bool Concerns(UnitTaskData task, UnitGroupData group) => task.GroupId == group.Id || task.TargetGroupId == group.Id
        || (task is UnitBattleData { OtherGroupIds: { } others } && others.Contains(group.Id));

    /// <summary>
    /// At least 1, because Praise takes this off in a loop that would not end with 0.
    /// </summary>
    private int GetLevelXp(int level) => Math.Max(1, GameRules.CalculateSqrEstim(world.Tables.HeroEstimations?.XpEstimations?.LevelXp, level));

    private int[]? GetStats(HeroTypeId type, int level) =>
        world.Tables.HeroEstimations?.TypeEstimations.At((int)type)?.StatEstimations is { } formulas
            ? Array.ConvertAll(formulas, formula => GameRules.CalculateSqrEstim(formula, level))
            : null;
}
