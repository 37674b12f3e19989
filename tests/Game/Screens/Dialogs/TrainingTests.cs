/*
 * Tests the barracks and the blacksmith from both sides: what the server has in its queues and its
 * stock, and what the dialog shows the player. Orders and Server.State give the first, View and
 * its PlayerStats the second. Several tests let the two drift apart for a while, through clicks
 * not yet sent, answers held back or a stock changed on the server, and check that the dialog
 * neither pays back nor charges twice. OpenBarracks, Card and Price serve nearly all of them.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Xunit;
using static Brindlemor.GameCommon.Units.UnitTypeId;

namespace Brindlemor.Tests.Game.Screens.Dialogs;

/// <summary>The player trains soldiers and gives them better arms.</summary>
public sealed class TrainingTests() : DialogFixture(isRuler: true)
{
    private CreateUnitBehaviour View => Play.View<CreateUnitBehaviour>();

    /// <summary>What the server has been asked for, in this order.</summary>
    private string Orders => string.Join(", ", Server.State.Tasks.UnitSpawns.Values.OrderBy(job => job.Id).Select(job => $"{job.Count} {job.Type}"));

    [Fact]
    public void Clicks_are_gathered_while_the_barracks_work_and_sent_in_their_order()
    {
        // The stock is the server's and the wood is the client's, because the two are charged at
        // different moments.
        var (stock, wood) = (Server.State.Stock, World.RealmStats.Resources[ResourceTypeId.Wood]);
        var dialog = OpenBarracks();
        Play.Click(Card(Warrior).Card.Button);
        Assert.Equal("1 Warrior", Orders);

        // The first click was sent at once. These six are gathered into runs of the same type: 3
        // Warrior, 2 Archer, 1 Warrior.
        foreach (var type in new[] { Warrior, Warrior, Warrior, Archer, Archer, Warrior }) dialog.CreateUnit(type);
        // The price is taken off the shown stock before the clicks are sent. Only the two Archers
        // count here, since a Warrior takes no wood.
        Assert.Equal(wood - 2 * Price(Archer)[ResourceTypeId.Wood], View.PlayerStats.Resources[ResourceTypeId.Wood]);
        Play.Step(0.5);
        Assert.Equal("1 Warrior, 3 Warrior", Orders);

        // Whoever leaves at once has ordered all the same; what is sent in one moment may overtake each other.
        dialog.Exit();
        Play.Step(1);
        Assert.Contains(Orders, (string[])["1 Warrior, 3 Warrior, 2 Archer, 1 Warrior", "1 Warrior, 3 Warrior, 1 Warrior, 2 Archer"]);
        // Five Warriors in all, 1 + 3 + 1, and two Archers. Nothing may be charged twice or lost
        // on the way out.
        Assert.Equal(stock - Price(Warrior) * 5 - Price(Archer) * 2, Server.State.Stock);
    }

    /// <summary>The servers tell of the stock before they have heard of the last clicks.</summary>
    [Fact]
    public void Every_click_that_is_taken_trains_somebody_and_whoever_is_next_stays_in_sight()
    {
        var dialog = OpenBarracks();
        dialog.CreateUnit(Archer);
        // This Archer must have left the queue before the clicks are counted, because the sum at
        // the end has room for 24 soldiers only.
        Play.Step(12);
        // Enough for exactly 12 of each type. The steps that follow let the client hear of it.
        Server.State.Stock = Price(Warrior) * 12 + Price(Archer) * 12;
        Play.Step(6);
        var taken = 0;
        for (var i = 0; i < 100; i++)
        {
            // The type changes every three passes: 0 to 2 ask for a Warrior, 3 to 5 for an Archer,
            // 6 to 8 for a Warrior again. A click counts only where the button can be used.
            if (Card(i / 3 % 2 == 0 ? Warrior : Archer).Card.Button is { IsInteractable: true } button)
            {
                button.Click();
                taken++;
            }
            // On every seventh pass the client is told the server's stock, which does not yet
            // include the clicks still waiting. If it took that number as it stands, it would
            // accept more clicks than can be paid.
            if (i % 7 == 0) World.RealmStats.Sync(Server.Treasury.GetStatistics(), Server.NextStamp());
            Play.Step(0.15);
        }
        Play.Step(3);
        Assert.Equal((24, 24), (taken, Server.State.Tasks.UnitSpawns.Values.Sum(job => job.Count)));

        var queue = View.QueueHolder.ScrollRect;
        // The last active element of the queue is the one who is next. His middle must lie between
        // the centre of the visible window and its right edge.
        var (window, next) = (queue.Content!.Parent!, queue.Content.Host.Children.Last(child => child.Active).Get<UiRect>()!);
        Assert.True(queue.IsEnabled);
        Assert.InRange(next.CenterOnCanvas.X, window.CenterOnCanvas.X, window.CenterOnCanvas.X + (window.Width / 2));
    }

    /// <summary>The news of the stock comes before the answer, which may be lost.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_is_paid_twice_while_an_answer_is_on_its_way(bool isLost)
    {
        var wood = World.RealmStats.Resources[ResourceTypeId.Wood];
        // The answers wait until the test completes arrival. The option keeps what follows from
        // running inside SetResult on the thread of the test.
        var (arrival, held) = (new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously), 0);
        Play.Servers.Line = async (context, answer) =>
        {
            if (context.Request.Path.Value!.EndsWith("/unit/create", StringComparison.Ordinal))
            {
                var line = context.Response.Body;
                // The real body is set aside and the answer goes into memory, so the server
                // carries out the order while the client hears nothing of it.
                context.Response.Body = new MemoryStream();
                await answer();
                // Counted on a thread of the server and read by the game, hence Interlocked here
                // and Volatile below.
                Interlocked.Increment(ref held);
                await arrival.Task;
                // A lost answer ends the connection, though the order was carried out. Otherwise
                // the kept bytes are written to the real body.
                if (isLost) context.Abort();
                else await line.WriteAsync(((MemoryStream)context.Response.Body).ToArray());
                context.Response.Body = line;
            }
            else
            {
                await answer();
            }
        };
        // Reports how many answers are being kept back on purpose, and none once they have been
        // let go.
        Play.Held = () => arrival.Task.IsCompleted ? 0 : Volatile.Read(ref held);
        var dialog = OpenBarracks();
        dialog.CreateUnit(Archer);
        Play.Step(1);
        // Ordered while the answer to the first is still out, so from here on two Archers must be
        // taken off the shown stock and stay so.
        dialog.CreateUnit(Archer);
        AssertPaid();
        dialog.Exit();
        Play.Step(1);
        // A new dialog must know of the orders that are still without an answer, and not only the
        // one that made them.
        OpenBarracks();
        AssertPaid();
        arrival.SetResult();
        AssertPaid();
        Assert.Equal(Server.State.Stock, View.PlayerStats.Resources);

        void AssertPaid()
        {
            // Checked after each single step, because a price given back for just a moment would
            // be missed by one check at the end.
            for (var i = 0; i < 20; i++)
            {
                Play.Step();
                Assert.Equal(wood - (2 * Price(Archer)[ResourceTypeId.Wood]), View.PlayerStats.Resources[ResourceTypeId.Wood]);
            }
        }
    }

    /// <summary>Many servers tell of the stock once a minute.</summary>
    [Fact]
    public void What_was_collected_between_two_visits_can_be_spent_at_once()
    {
        var farm = World.Map.CapitalTile!.Position;
        // The client is given a stock for two Archers and a farm that holds the price of a third,
        // so after collecting there must be enough for three.
        World.RealmStats.Sync(new RealmStatisticsData
        {
            Resources = Price(Archer) * 2,
            Limits = new() { StorageLimits = new(0, 1000), UnitLimits = new(0, 10) },
            Storage = [new(farm, Price(Archer))],
        });
        // The first visit lets the dialog see the old stock, so that the second shows whether it
        // still holds on to it.
        OpenBarracks().Exit();
        Play.Step(1);
        World.RealmStats.CollectResources(farm);
        OpenBarracks();
        Assert.Equal(Price(Archer) * 3, View.PlayerStats.Resources);
    }

    /// <summary>The last clicks are sent when he has left, and their soldiers make news of their own.</summary>
    [Fact]
    public void What_was_won_after_a_hurried_visit_can_be_spent_at_the_next()
    {
        var dialog = OpenBarracks();
        dialog.CreateUnit(Cavalry);
        Play.Step(1);
        // The types alternate, so no two clicks can be joined and four orders have to be sent one
        // by one. The dialog is left while some of them may still be waiting.
        foreach (var type in new[] { Archer, Warrior, Archer, Warrior }) dialog.CreateUnit(type);
        Play.Step(0.7);
        dialog.Exit();
        Play.Step(10);
        // Earned on the server only. The long wait below gives the client time to hear of it.
        lock (Server.Gate) Server.Treasury.Earn(new ResourceArray(new ResourceValue(ResourceTypeId.Quilcoins, 777)));
        Play.Step(35);
        OpenBarracks();
        Assert.Equal(Server.State.Stock, View.PlayerStats.Resources);
    }

    [Fact]
    public void What_the_server_refuses_is_in_the_stock_again()
    {
        OpenBarracks();
        var stock = Server.State.Stock;
        // Changed after the dialog was opened, so the client still believes that it can pay. The
        // click is accepted there and refused by the server.
        Server.State.Stock = new ResourceArray(new ResourceValue(ResourceTypeId.Quilcoins, 1));
        Play.Click(Card(Warrior).Card.Button);
        Play.Step(2);
        Assert.Equal(("", "1", false), (Orders, $"{View.PlayerStats.Resources[ResourceTypeId.Quilcoins]}", Card(Warrior).Card.Button.IsInteractable));

        // The refusal must not leave the card locked: once there is enough again, it can be used.
        Server.State.Stock = stock;
        Play.Step(2);
        Assert.True(Card(Warrior).Card.Button.IsInteractable);
    }

    [Fact]
    public void Whoever_is_not_needed_goes_home_and_the_rest_can_be_hurried()
    {
        var dialog = OpenBarracks();
        dialog.CreateUnit(Warrior);
        dialog.CreateUnit(Archer);
        dialog.CreateUnit(Spy);
        Play.Step(2);
        Assert.Equal(("3", "1m 14s"), (View.QueueHolder.QueueLength.Text, View.QueueHolder.TotalTimeValueText.Text));
        Play.Click(View.QueueHolder.ActiveElement.CancelButton);
        Play.Step(1);
        // Only the Warrior, who was being trained, is gone, and the other two keep their order.
        Assert.Equal("1 Archer, 1 Spy", Orders);

        Assert.Equal("2", View.BoostButton.Text);
        Hurry(View.BoostButton);
        Assert.Equal("", Orders);
        Assert.False(View.QueueHolder.Host.Active);
    }

    [Fact]
    public void Many_soldiers_can_be_ordered_at_once()
    {
        var barracks = Find(TileBuildingId.Barracks);
        OpenBarracks().SubstateManager.PushState<CreateUnitAmountSubstate>(Play.Resources, barracks, Archer);
        Play.Await<CreateUnitAmountSubstate>();
        var popup = Play.View<CreateUnitAmountBehaviour>().Popup;
        // The slider ends at the places still free, which is the limit of soldiers less those the
        // realm already has.
        Assert.Equal((World.RealmStats.Limit - World.RealmStats.Count, "Archer"), ((int)popup.Slider.Max, popup.Caption!.Text));
        popup.Slider.Value = 7;
        Play.Step();
        Play.Click(popup.ConfirmButton!);
        Play.Step(1);
        Assert.Equal(("7 Archer", false), (Orders, popup.Host.ActiveInTree));
    }

    [Fact]
    public void Better_arms_are_looked_at_then_paid_and_can_be_called_off()
    {
        var smithy = Find(TileBuildingId.Blacksmith);
        Play.Open<BlacksmithDialogState>(World, Play.Commands, smithy);
        Play.Step(2);
        var view = Play.View<BlacksmithDialogBehaviour>();
        // Cards are looked up by type, and ToDictionary throws if one type has two of them.
        var cards = view.Page.Cards.GetAllInChildren<BlacksmithContentElementBehaviour>().ToDictionary(card => card.UnitType);
        Play.Click(cards[Archer].Card.Button);
        Play.Await<UnitInfoDialogNewState>();
        var window = Play.View<UnitInfoDialogNewStateBehaviour>();
        Assert.Equal(("2", true), (window.Window.Level().Text, window.UpgradePanel.ConfirmButton.IsInteractable));

        // The building becomes too small while the window is open, and large enough again.
        SetLevel(TileBuildingId.Blacksmith, 0);
        Assert.Equal("Upgrade the blacksmith to level 1", Plain(window.UpgradePanel.WarningMessageText.Text));
        Assert.False(window.UpgradePanel.ConfirmButton.IsInteractable);
        SetLevel(TileBuildingId.Blacksmith, 3);
        // Two clicks in the same moment, before the window can close. Assert.Single below shows
        // that only one upgrade was ordered.
        window.UpgradePanel.ConfirmButton.Click();
        window.UpgradePanel.ConfirmButton.Click();
        Play.Await<BlacksmithDialogState>();
        Play.Step(1);
        Assert.Equal(Archer, Assert.Single(Server.State.Tasks.UnitUpgrades.Values).Type);
        Assert.Equal(("An upgrade is under way", false), (cards[Archer].Card.Reason.Text, cards[Archer].Card.Button.IsInteractable));
        // An upgrade for Archers must not keep the Warriors from getting theirs.
        Assert.True(cards[Warrior].Card.Button.IsInteractable);

        Play.Click(view.Page.Work.Cancel);
        Play.Step(1);
        Assert.Equal((0, true), (Server.State.Tasks.UnitUpgrades.Count, cards[Archer].Card.Button.IsInteractable));

        // Ordered past the window, since only hurrying the work and its end are of interest now.
        Play.Commands.Units!.UpgradeUnit(smithy, Archer);
        Play.Step(1);
        Hurry(view.Page.Work.Boost);
        Assert.Null(Find(TileBuildingId.Blacksmith).Building!.Task);
    }

    /// <summary>
    /// The price of a single soldier. Tests multiply it by the number they expect, so they keep in
    /// step with the rules.
    /// </summary>
    private static ResourceArray Price(UnitTypeId type) => Brindlemor.GameCommon.World.GameInfo.Instance!.Rules.GetUnitSpawnPrice(type, 1);

    private CreateUnitState OpenBarracks()
    {
        var dialog = Play.Open<CreateUnitState>(World, Find(TileBuildingId.Barracks), Play.Commands);
        // Gives the dialog time to fill and to hear the latest stock before a test reads either.
        Play.Step(2);
        return dialog;
    }

    /// <summary>
    /// Searched anew on each call, so a card of a dialog that was closed in the meantime is not
    /// used by mistake.
    /// </summary>
    private CreateUnitContentElementBehaviour Card(UnitTypeId type) =>
        View.Host.GetAllInChildren<CreateUnitContentElementBehaviour>().First(card => card.UnitType == type);
}
