using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Game.GameViewCommon;
using Xunit;

namespace Brindlemor.Tests.Game.GameViewCommon;

public sealed class MovingMaterialTests
{
    [Fact]
    public void Light_and_water_move_with_the_games_own_time()
    {
        using var stage = new Stage(TimeProvider.System, new Random(1));
        var shape = new MeshBuilder().Add(Surface.Solid, Vector3.Zero, Vector3.UnitY, Vector3.UnitX, Color.White).Build();
        var thing = stage.Scenes.Active.Add("thing");
        var part = thing.Add(new MeshPart(shape));
        thing.Add<ScrollUV>();
        stage.Scenes.Active.Add("nothing").Add<ScrollUV>();
        stage.Scenes.Active.Add("sea").Add(new Animate { Texture1Speed = new(10, 0), Distort1Speed = new(0, 20) });

        for (var i = 0; i < 4; i++) stage.Frame(0.5f);
        Assert.Equal(new Vector2(1, 1), part.Gleam!.Offset);
        Assert.Equal((new Vector2(2, 0), new Vector2(0, 4)), (stage.Water.Texture1, stage.Water.DistortionMap));
    }
}
