/*
 * Plays battles to their end and checks both what the server records and what the screens, notices
 * and reports make of it. xUnit creates the class anew for each case, so each one has a game of
 * its own that has already reached the map. Some battles are a SampleBattle, which the test begins
 * and ends by hand; the others come by name from LocalWar and run on as the game is stepped. For
 * those the test holds the server's task, while the screen is given the one that the game's model
 * has under the same id.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.GameBattle.Effects;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Battle;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Battle;

/// <summary>How battles of the local world end, and how the player learns of it.</summary>
public sealed class BattleEndTests : IDisposable
{
    private readonly TestGame _game = new();

    public BattleEndTests() => _game.Await<GameMapState>();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// A test of layout: many kinds of soldiers and large amounts of goods make the labels many and
    /// wide, and their edges are then measured on the canvas, first on the result screen and then
    /// in the report.
    /// </summary>
    [Fact]
    public void However_much_was_won_by_however_many_it_fits_the_result_and_the_report()
    {
        var battle = new SampleBattle(_game, _game.World.Player.Id, _game.World.Users.First(user => user.IsEnemy).Id);
        var army = battle.Data.State.ArmyState!;
        // Both arrays get the same number, so five spies and five bandits came and five are still
        // there.
        foreach (var type in (UnitTypeId[])[UnitTypeId.Spy, UnitTypeId.Bandit]) army.Units![(int)type] = army.InitialUnits![(int)type] = 5;
        // Takes 3000 of each storable resource, and Quilcoins whether they count as storable or
        // not.
        var goods = Enum.GetValues<ResourceTypeId>().Select(type => new ResourceValue(type, 3000))
            .Where(value => value.IsStorable || value.Type == ResourceTypeId.Quilcoins);
        var rewards = new RewardInfo { Xp = 40, Resources = new([.. goods]) };
        _game.Open<GameAutoBattleState>(battle.Begin(), _game.World, _game.Commands);
        var field = _game.View<GameAutoBattleBehaviour>();
        battle.End(BattleResultStatusId.AttackerWins, rewards);
        _game.Await<GameAutoBattleResultSubstate>();
        _game.Step(2);
        var result = field.Host.GetInChildren<GameAutoBattleResultBehaviour>()!;
        // The result shows the spoils inside its panel, and heights grow upwards, so the next
        // check wants the panel's lower edge above the button's upper one.
        AssertInside(result.SpoilsGo, Edges(result.Panel));
        Assert.True(Edges(result.Panel).Bottom > Edges(field.CloseResultButton.Host).Top, "The way out lies over the result");
        _game.Click(field.CloseResultButton);
        _game.Await<GameMapState>();

        // The report gets the very result that the screen has just shown, so both layouts are
        // tried with the same numbers.
        var report = battle.OpenReport(battle.Data.Result!);
        _game.Until(() => report.ContainerState == ContainerStateId.Opened, "the report is open");
        _game.Step(0.5);
        // The frame ends where the close button begins: goods that run under the button would
        // count as outside. The losses may use the whole width of the panel.
        AssertInside(report.BattleResult.SpoilsGo, Edges(report.Panel.Host) with { Right = Edges(report.CloseDetailsButton.Host).Left });
        AssertInside(report.BattleResult.LossesGo, Edges(report.Panel.Host));
    }

    /// <summary>
    /// With true the player leaves the field after the end and is told by a notice on the map; with
    /// false he stays, and the result has to appear although the sockets were cut.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_watched_a_battle_learns_how_it_ended(bool leavesBefore)
    {
        var data = LocalWar.Battles["camp"](new LocalWar(_game));
        // The battle starts on the server, and the screen can only be opened once the game's own
        // model has it.
        _game.Until(() => _game.World.TaskManager.Battles.GetValue(data.Id) != null, "the game knows of the battle");
        _game.Open<GameAutoBattleState>(_game.World.TaskManager.Battles.GetValue(data.Id), _game.World, _game.Commands);
        var view = _game.View<GameAutoBattleBehaviour>();
        if (leavesBefore)
        {
            // Waits for the server's task and not for the screen, so the end is certain before the
            // player leaves.
            _game.Until(() => data.Status == TaskStatusId.Complete, "the end");
            _game.Step(1);
            _game.Click(view.CloseButton);
            _game.Await<GameMapState>();
            var notice = _game.View<GameNotificationManagersHolder>().MiddleRight.View;
            _game.Until(() => notice is { IsClosed: false, Icon: NotificationIconId.Battle }, "the player is told");
            return;
        }

        // The line breaks just when the end is told.
        _game.Until(() => data.TimeLeft <= 1, "almost the end");
        _game.CutSockets();
        _game.Await<GameAutoBattleResultSubstate>();
        // No effect of the fight may be left on the field once the result lies over it.
        Assert.Empty(view.EffectsRoot.GetAllInChildren<GameAutoBattleEffectBehaviour>());
    }

    /// <summary>Towers fight there, and the number of soldiers tells nothing of how it goes.</summary>
    [Theory]
    [InlineData("towers", BattleResultStatusId.DefenderWins, "No soldiers. The towers were enough.")]
    [InlineData("guard", BattleResultStatusId.DefenderWins, null)]
    [InlineData("robbery", BattleResultStatusId.AttackerWins, "No soldiers were there.")]
    public void Where_hardly_anybody_stood_the_map_shows_who_is_winning_and_the_report_says_why(string name, BattleResultStatusId status, string? reason)
    {
        // The balance on the map is read shortly before the end and held against the result that
        // follows; then the report's explanation is checked, first with the real result and then
        // with two made by hand.
        var data = LocalWar.Battles[name](new LocalWar(_game));
        ((GameMapState)_game.Screens.TopState!).MoveCameraOnTile(data.TargetPosition, 0.1f);
        _game.Until(() => data.TimeLeft <= 4, "almost the end");
        _game.Step(0.5);
        // Has to be read before the end, because it is the forecast that is tested and not the
        // result.
        var balance = _game.View<GameUiController>().FramesLayerRoot.GetInChildren<GameAutoBattleFrame>()!.Balance.Value;
        _game.Until(() => data.Result != null, "the end");
        // Above one half means that the attacker is ahead. For \"robbery\" the pair must be
        // AttackerWins and true; for \"towers\" and \"guard\" it must be DefenderWins and false,
        // and exactly one half counts as false.
        Assert.Equal((status, status == BattleResultStatusId.AttackerWins), (data.Result!.Status, balance > 0.5f));

        // The player looks at once, while he is still told of it.
        var notice = _game.View<GameNotificationManagersHolder>().MiddleRight.View;
        _game.Until(() => notice is { IsClosed: false, Icon: NotificationIconId.Battle }, "the player is told");
        ((IGameAppTools)_game.Screens.TopState!).OpenMailbox(0);
        _game.Await<MailboxState>();
        _game.Step(0.5);
        var report = _game.View<MailboxBehaviour>().Host.GetAllInChildren<BattleResultNotificationBehaviour>().First();
        _game.Click(report.DetailsButton);
        _game.Until(() => report.ContainerState == ContainerStateId.Opened, "the report is open");
        _game.Step(1);
        Assert.Equal(reason, FindReason());
        // The notice may be gone, may tell of something else by now, or must have its first button
        // wholly below the open report.
        Assert.True(notice.IsClosed || notice.Icon != NotificationIconId.Battle && Edges(notice.Buttons[0].Host).Top < Edges(report.Panel.Host).Bottom);

        // Other servers may not tell who defended it.
        var result = new BattleResult { Status = status, InitialUnits = data.Result.InitialUnits };
        // TargetInitialUnits is left null here, which means unknown, so no reason may be given.
        // The empty list further down means that nobody was there, and that may be said.
        report.BattleResult.Initialize(_game.Resources, result, false, isPlayerAttacker: true, isPlayerInBattle: true);
        Assert.Null(FindReason());

        // A draw is called a defeat, and then nothing was enough.
        result = new BattleResult { Status = BattleResultStatusId.Draw, InitialUnits = data.Result.InitialUnits, TargetInitialUnits = [] };
        // The player defends this time. A draw must give the plain sentence and not the one that
        // praises the towers.
        report.BattleResult.Initialize(_game.Resources, result, false, isPlayerAttacker: false, isPlayerInBattle: true);
        Assert.Equal("No soldiers were there.", FindReason());

        // Null when neither side shows the text. SingleOrDefault throws if both do, so this also
        // checks that at most one side is explained.
        string? FindReason() => report.BattleResult.LossesGo.GetAllInChildren<BattleResultLossesView>()
            .SingleOrDefault(side => side.NobodyText.Host.ActiveInTree)?.NobodyText.Text;
    }

    /// <summary>
    /// Follows the attacking army second by second. Its number may only fall while enemies are
    /// left, and must not change at all once they are gone.
    /// </summary>
    [Fact]
    public void A_battle_is_decided_with_its_first_blow_and_nobody_stands_up_or_falls_afterwards()
    {
        var (world, war) = (_game.Servers.World, new LocalWar(_game));
        // Both battles run in the same world, one after the other.
        foreach (var name in (string[])["draw", "field"])
        {
            var data = LocalWar.Battles[name](war);
            var (army, enemies) = (data.State.ArmyState!, data.State.TargetArmyState!);
            // Starting with int.MaxValue lets the first comparison pass whatever the army's size.
            // The loop has no step of its own: the status changes as the game is stepped inside.
            for (var (last, isOver) = (int.MaxValue, false); data.Status == TaskStatusId.InProgress;)
            {
                // Better swords are ready while they fight.
                if (data.TimeLeft == 12) lock (world.Gate) Array.Fill(world.Player.RealmInfo!.UnitLevels!, 3);
                _game.Step(1);
                var now = army.Units!.Sum();
                // isOver still tells of the second before. If 8 soldiers become 6 in the same
                // second in which the last enemy falls, 6 <= 8 passes; from then on each second
                // must show 6.
                Assert.True(isOver ? now == last : now <= last, $"{name}: {last} soldiers have become {now}");
                (last, isOver) = (now, enemies.Units!.Sum() == 0);
            }
        }
    }

    /// <summary>
    /// Two battles against houses: in the first the tower's health goes down to zero, in the second
    /// the attacker wins and the house keeps some of its health.
    /// </summary>
    [Fact]
    public void A_result_names_what_has_come_and_a_house_falls_once_or_only_loses_goods()
    {
        var (world, war) = (_game.Servers.World, new LocalWar(_game));
        var before = world.Treasury.Stock;
        var tower = LocalWar.Battles["wall"](war);
        Assert.Equal((int)TileBuildingId.Watchtower, tower.State.TargetArmyState!.TileBuildingId);
        // The attacked tower is kept as TileBuildingId with a health of its own. If it were
        // counted among the buildings as well, it would be there twice and could fall twice.
        Assert.Equal(0, tower.State.TargetArmyState.Buildings![(int)TileBuildingId.Watchtower]);
        _game.Until(() => tower.Status == TaskStatusId.Complete, "the tower has fallen");
        Assert.Equal(0, tower.State.TargetArmyState.TileBuildingHealth);
        // Asks for at least the named amount, since the stock may have grown by more: with 100
        // named, a rise from 500 to 620 passes and one to 580 fails.
        Assert.All(tower.Result!.Rewards!.Resources,
            good => Assert.True(world.Treasury.Stock[good.Type] - before[good.Type] >= good.Value, $"{good} were named"));

        var raid = LocalWar.Battles["raid"](war);
        _game.Until(() => raid.Status == TaskStatusId.Complete, "the house is robbed");
        Assert.Equal(BattleResultStatusId.AttackerWins, raid.Result!.Status);
        // A win without the fall of the house, so health must be left even though the status is
        // AttackerWins.
        Assert.True(raid.State.TargetArmyState!.TileBuildingHealth > 0);
    }

    /// <summary>
    /// Looks at the labels that can be seen now, so the part must already be shown when this is
    /// called. Touching the frame's left, right or lower edge still counts as inside.
    /// </summary>
    private static void AssertInside(SceneObject part, (float Left, float Bottom, float Right, float Top) frame)
    {
        foreach (var label in part.GetAllInChildren<Label>().Where(label => label.Host.ActiveInTree))
        {
            var edges = Edges(label.Host);
            Assert.True(edges.Left >= frame.Left && edges.Right <= frame.Right && edges.Bottom >= frame.Bottom, $"\"{label.Text}\" at {edges} leaves {frame}");
        }
    }

    /// <summary>
    /// Works out the edges from the middle and half the size: a middle of (100, 50) and a size of
    /// (40, 20) give left 80, bottom 40, right 120 and top 60.
    /// </summary>
    private static (float Left, float Bottom, float Right, float Top) Edges(SceneObject widget)
    {
        var rect = widget.Get<UiRect>()!;
        var (middle, half) = (rect.CenterOnCanvas, rect.Size / 2);
        return (middle.X - half.X, middle.Y - half.Y, middle.X + half.X, middle.Y + half.Y);
    }
}
