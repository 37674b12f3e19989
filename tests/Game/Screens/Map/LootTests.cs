/*
 * Checks how collected resources and rewards fly to the HUD as loot frames, and how a counter
 * holds a gain back until its flight has landed. xUnit builds the class anew for each test, so
 * each has its own TestGame, which MapPlayer brings to the map. The map tests collect by a tap, by
 * the collect-all button or by a direct call, and then read the flights under the frames layer.
 * The last test drives a LootCounter alone. Disposal fails a test whose game has gathered errors.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

public sealed class LootTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly MapPlayer _player;

    public LootTests() => _player = new MapPlayer(_game);

    /// <summary>
    /// Searched anew at each read, so a loop over its length sees flights end as the game steps.
    /// </summary>
    private GameLootFrame[] Flights => [.. _player.Ui.FramesLayerRoot.GetAllInChildren<GameLootFrame>()];

    public void Dispose()
    {
        // Copied before the game is disposed and asserted after it, so that a failure here still
        // leaves nothing running.
        var errors = _game.Errors.ToList();
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void The_stock_counts_up_when_what_was_collected_has_arrived()
    {
        var farm = _game.World.Map.First(tile => tile.UserId == _game.World.Player.Id && tile.BuildingType == TileBuildingId.Farm);
        _player.AwaitBox(farm);
        var stats = _game.World.RealmStats;
        var (before, bread) = (stats.StorageFilling, stats.GetStorage(farm.Position)[ResourceTypeId.Bread]);
        _player.Tap(farm);
        var flight = Assert.Single(Flights);
        Assert.Equal($"+{bread}", flight.LootedResource.ValueText);
        Assert.True(stats.StorageFilling >= before + bread);
        // The world holds the bread already, yet the counter stays at the old number until the
        // flight lands.
        Assert.Equal(before, Shown());

        _game.Until(() => Flights.Length == 0, "the bread arrives");
        _game.Until(() => Shown() == stats.StorageFilling, "the counter has counted");

        // Reads the part before the slash from the label itself, so it tells what is displayed and
        // not what the world holds.
        int Shown() => int.Parse(_game.View<GameUiController>().GameHud.StorageCounter.Host.GetInChildren<Label>()!.Text.Split('/')[0], null);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(6)]
    [InlineData(20)]
    public void All_that_is_collected_is_seen_wherever_the_player_looks(int distance)
    {
        var (stats, home) = (_game.World.RealmStats, _game.World.Map.CapitalTile!.Position);
        _player.AwaitBox(_game.World.Map.First(tile => tile.UserId == _game.World.Player.Id && tile.BuildingType == TileBuildingId.Farm));
        _player.LookAt(new TileId(home.X + distance, home.Y));
        // Summed before the click, because collecting changes these very storages.
        var waiting = stats.GetAllStoragesPositions()
            .Where(position => _game.World.Map[position].BuildingType != TileBuildingId.Storage)
            .Aggregate(new ResourceArray(), (sum, position) => sum + stats.GetStorage(position));
        _player.Ui.GameHud.CollectAllResources.Click();
        Assert.Equal(waiting.Sum(entry => entry.Value), Flights.Sum(flight => int.Parse(flight.LootedResource.ValueText, null)));
        // What comes from afar comes as one.
        if (distance == 20) Assert.Equal(waiting.Count, Flights.Length);
    }

    [Fact]
    public void Rewards_set_out_one_after_another_and_nobody_sees_those_of_a_hidden_map()
    {
        var rewards = new RewardInfo
        {
            Xp = 12,
            Resources = new ResourceArray(new ResourceValue(ResourceTypeId.Quilcoins, 5), new ResourceValue(ResourceTypeId.Wood, 7)),
        };
        var anchor = _player.Map.GetView(_game.World.Map.CapitalTile!.Position)!.RootTransform!;
        _player.Ui.MapFrames.CreateLootToHud(anchor, _game.Resources, rewards);
        Assert.Equal(["+12", "+5", "+7"], Flights.Select(flight => flight.LootedResource.ValueText));
        Assert.Equal([1f, 0f, 0f], Flights.Select(flight => flight.Host.Get<AlphaGroup>()!.Alpha));
        var left = new List<int>();
        while (Flights.Length > 0)
        {
            // Notes a count only when it differs from the last one; the empty list does not match
            // the pattern, so the first count goes in. 3, 3, 2, 1, 1 becomes [3, 2, 1], and two
            // flights ending in the same step would leave a gap.
            if (left is not [.., var last] || last != Flights.Length) left.Add(Flights.Length);
            _game.Step();
        }
        Assert.Equal([3, 2, 1], left);

        _player.Ui.SetDisplayMode(UiDisplayMode.HideAll);
        _player.Ui.MapFrames.CreateLootToHud(anchor, _game.Resources, rewards);
        Assert.Empty(_player.Ui.FramesLayerRoot.GetAllInChildren<GameLootFrame>(true));
    }

    [Fact]
    public void A_counter_never_counts_a_gain_twice_and_shows_at_once_what_is_spent()
    {
        var counter = new LootCounter(new UiRect());
        Assert.Equal(100, counter.Show(100));
        counter.Expect();
        counter.Expect();
        Assert.Equal(100, counter.Show(150));
        counter.Arrive(20);
        // One of two expected gains has landed: 100 + 20 is shown, and the other 30 of the 150 are
        // still held back.
        Assert.Equal(120, counter.Show(150));
        Assert.Equal(90, counter.Show(90));
        counter.Arrive(30);
        // The late 30 would make 120, but the stock is 90, and the counter does not go above it.
        Assert.Equal(90, counter.Show(90));

        // The world knew of it before it set out.
        counter.Expect();
        Assert.Equal(90, counter.Show(90));
        counter.Arrive(30);
        Assert.Equal(90, counter.Show(90));
    }
}
