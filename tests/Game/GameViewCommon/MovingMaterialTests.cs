/*
 * Checks that ScrollUV and Animate shift the gleam and the water by the time the stage's frames
 * pass, and stay precise after very long runs.
 */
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
        // An object without a mesh has nothing to scroll, and must not fail the frames below.
        stage.Scenes.Active.Add("nothing").Add<ScrollUV>();
        stage.Scenes.Active.Add("sea").Add(new Animate { Texture1Speed = new(10, 0), Distort1Speed = new(0, 20) });

        for (var i = 0; i < 3; i++) stage.Frame(0.5f);
        // After 1.5 seconds the gleam has moved 0.5 a second, and the water a tenth of its set
        // speed: 10 × 1.5 / 10 = 1.5.
        Assert.Equal(new Vector2(0.75f, 0.75f), part.Gleam!.Offset);
        Assert.Equal((new Vector2(1.5f, 0), new Vector2(0, 3)), (stage.Water.Texture1, stage.Water.DistortionMap));

        // They still do so smoothly when the game has run for a month.
        stage.Frame(30 * 86400);
        // A float near 1.3 million, the gleam's unwrapped offset by now, moves in steps of 0.125
        // and would swallow the 0.005 expected next.
        var (light, water) = (part.Gleam.Offset.X, stage.Water.Texture1.X);
        stage.Frame(0.01f);
        Assert.Equal((0.005f, 0.01f), (part.Gleam.Offset.X - light, stage.Water.Texture1.X - water), (a, b) =>
            MathF.Abs(a.Item1 - b.Item1) < 1e-4f && MathF.Abs(a.Item2 - b.Item2) < 1e-4f);
    }
}
