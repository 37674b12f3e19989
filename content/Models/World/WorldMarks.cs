using Brindlemor.Content.Models.Marks;
using Brindlemor.Content.Models.Objects;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.World;

/// <summary>What lies on the cells of the world map. Armies, signs and chests look to the viewer by themselves.</summary>
public static class WorldMarks
{
    public static Shape Selection() => Frames.Frame(Gold, GoldShade, 0.84f, 0.98f, 0.07f);

    public static Shape Sign() => Signs.Map().Set(30, 1.9f);

    public static Shape Treasure() => new Shape().Add(Chest.Closed(), turn: 45, scale: 2.4f);

    /// <summary>
    /// A piece of a route: 0 starts in the middle, 1 to 3 pass through, 3 straight on. There is a dot at every quarter of the way from cell
    /// to cell, so it looks the same from both ends.
    /// </summary>
    public static Shape Route(int turn)
    {
        var half = new Shape().Add(Dot(0.09f), 0, 0, 0.433f).Add(Dot(0.09f), 0, 0, 0.866f);
        var shape = new Shape().Add(half, turn: -120);
        return turn == 0 ? shape : shape.Add(half, turn: -120 - 60 * turn).Add(Dot(0.14f));
    }

    private static Shape Dot(float radius) => new Shape().Prism(Plum, 0, 0.01f, 0, radius + 0.025f, 0.01f).Prism(Team, 0, 0.02f, 0, radius, 0.04f);

    /// <summary>An army: two swords below a round shield in the owner's colour, with room for his emblem.</summary>
    public static Shape Army() => Token(Sword().Set(45).Add(Sword(), turn: -45), Steel);

    /// <summary>An army with a hero has a crown and a golden rim.</summary>
    public static Shape Hero() => Token(Crown(), Gold);

    private static Shape Token(Shape behind, Tone rim) => new Shape().Spot(0, 0, 0.85f, 120, 0.02f).Add(behind, 0, 0.03f)
        .Prism(Plum, 0, 0.04f, 0, 0.56f, 0.04f, 12).Prism(rim, 0, 0.08f, 0, 0.52f, 0.03f, 12)
        .Hang("colour", new Shape().Prism(Team, 0, 0.11f, 0, 0.44f, 0.02f, 12))
        .Mark("emblem", 0, 0.14f).Hang("garrison", Tower(), 0.44f, 0.14f, 0.36f).Set(180);

    private static Shape Sword() => new Shape().Box(SteelLight, 0, 0, -0.58f, 0.13f, 0.03f, 0.62f).Box(GoldShade, 0, 0.01f, 0.54f, 0.34f, 0.03f, 0.08f)
        .Box(WoodShade, 0, 0, 0.66f, 0.1f, 0.03f, 0.2f);

    private static Shape Crown()
    {
        var shape = new Shape().Box(GoldShade, 0, 0, -0.52f, 0.62f, 0.04f, 0.2f);
        foreach (float x in (ReadOnlySpan<float>)[-0.22f, 0, 0.22f])
            shape.Plate(Gold, new(x - 0.12f, 0.04f, -0.58f), new(x + 0.12f, 0.04f, -0.58f), new(x * 1.25f, 0.04f, x == 0 ? -0.92f : -0.84f))
                .Prism(Red, x * 1.25f, 0.03f, x == 0 ? -0.92f : -0.84f, 0.05f, 0.03f);
        return shape;
    }

    /// <summary>The small tower of an army that guards its cell.</summary>
    private static Shape Tower()
    {
        var shape = new Shape().Prism(Plum, 0, 0, 0, 0.24f, 0.02f, 8).Box(StoneLight, 0, 0.02f, 0.03f, 0.2f, 0.03f, 0.22f)
            .Box(Stone, 0, 0.02f, -0.07f, 0.28f, 0.04f, 0.07f).Box(Plum, 0, 0.05f, 0.09f, 0.07f, 0.01f, 0.1f);
        foreach (int x in (ReadOnlySpan<int>)[-1, 0, 1]) shape.Box(Stone, x * 0.11f, 0.02f, -0.13f, 0.06f, 0.04f, 0.06f);
        return shape;
    }
}
