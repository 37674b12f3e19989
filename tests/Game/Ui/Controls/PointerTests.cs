/*
 * Checks controls and layouts that depend on where the pointer goes or on exact places: clicks
 * beside a panel, swipes, a carousel, an elliptical layout and an amount slider. Tests build on
 * _page and call Show before they use the pointer or read positions. Listeners write into _told,
 * whose order is part of what is compared. Disposing closes the screen and then demands that it
 * has gathered no errors.
 */
using System.Numerics;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Layouts;
using Xunit;

namespace Brindlemor.Tests.Game.Ui.Controls;

public sealed class PointerTests : IDisposable
{
    private readonly TestScreen _screen = new();
    private readonly List<string> _told = [];
    private readonly Area _page;

    public PointerTests() => _page = _screen.Ui.Pinned(Alignment.MiddleCenter);

    public void Dispose()
    {
        _screen.Dispose();
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void A_click_beside_a_panel_closes_it_and_still_reaches_what_lies_there()
    {
        var behind = _page.Button(100, 100, 300, 100);
        behind.Clicked += () => _told.Add("behind");
        // It covers the whole page and is added after the button behind, yet must let the click
        // through to it.
        var ground = _page.Part(0, 0, 1920, 1080).Add(new ClickedRaycasterComponent());
        ground.ComponentClicked += () => _told.Add("ground");
        var inside = _page.Button(800, 100, 300, 100);
        inside.Clicked += () => _told.Add("inside");
        _screen.Show();

        // A click on inside tells only "inside". One on behind tells "ground" first and then
        // "behind", so a panel can close before the button acts.
        _screen.Click(inside);
        _screen.Click(behind);
        // Pressed on one button and released on another, this is no click for either of them, nor
        // for the ground.
        _screen.Drag(TestScreen.PixelOf(inside), TestScreen.PixelOf(behind));
        _screen.LetGo();
        Assert.Equal(["inside", "ground", "behind"], _told);
    }

    [Fact]
    public void A_swipe_is_told_when_it_ends_and_a_fast_one_earlier_too()
    {
        var strip = _page.Part(100, 100, 1600, 400);
        // Gives the strip a surface that the pointer can hit.
        strip.Add(new ColorRect { CatchesPointers = true });
        var swipe = strip.Add(new UiSwipe());
        swipe.DragEvent += direction => _told.Add($"{direction}");
        swipe.EndDragEvent += () => _told.Add("end");
        _screen.Show();

        var from = TestScreen.PixelOf(strip.Rect);
        // Each pair is a distance and the number of steps it takes. 100 in 20 steps is 5 a step,
        // slow, and told once at the end; -100 in 2 steps is 50 a step and tells Left under way
        // too, three times in all; 15 is too short for a direction and gives only "end".
        foreach (var (way, steps) in new[] { (100, 20), (-100, 2), (15, 1) })
        {
            _screen.Drag(from, from + new Vector2(way, 0), steps);
            _screen.LetGo();
            _told.Add("|");
        }
        Assert.Equal("Right end | Left Left Left end | end |", string.Join(' ', _told));
    }

    [Fact]
    public void A_carousel_moves_on_like_a_ring()
    {
        var nodes = Enumerable.Range(0, 5).Select(i =>
        {
            // Index 0 stands at the right, at 1200, and each next one 200 further left, down to
            // 400. Index 2 is the middle and the only enlarged one.
            var slot = _page.Part(1200 - 200 * i, 300, 180, 180);
            slot.Rect.Scale = new Vector2(i == 2 ? 1.5f : 1);
            return slot.Add(new LinkedAnimationNode { Image = slot.Picture(90, 90, 180) });
        }).ToList();
        var ring = _page.Add(new LinkedAnimationList { Nodes = nodes });
        _screen.Show();
        // Read after Show and before any move: these are the five resting places the nodes travel
        // between.
        var places = nodes.Select(node => node.Rect.AnchoredPosition.X).ToList();

        // The order changes at once and the pictures follow. Each node goes up one index, node 1
        // becomes the centre, and node 4 wraps round to index 0.
        ring.MoveLeft();
        Assert.Equal((nodes[4], nodes[1]), (ring[0], ring.CenterElement));
        // The wrapped node is put straight at the far right, without sliding across the whole
        // ring.
        Assert.Equal(places[0], nodes[4].Rect.AnchoredPosition.X);
        _screen.Wait(0.1f);
        // Strictly between its old and its new place, so the node is really sliding and has not
        // jumped.
        Assert.InRange(nodes[0].Rect.AnchoredPosition.X, places[1] + 1, places[0] - 1);
        // Faster than it can follow.
        ring.MoveLeft();
        ring.MoveRight();
        // The last two moves cancel each other, which leaves the ring one step to the left.
        // However the animations overlapped, each index must end in its own place and size.
        _screen.Wait(ring.AnimationDuration + 0.1f);
        Assert.Equal(places, Enumerable.Range(0, 5).Select(i => ring[i].Rect.AnchoredPosition.X));
        Assert.Equal([1, 1, 1.5f, 1, 1], Enumerable.Range(0, 5).Select(i => ring[i].Rect.Scale.X));
        ring.MoveRight();
        Assert.Equal(nodes, Enumerable.Range(0, 5).Select(i => ring[i]));
    }

    /// <summary>
    /// The middle of the upper edge is 90 degrees. With three visible children 30 degrees apart,
    /// Center spreads them around 90, First starts there and Last ends there.
    /// </summary>
    [Theory]
    [InlineData(RadialLayout.RadialAnchorId.Center, 60, 90, 120)]
    [InlineData(RadialLayout.RadialAnchorId.First, 90, 120, 150)]
    [InlineData(RadialLayout.RadialAnchorId.Last, 30, 60, 90)]
    public void Children_stand_on_an_ellipse(RadialLayout.RadialAnchorId anchor, params int[] angles)
    {
        var circle = _page.Part(100, 100, 800, 400);
        circle.Add(new RadialLayout { Anchor = anchor, StepAngle = 30, ChildAlignment = Alignment.UpperCenter });
        // The second child is hidden and must take no angle; otherwise a gap of 60 degrees would
        // show.
        for (var i = 0; i < 4; i++) circle.Part(0, 0, 50, 50).Host.Active = i != 1;
        _screen.Show();
        Assert.Equal(angles, circle.Host.Children.Where(child => child.Active).Select(child =>
        {
            // Dividing by the half axes 400 and 200 turns the ellipse back into a circle, so that
            // the angle can be read. A child at (200, 173) becomes (0.5, 0.87), which is 60
            // degrees.
            var place = child.Get<UiRect>()!.AnchoredPosition;
            return (int)MathF.Round(MathF.Atan2(place.Y / 200, place.X / 400) * 180 / MathF.PI);
        }));
    }

    [Fact]
    public void An_amount_is_chosen_in_whole_numbers()
    {
        var popup = _page.Add(new SliderPopupBehaviour
        {
            Slider = _page.Slider(100, 300, 600),
            AmountText = _page.Text(Theme.Number, 100, 400, 200),
            ConfirmButton = _page.Button(100, 500, 300, 96),
        });
        popup.ConfirmedClicked += amount => _told.Add($"{amount}");
        // The popup was given no label for a caption, and setting one has to pass all the same.
        popup.SetCaption("Nobody shows it");
        _screen.Show();
        popup.SetMinMaxAmount(1, 12);
        Assert.Equal("1", popup.AmountText.Text);
        // Halfway from 1 to 12 is 6.5, so either neighbour is accepted below, but it must be a
        // whole number and the same one that the label shows.
        _screen.Click(popup.Slider, 0.5f);
        _screen.Click(popup.ConfirmButton!);
        Assert.Equal((popup.AmountText.Text, "BUTTONS.OK"), (Assert.Single(_told), popup.ConfirmButton!.Text));
        Assert.True(_told[0] is "6" or "7");
    }
}
