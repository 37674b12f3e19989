/*
 * Runs the battles of LocalWar and compares the numbers on the field with those in the server's
 * state, second by second and once more at the result. Watch does this for each battle by name,
 * and with a window it also saves pictures on the way. The other tests follow a battle into the
 * mailbox, either after watching it or from the notice on the map.
 */
using Brindlemor.Engine.Platform;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Battle;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Tasks;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Battle;

/// <summary>Battles of the local world, watched from the first second to the result.</summary>
public sealed class BattlefieldTests : IDisposable
{
    private readonly TestGame _game = new();

    /// <summary>
    /// Taken from the table itself, so a battle added there is watched and pictured without a
    /// change here.
    /// </summary>
    public static TheoryData<string> Names => [.. LocalWar.Battles.Keys];

    public void Dispose() => _game.Dispose();

    [Theory]
    [MemberData(nameof(Names))]
    public void The_field_shows_whom_the_server_counts_until_all_is_decided(string name) => Watch(name, null);

    /// <summary>One for every second second.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    [Trait("Kind", Pictures.Kind)]
    public void Pictures_of_the_field_are_taken(string name)
    {
        // Comes before the window is created, so a skipped run opens none.
        Pictures.SkipUnlessWanted("battles", $"battle-{name}");
        using var window = new Window(_game.Stage, "Brindlemor");
        Watch(name, window);
    }

    [Fact]
    public void The_report_in_the_mail_says_what_the_result_said()
    {
        _game.Await<GameMapState>();
        var data = LocalWar.Battles["camp"](new LocalWar(_game));
        _game.Until(() => _game.World.TaskManager.Battles.GetValue(data.Id) != null, "the game knows of the battle");
        _game.Open<GameAutoBattleState>(_game.World.TaskManager.Battles.GetValue(data.Id), _game.World, _game.Commands);
        _game.Await<GameAutoBattleResultSubstate>();
        // Read while the result is still on the screen; the report is compared with this text
        // later.
        var result = Read(_game.View<GameAutoBattleBehaviour>().Host.GetInChildren<GameAutoBattleResultBehaviour>()!);
        // Makes sure that the numbers of soldiers were really found, as two empty texts would be
        // equal too.
        Assert.Contains("6/6", result);
        _game.Click(_game.View<GameAutoBattleBehaviour>().CloseResultButton);
        _game.Await<GameMapState>();

        _game.Root.ResolveDependency<INotificationService>()!.Clear();
        ((IGameAppTools)_game.Screens.TopState!).OpenMailbox(0);
        _game.Await<MailboxState>();
        _game.Step();
        var report = _game.View<MailboxBehaviour>().Host.GetAllInChildren<BattleResultNotificationBehaviour>().First();
        _game.Click(report.DetailsButton);
        _game.Until(() => report.ContainerState == ContainerStateId.Opened, "the report is open");
        Assert.Equal(result, Read(report.BattleResult));
        _game.Click(report.CloseDetailsButton);
        _game.Until(() => report.ContainerState == ContainerStateId.Closed, "the report is closed");
        Assert.True(report.DetailsButton.Host.ActiveInTree);
        Assert.Empty(_game.Errors);

        // Keeps only labels with a digit and sorts them, so the two views may arrange and word
        // things differently as long as the numbers agree.
        static string Read(GameAutoBattleResultBehaviour view) =>
            string.Join(' ', view.RootGo.GetAllInChildren<Label>().Select(label => label.Text).Where(text => text.Any(char.IsDigit)).Order());
    }

    [Fact]
    public void The_notice_of_a_battle_that_nobody_watched_opens_its_report()
    {
        _game.Await<GameMapState>();
        LocalWar.Battles["camp"](new LocalWar(_game));
        var right = _game.View<GameNotificationManagersHolder>().MiddleRight.View;
        _game.Until(() => right.Icon == NotificationIconId.Battle && !right.IsClosed, "the notice");
        _game.Step(0.5);
        _game.Click(right.Buttons[1]);
        _game.Await<MailboxState>();
        // Nobody has clicked the button for details here: the notice alone must have led to the
        // opened report.
        _game.Until(() => _game.View<MailboxBehaviour>().Host.GetAllInChildren<BattleResultNotificationBehaviour>()
            .Any(report => report.ContainerState == ContainerStateId.Opened), "the report is open");
        Assert.Empty(_game.Errors);
    }

    private void Watch(string name, Window? window)
    {
        _game.Stage.Window = null;
        _game.Await<GameMapState>();
        var data = LocalWar.Battles[name](new LocalWar(_game));
        _game.Until(() => _game.World.TaskManager.Battles.GetValue(data.Id) != null, "the game knows of the battle");
        _game.Open<GameAutoBattleState>(_game.World.TaskManager.Battles.GetValue(data.Id), _game.World, _game.Commands);
        // Compares before each step, and on even seconds saves a picture first, named 00, 02, 04
        // and so on. The server's task decides when to stop.
        for (var second = 0; data.Status == TaskStatusId.InProgress; second++)
        {
            if (second % 2 == 0) Save($"{second:00}");
            Compare();
            _game.Step(1);
        }
        Save("end");
        _game.Await<GameAutoBattleResultSubstate>();
        _game.Step(1);
        Save("result");
        // The field must still show the final numbers while the result is up.
        Compare();
        Assert.Empty(_game.Errors);

        void Compare() => Assert.Equal(Count(data.State), Seen());

        void Save(string moment)
        {
            if (window == null) return;
            // Only what is kept needs to be drawn.
            _game.Stage.Window = window;
            // Draws at least once, and then until no picture is loading. Each round also moves the
            // game on by 0.02 seconds, so ten rounds cost 0.2 seconds of the battle; Compare reads
            // both sides afterwards and isn't disturbed.
            do _game.Step(0.02);
            while (window.IsLoadingPictures);
            window.SavePicture(Pictures.FileFor($"battle-{name}-{moment}"));
            _game.Stage.Window = null;
        }
    }

    /// <summary>
    /// Puts soldiers and heroes of both armies into one sorted list without the zeros: units 0, 12
    /// and 3 with a hero 1 against 5 enemies give \"1 3 5 12\". It doesn't tell whose number is
    /// whose.
    /// </summary>
    private static string Count(BattleState state) => string.Join(' ', ((BattleArmyState[])[state.ArmyState!, state.TargetArmyState!])
        .SelectMany(army => army.Units!.Concat(army.Heroes!)).Where(count => count > 0).Order());

    /// <summary>
    /// Parsed to numbers before sorting, as Count sorts numbers too; as text, 12 would come before
    /// 3. Frames that are switched off are left out, like the zeros there.
    /// </summary>
    private string Seen() => string.Join(' ', _game.View<GameAutoBattleBehaviour>().Host.GetAllInChildren<AutoBattleUnitFrame>()
        .Where(frame => frame.FrameRoot.Host.Active).Select(frame => int.Parse(frame.UnitCount.Text, System.Globalization.CultureInfo.InvariantCulture))
        .Order());
}
