/*
 * Samples the picture of a running TestGame after every small step while screens change, to see
 * how dark the map is and whether a covering screen is drawn. A test brings up a screen, then
 * gives Watch an action and a probe, Darkness or IsGround, and asserts over the samples that come
 * back. Inside a test the actions build on one another, since each starts from the screen the last
 * one left on top.
 */
using Brindlemor.Engine.Drawing;
using Brindlemor.Game.Foundation.States;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;
using Brindlemor.Game.Ui;
using Brindlemor.GameCommon.Map;
using Xunit;

namespace Brindlemor.Tests.Game.Screens;

/// <summary>Watches frame by frame what is seen while one screen gives way to another.</summary>
public sealed class TransitionTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly GameMapState _map;

    /// <summary>
    /// xUnit builds a new instance for each test and theory case, so no screens carry over. The
    /// long step lets time pass on the map before any sample is taken.
    /// </summary>
    public TransitionTests()
    {
        _map = _game.Await<GameMapState>();
        _game.Step(1);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_window_darkens_the_map_until_it_fades_and_several_as_much_as_one()
    {
        ((IGameAppTools)_map).OpenUserInfoDialog(_game.World.Player);
        _game.Await<UserProfileState>();
        _game.Step(1);
        Assert.All(Watch(() => _game.View<UserProfileBehaviour>().ChangeAvatar.Click(), Darkness), dark => Assert.Equal(1, dark, 0.01));
        Assert.All(Watch(() => _game.Screens.TopState!.Exit(), Darkness), dark => Assert.Equal(1, dark, 0.01));
        Assert.All(Watch(() => Follow<DiplomacyState>(_game.World, _game.Commands), Darkness), dark => Assert.Equal(1, dark, 0.01));
        AssertFades();
    }

    [Theory]
    [InlineData("level-up")]
    [InlineData("world-finish")]
    [InlineData("pause-menu")]
    public void The_map_lights_up_over_several_frames_whatever_leaves(string name)
    {
        ScreenTable.Screens.First(screen => screen.Name == name).Open(_game);
        _game.Step(2);
        Assert.Equal(1, Darkness(), 0.01);
        AssertFades();
    }

    [Fact]
    public void A_page_or_the_map_is_always_seen()
    {
        var field = _game.World.Map.First(tile => tile.UserId == _game.World.Player.Id && tile.Type == TileTypeId.FarmingLand && !tile.HasBuilding);
        _game.Open<CreateBuildingDialogState>(_game.World, field, _game.Commands).CreateBuilding(TileBuildingId.Farm, 1);
        _game.Await<BuildingInfoDialog>();
        _game.Step(1);
        Assert.DoesNotContain(false, Watch(() => _game.View<BuildingInfoDialogBehaviour>().ConfirmButton.Click(), IsGround));
        Assert.Same(_map, _game.Screens.TopState);
        _game.Open<StorageState>(_game.World, _game.Commands);
        Assert.DoesNotContain(false, Watch(() => Follow<MarketState>(_game.Commands), IsGround));
        Assert.DoesNotContain(false, Watch(() => Follow<DiplomacyState>(_game.World, _game.Commands), IsGround));
    }

    /// <summary>
    /// Leaves the top screen and accepts only samples that never rise and fall by at most 0.25 at a
    /// time: 1, 0.8, 0.6 passes, 1, 0.5 fails. The last sample must be exactly 0.
    /// </summary>
    private void AssertFades()
    {
        var leaving = Watch(() => _game.Screens.TopState!.Exit(), Darkness);
        Assert.All(leaving.Zip(leaving.Skip(1)), pair => Assert.InRange(pair.First - pair.Second, 0, 0.25));
        Assert.Equal(0, leaving[^1]);
    }

    private void Follow<T>(params object?[] args)
        where T : TavroAppStateBase
    {
        _game.Screens.TopState!.Exit();
        _game.Screens.PushState<T>(args);
    }

    /// <summary>
    /// Acts once and looks only after each step, so the first sample already holds 1/60 of
    /// progress. A change has 45 steps, 0.75 in all, to finish.
    /// </summary>
    private List<T> Watch<T>(Action act, Func<T> look)
    {
        act();
        var seen = new List<T>();
        for (var i = 0; i < 45; i++)
        {
            _game.Step(1 / 60.0);
            seen.Add(look());
        }
        return seen;
    }

    /// <summary>
    /// Multiplies the light that each active veil lets through, then scales the loss so that no
    /// veil gives 0 and one full veil gives 1. If VeilAlpha were 0.6, two full veils would give (1
    /// - 0.4 * 0.4) / 0.6 = 1.4, far outside the tolerance of 0.01.
    /// </summary>
    private double Darkness() => (1 - Veils().Aggregate(1.0, (light, veil) => light * (1 - Theme.VeilAlpha * veil.Alpha.Alpha))) / Theme.VeilAlpha;

    private IEnumerable<Veil> Veils() => _game.Stage.Ui.Canvases.SelectMany(canvas => canvas.Host.GetAllInChildren<Veil>()).Where(veil => veil.IsActive);

    /// <summary>Some screen that covers everything is drawn.</summary>
    private bool IsGround() => _game.Screens.States
        .Where(state => state.PresentationMode == StatePresentationModeId.Exclusive)
        .Any(state => state.ContentManager.Content.SelectMany(content => content.GetAllInChildren<Camera>()).Any(camera => camera.IsActive));
}
