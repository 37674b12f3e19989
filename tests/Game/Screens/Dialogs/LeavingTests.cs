/*
 * Ends dialogs in two ways and checks that the map alone remains. One test exits the top state
 * again and again; the other removes the building on the server and lets the dialogs leave by
 * themselves. Both take their screens from RealmScreens.All and judge the end by IsMapAlone.
 */
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Serialization;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Dialogs;

/// <summary>Dialogs about a building can end at any moment; then the map is there again, and nothing else.</summary>
public sealed class LeavingTests : IDisposable
{
    private readonly TestGame _game = new();

    public LeavingTests() => _game.Await<GameMapState>();

    private bool IsMapAlone => _game.Screens.States is [GameMapState { IsActive: true }];

    public void Dispose()
    {
        // The game is shut down first, so errors raised while it closes count as well.
        _game.Dispose();
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Whoever_closes_whatever_is_on_top_comes_back_to_the_map()
    {
        // Two heroes meet at the altar only once.
        foreach (var (name, open) in RealmScreens.All.Where(screen => screen.Name != "altar-waiting"))
        {
            // Leaves after 0 to 3 short frames, so that a dialog is caught at different stages of
            // opening.
            for (var frames = 0; frames < 4; frames++)
            {
                open(_game);
                for (var i = 0; i < frames; i++) _game.Step(0.02);
                _game.Until(() =>
                {
                    // Runs again with each check, so dialogs that lie beneath or open late are
                    // closed in their turn.
                    if (_game.Screens.TopState is not GameMapState) _game.Screens.TopState?.Exit();
                    return IsMapAlone;
                }, $"the map after {frames} frames of {name}");
            }
        }
    }

    [Fact]
    public void When_a_building_burns_down_its_dialogs_go()
    {
        // The last one of each building: whatever it opens in its turn goes, too.
        foreach (var (name, type) in new[]
        {
            ("unit-information", TileBuildingId.Barracks), ("unit-upgrade", TileBuildingId.Blacksmith), ("realm-information-law", TileBuildingId.Embassy),
            ("garrison-amount", TileBuildingId.Garrison), ("altar-hiring", TileBuildingId.Altar),
        })
        {
            RealmScreens.All.First(screen => screen.Name == name).Open(_game);
            BurnDown(type);
            _game.Until(() => IsMapAlone, $"the map after {name}");
        }
    }

    private void BurnDown(TileBuildingId type)
    {
        var world = _game.Servers.World;
        // Removal and message happen under one lock; the push is what tells the game of the loss.
        lock (world.Gate)
        {
            var building = world.Buildings.Of(1).First(building => building.Type == type);
            world.Buildings.Remove(building);
            world.Push("TileBuildingsRemoved", new JsonBody().Add("buildings", new[] { building.Id }));
        }
    }
}
