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

    /// <summary>A cell where a battle runs: blades and a shaft look out of the dust.</summary>
    public static Shape Battle() => Cloud().Bar(SteelLight, new(-0.15f, 0.1f, 0.1f), new(0.2f, 0.62f, 0), 0.05f, 0.3f)
        .Bar(SteelLight, new(0.15f, 0.1f, 0.1f), new(-0.2f, 0.62f, 0), 0.05f, 0.3f).Bar(WoodShade, new(0, 0.1f, -0.2f), new(0.06f, 0.7f, -0.26f), 0.03f);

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
        var shape = new Shape().Shadow(0, 0, 0.6f * scale, 0.5f * scale, 0.2f * scale, 70);
        var clip = new Clip("idle", 1.8f) { Steady = true };
        Shape light = Puff("#FFF1D8"), dark = Puff("#F0DFC2");
        for (int i = 0; i < Puffs; i++)
        {
            string name = $"puff_{i + 1}";
            float size = (0.15f + 0.035f * (i * 2 % 3)) * scale, start = i * 4 % Puffs / (float)Puffs;
            var place = Round((float)i / Puffs, Radius * (i % 3 == 0 ? 1.25f : 0.7f), 0.03f * (i % 4)) * scale;
            shape.Hang(name, i % 2 == 0 ? light : dark, Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(place));
            clip.Cycle(name, start, share => new(0, 0.06f * scale * Swell(share), 0), share => 0.7f + 0.4f * Swell(share));
        }
        return shape.Move(clip);
    }

    private static float Swell(float share) => 0.5f - 0.5f * MathF.Cos(share * MathF.Tau);

    /// <summary>A round puff, 1 wide from its middle.</summary>
    private static Shape Puff(Tone tone) => new Shape().Lathe(tone, 0, 0, 0, 6, (0.7f, 0), (1, 0.6f), (0.6f, 1.2f), (0, 1.45f));
}
