using Brindlemor.Content.Models.Props;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Objects;

/// <summary>Boards that tell something. The game does not turn them, so they look to the viewer by themselves.</summary>
public static class Signs
{
    /// <summary>The sign that players set on the map: a board like an arrow on a tall post, below a flag in their colour.</summary>
    public static Shape Map() => new Shape()
        .Shadow(0, 0, 0.08f, 0.08f, 0.1f).Box(WoodShade, 0, 0, 0, 0.05f, 0.5f, 0.05f).Rock(Stone, 0.04f, 0, 0.04f, 0.09f, 0.07f, 3, 5)
        .Box(WoodLight, -0.03f, 0.3f, 0.04f, 0.34f, 0.15f, 0.035f, 1, PaperLight)
        .Sheet(WoodLight, new(0.14f, 0.27f, 0.05f), new(0.27f, 0.375f, 0.05f), new(0.14f, 0.48f, 0.05f))
        .Panel(Red, -0.03f, 0.35f, 0.062f, 0.2f, 0.05f).Add(Gear.Flag(Team, 0.32f, 0.2f), 0, 0.48f).Set(180);

    /// <summary>
    /// The board for the number of a garrison. It hangs 0.2 above the ground at the near corner and leans with the camera: no posts, no
    /// shadow.
    /// </summary>
    public static Shape Garrison() => new Shape()
        .Box(WoodShade, 0, 0, 0, 0.42f, 0.22f, 0.03f).Box(Cream, 0, 0.02f, 0.01f, 0.38f, 0.18f, 0.035f).Hip(Brick, 0, 0.21f, 0, 0.44f, 0.08f, 0.12f, 0.36f)
        .Mark("text", 0, 0.11f, 0.03f).Set(180);
}
