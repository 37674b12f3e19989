using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Xunit;

namespace Brindlemor.Tests.Engine.Drawing;

public sealed class HitboxTests
{
    [Fact]
    public void A_ray_finds_the_nearest_box_of_its_layer()
    {
        using var stage = new Stage(TimeProvider.System, new Random(1));
        var (far, near) = (Box(20), Box(10));
        Box(5).Host.Layer = Layer.Tile;
        var ray = new Ray(new Vector3(0, 0.2f, 0), Vector3.UnitZ);
        var hit = Hitbox.Pick(stage, ray, 100, Layer.MapObject)!.Value;
        Assert.Equal(near.Host, hit.Object);
        // Turned by 45 degrees and twice as large, the box shows an edge.
        Assert.Equal(10 - MathF.Sqrt(2), hit.Distance, 1e-4f);
        Assert.Equal(hit.Distance, hit.Point.Z, 1e-4f);

        near.IsEnabled = false;
        Assert.Equal(far.Host, Hitbox.Pick(stage, ray, 100, Layer.MapObject)?.Object);
        Assert.Null(Hitbox.Pick(stage, ray, 15, Layer.MapObject));
        Assert.Null(Hitbox.Pick(stage, ray with { Direction = -Vector3.UnitZ }, 100, Layer.MapObject));

        Hitbox Box(float z)
        {
            var host = stage.Scenes.Active.Add();
            host.Layer = Layer.MapObject;
            host.Position = new Vector3(0, 0, z);
            host.Rotation = Turn.Yaw(45);
            host.Scale = new Vector3(2);
            return host.Add(new Hitbox(new Box(new Vector3(-0.5f), new Vector3(0.5f))));
        }
    }
}
