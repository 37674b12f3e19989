/*
 * Builds a wreck that takes no level: Beached lays the sand and loot and tilts the finished ship
 * into place. Ship adds stern, cabin, mast, sail and flag to the hull in the ship's own space,
 * where x runs from stern to bow and y 0 is the keel. Hull skins a short list of frames, so its
 * form is changed there, but the stern plate and masts have their own numbers.
 */
using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Gear;
using static Brindlemor.Content.Models.Props.Goods;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>A ship with blood-red sails, run aground on a bank of sand, its loot beside it.</summary>
internal static class PirateShip
{
    private static readonly Tone Blood = "#7A3038", Bone = "#E2D6BE";

    /// <summary>Where a frame of the hull stands along the ship, how far it reaches to each side, and how high its deck lies.</summary>
    private readonly record struct Frame(float X, float Wide, float Deck)
    {
        /// <summary>
        /// The keel is drawn in to 0.9 of the length and 0.45 of the width, which slopes the sides.
        /// With side as 1, the second frame has its keel at (-0.144, 0, 0.0945) and its rail at
        /// (-0.16, 0.24, 0.21).
        /// </summary>
        public Vector3 Keel(int side) => new(X * 0.9f, 0, Wide * 0.45f * side);
        public Vector3 Rail(int side, float up = 0) => new(X, Deck + up, Wide * side);
        public Vector3 Middle => new(X, Deck, 0);
    }

    /// <summary>
    /// The order of the matrices matters: the ship first heels about 10 degrees over its own
    /// length, then turns about 20 degrees, then sinks a little into the sand. Turned first, it
    /// would heel about another line.
    /// </summary>
    public static Shape Beached() => new Shape().Shadow(0, 0, 1, 0.5f, 0.2f, 70).Slab("#E8C98A", 0, 0, 0.04f, 1.3f, 0.018f, 0.9f, 0.24f)
        .Add(Ship(), Matrix4x4.CreateRotationX(0.18f) * Matrix4x4.CreateRotationY(0.35f) * Matrix4x4.CreateTranslation(0, -0.02f, -0.08f))
        .Add(Objects.Chest.Open(), -0.3f, 0.018f, 0.34f, -15, 0.8f).Add(Barrel(Wood), 0.36f, 0, 0.34f).Add(Barrel(Wood), 0.46f, 0, 0.24f)
        .Lathe(Gold, -0.08f, 0.018f, 0.4f, 6, (0.07f, 0), (0, 0.06f));

    /// <summary>
    /// The plate closes the open stern and repeats the first frame by hand: 0.17 is its width and
    /// 0.41 its deck plus the 0.05 of the rail. Change that frame and these corners must change
    /// too.
    /// </summary>
    private static Shape Ship() => Hull()
        .Quad(WoodShade, new(-0.41f, 0, -0.08f), new(-0.41f, 0, 0.08f), new(-0.46f, 0.41f, 0.17f), new(-0.46f, 0.41f, -0.17f))
        .Box(Wood, -0.34f, 0.28f, 0, 0.22f, 0.18f, 0.3f, 1, WoodLight)
        .Bar(WoodShade, new(0.02f, 0.1f, 0), new(0.02f, 1, 0), 0.045f).Bar(WoodShade, new(0.44f, 0.38f, 0), new(0.74f, 0.54f, 0), 0.035f, 0)
        .Add(Sail(), 0.02f, 0, 0, 30).Add(Flag(Ink, 0.14f, 0.2f), 0.02f, 0.98f);

    private static Shape Hull()
    {
        // Frames must run from stern to bow, as the winding below relies on it. The last is only
        // 0.01 wide, which closes the bow to a point.
        ReadOnlySpan<Frame> frames = [new(-0.46f, 0.17f, 0.36f), new(-0.16f, 0.21f, 0.24f), new(0.2f, 0.19f, 0.25f), new(0.52f, 0.01f, 0.42f)];
        var shape = new Shape();
        for (int i = 1; i < frames.Length; i++)
            foreach (int side in (ReadOnlySpan<int>)[1, -1])
            {
                // The far side is a mirror image, which would turn its faces inwards; swapping the
                // two frames there keeps hull and deck facing out and up.
                var (from, to) = side > 0 ? (frames[i - 1], frames[i]) : (frames[i], frames[i - 1]);
                shape.Quad(Wood, from.Keel(side), to.Keel(side), to.Rail(side), from.Rail(side))
                    .Quad(WoodLight, from.Rail(side), to.Rail(side), to.Middle, from.Middle)
                    .Sheet(Blood, from.Rail(side), to.Rail(side), to.Rail(side, 0.05f), from.Rail(side, 0.05f));
            }
        return shape;
    }

    /// <summary>
    /// The patches lie at z 0.125 and 0.13, just before the foremost 0.12 of the cloth, so that
    /// neither the cloth nor the lower patch hides them.
    /// </summary>
    private static Shape Sail() => new Shape().Bar(WoodShade, new(-0.28f, 0.9f, 0), new(0.28f, 0.9f, 0), 0.03f)
        .Sheet(Blood, new(0, 0.89f, 0.02f), new(-0.26f, 0.89f, 0.02f), new(-0.28f, 0.62f, 0.12f), new(-0.22f, 0.4f, 0.06f), new(-0.05f, 0.5f, 0.08f),
            new(0.1f, 0.38f, 0.06f), new(0.28f, 0.62f, 0.12f), new(0.26f, 0.89f, 0.02f))
        .Panel(Bone, 0, 0.62f, 0.125f, 0.12f, 0.14f).Panel(Ink, -0.028f, 0.68f, 0.13f, 0.03f, 0.04f).Panel(Ink, 0.028f, 0.68f, 0.13f, 0.03f, 0.04f);
}
