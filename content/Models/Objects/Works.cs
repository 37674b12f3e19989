using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Goods;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Objects;

/// <summary>What shows that something is being built.</summary>
public static class Works
{
    private const float Width = 1, Depth = 0.9f, Height = 0.56f;

    /// <summary>
    /// Poles, planks and a ladder round a building that is being built; the building shows through. The game does not turn it with its
    /// cell, so it looks to the viewer by itself.
    /// </summary>
    public static Shape Scaffold()
    {
        const float front = Depth / 2;
        var shape = new Shape().Shadow(0, 0, Width, Depth, 0.14f, 60, 0.05f).Add(Ladder(), 0.2f, 0, front).Add(Boards(), -0.3f, 0, front + 0.18f, 10)
            .Add(Barrel(Wood), 0.42f, 0, front + 0.14f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            foreach (int x in (ReadOnlySpan<int>)[-1, 0, 1]) shape.Box(WoodLight, x * Width / 2, 0, side * front, 0.04f, Height + 0.1f * x * x, 0.04f);
            shape.Box(Wood, 0, Height * 0.5f, side * front, Width + 0.1f, 0.025f, 0.12f, 1, PaperShade)
                .Box(Wood, side * Width / 2, Height * 0.95f, 0, 0.12f, 0.025f, Depth + 0.1f, 1, PaperShade)
                .Bar(Wood, new(side * Width / 2, 0.02f, front + 0.03f), new(0, Height * 0.5f, front + 0.03f), 0.025f);
        }
        return shape.Set(-150);
    }

    private static Shape Ladder()
    {
        var shape = new Shape().Pair(new Shape().Bar(WoodShade, new(0, 0, 0.2f), new(0, Height * 0.62f, 0.05f), 0.022f), 0.05f);
        for (int i = 1; i < 5; i++) shape.Panel(WoodShade, 0, i * 0.07f, 0.21f - i * 0.033f, 0.1f, 0.022f);
        return shape;
    }

    /// <summary>A road that is being built: barriers, a heap of stones and a shovel.</summary>
    public static Shape Road() => new Shape().Add(Barrier(), 0.30f, 0, 0.34f, 20).Add(Barrier(), -0.34f, 0, 0.22f, -50)
        .Spot(0.1f, -0.3f, 0.2f, 90).Rock(Stone, 0.1f, 0, -0.3f, 0.12f, 0.11f, 2).Rock(StoneLight, -0.06f, 0, -0.26f, 0.07f, 0.07f, 4, 5)
        .Bar(WoodLight, new(0.16f, 0.02f, -0.12f), new(0.12f, 0.26f, -0.26f), 0.022f);

    private static Shape Barrier() => new Shape().Spot(0, 0, 0.2f, 70).Post(WoodShade, -0.13f, 0, 0, 0.13f).Post(WoodShade, 0.13f, 0, 0, 0.13f)
        .Box(Cream, 0, 0.08f, 0, 0.32f, 0.05f, 0.03f).Pair(new Shape().Box(Red, 0, 0.079f, 0, 0.07f, 0.052f, 0.034f), 0.09f);
}
