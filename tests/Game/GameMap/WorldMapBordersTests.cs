/*
 * Checks that the border strips on the world map keep up with tile owners, user relations and the
 * cells in view. One scene object holds a SmallMap, which supplies the cells, and a
 * WorldQuiltarMapBorders initialised with it. The test changes the world or moves the cells, runs
 * a frame and reads the strips back from the scene, so each stage builds on the state left by the
 * one before.
 */
using System.Numerics;
using Brindlemor.Benchmarks.Map;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.GameMap;
using Brindlemor.Game.GameMap.Templates;
using Brindlemor.Game.GameViewCommon;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Users;
using Brindlemor.Tests.GameCommon;
using Xunit;

namespace Brindlemor.Tests.Game.GameMap;

public sealed class WorldMapBordersTests
{
    [Fact]
    public void Strips_follow_the_owners_of_cells_and_how_they_stand_to_the_player()
    {
        using var stage = new Stage(new TestClock(), new Random(1));
        var map = new MapStage(stage);
        var world = map.World;
        var root = map.Content.AddChild("WorldMap");
        var cells = root.Add(new SmallMap());
        cells.Show(world.Map);
        root.Add(new WorldQuiltarMapBorders()).Initialize(world, cells);
        // Shifting the cells by minus the capital's position brings the capital to the origin; the
        // tiles tested below count on being shown from there.
        world.Map.CalcTilePosition(SampleLand.Capital, out var x, out var y);
        cells.Offset = new Vector2(-x, -y);
        cells.UpdateView(map.Camera, releaseInvisibleTiles: true);
        stage.Frame(0.1f);

        TileId border = new(8, 10), inland = new(9, 11);
        Assert.Equal([Strip(UserRelationTypeId.Player), Strip(UserRelationTypeId.Player)], StripsOf(border));
        Assert.Empty(StripsOf(inland));

        var lost = SampleLand.Payload().TileData.Tiles[SampleLand.CellId(border)];
        lost.UserId = SampleLand.Enemy;
        world.Map.AddOrUpdate(lost, 11);
        stage.Frame(0.1f);
        Assert.Equal(Enumerable.Repeat(Strip(UserRelationTypeId.Enemy), 6), StripsOf(border));

        // Only the user's relation changes here while the tile keeps its owner, so the strips must
        // react to user updates as well as tile updates.
        world.Users.AddOrUpdate(new UserInfoData { Id = SampleLand.Enemy, Relation = UserRelationTypeId.Ally }, 12);
        stage.Frame(0.1f);
        Assert.Equal(Enumerable.Repeat(Strip(UserRelationTypeId.Ally), 6), StripsOf(border));

        // Moves the cells out of view, so that releasing them must take their strips away too.
        cells.Offset = new Vector2(100, 100);
        cells.UpdateView(map.Camera, releaseInvisibleTiles: true);
        stage.Frame(0.1f);
        Assert.Empty(StripsOf(border));

        string Strip(UserRelationTypeId owner) => map.Resources.GetBorderMaterial(owner).Name;

        // Recognises a tile's strips by place, within 0.1 of its centre and under a parent named
        // "Borders". Renaming that parent would empty every result.
        List<string> StripsOf(TileId position)
        {
            var middle = TavroTileHelpers.CalcTilePosition3d(world.Map[position]);
            return [.. root.GetAllInChildren<GameBordersBehaviour>()
                .Where(strip => strip.Host.Parent!.Name == "Borders" && Vector3.Distance(strip.Position, middle) < 0.1f)
                .Select(strip => strip.Host.Get<MeshPart>()!.Material.Name)];
        }
    }

    /// <summary>A map whose cells show nothing.</summary>
    private sealed class SmallMap : QuiltarMapView<IQuiltarWorldTileView>, IQuiltarWorldMapView
    {
        public void Show(TileMap map) => Initialize(map);

        protected override GameView CreateView(SceneObject scenode) => scenode.Add(new SmallCell());
    }

    private sealed class SmallCell : QuiltarView, IQuiltarWorldTileView
    {
        public override void SetSelection(bool value)
        {
        }
    }
}
