using System.Numerics;
using Brindlemor.Content.Models.Land;
using Brindlemor.Content.Models.Props;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;
using static Brindlemor.Content.Models.Shapes.Shape;

namespace Brindlemor.Content.Models.Battle;

/// <summary>
/// The ground of a battle, 6 wide and 4.76 deep for the 20 by 20 fields on which armies stand, and a good deal more round them. It lies as
/// the map does: y is up, and the viewer stands at -z.
/// </summary>
public static class Battlefield
{
    private const float Deep = 4.76f, Stretch = Deep / 5;

    /// <summary>A meadow with a wood along its far side, and places for tents at both ends.</summary>
    public static Shape Meadow()
    {
        const int columns = 14, rows = 10;
        const float step = 1.1f;
        var shape = new Shape();
        Vector3 At(int i, int j) =>
            new((i - columns / 2f + 0.6f * (Noise(i * 31 + j, 1) - 0.5f)) * step, -0.02f, (j - rows / 2f + 0.6f * (Noise(i * 31 + j, 2) - 0.5f)) * step);
        for (int i = 0; i < columns; i++)
            for (int j = 0; j < rows; j++)
            {
                Tone Facet(int salt) => Lands.FarmingLand.Ground.Shade(0.93f + 0.07f * Noise(i * 31 + j, salt));
                shape.Triangle(Facet(3), At(i, j), At(i, j + 1), At(i + 1, j + 1)).Triangle(Facet(4), At(i, j), At(i + 1, j + 1), At(i + 1, j));
            }
        for (int i = 0; i < 22; i++)
        {
            var (x, z) = (-7.2f + i * 0.68f, Deep / 2 + 0.75f + 0.3f * Noise(i, 5));
            shape.Add(i % 3 == 1 ? Plants.Fir(i) : Plants.Oak(i), x, 0, z, i * 50, 1.2f)
                .Add(i % 3 == 2 ? Plants.Fir(i + 3) : Plants.Oak(i + 3), x + 0.34f, 0, z + 0.55f, i * 70, 1.3f)
                .Add(Plants.Fir(i + 5), x + 0.1f, 0, z + 1.1f, i * 30, 1.3f);
        }
        Tone[] blossoms = ["#FFF8EA", "#FFD25E", "#FF9D78"];
        for (int i = 0; i < 18; i++) shape.Add(Plants.Flowers(blossoms[i % 3], i), (Noise(i, 6) - 0.5f) * 9, 0, (Noise(i, 7) - 0.5f) * Deep);
        foreach (var (i, (x, z)) in new[] { (3.62f, 1.5f), (3.75f, 0.98f), (3.28f, -1.05f) }.Index())
            shape.Mark($"tent_{2 * i}", -x, 0, z).Mark($"tent_{2 * i + 1}", x, 0, z);
        return shape;
    }

    /// <summary>Five stretches from the far to the near edge between six towers, with roofs in the colour of their owner.</summary>
    public static Shape Wall() => Row(0, 5).Apart("colour", Surface.Team);

    /// <summary>What stays of a fallen wall: its first or its last tower, and rubble up to the middle. An army needs the whole gap.</summary>
    public static Shape Fallen(bool far)
    {
        var shape = far ? Row(0, 0) : Row(5, 5);
        const int stones = 60;
        for (int i = 0; i < stones; i++)
            shape.Rock(i % 2 == 0 ? "#CBC1B6" : "#E4DDD2", i * 0.618f % 1 - 0.5f, -0.02f, (far ? 1 : -1) * 2.4f * Stretch * i / stones,
                0.05f + 0.07f * Noise(i, 3), 0.07f + 0.09f * Noise(i, 4), i, 5);
        return shape.Apart("colour", Surface.Team);
    }

    private static Shape Row(int first, int last)
    {
        var shape = new Shape();
        for (int i = first; i <= last; i++)
        {
            float z = Deep / 2 - i * Stretch;
            shape.Add(Tower(), 0, 0, z);
            if (i < last) shape.Add(Rampart(), 0, 0, z - Stretch / 2, 90);
        }
        return shape;
    }

    private static Shape Rampart() => new Shape().Shadow(0, 0, Stretch, 0.28f, 0.1f).Box("#CBC1B6", 0, 0, 0, Stretch, 0.3f, 0.28f, 1, "#E4DDD2")
        .Add(Masonry.Teeth("#E4DDD2", Stretch, 5, 0.09f), 0, 0.3f, 0.09f).Add(Masonry.Teeth("#E4DDD2", Stretch, 5, 0.09f), 0, 0.3f, -0.09f);

    private static Shape Tower() => new Shape().Spot(0, 0, 0.45f).Lathe("#CBC1B6", 0, 0, 0, 6, (0.23f, 0), (0.2f, 0.48f))
        .Lathe("#F0E9DE", 0, 0.44f, 0, 6, (0.2f, 0), (0.26f, 0.09f), (0, 0.09f)).Lathe(Team, 0, 0.53f, 0, 6, (0.2f, 0), (0, 0.24f));
}
