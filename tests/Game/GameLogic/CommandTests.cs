/*
 * Gives each order of PlayerOrders over a BadLine that accepts, refuses or swallows it, and checks
 * that the game then shows what the server holds. Try gives one order twice and compares
 * descriptions of the world. The orders of a case share one game, so CalmDown ends what an order
 * began before the next is prepared. Complaints are collected, so one failing order does not hide
 * the rest.
 */
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Game.GameLogic;
using Brindlemor.GameCommon.Social;
using Xunit;

namespace Brindlemor.Tests.Game.GameLogic;

/// <summary>Gives every order that a player has, and lets the server accept it, refuse it or stay silent.</summary>
public sealed class CommandTests : IDisposable
{
    /// <summary>Here a second tap is a second order.</summary>
    private static readonly string[] Repeatable = ["Tiles.GetTiles", "Units.CreateUnit", "Messages.SendChatMessage", "Profile.SaveUserInfo"];

    private readonly TestGame _game = new();
    private readonly PlayerOrders _orders;
    private readonly BadLine _line;

    public CommandTests()
    {
        _orders = new PlayerOrders(_game);
        _game.Clock.Advance(600);
        GreatRealm.Found(_game.Servers.World);
        ((TavroIocContainer)TavroAppRoot.RootDependencyResolver!).Register(BadLine.Create(_game.Api, out _line));
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(Outcome.Accepted)]
    [InlineData(Outcome.Refused)]
    [InlineData(Outcome.Unanswered)]
    public void Whatever_becomes_of_an_order_the_game_shows_what_there_is(Outcome outcome)
    {
        List<string> complaints = [];
        _orders.Enter();
        foreach (var (name, prepare) in _orders.All)
        {
            try
            {
                // Try is lazy and runs only while AddRange reads it. An exception in its middle is
                // therefore caught here, and complaints yielded before it are kept.
                complaints.AddRange(Try(prepare, outcome, Repeatable.Contains(name)).Select(complaint => $"{name}: {complaint}"));
            }
            catch (Exception e)
            {
                complaints.Add($"{name}: {e}");
            }
            CalmDown();
        }
        Assert.True(complaints.Count == 0, string.Join('\n', complaints));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_list_of_orders_is_complete()
    {
        // Reads the orders from the interfaces by reflection, so a new one without an entry in
        // PlayerOrders fails here. IsSpecialName drops property accessors; the part of a key after
        // a comma only marks a variant.
        var all =
            from family in typeof(IGameCommands).GetProperties()
            where family.PropertyType.Name.StartsWith("IGameCommands_", StringComparison.Ordinal) && family.Name != "Tutorial"
            from order in family.PropertyType.GetMethods()
            where !order.IsSpecialName
            select $"{family.Name}.{order.Name}";
        Assert.Empty(all.Except(_orders.All.Keys.Select(name => name.Split(',')[0])));
    }

    private IEnumerable<string> Try(Func<Action> prepare, Outcome outcome, bool isRepeatable)
    {
        // Preparation comes before the snapshot, so its effects do not count as effects of the
        // order.
        var order = prepare();
        var before = WorldText.Describe(_game.World);
        (_line.Outcome, _line.Asked) = (outcome, 0);
        order();
        if (_line.Asked != 1) yield return $"{_line.Asked} questions";
        // The second tap may throw, which is ignored. Asked is not reset in between, so a value
        // above 1 means that this tap asked too.
        Record.Exception(order);
        if (!isRepeatable && _line.Asked > 1) yield return "another question at the second tap";

        // The fate of the order is settled by now; later questions must get through, or the game
        // could not catch up.
        _line.Outcome = Outcome.Accepted;
        _game.Step(1.5);
        _line.GiveUp();
        _game.Step();
        if (outcome == Outcome.Unanswered) Refresh();

        // Must be taken before EnterAnew, which resets the game. After a refusal the server has
        // done nothing, so the earlier snapshot is the truth; otherwise a fresh entry shows it.
        var shown = WorldText.Describe(_game.World);
        var real = outcome == Outcome.Refused ? before : EnterAnew();
        if (!shown.SequenceEqual(real)) yield return string.Join('\n', ["the game shows", .. shown.Except(real), "but there is", .. real.Except(shown)]);
    }

    private string[] EnterAnew()
    {
        _game.Commands.Reset();
        _orders.Enter();
        return WorldText.Describe(_game.World);
    }

    /// <summary>Fetches at once what the game would ask for in the next minutes.</summary>
    private void Refresh()
    {
        _game.Finish(_game.Commands.LoadGameData(null));
        _orders.LookAround();
    }

    private void CalmDown()
    {
        // The server is cleared first, so that the sync after it brings the cleared state to the
        // game.
        GreatRealm.CalmDown(_game.Servers.World);
        var news = _game.Api.Sync();
        _game.World.Sync(_game.Get(news), news.Timestamp);
        _game.Step(1.5);

        // Other rulers think for a while.
        var offers = _game.World.NotificationManager.DiplomacyOffers;
        while (offers.Any(offer => offer is { OfferStatus: OfferStatusId.Pending, SenderUserId: 1 })) _game.Step(1);
    }
}
