/*
 * Gives each kind of land the shapes that stand on it: wild, on a plot, and in patches that are
 * either wild or in use. A kind holds functions, not finished shapes; each starts from a new empty
 * shape and adds pieces to it, such as those of Plants and Rocks. Felling and Digging each make
 * three such functions, and two lands share each of them with other pieces or tones. Static fields
 * are filled from top to bottom, so the order here counts: Jungle reads Forest, Desert reads
 * Mountains, and All reads the seven lands.
 */
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Land.Fields;
using static Brindlemor.Content.Models.Land.Plants;
using static Brindlemor.Content.Models.Land.Rocks;

namespace Brindlemor.Content.Models.Land;

/// <summary>
/// The seven kinds of land that a realm can own. Meadows stay plain, so that buildings and armies are seen. Large peaks look to a
/// corner of the cell, not to an edge: there they may cross into the next cells without standing in the way, and so they run on.
/// </summary>
public static class Lands
{
    /// <summary>
    /// The middle of a cell's side lies at z 0.866, and patches place their pieces near it. Apart
    /// from clover, what is added at a given x keeps its middle at least 0.24 to the left or right,
    /// while the road in Roads reaches to about 0.16. The three clovers have heights of 0, 0.0005
    /// and 0.001, so that none lies level with another where they overlap. The second used patch
    /// keeps the first one's crops in its bed at -1; Hills and Swamp do the same.
    /// </summary>
    public static readonly LandKind FarmingLand = new("farming_land", 0, "#B7CE69", "#C6BE74")
    {
        Wild = () => Here.Add(Clover(2, 0.001f), -0.2f, 0, -0.1f),
        WildPatches =
        [
            () => Here,
            () => Here.Add(Linden(1), 0.31f, 0, 0.65f),
            () => Here.Add(Flowers("#FFF8EA"), -0.3f, 0, 0.7f),
            () => Here,
            () => Here.Add(Clover(1), 0.2f, 0, 0.6f).WithinCell(),
            () => Here.Add(Bush(2), -0.36f, 0, 0.78f).Add(Flowers("#FFD25E", 1), 0.3f, 0, 0.66f),
            () => Here,
            () => Here.Add(Clover(4, 0.0005f), -0.15f, 0, 0.62f, 90).WithinCell(),
            Flock,
            () => Here,
            () => Here.Add(Flowers("#FF9D78", 2), 0.28f, 0, 0.72f),
        ],
        UsedPatches =
        [
            () => Bed(1, Soil, Furrow, YoungCorn, Furrow).Add(Flowers("#FFD25E", 1), -0.3f, 0, 0.7f),
            () => Bed(1, Soil, GreenCorn, YoungCorn, GreenCorn).Add(Bed(-1, Soil, Furrow, YoungCorn, Furrow)),
            () => Bed(1, Soil, Corn, RipeCorn, Corn).Add(Bed(-1, Soil, RipeCorn, Corn, RipeCorn)),
        ],
    };

    /// <summary>
    /// The last two numbers of Add are turn and scale, so Oak(2) with 150 and 1.2 stands turned and
    /// a fifth larger. Plot hands its variant on as the seed, which turns the stump by 40 degrees a
    /// step and reshapes the bush. Felling gets Oak itself, not a finished tree, and calls it with
    /// seeds of its own: two oaks stand in the first patch, one in the second, none in the third.
    /// </summary>
    public static readonly LandKind Forest = new("forest", 1, "#82A654", "#A3A35E")
    {
        Wild = () => Here.Add(Oak(1), 0.34f, 0, 0.22f).Add(Oak(2), 0.02f, 0, 0.42f, 60).Add(Oak(0), -0.34f, 0, 0.26f, 100, 0.95f)
            .Add(Fir(1), -0.42f, 0, -0.08f).Add(Fir(0), -0.26f, 0, -0.34f).Add(Fir(2), 0.04f, 0, -0.44f).Add(Oak(0), 0.36f, 0, -0.28f, 30),
        Plot = variant => Here.Add(Stump(variant), 0.02f, 0, 0.4f).Add(Bush(variant), -0.42f, 0, -0.1f),
        WildPatches =
        [
            () => Here.Add(Oak(0), 0.33f, 0, 0.74f, 0, 1.2f).Add(Oak(2), -0.33f, 0, 0.74f, 150, 1.2f),
            () => Here.Add(Fir(0), 0.27f, 0, 0.62f).Add(Fir(1), 0.42f, 0, 0.80f, 40).Add(Fir(2), -0.25f, 0, 0.78f, 80, 1.1f)
                .Add(Fir(1), -0.42f, 0, 0.84f, 10, 0.9f),
            () => Here.Add(Oak(1), 0.32f, 0, 0.72f, 50, 1.25f).Add(Poplar(1), -0.26f, 0, 0.64f).Add(Fir(0), -0.38f, 0, 0.82f, 90, 1.1f),
        ],
        UsedPatches = Felling(Oak, "#B98452"),
    };

    /// <summary>
    /// Plot is the same function as that of Forest, so a change there shows here too. Forest must
    /// stay above this field: read any earlier it would still be null, and the class would fail to
    /// load.
    /// </summary>
    public static readonly LandKind Jungle = new("jungle", 2, "#659F60", "#8F9A62")
    {
        Wild = () => Here.Add(Giant(2), 0.38f, 0, 0.14f).Add(Palm(0), 0.04f, 0, 0.42f, 120).Add(Giant(0), -0.32f, 0, -0.28f, 60).Add(Palm(2), 0.22f, 0, -0.40f)
            .Add(Bush(1), -0.38f, 0, 0.2f, 0, 1.3f),
        Plot = Forest.Plot,
        WildPatches =
        [
            () => Here.Add(Giant(0), -0.36f, 0, 0.78f, 40).Add(Bush(0), 0.30f, 0, 0.70f, 0, 1.3f),
            () => Here.Add(Giant(1), 0.34f, 0, 0.74f).Add(Palm(0), -0.30f, 0, 0.66f, 200),
            () => Here.Add(Palm(1), 0.30f, 0, 0.68f, 30).Add(Palm(2), 0.40f, 0, 0.84f, 160).Add(Bush(1), -0.34f, 0, 0.74f, 0, 1.3f),
        ],
        UsedPatches = Felling(Palm, "#A8714A"),
    };

    /// <summary>
    /// WithinBorders bends all that the shape holds so far, so it comes after the hills are in
    /// place, where their corners are measured from the middle of the cell, and before the poplar,
    /// which would otherwise be bent as well. The poplar's foot is raised by 0.11 because it stands
    /// on the slope of the second hill, which is 0.15 high.
    /// </summary>
    public static readonly LandKind Hills = new("hills", 3, "#BDC96F", "#C6BE74")
    {
        Wild = () => Here.Add(Hill(0, 0.60f, 0.21f), 0.42f).Add(Hill(2, 0.52f, 0.15f), -0.21f, 0, -0.36f, 40).WithinBorders()
            .Add(Poplar(2), -0.3f, 0.11f, -0.46f),
        WildPatches =
        [
            () => Here.Add(Hill(0, 0.34f, 0.09f), 0.31f, 0, 0.58f, 60).WithinBorders(),
            () => Here.Add(Poplar(0), -0.34f, 0, 0.76f),
            () => Here.Add(Stones(1), 0.36f, 0, 0.76f, 0, 0.9f),
            () => Here,
            () => Here,
        ],
        UsedPatches =
        [
            () => Bed(1, Terrace, YoungVine, YoungVine).Add(Stones(1), -0.33f, 0, 0.74f, 0, 0.8f),
            () => Bed(1, Terrace, Vine, YoungVine, Vine).Add(Bed(-1, Terrace, YoungVine, YoungVine)),
            () => Bed(1, Terrace, Grapes, Vine, Grapes).Add(Bed(-1, Terrace, Vine, Grapes, Vine)),
        ],
    };

    /// <summary>
    /// The first peak is the only one here above 0.7, the height from which Peak gives a cap of
    /// snow. It stands at x 0.48 with a radius of 0.58 and so reaches about 1.06, just past the
    /// corner of the cell, which lies 1 from the middle.
    /// </summary>
    public static readonly LandKind Mountains = new("mountains", 4, "#C3B6A5", "#B3A595")
    {
        Wild = () => Here.Add(Peak(1, 0.58f, 0.96f), 0.48f).Add(Peak(2, 0.46f, 0.60f), -0.24f, 0, -0.42f, 50).Add(Peak(0, 0.30f, 0.30f), -0.24f, 0, 0.44f),
        Plot = variant => Here.Add(Stones(variant), -0.42f, 0, 0.1f, 0, 0.8f),
        WildPatches =
        [
            () => Here.Add(Peak(0, 0.30f, 0.26f), 0.36f, 0, 0.74f),
            () => Here.Add(Fir(1), 0.36f, 0, 0.76f),
            () => Here.Add(Stones(2), -0.34f, 0, 0.74f),
            () => Here.Add(Peak(1, 0.32f, 0.42f), -0.38f, 0, 0.76f),
            () => Here,
        ],
        UsedPatches = Digging("#B7ABA1", "#F08A3C"),
    };

    /// <summary>
    /// The pool, the dead tree and the reeds of the wild cell stand well apart, since a pool is
    /// flat and would be hidden or pierced by what stands in it.
    /// </summary>
    public static readonly LandKind Swamp = new("swamp", 5, "#98A168", "#8B8A5C")
    {
        Wild = () => Here.Add(Pool(0), 0.3f, 0, 0.12f).Add(DeadTree(0), -0.36f, 0, 0.1f).Add(Reeds(2), 0.02f, 0, -0.38f),
        WildPatches =
        [
            () => Here.Add(Reeds(0), -0.30f, 0, 0.68f),
            () => Here.Add(Reeds(1), 0.32f, 0, 0.74f),
            () => Here.Add(DeadTree(2), -0.34f, 0, 0.74f, 70),
            () => Here.Add(Pool(1), 0.34f, 0, 0.74f, 0, 0.8f),
            () => Here,
        ],
        UsedPatches =
        [
            () => Bed(1, Peat, Herbs, Herbs).Add(Reeds(1), -0.32f, 0, 0.74f),
            () => Bed(1, Peat, CutReeds, Herbs, CutReeds).Add(Bed(-1, Peat, Herbs, Herbs)),
            () => Bed(1, Peat, Berries, Herbs, Berries).Add(Bed(-1, Peat, CutReeds, Berries, CutReeds)),
        ],
    };

    /// <summary>
    /// Plot comes from Mountains, which must therefore stay above this field, as Forest must above
    /// Jungle. Digging is shared too, with a rock in the tone of sand.
    /// </summary>
    public static readonly LandKind Desert = new("desert", 6, "#F1D496", "#E2C07F")
    {
        Wild = () => Here.Add(Dune(0), 0.26f, 0, 0.2f, 15).Add(Dune(2), -0.3f, 0, -0.24f, 30),
        Plot = Mountains.Plot,
        WildPatches =
        [
            () => Here,
            () => Here.Add(Cactus(1), 0.34f, 0, 0.74f, 40),
            () => Here.Add(Dune(1), 0.32f, 0, 0.64f, 20, 0.7f),
            () => Here.Add(Stones(0), -0.34f, 0, 0.72f, 0, 0.9f),
            () => Here,
        ],
        UsedPatches = Digging("#E3B777", Palette.GoldLight),
    };

    /// <summary>Land that nobody can own, and land that nobody has seen.</summary>
    public static readonly LandKind Ridge = new("ridge", -1, "#A9B56A", "#A9B56A"), Undefined = new("undefined", -1, "#C9CDB4", "#C9CDB4");

    /// <summary>
    /// The place in this list equals the number each land was given, 0 to 6, so a new land needs
    /// both to agree. The list copies the fields as they are at this moment: a land declared
    /// further down would go in as null. Ridge and Undefined have -1 and stay out.
    /// </summary>
    public static readonly IReadOnlyList<LandKind> All = [FarmingLand, Forest, Jungle, Hills, Mountains, Swamp, Desert];

    /// <summary>
    /// Makes a new shape at each read. Add changes the shape it is called on, so a shared one would
    /// gather the pieces of every land. By itself it stands for a patch with nothing on it.
    /// </summary>
    private static Shape Here => new();

    /// <summary>A wood that gives way to stumps, logs and saplings.</summary>
    private static Func<Shape>[] Felling(Func<int, Shape> tree, Tone bark) =>
    [
        () => Here.Add(tree(0), 0.36f, 0, 0.78f).Add(tree(1), -0.38f, 0, 0.82f, 90).Add(Stump(0), -0.25f, 0, 0.64f),
        () => Here.Add(tree(2), 0.38f, 0, 0.80f).Add(Stump(1), 0.25f, 0, 0.63f).Add(Logs(bark, 3), -0.32f, 0, 0.72f, 10),
        () => Here.Add(Logs(bark, 5), 0.32f, 0, 0.72f, -10).Add(Logs(bark, 2), -0.36f, 0, 0.80f, 15).Add(Stump(2), -0.24f, 0, 0.62f),
    ];

    /// <summary>Rocks that show more and more ore, then carts full of it.</summary>
    private static Func<Shape>[] Digging(Tone rock, Tone ore) =>
    [
        () => Here.Add(Vein(rock, ore, 1, 0.12f), 0.34f, 0, 0.75f),
        () => Here.Add(Vein(rock, ore, 1, 0.14f), 0.34f, 0, 0.76f).Add(Vein(rock, ore, 4, 0.10f), -0.33f, 0, 0.72f, 40),
        () => Here.Add(Vein(rock, ore, 1, 0.17f), 0.36f, 0, 0.78f).Add(Load(ore), -0.30f, 0, 0.70f, 20).Add(Vein(rock, ore, 4, 0.10f), -0.42f, 0, 0.84f, 40),
    ];
}
