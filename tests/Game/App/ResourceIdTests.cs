/*
 * Checks the numeric ids that Resources gives out and the objects it makes for them. Promised
 * pairs ids with the type a caller relies on; the first test walks the distinct pairs, puts the
 * object for each into a scene, runs a frame, disposes it and asks for it again. The other tests
 * pin single ids, the choice of a picture for levels out of range, and the parts of roads and
 * buildings. Every test loads a bundle through the base class before it asks Resources for
 * anything.
 */
using Brindlemor.Engine.Drawing;
using Brindlemor.Game.Foundation.Views;
using Brindlemor.Game.GameMap.Templates;
using Brindlemor.Game.GameUi;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.Game.App;

public sealed class ResourceIdTests : ResourceFixture
{
    /// <summary>
    /// The comparison is by enum value with both ends included, so a type numbered between the two
    /// joins the tests by itself.
    /// </summary>
    private static readonly TileTypeId[] Lands = [.. Enum.GetValues<TileTypeId>().Where(t => t is >= TileTypeId.FarmingLand and <= TileTypeId.Desert)];
    /// <summary>
    /// Enum.GetValues sorts by number, so Skip(1) drops the lowest value, here and for the heroes.
    /// A member numbered below it would change which one is left out.
    /// </summary>
    private static readonly UnitTypeId[] Units = [.. Enum.GetValues<UnitTypeId>().Skip(1)];
    private static readonly HeroTypeId[] Heroes = [.. Enum.GetValues<HeroTypeId>().Skip(1)];
    private static readonly int[] Levels = [.. Enumerable.Range(1, 10)];
    /// <summary>
    /// The second argument of Range is a count, so the seeds run from 0 to 100.
    /// </summary>
    private static readonly int[] Seeds = [.. Enumerable.Range(0, 101)];

    /// <summary>Nobody may ask for these.</summary>
    private static readonly ObjectTypeId[] Unknown = [ObjectTypeId.SubtileData, ObjectTypeId.SubtileStorage];

    [Fact]
    public void Whatever_a_view_may_ask_for_is_answered_by_an_object_that_works()
    {
        Assert.Equal("", Load(Bundle()));
        var land = Stage.Scenes.Active.Add("land");
        // Faults are collected instead of ending the test, so one broken id does not hide the
        // others.
        var faults = new List<string>();
        // Some patches of a cell are bare.
        var bareGround = Lands
            .SelectMany(type => Seeds.SelectMany(seed => Enumerable.Range(0, 4).Select(group => Resources.GetTilePatchTypeId(type, group, seed))))
            .ToHashSet();
        // Distinct compares the id together with the type. Seeds that lead to the same id are
        // checked once, while an id promised under two types is checked for both.
        foreach (var (id, type) in Promised().Distinct())
        {
            // Failed assertions are exceptions too, so the catch below turns them into entries
            // with the id in front.
            try
            {
                var made = Resources.GetResource(id);
                made.ParentTransform = land;
                Assert.IsType(type, made, exactMatch: false);
                // An id that can stand for a bare patch is excused from having something to draw;
                // any other needs a Drawable at or below its root.
                Assert.True(bareGround.Contains(id) || made.RootTransform!.GetInChildren<Drawable>() != null, "nothing to see");
                Assert.Equal(id, made.TypeId);
                // One frame runs while the object hangs in the scene, so that an exception logged
                // on the way is found by the check of Log after the loop.
                Stage.Frame(0.01f);
                made.Dispose();
                // A disposed object goes back to be used again: the next request for its id has to
                // return the same instance, not an equal one.
                Assert.Same(made, Resources.GetResource(id));
            }
            catch (Exception exception)
            {
                faults.Add($"{id}: {exception.Message}");
            }
        }
        Assert.Empty(faults);
        Assert.DoesNotContain(Log, line => line.Contains("Exception"));
        // An unknown id must throw, and the message must name the id.
        Assert.Contains("999999", Assert.Throws<InvalidOperationException>(() => Resources.GetResource(999999)).Message);
    }

    /// <summary>
    /// Exact numbers are pinned, so a change in how ids are put together shows here even when an
    /// object can still be made for every new id.
    /// </summary>
    [Fact]
    public void Ids_follow_the_kind_the_seed_and_the_level()
    {
        Assert.Equal("", Load(Bundle()));
        Assert.Equal(2043, Resources.GetTileBuildingTypeId(TileBuildingId.Palace, 3, 0));
        // Level 3 ends in 3, but level 0 gives 2041 and not 2040.
        Assert.Equal(2041, Resources.GetTileBuildingTypeId(TileBuildingId.Palace, 0, 0));
        // With both flags set, one definite id still has to come out.
        Assert.Equal(301050, Resources.GetTileWorldTypeId(TileTypeId.Forest, 7, isCapital: true, isNeutralCamp: true));
        // Skip(12) leaves the seeds 12 to 100, which must all share one id for water.
        Assert.All(Seeds.Skip(12), seed => Assert.Equal(301200, Resources.GetTileWorldTypeId(TileTypeId.Water, seed, false, false)));
        Assert.Equal((101025, 101205), (Resources.GetUnitTypeId(UnitTypeId.Archer, 5, true), Resources.GetUnitTypeId(UnitTypeId.Archer, 5, false)));
        Assert.Equal(205000, Resources.GetRidgeTypeId(1, 0));
    }

    /// <summary>Levels come from servers.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(12, 10)]
    public void A_level_without_a_picture_shows_that_of_the_nearest(int level, int nearest)
    {
        Assert.Equal("", Load(Bundle()));
        // Same compares instances: level 0 must give the very picture of level 1, and level 12
        // that of level 10.
        Assert.Same(Resources.GetBuildingPreviewImage(TileBuildingId.Palace, nearest), Resources.GetBuildingPreviewImage(TileBuildingId.Palace, level));
        Assert.Same(Resources.GetRealmUpgradePreviewImage(RealmUpgradeId.Walls, nearest), Resources.GetRealmUpgradePreviewImage(RealmUpgradeId.Walls, level));
    }

    [Fact]
    public void Parts_of_a_model_are_found_switched_and_handed_back_with_it()
    {
        Assert.Equal("", Load(Bundle()));
        var land = Stage.Scenes.Active.Add("land");

        var roads = Resources.GetResource<ITileRoadsResource>(Resources.GetTileRoadsTypeId(TileTypeId.Forest, 3, 0, false));
        roads.ParentTransform = land;
        // True comes from the call that really switches a side on. The repeat for side 2 gives
        // false, and so does side 6, which adds no active part to the list checked next.
        Assert.Equal([true, false, false], [roads.SetSideEnabled(2, true), roads.SetSideEnabled(2, true), roads.SetSideEnabled(6, true)]);
        Assert.Equal(["center_road", "road_side_02"], roads.RootTransform!.Children.Where(c => c.Active).Select(c => c.Name));
        roads.Dispose();
        Assert.Same(roads, Resources.GetResource(((ITavroResource)roads).TypeId));
        // One active child remains, where two were active before the return, so a side switched on
        // by one user does not show up for the next.
        Assert.Single(roads.RootTransform.Children, c => c.Active);

        var yard = Resources.GetResource<ITileBuildingBasement>(Resources.GetTileBuildingBasementTypeId(TileTypeId.Forest, 0));
        ((ITavroResource)yard).ParentTransform = land;
        var tent = Resources.GetResource<ISubtileBuildingResource>(Resources.GetUnitTentTypeId(UnitTypeId.Archer));
        tent.ParentTransform = yard.BuildingPivot;
        Assert.Equal(0.6f, tent.RoofOffset);
        Assert.Equal((1, 2), (tent.UnitRespawn.Count, tent.UnitPosition.Count));
        ((ITavroResource)yard).Dispose();
        // Only the yard was disposed. That the tent is served again shows that disposing an object
        // also hands back what hangs below its pivot.
        Assert.Same(tent, Resources.GetResource(tent.TypeId));

        var palace = Resources.GetResource<ISubtileBuildingResource>(Resources.GetTileBuildingTypeId(TileBuildingId.Palace, 8, 0));
        palace.ParentTransform = land;
        Assert.InRange(palace.RoofOffset, 0.7f, 2);
    }

    /// <summary>
    /// Runs lazily, so the ids are worked out while the first test loops. An exception from one of
    /// the id methods is therefore raised outside the try block there and ends the test at once.
    /// </summary>
    private IEnumerable<(int Id, Type Type)> Promised()
    {
        var r = Resources;
        foreach (var seed in Seeds)
        {
            foreach (var type in Enum.GetValues<TileTypeId>())
            {
                // The realm map draws the sea as one, and a ridge has one base.
                if (type != TileTypeId.Unreachable && (type != TileTypeId.Ridge || seed == 0)) yield return Of<ITavroResource>(r.GetTileTypeId(type, seed));
                // World ids are asked for with every type and seed, including the types that the
                // condition above leaves out.
                yield return Of<ITavroResource>(r.GetTileWorldTypeId(type, seed, false, false));
            }
            yield return Of<ITavroResource>(r.GetTileCoastsTypeId(TileTypeId.Forest, seed, seed % 6));
            yield return Of<ITavroResource>(r.GetTileDecorationTypeId(TileTypeId.Forest, TileDecorationTypeId.Ruins, seed));
            foreach (var land in Lands)
            {
                // Repeats ids from the loop above, but under a narrower type, so Distinct keeps
                // both pairs.
                yield return Of<ITileBasementResource>(r.GetTileTypeId(land, seed));
                yield return Of<ITavroResource>(r.GetTileBuildingPlaceholderTypeId(land, seed, seed % 2 == 0));
                yield return Of<ITileBuildingBasement>(r.GetTileBuildingBasementTypeId(land, seed));
                // The groups 0 to 3 must match those used for bareGround, or a bare patch would be
                // reported as having nothing to see.
                for (var group = 0; group < 4; group++) yield return Of<ITavroResource>(r.GetTilePatchTypeId(land, group, seed));
            }
        }
        yield return Of<ITileBasementResource>(r.GetTileStrongholdTypeId(TileTypeId.Forest, 5));
        yield return Of<ITavroResource>(r.GetTileWorldTypeId(TileTypeId.Forest, 5, true, false));
        yield return Of<ITavroResource>(r.GetTileWorldTypeId(TileTypeId.Forest, 5, false, true));
        // Ridges are counted from 1, so the last number equals the count of shapes.
        for (var ridge = 1; ridge <= RidgeShapes.All.Count; ridge++) yield return Of<ITavroResource>(r.GetRidgeTypeId(ridge, 0));

        foreach (var level in Levels)
        {
            // No object is promised for None or Academy, so they are left out at every level.
            foreach (var building in Enum.GetValues<TileBuildingId>().Except([TileBuildingId.None, TileBuildingId.Academy]))
                yield return Of<ISubtileBuildingResource>(r.GetTileBuildingTypeId(building, level, 0));
            foreach (var unit in Units)
            {
                yield return Of<ITavroResource>(r.GetUnitTypeId(unit, level, true));
                yield return Of<ITavroResource>(r.GetUnitTypeId(unit, level, false));
            }
            // The level fills both number arguments, which gives ten pairs of equal numbers and
            // not a hundred combinations.
            yield return Of<ITileRoadsResource>(r.GetTileRoadsTypeId(TileTypeId.Forest, level, level, true));
            yield return Of<ITileRoadsResource>(r.GetTileRoadsTypeId(TileTypeId.Forest, level, level, false));
            yield return Of<ITileBordersResource>(r.GetBorderWallTypeId(level));
            // Towers are promised from level 3 on, while walls also exist for level 0, which is
            // added after the loop because Levels starts at 1.
            if (level > 2) yield return Of<ITileBordersResource>(r.GetBorderTowerTypeId(level));
        }
        yield return Of<ITileBordersResource>(r.GetBorderWallTypeId(0));
        yield return Of<ITileBordersResource>(r.GetBorderConstructionTypeId());
        yield return Of<ITileBordersResource>(r.GetWorldMapBorderTypeId());
        for (var bend = 0; bend < 4; bend++) yield return Of<ITavroResource>(r.GetWorldMapRouteTypeId(bend));

        foreach (var unit in Units)
        {
            yield return Of<ISubtileBuildingResource>(r.GetUnitTentTypeId(unit));
            yield return Of<ITavroResource>(r.GetUnitSelectionMarkTypeId(unit));
            yield return Of<GameEffectBehaviour>(r.GetBattleDustTypeId(unit));
        }
        foreach (var hero in Heroes)
        {
            yield return Of<ITavroResource>(r.GetUnitTypeId(hero, true));
            yield return Of<ITavroResource>(r.GetUnitTypeId(hero, false));
            yield return Of<ITavroResource>(r.GetUnitSelectionMarkTypeId(hero));
            yield return Of<GameEffectBehaviour>(r.GetBattleDustTypeId(hero));
        }
        // Takes in new object types by itself. One without an arm of its own in the switch needs
        // to be no more than an ITavroResource.
        foreach (var type in Enum.GetValues<ObjectTypeId>().Except(Unknown))
        {
            yield return (r.GetObjectTypeId(type), type switch
            {
                ObjectTypeId.BonusChest => typeof(IBonusChestResource),
                ObjectTypeId.TileStorage => typeof(IResourceBoxResource),
                ObjectTypeId.GarrisonFrame => typeof(IGarrisonFrameResource),
                ObjectTypeId.WorldUnit or ObjectTypeId.WorldHero => typeof(IWorldUnitResource),
                _ => typeof(ITavroResource),
            });
        }

        static (int, Type) Of<T>(int id) => (id, typeof(T));
    }
}
