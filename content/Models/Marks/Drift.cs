using System.Numerics;
using Brindlemor.Content.Models.Shapes;

namespace Brindlemor.Content.Models.Marks;

/// <summary>What is in the air: one shred of mist, one leaf.</summary>
public static class Drift
{
    /// <summary>A flat cloud, longer than wide, that fades to its rim.</summary>
    public static Shape Mist()
    {
        const int corners = 9;
        Tone full = new(255, 250, 236, 84), none = full with { A = 0 };
        Vector3 At(int i) => Shape.Round((float)i / corners, 0.7f + 0.3f * Shape.Noise(i % corners, 5)) * new Vector3(1, 1, 0.5f);
        var shape = new Shape();
        for (int i = 0; i < corners; i++) shape.Glow((Vector3.Zero, full), (At(i), none), (At(i + 1), none));
        return shape;
    }

    public static Shape Leaf() => new Shape().Sheet("#E9A23B", new(0, 0, -0.03f), new(0.018f, 0.01f, 0), new(0, 0.004f, 0.035f), new(-0.018f, 0.012f, 0));
}
