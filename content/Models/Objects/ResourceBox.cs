using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Objects;

/// <summary>
/// The box above a building with goods to collect: full and open, or shut while the storage has no room for them. It hangs 0.2 above the
/// roof, so it casts no shadow, and it looks to the viewer by itself.
/// </summary>
public static class ResourceBox
{
    public static Shape Of() => new Shape().Hang("IntractableBox", Full()).Hang("NotIntractableBox", Shut()).Move(
        new Clip("idle", 1.8f).Lift("IntractableBox", (0, 0), (0.5f, 0.035f), (1, 0)),
        new Clip("open", 0.7f).Lift("IntractableBox", (0, 0), (0.4f, 0.12f), (1, 0.05f))
            .Size("IntractableBox", (0, 1), (0.2f, 0.88f), (0.5f, 1.25f), (1, 0.05f)),
        new Clip("close", 0.1f).Size("IntractableBox", (0, 0.05f), (1, 0.05f)));

    /// <summary>Wood, stone and gold look out: whatever the building makes.</summary>
    private static Shape Full() => Box(Plum)
        .Lathe(WoodLight, -0.07f, 0.12f, 0.03f, 5, (0.07f, 0), (0.06f, 0.055f), (0, 0.09f))
        .Lathe(StoneLight, 0.07f, 0.12f, 0.03f, 5, (0.07f, 0), (0.06f, 0.05f), (0, 0.08f))
        .Lathe(GoldLight, 0, 0.12f, -0.04f, 5, (0.07f, 0), (0.06f, 0.09f), (0, 0.15f)).Set(180);

    private static Shape Shut() => Box(Wood).Box(Wood, 0, 0.14f, 0, 0.31f, 0.04f, 0.25f, 0.92f).Set(180);

    private static Shape Box(Tone inside) => new Shape().Box(WoodLight, 0, 0, 0, 0.26f, 0.14f, 0.2f, 1.1f, inside)
        .Pair(new Shape().Box(Gold, 0, 0, 0, 0.04f, 0.146f, 0.215f, 1.1f), 0.09f);
}
