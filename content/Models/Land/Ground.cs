using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Shape;

namespace Brindlemor.Content.Models.Land;

/// <summary>The ground of a cell: a hexagon of radius 1 with an edge towards +z.</summary>
public static class Ground
{
    /// <summary>How much of a colour the facets keep. They all lie level: slopes would look like dirt.</summary>
    private static readonly float[] Shades = [1, 0.975f, 0.95f, 0.925f];

    /// <summary>The corner between the edges number k and k + 1.</summary>
    public static Vector3 Corner(int k, float radius = 1, float y = 0) => Round((k + 0.5f) / 6, radius, y);

    /// <summary>Lets flat things end at the edges of their cell, where their like on the next one may begin.</summary>
    public static Shape WithinCell(this Shape flat) => flat.Bend(static corner => MoveInside(corner, 0.855f));

    /// <summary>The nearest place that is no further than this towards any edge.</summary>
    public static Vector3 MoveInside(Vector3 place, float end)
    {
        for (int side = 0; side < 6; side++)
        {
            var outwards = Round(side / 6f, 1);
            place -= MathF.Max(Vector3.Dot(place, outwards) - end, 0) * outwards;
        }
        return place;
    }

    /// <summary>A cell of the map: the game puts the building and what stands in its place on the pivot.</summary>
    public static Shape Cell(LandKind land, int variant) => Of(land, variant).Mark("pivot");

    public static Shape Of(LandKind land, int variant)
    {
        var shape = Floor(land, variant).Add(Line());
        for (int k = 0; k < 6; k++) shape.Add(Fringe(land, variant * 6 + k), turn: 60 * k);
        return shape;
    }

    /// <summary>The hexagon alone, in broad facets.</summary>
    public static Shape Floor(LandKind land, int seed)
    {
        var shape = new Shape();
        var ring = new Vector3[6];
        for (int k = 0; k < 6; k++) ring[k] = Corner(k, 0.38f + 0.24f * Noise(seed, k), land.Level);
        Vector3 middle = new(0.2f * (Noise(seed, 20) - 0.5f), land.Level, 0);
        int facet = 30;
        void Face(Vector3 a, Vector3 b, Vector3 c) => shape.Triangle(land.Ground.Shade(Shades[(int)(Noise(seed, facet++) * 3.99f)]), a, b, c);
        for (int k = 0; k < 6; k++)
        {
            int next = (k + 1) % 6;
            Face(ring[k], Corner(k, 1, land.Level), Corner(next, 1, land.Level));
            Face(ring[k], Corner(next, 1, land.Level), ring[next]);
            Face(middle, ring[k], ring[next]);
        }
        return shape;
    }

    /// <summary>The ground reaching over the edge at +z. It lies just below the floor of a neighbour of its own kind.</summary>
    private static Shape Fringe(LandKind land, int seed)
    {
        Vector3 At(float x, float reach) => new(x, land.Level - 0.001f, 0.866f + reach);
        Vector3 left = At(-0.5f, 0), right = At(0.5f, 0), a = At(-0.32f + 0.12f * Noise(seed, 4), 0.07f + 0.10f * Noise(seed, 1)),
            b = At(-0.03f + 0.1f * Noise(seed, 5), 0.04f + 0.06f * Noise(seed, 2)), c = At(0.22f + 0.1f * Noise(seed, 6), 0.08f + 0.10f * Noise(seed, 3));
        return new Shape().Triangle(land.Ground.Shade(0.975f), left, a, b).Triangle(land.Ground, left, b, right)
            .Triangle(land.Ground.Shade(0.95f), b, c, right);
    }

    /// <summary>The faint line that shows where cells end: three edges, for the neighbours draw the others.</summary>
    private static Shape Line()
    {
        // Above the ground of every kind, below the sand.
        const float y = 0.0004f;
        var shape = new Shape();
        for (int k = 0; k < 3; k++)
            shape.Quad(new Tone(120, 72, 44, 40), Corner(k, 1.01f, y), Corner(k + 1, 1.01f, y), Corner(k + 1, 0.99f, y), Corner(k, 0.99f, y));
        return shape;
    }

    /// <summary>The ground below a capital: a park with clipped trees on its corners, a paved ring round the palace.</summary>
    public static Shape Capital()
    {
        var shape = Cell(Lands.FarmingLand, 1);
        for (int k = 0; k < 6; k++)
            shape.Add(Plants.Clipped(), Corner(k, 0.85f))
                .Quad("#CFC4B6", Corner(k, 0.74f, LandKind.On), Corner(k + 1, 0.74f, LandKind.On), Corner(k + 1, 0.5f, LandKind.On),
                    Corner(k, 0.5f, LandKind.On));
        return shape;
    }

    /// <summary>Trodden ground below a building or a chest.</summary>
    public static Shape Foundation(LandKind land, int variant)
    {
        const int sides = 9;
        const float y = LandKind.On + 0.001f;
        var shape = new Shape().Mark("pivot");
        Vector3 At(int i) => Round((float)i / sides, 0.52f + 0.16f * Noise(variant, i % sides), y);
        for (int i = 0; i < sides; i++) shape.Triangle(land.Trodden.Shade(i % 3 == 0 ? 0.96f : 1), new(0, y, 0), At(i), At(i + 1));
        return shape;
    }

    /// <summary>A plot of the realm that waits for a building: mown or cleared ground with corners in chalk.</summary>
    public static Shape Plot(LandKind land, int variant)
    {
        const int sides = 8;
        const float y = LandKind.On + 0.001f;
        Tone mown = land.Ground.Mix(Palette.Cream, 0.14f), chalk = mown.Mix(Palette.Cream, 0.6f);
        var shape = new Shape();
        Vector3 At(int i) => Round((float)i / sides, 0.42f + 0.1f * Noise(variant + 3, i % sides), y);
        for (int i = 0; i < sides; i++) shape.Triangle(i % 3 == 0 ? mown.Mix(land.Ground, 0.4f) : mown, new(0, y, 0), At(i), At(i + 1));

        Vector3 Chalk(float x, float z) => new(x, y + 0.004f, z);
        var corner = new Shape().Quad(chalk, Chalk(0.185f, 0.285f), Chalk(0.285f, 0.285f), Chalk(0.285f, 0.255f), Chalk(0.185f, 0.255f))
            .Quad(chalk, Chalk(0.255f, 0.255f), Chalk(0.285f, 0.255f), Chalk(0.285f, 0.185f), Chalk(0.255f, 0.185f));
        for (int i = 0; i < 4; i++) shape.Add(corner, turn: 90 * i);
        return shape.Add(land.Plot(variant));
    }
}
