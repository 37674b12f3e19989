using System.Numerics;

namespace Brindlemor.Engine.Platform;

/// <summary>Sizes and places of windows and what is in them. Some systems count them in pixels, others in points, of which a fine screen has fewer.</summary>
internal static class WindowSizes
{
    // Of a display that isn't enlarged, and a little more than any version of the systems takes.
    private const float Title = 34;
    private const float TaskBar = 50;

    /// <param name="place">In the units of the window, from its upper left corner.</param>
    /// <param name="window">Its size in the same units.</param>
    /// <param name="picture">Its size in pixels.</param>
    /// <returns>The pixel, from the lower left corner.</returns>
    public static Vector2 FindPixel(Vector2 place, Vector2 window, Vector2 picture)
    {
        var (x, y) = (place.X * picture.X / window.X, place.Y * picture.Y / window.Y);
        return new Vector2(MathF.Floor(x), picture.Y - 1 - MathF.Floor(y));
    }

    /// <summary>Enlarges a window as the player has enlarged everything else, as far as the screen has room for it.</summary>
    /// <param name="size">On a display that isn't enlarged.</param>
    /// <param name="screen">All of it.</param>
    /// <param name="scale">How much the player has enlarged the display.</param>
    /// <param name="barAbove">How high a bar at the top seems to be: where there are several screens, it may be on another one.</param>
    /// <returns>The size, and where the upper left corner of the picture belongs on the screen.</returns>
    public static (Vector2 Size, Vector2 Place) Fit(Vector2 size, Vector2 screen, float scale, float barAbove = 0)
    {
        var title = Title * scale;
        // What doesn't fit above the bar ends behind it, or pushes the title off the screen.
        var room = screen - new Vector2(0, title + TaskBar * scale);
        var fitted = size * MathF.Min(scale, MathF.Min(room.X / size.X, room.Y / size.Y));
        fitted = new Vector2(MathF.Floor(fitted.X), MathF.Floor(fitted.Y));
        var place = (room - fitted) / 2;
        return (fitted, new Vector2(MathF.Floor(place.X), MathF.Floor(place.Y + title + Math.Clamp(barAbove, 0, TaskBar * scale))));
    }
}
