using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;
using static Brindlemor.Content.Models.Shapes.Shape;

namespace Brindlemor.Content.Models.Marks;

/// <summary>Clouds of dust: every puff swells, rises and shrinks in its turn, so that the cloud boils.</summary>
public static class Dust
{
    private const int Puffs = 9;
    private const float Radius = 0.3f;

    /// <summary>Where two armies meet, seen from near by: it rises no higher than their knees, so that one sees who fights.</summary>
    public static Shape Battle() =>
        Boil(new(), 1.4f, i => (new Vector3(i * 0.1f - 0.4f, -0.02f, 0.05f * (i * 2 % 3) - 0.05f), 0.035f + 0.01f * (i % 3)), 0.02f);

    /// <summary>A building that comes down: broken beams in the dust.</summary>
    public static Shape Demolition()
    {
        var shape = Cloud();
        for (int i = 0; i < 4; i++) shape.Bar(WoodShade, Round(i / 4f, 0.1f, 0.05f), Round(i / 4f + 0.1f, 0.4f, 0.42f), 0.05f);
        return shape;
    }

    /// <summary>Round the feet of an army that fights; wider for a mounted one.</summary>
    public static Shape Army(bool mounted) => Cloud(mounted ? 0.6f : 0.45f);

    private static Shape Cloud(float scale = 1)
    {
        var shadow = new Shape().Shadow(0, 0, 0.6f * scale, 0.5f * scale, 0.2f * scale, 70);
        return Boil(shadow, 1.8f, Puff, 0.06f * scale);

        (Vector3, float) Puff(int i) =>
            (Round((float)i / Puffs, Radius * (i % 3 == 0 ? 1.25f : 0.7f), 0.03f * (i % 4)) * scale, (0.15f + 0.035f * (i * 2 % 3)) * scale);
    }

    /// <param name="puff">Where each one is, and how large.</param>
    /// <param name="rise">How high it rises.</param>
    private static Shape Boil(Shape shape, float seconds, Func<int, (Vector3 Place, float Size)> puff, float rise)
    {
        var clip = new Clip("idle", seconds) { Steady = true };
        Shape light = Puff("#FFF1D8"), dark = Puff("#F0DFC2");
        for (int i = 0; i < Puffs; i++)
        {
            string name = $"puff_{i + 1}";
            float start = i * 4 % Puffs / (float)Puffs;
            var (place, size) = puff(i);
            shape.Hang(name, i % 2 == 0 ? light : dark, Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(place));
            clip.Cycle(name, start, share => new(0, rise * Swell(share), 0), share => 0.7f + 0.4f * Swell(share));
        }
        return shape.Move(clip);
    }

    private static float Swell(float share) => 0.5f - 0.5f * MathF.Cos(share * MathF.Tau);

    /// <summary>A round puff, 1 wide from its middle.</summary>
    private static Shape Puff(Tone tone) => new Shape().Lathe(tone, 0, 0, 0, 6, (0.7f, 0), (1, 0.6f), (0.6f, 1.2f), (0, 1.45f));
}
