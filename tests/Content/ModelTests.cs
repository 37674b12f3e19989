/*
 * Builds models of the library by name, writes them as GLB, reads them back with SharpGLTF and
 * checks what the written file holds. Load makes that round trip, and Corners flattens the parsed
 * nodes into world positions with x negated, so budgets, directions and ridge heights are all
 * measured on the same stream of points. The first theory takes a regular expression over the
 * library's names, the second an exact name with an optional node name. The ridge test goes by
 * number and compares each model with the cells that the map code gives for its shape.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Brindlemor.Content.Models;
using Brindlemor.GameCommon.Map;
using SharpGLTF.Schema2;
using Xunit;

namespace Brindlemor.Tests.Content;

public class ModelTests
{
    /// <summary>The models of a family, the most triangles that one of them may have, and the parts and clips that the game asks for.</summary>
    [Theory]
    [InlineData("ground_capital", 300, "pivot")]
    [InlineData("ground_(?!capital|undefined|water).*", 45, "pivot")]
    [InlineData("ground_(undefined|water)_1", 45)]
    [InlineData("water", 72)]
    [InlineData(@"coast_\d", 135)]
    [InlineData(@"ridge_\d+", 1000)]
    [InlineData(@"ruin_\d", 210)]
    [InlineData("road_.*", 115, "center_road road_side_01 road_side_02 road_side_03 road_side_04 road_side_05 road_side_06")]
    [InlineData("foundation_.*", 10, "pivot")]
    [InlineData("plot_.*", 65)]
    [InlineData("wild_.*", 150)]
    [InlineData(@"patch_.*_0_\d+", 60)]
    [InlineData("patch_.*_[123]_1", 160)]
    [InlineData(@"wall_(\d+|capture)", 110, "colour")]
    [InlineData(@"tower_\d+", 40, "colour")]
    [InlineData("building_.*", 660, "respawn point_units_1 point_units_2 point_units_3 point_units_4")]
    [InlineData("building_farm_9", 660, "sails_1", "idle")]
    [InlineData("building_sawmill_9", 660, "spin_1 spin_2 spin_3", "idle")]
    [InlineData("figure_.*", 340, "body torso head arm_left arm_right", "idle walk fight capturre death victory rear marge")]
    [InlineData("soldier_.*", 340, "body torso head arm_left arm_right", "idle walk run attack")]
    [InlineData("tent_.*", 165, "respawn point_units_1 point_units_2")]
    [InlineData("bonus_chest", 170, "lid volume", "idle open AlmostOpened Opened")]
    [InlineData("resource_box", 120, "IntractableBox NotIntractableBox", "idle open close")]
    [InlineData("garrison_board", 30, "text")]
    [InlineData("dust_.*", 320, "puff_1", "idle")]
    [InlineData("world_.*", 370)]
    [InlineData("world_army", 260, "colour emblem garrison")]
    [InlineData("battle_strike_.*", 60, "burst", "strike")]
    public void A_family_keeps_its_budget_and_has_its_parts_and_clips(string family, int triangles, string parts = "", string clips = "")
    {
        // The pattern has to match the whole name, so "water" does not take a name that merely
        // contains it. A model can fall under several rows and must satisfy each: building_farm_9
        // is also held to the row "building_.*".
        string[] models = [.. ModelLibrary.All.Select(model => model.Name).Where(name => Regex.IsMatch(name, $"^({family})$"))];
        // Assert.All passes on an empty array, so without this a renamed family would go
        // unchecked.
        Assert.NotEmpty(models);
        Assert.All(models, name =>
        {
            var model = Load(name);
            // This counts position entries, not indices, and so relies on triangles that share no
            // corners. The division rounds down: 137 corners count as 45 triangles.
            Assert.InRange(Corners(model).Count() / 3, 0, triangles);
            // Except leaves the names that were asked for and not found, while further nodes in
            // the model do no harm. An empty list splits into nothing and passes.
            Assert.Empty(parts.Split(' ', StringSplitOptions.RemoveEmptyEntries).Except(model.LogicalNodes.Select(node => node.Name)));
            Assert.Empty(clips.Split(' ', StringSplitOptions.RemoveEmptyEntries).Except(model.LogicalAnimations.Select(clip => clip.Name)));
        });
    }

    /// <summary>Where a piece lies as the game sees it: degrees from +z towards +x.</summary>
    [Theory]
    [InlineData("coast_1", "", 0)]
    [InlineData("patch_farming_land_3_1", "", 0)]
    [InlineData("road_3", "road_side_04", 0)]
    [InlineData("road_3", "road_side_03", 60)]
    [InlineData("road_3", "road_side_02", 120)]
    [InlineData("road_3", "road_side_01", 180)]
    [InlineData("road_3", "road_side_06", 240)]
    [InlineData("road_3", "road_side_05", 300)]
    [InlineData("wall_6", "", -60)]
    [InlineData("wall_capture", "", -60)]
    [InlineData("wall_scaffold", "", -60)]
    [InlineData("world_border", "", -60)]
    [InlineData("range_outer", "", 30)]
    [InlineData("range_inner", "", 30)]
    [InlineData("world_route_0", "", 120)]
    [InlineData("world_route_1", "", 150)]
    [InlineData("world_route_2", "", 180)]
    [InlineData("figure_cavalry_1", "horse_head", 0)]
    public void Pieces_lie_on_the_side_that_the_game_takes_them_for(string name, string part, float yaw)
    {
        // The sum serves as well as the mean, because only its direction is used and Atan2 does
        // not depend on length. An empty part takes the corners of all nodes that have a mesh.
        var middle = Corners(Load(name), part).Aggregate(Vector3.Zero, (sum, corner) => sum + corner);
        // With x as the first argument the angle starts at +z: a sum of (1, 0, 0) gives 90 and (0,
        // 0, -1) gives 180.
        double turn = Math.Atan2(middle.X, middle.Z) * 180 / Math.PI;
        // IEEERemainder brings the difference into -180 to 180, so that equal directions compare
        // as equal: a piece at 240 is measured as -120, and -360 becomes 0.
        Assert.InRange(Math.Abs(Math.IEEERemainder(turn - yaw, 360)), 0, 12);
    }

    [Fact]
    public void A_ridge_stands_on_all_of_its_cells()
    {
        var pivot = new TileId(10, 10);
        // Models are numbered from 1 and shapes from 0, so ridge_1 is held against All[0].
        for (int id = 1; id <= RidgeShapes.All.Count; id++)
        {
            // Only high corners count, so a flat foot that reaches into a cell does not pass for a
            // mountain there.
            var peaks = Corners(Load($"ridge_{id}")).Where(corner => corner.Y > 0.4f).ToList();
            Assert.All(RidgeShapes.All[id - 1], way =>
            {
                TileHelpers.GetTilePosition2d(way.Aggregate(pivot, TileHelpers.GetTileNeighborId), pivot, out float x, out float y);
                // Cells lie turned by 30 degrees on the map, and so do the models on them.
                var middle = Vector3.Transform(new Vector3(x, 0, y), Matrix4x4.CreateRotationY(-MathF.PI / 6));
                // One high corner within 0.3 of the cell's middle is enough. The distance is taken
                // on the ground plane, without the height.
                Assert.Contains(peaks, peak => Vector2.Distance(new(peak.X, peak.Z), new(middle.X, middle.Z)) < 0.3f);
            });
        }
    }

    private static ModelRoot Load(string name) => ModelRoot.ParseGLB(ModelLibrary.All.First(model => model.Name == name).ToGlb());

    /// <summary>All corners at rest, in the game's space, where x points the other way.</summary>
    private static IEnumerable<Vector3> Corners(ModelRoot model, string part = "") =>
        from node in model.LogicalNodes
        where node.Mesh != null && (part.Length == 0 || node.Name == part)
        from primitive in node.Mesh.Primitives
        from corner in primitive.GetVertexAccessor("POSITION").AsVector3Array()
        let place = Vector3.Transform(corner, node.WorldMatrix)
        select place with { X = -place.X };
}
