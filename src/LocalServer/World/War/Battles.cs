/*
 * Runs a battle as a timed job, from the first check to the burials. Start refuses or builds the
 * job, with both armies, walls and buildings mustered in its state, and PlaySecond then moves it
 * on. The result is decided once, normally with the first round, and kept in world.State.Outcomes
 * under the job's id; later rounds only show the armies thinning towards it. When time is up,
 * Finish brings the state to its end and hands the job to Aftermath. Start doesn't send the new
 * job to the game, so whoever calls it has to call Push as well.
 */
namespace Brindlemor.LocalServer.World.War;

/// <summary>Armies that fight: they line up, exchange blows round by round, and one side is beaten.</summary>
internal sealed class Battles(GameWorld world)
{
    /// <summary>
    /// In seconds, as PlaySecond counts them. Fight is a multiple of Round, so a full fight is
    /// updated at 0, 3, 6 and so on up to 18, and Finish takes the end at 21.
    /// </summary>
    private const int Preparation = 5;
    private const int Fight = 21;
    private const int Round = 3;

    private readonly BattleFormula _formula = new(world);

    private Dictionary<int, UnitBattleData> Jobs => world.State.Tasks.Battles;

    public UnitGroupData[] GetAttackers(UnitBattleData battle) => GetGroups([battle.GroupId]);

    /// <summary>
    /// The defender named first on the job leads, then come the others. Groups that have vanished
    /// since the start are left out, so the result may be empty.
    /// </summary>
    public UnitGroupData[] GetDefenders(UnitBattleData battle) => GetGroups([battle.TargetGroupId, .. battle.OtherGroupIds ?? []]);

    /// <summary>The building that is attacked, and those near it that help.</summary>
    public IEnumerable<TileBuildingInfoData> GetBuildings(UnitBattleData battle) =>
        (battle.OtherBuildingIds ?? []).Select(id => world.State.Map.Buildings.GetValueOrDefault(id)).OfType<TileBuildingInfoData>();

    public int GetWalls(UnitBattleData battle) => world.Research.GetLevel(battle.TargetUserId, RealmUpgradeId.Walls);

    /// <summary>Whether soldiers or a building of others stand in somebody's way.</summary>
    public bool IsHeldAgainst(int userId, TileId position) =>
        FindOpponent(userId, position) is { } opponent
        && !world.Users.AreAllies(userId, opponent)
        && (world.Armies.At(position).Any(group => group.UserId == opponent) || world.Buildings.At(world.Land[position]) != null);

    /// <summary>
    /// Enemy land is enough here, even with neither soldiers nor a building on it, while
    /// IsHeldAgainst lets an army pass there. A shield forbids the attack but doesn't open the way,
    /// since IsHeldAgainst doesn't ask about it.
    /// </summary>
    public bool CanAttack(int userId, TileId position) =>
        FindOpponent(userId, position) is { } opponent && !world.Users.AreAllies(userId, opponent) && !world.Users.IsShielded(opponent);

    /// <summary>
    /// The cell from which an attacker fights counts as well as the one he attacks, so no third
    /// army can begin a battle against him meanwhile.
    /// </summary>
    public bool IsFoughtOver(TileId position) => Jobs.Values.Any(battle => battle.TargetPosition == position || battle.Position == position);

    public UnitBattleData Start(UnitGroupData group, TileId target)
    {
        if (world.Land.Find(target) is not { } cell || !TileHelpers.IsNeighborTiles(group.Position, target) || !CanAttack(group.UserId, target))
            throw new Refusal("There is nobody to fight here");
        if (IsFoughtOver(target)) throw new Refusal("Others are fighting here already");

        // The refusals stand above this line because from here on the world changes: peace is
        // broken and the defenders are halted. CanAttack has already found an opponent, so there
        // is a value to take.
        var opponent = FindOpponent(group.UserId, target)!.Value;
        world.Diplomacy.BreakPeace(group.UserId, opponent);
        // Those on the cell come before helpers from garrisons, so one of them becomes
        // TargetGroupId if there are any. Without defenders that id is 0.
        UnitGroupData[] defenders = [.. world.Armies.At(target).Where(other => other.UserId == opponent), .. GetHelpers(opponent, target)];
        foreach (var defender in defenders) world.Armies.Halt(defender);

        var job = new UnitBattleData
        {
            Id = world.NextId(),
            UserId = group.UserId,
            TargetUserId = opponent,
            GroupId = group.Id,
            TargetGroupId = defenders.FirstOrDefault()?.Id ?? 0,
            OtherGroupIds = [.. defenders.Skip(1).Select(defender => defender.Id)],
            OtherBuildingIds = [.. world.Buildings.Of(opponent).Where(building => Reaches(building, target)).Select(building => building.Id)],
            Position = group.Position,
            InitialPosition = group.Position,
            TargetPosition = target,
            PreparationTime = Preparation,
        };
        // Raiders don't defend the house in which they stand.
        var house = cell.UserId == opponent ? world.Buildings.At(cell) : null;
        // Needs the job with its ids filled in, because GetBuildings and GetWalls read them. The
        // attacked house can be among OtherBuildingIds, as it reaches its own cell at distance 0,
        // and is taken out here so that it doesn't count as its own helper. Walls stand only on
        // the opponent's own land.
        job.State = new BattleState
        {
            Seed = world.Random.Next(1, int.MaxValue),
            ArmyState = BattleReports.Muster(world, [group], attacked: GetHouse(group.UserId, group.Position)),
            TargetArmyState = BattleReports.Muster(world, defenders, [.. GetBuildings(job).Where(building => building != house)], house),
            WallState = new BattleWallState { Health = GetWalls(job) > 0 && cell.UserId == opponent ? 100 : 0 },
        };
        return Jobs.Begin(job, Preparation + GetFightTime(defenders.Length, job.OtherBuildingIds.Length));
    }

    /// <summary>While the armies line up, the attacker may still think better of it.</summary>
    public void Stop(int[] jobIds)
    {
        foreach (var job in jobIds.Select(id => Jobs.Get(id)).ToArray())
        {
            // With a TotalTime of 26, a TimeLeft of 22 means that 4 seconds have passed and the
            // attacker may go; at 21 he is refused. No outcome has to be removed here, because
            // PlaySecond decides none before the fifth second.
            if (job.UserId != GameWorld.PlayerId || job.TotalTime - job.TimeLeft >= Preparation) throw new Refusal("It is too late to turn back");
            Jobs.End(job, TaskStatusId.Stopped);
        }
    }

    /// <summary>Ends what somebody fights who is gone. Nobody wins.</summary>
    public void Forget(int userId)
    {
        foreach (var job in Jobs.Values.Where(job => job.UserId == userId || job.TargetUserId == userId).ToArray())
        {
            Jobs.End(job, TaskStatusId.Stopped);
            // The first blow may have stored an outcome already, which would otherwise stay in the
            // state without a battle.
            world.State.Outcomes.Remove(job.Id);
        }
    }

    public void PlaySecond()
    {
        if (Jobs.Count == 0) return;
        var ended = Jobs.PlaySecond();
        // Jobs that end in this second are left to Finish, which takes them to a progress of 1.
        foreach (var job in Jobs.Values.Except(ended).Where(job => job.Status == TaskStatusId.InProgress).ToArray())
        {
            // Below 0 while the armies line up. In a fight of 21 seconds, 6 is a round and gives a
            // progress of 6 / 21, about 0.29, while 7 is passed over.
            var elapsed = job.TotalTime - job.TimeLeft - Preparation;
            if (elapsed < 0 || elapsed % Round != 0) continue;
            BattleReports.Update(world, job, GetOutcome(job), (float)elapsed / (job.TotalTime - Preparation));
            Push(job);
        }
        foreach (var job in ended) Finish(job);
    }

    public void Push(UnitBattleData job) => world.Push("BattlesAddedOrUpdated", new JsonBody().Add("tasks", TaskFormats.Battle.List(), [job]));

    /// <summary>Decided with the first blow: a better sword that is ready later raises nobody from the dead.</summary>
    private BattleOutcome GetOutcome(UnitBattleData job) =>
        world.State.Outcomes.TryGetValue(job.Id, out var outcome) ? outcome : world.State.Outcomes[job.Id] = _formula.Decide(job);

    /// <summary>
    /// Preparation comes on top: 8 seconds in all when nothing resists, 11 when only buildings do
    /// in a lesson, else 26. The attacked house counts among the buildings once it has a level.
    /// </summary>
    private int GetFightTime(int defenders, int buildings) => (defenders, buildings) switch
    {
        (0, 0) => Round,
        // A newcomer can only watch when the first house of a lesson falls, and hasn't been told a word by then.
        (0, _) when world.Plan.IsLesson => 2 * Round,
        _ => Fight,
    };

    private UnitGroupData[] GetGroups(int[] ids) => [.. ids.Select(id => world.State.Armies.Groups.GetValueOrDefault(id)).OfType<UnitGroupData>()];

    /// <summary>What the attackers leave behind them when they set out from their own land.</summary>
    private TileBuildingInfoData? GetHouse(int userId, TileId position) =>
        world.Land[position] is { } cell && cell.UserId == userId && world.Buildings.At(cell) is { Level: > 0 } building ? building : null;

    /// <summary>Whose soldiers stand on a cell, else whose land it is; none when nobody minds.</summary>
    private int? FindOpponent(int userId, TileId position)
    {
        // An army outweighs the land: when raiders stand on somebody's cell, they are the opponent
        // and not its owner. Allies are returned too, so callers have to ask AreAllies themselves.
        var group = world.Armies.At(position).FirstOrDefault(group => group.UserId != userId);
        var opponent = group?.UserId ?? world.Land[position].UserId;
        return opponent == userId || opponent == UserIds.Nobody ? null : opponent;
    }

    /// <summary>Garrisons whose soldiers reach the cell in time.</summary>
    private IEnumerable<UnitGroupData> GetHelpers(int userId, TileId target) =>
        from building in world.Buildings.Of(userId)
        where building.Type == TileBuildingId.Garrison && Reaches(building, target)
        let position = world.Buildings.GetPosition(building.Id)
        from helper in world.Armies.At(position)
        where position != target && helper.Status == UnitStatusId.InGarrison && !world.Armies.IsBusy(helper)
        select helper;

    private bool Reaches(TileBuildingInfoData building, TileId target)
    {
        var distance = TileHelpers.GetTileDistance(world.Buildings.GetPosition(building.Id), target);
        // A building without a damage range gets 0 and reaches just its own cell; one of level 0
        // reaches nothing.
        var range = GameRules.IsBuildingHaveDamageRange(building.Type) ? world.Rules.GetBuildingDamageRange(building.Type, building.Level) : 0;
        return building.Level > 0 && distance <= range;
    }

    private void Finish(UnitBattleData job)
    {
        var outcome = GetOutcome(job);
        world.State.Outcomes.Remove(job.Id);
        // Has to run before Bury, because Update works out the fallen from the soldiers whom the
        // groups have now. Afterwards it would reckon them from the survivors.
        BattleReports.Update(world, job, outcome, 1);
        var (attackers, defenders) = (GetAttackers(job), GetDefenders(job));
        Jobs.End(job);
        var aftermath = new Aftermath(world, job, outcome);
        aftermath.Bury(attackers, isDefender: false);
        aftermath.Bury(defenders, isDefender: true);
        aftermath.Settle();
        aftermath.Push();
    }
}
