/*
 * Checks the army panel of the shared game UI against the unit groups of a test world. The
 * constructor opens the map and takes the panel from the running game. The tests then change
 * Groups through Add or Remove, let the game run with Step so that the panel can follow, and read
 * its rows, state and size. Dispose fails a test if the game has logged errors meanwhile.
 */
using System.Numerics;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

public sealed class ArmyPanelTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly MapPlayer _player;
    private readonly UnitUiGroupViewManager _panel;

    public ArmyPanelTests()
    {
        _player = new MapPlayer(_game);
        _panel = _game.View<SharedUiBehaviour>().ArmyPanel;
        _game.Step(0.5);
    }

    private UnitGroupManager Groups => _game.World.UnitManager.Groups;
    /// <summary>
    /// Collected anew at each use, so a test sees the rows as they are after its last Step.
    /// </summary>
    private UnitUiGroupView[] Rows => [.. _panel.Rows.Content.GetAllInChildren<UnitUiGroupView>()];

    public void Dispose()
    {
        // Copied before the game is disposed and checked after it, so a failing check still leaves
        // the game cleaned up.
        var errors = _game.Errors.ToList();
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void The_panel_lists_the_own_armies_and_leads_to_them()
    {
        var hero = Groups.First(group => group.UserId == _game.World.Player.Id);
        var camp = _game.World.Map.First(tile => tile.IsNeutralCamp).Position;
        Add(9001, camp, 24);
        // An army without soldiers gets no row: the list below holds the hero's army and 9001, but
        // not 9002.
        Add(9002, camp, 0);
        _game.Step(0.5);
        Assert.Equal([hero.Id, 9001], Rows.Select(row => row.Model!.Id));
        Assert.Equal(["13", "24"], Rows.Select(row => row.ArmyCount.Text));

        _game.Click(_panel.OpenCloseButton);
        _game.Step(0.5);
        Assert.Equal((ContainerStateId.Opened, true), (_panel.Stat, _panel.ClosePanel.IsVisible));
        _game.Click(Rows[1].Row);
        _game.Step(1);
        Assert.True(_player.Map.ContainsView(camp));

        // A click on the land behind closes it.
        _player.Tap(new Vector2(500, 300));
        _game.Step(0.5);
        Assert.Equal(ContainerStateId.Closed, _panel.Stat);
    }

    [Fact]
    public void The_army_that_was_asked_for_last_is_the_one_that_is_shown()
    {
        var home = _game.World.Map.CapitalTile!.Position;
        Add(9001, new TileId(home.X + 12, home.Y), 24);
        Add(9002, new TileId(home.X + 4, home.Y), 24);
        _player.LookAt(home);
        _panel.MoveCameraToGroup(Groups[9001]);
        _game.Step(0.1);
        // This one is nearer, so the way to it is the shorter one.
        _panel.MoveCameraToGroup(Groups[9002]);
        _game.Step(1);
        // Army 9002 stands 4 cells to the right of home, so the map ends 4 cell widths to the
        // left. Had the first request won, it would be 12.
        Assert.Equal(-4 * TileInfo.SizeX, _player.Map.Offset.X, 0.01f);
        Assert.Equal(9002, _player.Armies.SelectedGroupId);
    }

    [Fact]
    public void The_panel_is_as_high_as_its_armies_until_they_have_to_scroll_and_goes_with_the_last_one()
    {
        _panel.Show();
        _game.Step(0.5);
        Assert.Equal((239f, false), Look());
        Add(9001, _game.World.Map.CapitalTile!.Position, 5);
        _game.Step(0.5);
        Assert.Equal((466f, false), Look());
        for (var id = 9002; id < 9005; id++) Add(id, _game.World.Map.CapitalTile!.Position, 5);
        _game.Step(0.5);
        // A second army adds 466 - 239 = 227. Five would need 239 + 4 * 227 = 1147, but the panel
        // stops at 239 + 1.5 * 227 = 579.5 and scrolls.
        Assert.Equal((579.5f, true), Look());

        // The loop runs over a copy, because Remove changes the collection itself.
        foreach (var group in Groups.ToArray()) Groups.Remove(group.Id);
        _game.Step(0.5);
        Assert.Equal((ContainerStateId.Closed, false), (_panel.Stat, _panel.OpenCloseButton.IsInteractable));

        (float, bool) Look() => (_panel.SizeAnimation.FinishSize.Y, _panel.Rows.View.IsVertical);
    }

    private void Add(int id, TileId position, int warriors)
    {
        var units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, warriors));
        Groups.AddOrUpdate(new UnitGroupData { Id = id, UserId = _game.World.Player.Id, Position = position, Units = units }, _game.Clock.UnixNow);
    }
}
