using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Text;

namespace Brindlemor.Engine.Ui;

public sealed partial class Painter
{
    /// <summary>Pixels in a unit of the canvas that is being painted.</summary>
    internal float PixelsPerUnit { get; set; } = 1;

    /// <summary>Draws a glyph at its place on the baseline, in canvas units from the lower left corner of the rectangle.</summary>
    internal void Glyph(in PaintState state, Font font, int glyph, float size, Vector2 place, Color color)
    {
        ref readonly var toScreen = ref state.ToScreen;
        var pixels = size * PixelsPerUnit;
        var point = Vector2.Transform(place, toScreen);
        var isUpright = toScreen.M12 == 0 && toScreen.M21 == 0 && MathF.Abs(toScreen.M11 - PixelsPerUnit) < 1e-4f
            && MathF.Abs(toScreen.M22 - PixelsPerUnit) < 1e-4f;
        var picture = Glyphs.Get(font, glyph, pixels, isUpright ? point.X : 0);
        if (picture.Width == 0) return;
        if (picture.IsColored) color = Color.White with { A = color.A };

        Vector2 texelFrom = new(picture.X, picture.Y + picture.Height), texelTo = new(picture.X + picture.Width, picture.Y);
        if (isUpright)
        {
            color = Mix(state, color);
            var from = new Vector2(MathF.Floor(point.X) + picture.Left, MathF.Floor(point.Y + 0.5f) - picture.Top - picture.Height);
            if (color.A > 0) Upright(from, from + new Vector2(picture.Width, picture.Height), texelFrom, texelTo, null, color, 0, state.Clip);
            return;
        }

        // On its way somewhere, or turned: the picture of its usual size, stretched.
        var area = new Bounds(new Vector2(picture.Left, -picture.Top - picture.Height), new Vector2(picture.Left + picture.Width, -picture.Top));
        Turned(state, new Bounds(place + area.Min / PixelsPerUnit, place + area.Max / PixelsPerUnit), null,
            new Bounds(new Vector2(texelFrom.X, texelTo.Y), new Vector2(texelTo.X, texelFrom.Y)), Mix(state, color), 0);
    }
}
