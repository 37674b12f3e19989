/*
 * Carries out a battle whose outcome is already decided: it thins the armies, settles who holds
 * the target cell, rewards or teaches the player, and tells the game. Bury must come first, for
 * each side, then Settle, then Push. Bury fills the list of groups in which Settle looks for
 * heroes to praise, and clears away fallen armies that would keep the victor from moving in.
 * Settle writes the battle's result. Both fill the lists that Push sends.
 */
namespace Brindlemor.LocalServer.World.War;

/// <summary>What a battle leaves behind: the dead, the land, the loot and the report.</summary>
internal sealed class Aftermath(GameWorld world, UnitBattleData battle, BattleOutcome outcome)
{
    /// <summary>
    /// Living armies stand here as they are, fallen ones as bare records with only an id and
    /// Removed set.
    /// </summary>
    private readonly List<UnitGroupData> _groups = [];
    private readonly List<HeroInfoData> _heroes = [];
    private readonly List<TileInfoData> _cells = [];
    private readonly List<TileBuildingInfoData> _buildings = [];

    /// <summary>What the player has lost. His report names it where others name their spoils.</summary>
    private ResourceArray _plundered;

    /// <summary>The player's house that has lost a level.</summary>
    private TileBuildingInfoData? _damaged;

    private bool ConcernsPlayer => battle.UserId == GameWorld.PlayerId || battle.TargetUserId == GameWorld.PlayerId;
    /// <summary>
    /// In a draw neither side is beaten, so this is false. When the player attacks, it is the
    /// defender who has to be beaten, hence the flag.
    /// </summary>
    private bool PlayerWins => ConcernsPlayer && outcome.IsBeaten(isDefender: battle.UserId == GameWorld.PlayerId);

    /// <summary>Who did not win has learned something all the same.</summary>
    private int LessonXp => GameRules.CalculateSqrEstim(world.Tables.UserEstimations?.XpEstimations?.BattleLostXp, 1);

    /// <summary>Houses of the player's are robbed, not razed. Only a palace can fall, and what a lesson tells of.</summary>
    public static bool IsOnlyRobbed(GameWorld world, UnitBattleData battle) =>
        battle.TargetUserId == GameWorld.PlayerId && world.Land[battle.TargetPosition] is { UserId: GameWorld.PlayerId, IsCapital: false }
        && !world.Plan.IsLesson;

    /// <summary>
    /// Each count in an army falls by itself: of 10 with losses of 0.8, 8 fall and 2 are left. A
    /// beaten army with survivors stays on the map, one without is removed.
    /// </summary>
    public void Bury(UnitGroupData[] groups, bool isDefender)
    {
        foreach (var group in groups)
        {
            group.Units = new UnitArray([.. group.Units.Select(pair => pair with { Count = pair.Count - outcome.GetFallen(pair.Count, isDefender) })]);
            world.Touch(group);
            // Beaten raiders give up their raid, even if some of them live.
            if (outcome.IsBeaten(isDefender)) world.State.RaidOrders.Remove(group.Id);
            if (!outcome.IsBeaten(isDefender) || group.Units.Count > 0)
            {
                _groups.Add(group);
                continue;
            }
            // The hero is seen to while the owner is known, for the record from Remove doesn't
            // name him. A foreign hero left pointing to a vanished army would count as the
            // player's in GetOwner.
            if (world.Armies.FindHero(group) is { } hero) _heroes.Add(world.Armies.Wound(hero, group.UserId));
            // Remove also drops the stored outcome of battles this army was in. The outcome used
            // here is a copy, so the rest of the aftermath isn't affected.
            _groups.Add(world.Armies.Remove(group));
        }
    }

    /// <summary>Decides about the land, moves the victor on it, and gives the player's realm its due.</summary>
    public void Settle()
    {
        var cell = world.Land[battle.TargetPosition];
        var building = world.Buildings.At(cell);
        // Loot is counted before the land changes, since Free takes the building away. A building
        // adds to it only if the attacker has won and the cell still belongs to the one attacked;
        // a player who defends gets his due for the soldiers alone.
        var loot = PlayerWins ? GetLoot(cell.UserId == battle.TargetUserId && outcome.AttackerWins ? building : null) : null;
        if (outcome.AttackerWins)
        {
            if (IsOnlyRobbed(world, battle))
            {
                // Soldiers who barred the way have nothing to take. The raiders go on to the house, and to its guards.
                if (building != null) Rob(building);
            }
            else if (cell.UserId == battle.TargetUserId)
            {
                // On anybody else's land only an army was beaten, so the cell and its building
                // stay as they are.
                Free(cell, building);
            }

            Advance();
        }
        // Reward changes the loot in place to what the player really gets, so it has to run before
        // the result takes it up.
        if (ConcernsPlayer) Reward(loot);
        battle.Result = GetResult(loot);
    }

    public void Push()
    {
        world.Push("BattlesAddedOrUpdated", new JsonBody()
            .Add("tasks", TaskFormats.Battle.List(), [battle])
            .Add("groups", ArmyFormats.Group.List(), [.. _groups])
            .Add("heroes", ArmyFormats.Hero.List(), [.. _heroes])
            .Add("tiles", MapFormats.Tile.List(), [.. _cells])
            .Add("buildings", MapFormats.Building.List(), [.. _buildings]));
        if (ConcernsPlayer) world.Letters.Report(battle);
        if (_damaged == null) return;
        // What a house is called only the game knows.
        var house = $"game.{_damaged.Type}".ToLowerInvariant();
        // Only Rob sets the damaged house, and it robs only the player's, so the letter comes from
        // the attacker. The level is the one after the loss.
        world.Letters.Tell(battle.UserId, "house_lost_level", world.Users.Find(battle.UserId)?.Name ?? "", house, $"{_damaged.Level}");
    }

    private void Rob(TileBuildingInfoData house)
    {
        // Plunder can lower the level of this very object, so the old one is kept to compare: 3
        // before and 2 after means damaged.
        var level = house.Level;
        _plundered = world.Raids.Plunder(battle, house);
        if (house.Level < level) _damaged = house;
    }

    /// <summary>Land whose defenders were beaten belongs to nobody until somebody takes it.</summary>
    private void Free(TileInfoData cell, TileBuildingInfoData? building)
    {
        if (building != null)
        {
            world.Buildings.Remove(building);
            _buildings.Add(new TileBuildingInfoData { Id = building.Id, Removed = true });
            cell.Decoration = TileDecorationTypeId.Ruins;
        }
        // For a capital, Fall handles the land and returns the cells to send, in place of freeing
        // this one here.
        if (cell.IsCapital)
        {
            _cells.AddRange(world.Neighbors.Fall(battle.TargetUserId, battle.UserId));
            return;
        }
        world.Founding.Free(cell);
        _cells.Add(cell);
    }

    private void Advance()
    {
        // The attacking army may be gone by now, and any army still on the target bars the way.
        // Only the group named in the battle moves.
        if (world.State.Armies.Groups.GetValueOrDefault(battle.GroupId) is not { } group || world.Armies.At(battle.TargetPosition).Any()) return;
        group.Position = battle.TargetPosition;
        world.Touch(group);
    }

    private RewardInfo GetLoot(TileBuildingInfoData? building)
    {
        var rules = world.Tables.BattleEstimations!;
        var beaten = outcome.AttackerWins ? battle.State.TargetArmyState! : battle.State.ArmyState!;
        var level = Math.Max(1, building?.Level ?? 1);
        // Each fallen soldier counts as often as the building has levels: 40 dead at level 3 are
        // worth 120, which gives a rating of 1 + 12 = 13. Without a building the level is 1.
        var worth = level * BattleReports.GetLosses(beaten.InitialUnits, beaten.Units).Sum();
        var pillage = world.Research.GetBonus(GameWorld.PlayerId, RealmUpgradeId.Pillager);
        var goods = building == null ? default : world.Neighbors.GetHoard(building) * (rules.DestroyResourceN * pillage);
        // The table holds level 1 at index 0. A hit brings one crystal more than the level, so 4
        // at level 3. Without a building no random number is drawn.
        var crystals = building != null && world.Random.NextSingle() < rules.QuilniteProbability.At(level - 1) ? level + 1 : 0;
        return new RewardInfo
        {
            Xp = (int)((rules.XpA * worth) + rules.XpC),
            Rating = 1 + (worth / 10),
            Resources = goods + new ResourceArray(
                new ResourceValue(ResourceTypeId.Quilcoins, (int)(((rules.QuilcoinsA * worth) + rules.QuilcoinsC) * pillage)),
                new ResourceValue(ResourceTypeId.Quilnite, crystals)),
        };
    }

    private void Reward(RewardInfo? loot)
    {
        if (loot == null)
        {
            // No loot means that the player lost or that nobody won; he gets the lesson's
            // experience and no rating.
            world.Fame.Earn(LessonXp, 0);
            return;
        }
        (loot.Xp, loot.Rating) = world.Fame.Teach(loot.Xp, loot.Rating);
        // The report names what found room.
        loot.Resources = world.Treasury.Earn(loot.Resources);
        var foeId = battle.UserId == GameWorld.PlayerId ? battle.TargetUserId : battle.UserId;
        var isBandit = foeId == UserIds.Bandits;
        // Bandits add nothing to the PvP rating, but the loot's rating still goes to Give.
        world.Player.PvpRating += isBandit ? 0 : loot.Rating;
        world.Fame.Give(loot.Xp, loot.Rating);
        // Only heroes whose army is still on the map learn, and their share is worked out from the
        // experience that Teach has let through.
        foreach (var hero in _groups.Where(group => !group.Removed && group.UserId == GameWorld.PlayerId).Select(world.Armies.FindHero).OfType<HeroInfoData>())
        {
            world.Armies.Praise(hero, GameRules.CalculateSqrEstim(world.Tables.HeroEstimations?.XpEstimations?.BattleXp, loot.Xp));
            _heroes.Add(hero);
        }
        world.Pleas.Answer(foeId, battle.TargetPosition);
        world.Quests.Count(isBandit ? DailyQuestTypeId.DefeatBandits : DailyQuestTypeId.AttackEnemy);
    }

    private BattleResult GetResult(RewardInfo? loot)
    {
        var (attacker, defender) = (battle.State.ArmyState!, battle.State.TargetArmyState!);
        return new BattleResult
        {
            InitialUnits = attacker.InitialUnits,
            InitialHeroes = attacker.InitialHeroes,
            UnitsLost = BattleReports.GetLosses(attacker.InitialUnits, attacker.Units),
            HeroesLost = BattleReports.GetLosses(attacker.InitialHeroes, attacker.Heroes),
            UnitLevels = GetLevels(battle.UserId),
            TargetInitialUnits = defender.InitialUnits,
            TargetInitialHeroes = defender.InitialHeroes,
            TargetUnitsLost = BattleReports.GetLosses(defender.InitialUnits, defender.Units),
            TargetHeroesLost = BattleReports.GetLosses(defender.InitialHeroes, defender.Heroes),
            TargetUnitLevels = GetLevels(battle.TargetUserId),
            Status = outcome.Status,
            Rewards = loot ?? new RewardInfo { Xp = LessonXp, Resources = _plundered },
        };

        // One level for each unit type, in the order of the enum's values.
        int[] GetLevels(int userId) => Array.ConvertAll(Enum.GetValues<UnitTypeId>(), type => world.Smithy.GetLevel(userId, type));
    }
}
