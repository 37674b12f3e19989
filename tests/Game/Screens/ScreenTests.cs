/*
 * Walks through the table of screens in a given language and either looks for faults in each or
 * takes its picture. OpenAll does the common work: it sets the language, brings the map to the
 * top, clears away panels and notices, opens the screen, waits until it is active and hands its
 * name to the callback. FaultsOf examines the widgets on all canvases, with IsBeyondTheScreen and
 * the Key pattern as its finer checks. All screens share one game, so each must leave it in a
 * state from which the map can be reached again.
 */
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Brindlemor.Engine.Platform;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Foundation.States;
using Brindlemor.Game.Foundation.Views;
using Brindlemor.Game.GameLogic;
using Brindlemor.Game.GameMap.Templates;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Tutorial;
using Xunit;

namespace Brindlemor.Tests.Game.Screens;

/// <summary>Opens every screen of the table as the game does it, on the world of the local servers.</summary>
public sealed partial class ScreenTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("en-US")]
    [InlineData("ru-RU")]
    public void Every_screen_has_its_pictures_texts_that_fit_and_buttons_that_do_something(string language)
    {
        // Faults are gathered over all screens and reported together, so one broken screen does
        // not hide the next.
        var faults = new List<string>();
        OpenAll(language, _ => true, name => faults.AddRange(FaultsOf().Select(fault => $"{name}: {fault}")));
        faults.AddRange(_game.Errors);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>To be looked at beside those that the game was designed with.</summary>
    [Theory]
    [Trait("Kind", Pictures.Kind)]
    [InlineData("en-US", "")]
    [InlineData("ru-RU", "-ru")]
    public void A_picture_of_every_screen_is_taken(string language, string ending)
    {
        Pictures.SkipUnlessWanted(ScreenTable.Screens.Select(screen => screen.Name + ending));
        using var window = new Window(_game.Stage, "Brindlemor");
        // Names carry the ending of the language only for the choice and the file, while the table
        // knows them without it.
        OpenAll(language, name => Pictures.IsWanted(name + ending), name =>
        {
            // What was read last is drawn a frame later.
            do _game.Step(0.05);
            while (window.IsLoadingPictures);
            _game.Step(0.05);
            window.SavePicture(Pictures.FileFor(name + ending));
        });
    }

    private void OpenAll(string language, Func<string, bool> isWanted, Action<string> look)
    {
        // What is built with the map keeps its language: the game begins anew with another one.
        _game.Root.ResolveDependency<IGameSettings>()!.CurrentLocalization = CultureInfo.GetCultureInfo(language);
        _game.Await<GameMapState>();
        foreach (var (name, open) in ScreenTable.Screens.Where(screen => isWanted(screen.Name)))
        {
            // The condition acts as well as asks: each time it is checked it closes one state
            // above the map, until the map itself is on top and active.
            _game.Until(IsMapOnTop, $"the map, for {name}");
            ClosePanels();
            _game.Root.ResolveDependency<INotificationService>()!.Clear();
            open(_game);
            _game.Step();
            // A screen may have substates of its own. If there is one on top, it has to be active
            // too, or the look would come in the middle of a change.
            _game.Until(() => _game.Screens.TopState is TavroAppState { IsActive: true, SubstateManager.TopState: null or { IsActive: true } }, name);
            // The login goes on by itself, and the loading screen with it.
            if (name != "loading") _game.Step(1.5);
            look(name);
        }
    }

    /// <summary>
    /// The panels belong to the view of the map and not to the stack of states, so IsMapOnTop does
    /// not close them.
    /// </summary>
    private void ClosePanels()
    {
        var map = _game.View<SharedUiBehaviour>();
        map.ChatPanel.Hide();
        map.ArmyPanel.Hide();
        _game.Root.ResolveDependency<IGameHintService>()!.Dispose();
        _game.Step(0.5);
    }

    /// <summary>Closes what lies over it.</summary>
    private bool IsMapOnTop()
    {
        if (_game.Screens.TopState is GameMapState map) return map.IsActive;
        _game.Screens.TopState?.Exit();
        return false;
    }

    private IEnumerable<string> FaultsOf()
    {
        // The list is copied first, so the walk does not depend on the tree staying as it is. A
        // widget yields one fault at most, that of the first case that fits.
        foreach (var widget in _game.Stage.Ui.Canvases.SelectMany(canvas => canvas.Host.GetAllInChildren<Widget>()).ToList())
        {
            switch (widget)
            {
                case Button { HasListeners: false, IsInteractable: true } button:
                    yield return $"nothing listens to '{button.Text}', {PathOf(button)}";
                    break;
                // A picture without a sprite is allowed when it catches pointers, since it then
                // serves as an unseen area to click on.
                case Picture { Sprite: null, CatchesPointers: false }:
                    yield return $"there is no picture on {PathOf(widget)}";
                    break;
                case Label label when label.IsTooLong:
                    yield return $"'{label.Text}' does not fit";
                    break;
                case Label label when Key().IsMatch(label.Text):
                    yield return $"'{label.Text}' is no text";
                    break;
                case Label { Text.Length: > 0 } label when IsBeyondTheScreen(label):
                    yield return $"'{label.Text}' reaches over the edge of the screen, {PathOf(label)}";
                    break;
            }
        }
    }

    private static bool IsBeyondTheScreen(Label label)
    {
        // What belongs to something on the map leaves the screen with it.
        var host = label.Host;
        // Labels under a mask are left out too, since what reaches beyond it is cut off, as in a
        // list that scrolls.
        if (host.GetInParents<Mask>() != null || host.GetInParents<TavroUiFrame>() != null || host.GetInParents<WorldWidget>() != null) return false;
        // News of the world slides in over whatever is open.
        if (host.GetInParents<GameNotificationView>() is { } notice && !notice.Buttons[0].IsInteractable) return false;
        // Two opposite corners are brought to the canvas, and the smaller and larger values are
        // taken because the transform may swap them. Corners at X 790 and 830 on a canvas 800 wide
        // reach over its edge, as 830 > 800.
        var (from, to) = (Vector2.Transform(Vector2.Zero, label.Rect.ToCanvas), Vector2.Transform(label.Rect.Size, label.Rect.ToCanvas));
        var size = label.Rect.Canvas!.Size;
        return MathF.Min(from.X, to.X) < 0 || MathF.Min(from.Y, to.Y) < 0 || MathF.Max(from.X, to.X) > size.X || MathF.Max(from.Y, to.Y) > size.Y;
    }

    private static string PathOf(Component widget)
    {
        var path = new List<string>();
        // Goes from the widget up to the root and puts each name in front. A host without a name
        // is given by its place among its siblings, as in "menu/2/title".
        for (var host = widget.Host; host != null; host = host.Parent) path.Insert(0, host.Name == "" ? $"{host.SiblingIndex}" : host.Name);
        return string.Join('/', path);
    }

    /// <summary>
    /// Matches a text key that was shown instead of its translation: small letters, digits and
    /// underscores in at least two parts joined by dots. "shop.buy_now" matches, "Buy now" does
    /// not.
    /// </summary>
    [GeneratedRegex(@"^[a-z_0-9]+(\.[a-z_0-9]+)+$")]
    private static partial Regex Key();
}
