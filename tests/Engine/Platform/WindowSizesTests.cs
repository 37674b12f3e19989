using System.Numerics;
using Brindlemor.Engine.Platform;
using Xunit;

namespace Brindlemor.Tests.Engine.Platform;

public sealed class WindowSizesTests
{
    [Theory]
    [InlineData(0, 0, 1, 0, 719)]
    [InlineData(1279.9f, 719.9f, 1, 1279, 0)]
    [InlineData(640, 360, 2, 1280, 719)]
    [InlineData(1279.5f, 719.5f, 2, 2559, 0)]
    [InlineData(100, 200, 1.5f, 150, 779)]
    public void The_pointer_reaches_every_pixel_though_the_mouse_is_measured_in_points(float x, float y, float scale, float pixelX, float pixelY)
    {
        var window = new Vector2(1280, 720);
        Assert.Equal(new Vector2(pixelX, pixelY), WindowSizes.FindPixel(new Vector2(x, y), window, window * scale));
    }

    [Theory]
    [InlineData("a large screen", 1920, 1080, 1, 1280, 720)]
    [InlineData("a small laptop", 1366, 768, 1, 1216, 684)]
    [InlineData("the same, enlarged", 1366, 768, 2, 1066, 600)]
    [InlineData("a very fine screen", 3840, 2160, 2, 2560, 1440)]
    [InlineData("a fine laptop", 1920, 1200, 1.5f, 1909, 1074)]
    [InlineData("a screen as large as the window", 1280, 720, 1, 1130, 636)]
    public void A_window_is_as_large_as_the_player_likes_things_and_keeps_its_title_on_the_screen(
        string where, float width, float height, float scale, float expectedWidth, float expectedHeight)
    {
        var (size, place) = WindowSizes.Fit(new Vector2(1280, 720), new Vector2(width, height), scale);
        Assert.Equal((where, new Vector2(expectedWidth, expectedHeight)), (where, size));
        Assert.InRange(place.Y, 32 * scale, height - 48 * scale - size.Y);
        Assert.InRange(place.X, 0, width - size.X);
    }

    [Theory]
    [InlineData("none", 0, 34)]
    [InlineData("on this screen", 27, 61)]
    [InlineData("on the screen above", 27 - 1080, 34)]
    [InlineData("on a screen that stands lower", 339, 84)]
    public void A_bar_at_the_top_moves_a_window_down_but_never_off_the_screen(string bar, float barAbove, float expected) =>
        Assert.Equal((bar, expected), (bar, WindowSizes.Fit(new Vector2(1280, 720), new Vector2(1280, 800), 1, barAbove).Place.Y));
}
