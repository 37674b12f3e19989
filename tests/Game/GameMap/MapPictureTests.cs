using Brindlemor.Benchmarks.Map;
using Brindlemor.Tests.Engine.Platform;
using Xunit;

namespace Brindlemor.Tests.Game.GameMap;

/// <summary>The realm map in a real window, kept as files to be held beside the pictures that the game was designed with.</summary>
public sealed class MapPictureTests : WindowFixture
{
    [Fact]
    public void The_map_is_drawn_near_far_turned_and_at_its_edge()
    {
        var errors = new List<string>();
        Stage.Log.Written += (_, text) => errors.Add(text);
        var map = new MapStage(Stage);
        Show("map-near", () => map.LookAt(SampleLand.Capital));
        Show("map-far", () => map.LookAt(SampleLand.FarOff, 8.75f));
        Show("map-turned", () => map.LookAt(SampleLand.Capital, 8, 45));
        Show("map-edge", () => map.LookAt(new(0, 0), 8.75f));
        Assert.DoesNotContain(errors, text => text.Contains("Exception"));

        void Show(string name, Action look)
        {
            look();
            for (var i = 0; i < 5; i++) Window.Frame(0.1f);
            SavePicture(name);
        }
    }
}
