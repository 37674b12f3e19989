/*
 * Tests the dialog for signs on the map and the window that searches for a cell, each against a
 * running TestGame. xUnit creates the class anew for each case, so every case has a game of its
 * own, and the constructor waits until the map is shown. Dispose closes the game and fails the
 * case if errors were recorded. The search runs on TileScreens.SearchedMap, which keeps the cell
 * that was selected.
 */
using System.Numerics;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Map;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Dialogs;

/// <summary>Signs and the search for a cell.</summary>
public sealed class TileDialogTests : IDisposable
{
    private readonly TestGame _game = new();

    public TileDialogTests() => _game.Await<GameMapState>();

    public void Dispose()
    {
        // The errors are copied before the game is closed and checked afterwards, so the game is
        // closed even when the check fails.
        var errors = _game.Errors.ToList();
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void A_sign_is_put_up_for_whom_it_is_meant_and_read_as_it_was_written()
    {
        var cell = TileScreens.Wild(_game);
        var sign = Open(cell);
        // Nothing is written yet, so there is nothing to send.
        Assert.False(sign.SendButton.IsInteractable);
        // The tag and the placeholder must come back letter by letter, neither read as markup nor
        // filled in.
        const string text = "<b>Beware</b> of {0}";
        sign.TextInput.Text = text;
        sign.UserGroupToggles.First(toggle => toggle.TargetGroup == UserGroupId.Allies).Toggle.IsOn = true;
        var left = sign.SignsCountText.Text;
        sign.SendButton.Click();
        _game.Until(() => cell.MapSign != null, "the sign stands");
        Assert.Equal((text, UserGroupId.Allies), (cell.MapSign!.Text, cell.MapSign.Recipient));
        _game.Await<GameMapState>();

        // The tuple is evaluated from left to right. Open shows the dialog first, and only then is
        // the header with the writer's name read from it.
        Assert.Equal((text, _game.World.Player.Name), (Open(cell).MessageText.Text, _game.View<MapSignsDialogBehaviour>().HeaderText.Text));
        _game.Screens.PopState();
        _game.Await<GameMapState>();
        _game.Commands.Sync();
        _game.Step(1);
        // The first cell carries a sign now, so Wild finds another one. Its dialog must show a
        // different number of signs than before.
        Assert.NotEqual(left, Open(TileScreens.Wild(_game)).SignsCountText.Text);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(60)]
    public void Whoever_reads_a_long_sign_sees_all_of_it_and_the_way_out(int lines)
    {
        var cell = TileScreens.Wild(_game);
        _game.Commands.Tiles!.CreateMapSign(cell, string.Join('\n', Enumerable.Range(1, lines)), UserGroupId.All);
        _game.Until(() => cell.MapSign != null, "the sign stands");
        var sign = Open(cell);
        _game.Step(1);
        var text = sign.MessageText.Rect;
        _game.Point(text.Parent!);
        // Turned far enough to reach the end of the longest text, and the steps after it let the
        // scrolling come to rest.
        _game.Stage.Input.TurnWheel(-100);
        _game.Step(2);
        // The origin of the text and, below, the far corner of the window are carried over to the
        // canvas. Both must lie within its height, or the end of the text or a part of the window
        // would be out of sight.
        Assert.InRange(Vector2.Transform(Vector2.Zero, text.ToCanvas).Y, 0, text.Canvas!.Size.Y);
        Assert.InRange(Vector2.Transform(sign.Window.Rect.Size, sign.Window.Rect.ToCanvas).Y, 0, text.Canvas.Size.Y);
        _game.Click(sign.Window.Host.GetAllInChildren<Button>().First());
        _game.Await<GameMapState>();
    }

    /// <summary>
    /// Numbers outside the map end at its edge, so 5000 and -30 become 20 and -20. Where foundX is
    /// null an error is expected, and foundY plays no part.
    /// </summary>
    [Theory]
    [InlineData("5000", "-30", 20, -20)]
    [InlineData("3", "-4", 3, -4)]
    [InlineData("-", "4", null, 0)]
    [InlineData("7", "", null, 0)]
    public void The_search_leads_to_a_cell_of_the_world_or_says_what_is_missing(string x, string y, int? foundX, int foundY)
    {
        var map = _game.Open<TileScreens.SearchedMap>();
        _game.Step(0.5);
        var window = _game.View<SearchTileWindowBehaviour>();
        (window.XInput.Text, window.YInput.Text) = (x, y);
        window.SearchButton.Click();
        _game.Step(0.5);
        Assert.Equal(foundX is { } column ? new TileId(column, foundY) : null, map.Found);
        Assert.Equal(foundX == null, window.RootGo.Active && window.Error.Active);
    }

    private MapSignsDialogBehaviour Open(TileInfo cell)
    {
        _game.Open<MapSignsDialogState>(_game.World, _game.Commands, cell);
        return _game.View<MapSignsDialogBehaviour>();
    }
}
