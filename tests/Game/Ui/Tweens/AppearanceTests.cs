/*
 * Plays the popup animation and the falling cards on a screen without a window, and compares
 * scales, places and child order at chosen moments. Each test builds its widgets on the pinned
 * page, calls Show, which puts them into the scene and lets about 0.3 s pass, and then moves time
 * on with Wait. A logged error fails the test when it is disposed.
 */
using System.Numerics;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;
using Xunit;

namespace Brindlemor.Tests.Game.Ui.Tweens;

public sealed class AppearanceTests : IDisposable
{
    private readonly TestScreen _screen = new();
    private readonly Area _page;

    public AppearanceTests() => _page = _screen.Ui.Pinned(Alignment.MiddleCenter);

    public void Dispose()
    {
        _screen.Dispose();
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void A_popup_grows_then_its_buttons_pop_up_and_it_can_come_back()
    {
        var popup = _page.Part(400, 200, 600, 400);
        var button = popup.Button(100, 200, 300, 84);
        var motion = popup.Add(new UiPopupAnimation());
        _screen.Show();
        Assert.Equal(Vector2.One, popup.Rect.Scale);
        // The time spent inside Show is enough for the popup to reach full size, while its button
        // is still beyond its own and settles at 1 later.
        Assert.InRange(button.Rect.Scale.Y, 1.1f, 1.2f);
        _screen.Wait(0.5f);
        Assert.Equal(Vector2.One, button.Rect.Scale);

        motion.Hide();
        _screen.Wait(0.3f);
        Assert.Equal((false, 0.2f), (popup.Host.Active, MathF.Round(popup.Rect.Scale.X, 3)));
        motion.Show();
        _screen.Wait(0.1f);
        Assert.InRange(popup.Rect.Scale.X, 0.2f, 0.6f);
        Assert.Equal(Vector2.Zero, button.Rect.Scale);
    }

    [Theory]
    [InlineData(0, "", false)]
    [InlineData(1, "1", false)]
    [InlineData(4, "3412", false)]
    [InlineData(5, "45123", false)]
    [InlineData(9, "678912345", true)]
    public void Cards_fall_into_their_places_however_often_it_is_played(int count, string drawn, bool hangsAtLeft)
    {
        var panel = _page.Part(200, 100, 640, 660);
        panel.Add(new GridLayout { CellSize = new Vector2(200), Spacing = new Vector2(20) });
        var fall = _page.Add(new FallDownDialogAnimation { ContentPanel = panel.Rect });
        for (var i = 1; i <= count; i++) panel.Part(0, 0, 200, 200).Host.Name = $"{i}";
        _screen.Show();
        var places = Places();

        fall.Play();
        _screen.Wait(0.2f);
        // Played again in mid-fall: if the resting places were taken anew from cards still in the
        // air, the comparison below would fail.
        fall.Play();
        Assert.False(fall.IsDone);
        _screen.Wait(0.04f);
        foreach (var card in panel.Host.Children) Assert.True(card.Get<UiRect>()!.AnchoredPosition.Y > places[card.Name].Y);
        _screen.Wait(1.2f);
        Assert.True(fall.IsDone);
        Assert.Equal(places, Places());
        // Playing also reorders the children: five cards end as 4, 5, 1, 2, 3.
        Assert.Equal(drawn, string.Concat(panel.Host.Children.Select(card => card.Name)));
        Assert.Equal(hangsAtLeft, panel.Rect.Pivot.X == 0);

        // Keyed by name, because the child order changes while each card's place must not.
        SortedDictionary<string, Vector2> Places() => new(panel.Host.Children.ToDictionary(card => card.Name, card => card.Get<UiRect>()!.AnchoredPosition));
    }
}
