/*
 * Makes up a battle and tells the game of it through pushes of the local server, without the
 * server fighting it. The constructor fills Data with a battle already under way; a test changes
 * Data and then calls Push, or End when it is over. Begin must come before a test relies on Task,
 * since it waits until the game has the battle. Decide works out the losses from the armies in
 * Data, and OpenReport puts such a result into the mailbox and clicks it open.
 */
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Foundation;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;

namespace Brindlemor.Tests.Game.Screens.Battle;

/// <summary>A battle as a server could tell of it, at any moment that a test needs.</summary>
internal sealed class SampleBattle
{
    /// <summary>
    /// Shared by all samples and raised atomically, so that tests running side by side get
    /// different ids. The first battle gets 900,001.
    /// </summary>
    private static int _lastId = 900_000;

    private readonly TestGame _game;

    /// <summary>
    /// The battle starts from the player's own capital, whoever attacks, and aims at the capital of
    /// the defender. A defender whom the game does not know gives an invalid target.
    /// </summary>
    public SampleBattle(TestGame game, int attacker, int defender)
    {
        _game = game;
        // Both sides have already lost some: of 66 attackers 56 are left, of 36 defenders 27. With
        // 20 of 30 left on the clock, the battle is neither fresh nor over.
        Data = new UnitBattleData
        {
            Id = Interlocked.Increment(ref _lastId),
            Version = 1,
            Status = TaskStatusId.InProgress,
            UserId = attacker,
            TargetUserId = defender,
            Position = game.World.Player.Realm.CapitalPosition,
            InitialPosition = game.World.Player.Realm.CapitalPosition,
            TargetPosition = game.World.Users.Find(defender)?.Realm.CapitalPosition ?? TileId.Invalid,
            PreparationTime = 5,
            TotalTime = 30,
            TimeLeft = 20,
            State = new BattleState
            {
                ArmyState = Army(
                    [(UnitTypeId.Warrior, 24, 30), (UnitTypeId.Cavalry, 8, 10), (UnitTypeId.Wizard, 6, 6), (UnitTypeId.Archer, 18, 20)],
                    HeroTypeId.General, 78),
                TargetArmyState = Army([(UnitTypeId.Warrior, 12, 20), (UnitTypeId.Archer, 15, 16)], HeroTypeId.Defender, 56),
                WallState = new BattleWallState { Health = 64 },
            },
        };
        var defense = Data.State.TargetArmyState!;
        // One slot for each building type, found by casting the type to its number. Types not set
        // below stay at 0.
        defense.Buildings = new int[Utility.GetEnumLength(typeof(TileBuildingId))];
        defense.Buildings[(int)TileBuildingId.Palace] = defense.Buildings[(int)TileBuildingId.Garrison] = 1;
        defense.Buildings[(int)TileBuildingId.Watchtower] = 2;
        (defense.TileBuildingId, defense.TileBuildingHealth) = ((int)TileBuildingId.Barracks, 100);
    }

    public UnitBattleData Data { get; }

    /// <summary>The battle as the game holds it.</summary>
    public UnitBattle? Task => _game.World.TaskManager.Battles.GetValue(Data.Id);

    /// <summary>Tells the game of the battle for the first time.</summary>
    public UnitBattle Begin()
    {
        // Raises the version first, so the game hears of the battle with version 2.
        Push();
        // The push may take more than one step to arrive; until then Task is null.
        _game.Until(() => Task != null, "the game knows of the battle");
        return Task!;
    }

    /// <summary>Tells the game how the battle stands.</summary>
    public void Push()
    {
        // Raised before sending, so each push carries a higher version than the one before.
        Data.Version++;
        // The battle is sent whole, so a test may change whatever it likes in Data between two
        // pushes.
        _game.Servers.World.Push("BattlesAddedOrUpdated", new JsonBody().Add("tasks", TaskFormats.Battle.List(), [Data]));
        _game.Step();
    }

    /// <summary>Leaves nobody of one side.</summary>
    public void WipeOut(bool isAttacker)
    {
        // The initial numbers stay, so Decide then counts everybody as lost: 20 warriors and 16
        // archers for the defenders. The game hears of it with the next Push or End.
        var army = isAttacker ? Data.State.ArmyState! : Data.State.TargetArmyState!;
        Array.Clear(army.Units!);
        Array.Clear(army.Heroes!);
    }

    /// <summary>
    /// The status is taken as given and not worked out from the armies. Whoever wants one side
    /// beaten to the last man calls WipeOut first.
    /// </summary>
    public void End(BattleResultStatusId status, RewardInfo? rewards = null)
    {
        (Data.TimeLeft, Data.Status) = (0, TaskStatusId.Complete);
        // Reads the armies as they stand now, so changes made to them after this do not count in
        // the losses.
        Data.Result = Decide(status, rewards);
        Push();
    }

    /// <summary>The result, if the battle ended as it stands.</summary>
    public BattleResult Decide(BattleResultStatusId status, RewardInfo? rewards = null)
    {
        // With the armies of the constructor the attackers lose 30 - 24 = 6 warriors, 2 cavalry, 2
        // archers and no wizard, and both heroes live.
        var (attack, defense) = (Data.State.ArmyState!, Data.State.TargetArmyState!);
        return new BattleResult
        {
            Status = status,
            InitialUnits = attack.InitialUnits,
            InitialHeroes = attack.InitialHeroes,
            TargetInitialUnits = defense.InitialUnits,
            TargetInitialHeroes = defense.InitialHeroes,
            UnitsLost = Lost(attack.InitialUnits!, attack.Units!),
            HeroesLost = Lost(attack.InitialHeroes!, attack.Heroes!),
            TargetUnitsLost = Lost(defense.InitialUnits!, defense.Units!),
            TargetHeroesLost = Lost(defense.InitialHeroes!, defense.Heroes!),
            Rewards = rewards,
        };
    }

    /// <summary>Lets the player read in the mailbox how it ended. The report is about to open when this returns.</summary>
    public BattleResultNotificationBehaviour OpenReport(BattleResult result)
    {
        // The report goes straight into the game's own notifications, not through the server, so
        // the battle itself need not have been pushed or ended.
        _game.World.NotificationManager.BattleResults.AddOrUpdate(
            new BattleResultInfoData
            {
                Id = Data.Id,
                Version = 1,
                CreateTime = _game.Clock.UnixNow,
                AttackerUserId = Data.UserId,
                DefenderUserId = Data.TargetUserId,
                Result = result,
            },
            2000 * _game.Clock.UnixNow);
        // It would lie over the report.
        _game.Root.ResolveDependency<INotificationService>()!.Clear();
        ((IGameAppTools)_game.Screens.TopState!).OpenMailbox(0);
        // The rows are looked up only once the mailbox is there and has had half a second; First
        // throws if there is none.
        _game.Await<MailboxState>();
        _game.Step(0.5);
        var row = _game.View<MailboxBehaviour>().Host.GetAllInChildren<BattleResultNotificationBehaviour>().First();
        _game.Click(row.DetailsButton);
        return row;
    }

    /// <summary>
    /// Slots are paired by position, which stands for the type. Both arrays must have the same
    /// length, since Zip stops at the end of the shorter one.
    /// </summary>
    private static int[] Lost(int[] before, int[] after) => [.. before.Zip(after, static (a, b) => a - b)];

    /// <summary>
    /// Builds one side from what is left and what there was at first. Types that are not named have
    /// 0 in both.
    /// </summary>
    private static BattleArmyState Army((UnitTypeId Type, int Count, int Initial)[] units, HeroTypeId hero, int score)
    {
        var army = new BattleArmyState
        {
            Score = score,
            Units = new int[Utility.GetEnumLength(typeof(UnitTypeId))],
            InitialUnits = new int[Utility.GetEnumLength(typeof(UnitTypeId))],
            Heroes = new int[Utility.GetEnumLength(typeof(HeroTypeId))],
            InitialHeroes = new int[Utility.GetEnumLength(typeof(HeroTypeId))],
        };
        // The type's number is the index: (Warrior, 24, 30) puts 24 into Units and 30 into
        // InitialUnits.
        foreach (var (type, count, initial) in units) (army.Units[(int)type], army.InitialUnits[(int)type]) = (count, initial);
        // One hero, present at first and still alive. WipeOut clears just the first of the two,
        // which makes him a loss of 1.
        army.Heroes[(int)hero] = army.InitialHeroes[(int)hero] = 1;
        return army;
    }
}
