using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameViewCommon;

/// <summary>Lets light run over what its object shows: the eye finds what gleams.</summary>
public sealed class ScrollUV : Component, IAnimates
{
    /// <summary>As far as from one stripe to the next.</summary>
    private const double Lap = 1;

    private Gleam? _mat;

    // How far the light moves in a second.
    public float ScrollSpeed_X { get; init; } = 0.5f;
    public float ScrollSpeed_Y { get; init; } = 0.5f;

    public void Animate(float seconds) => _mat?.Offset = Stage.Time.WayOf(new Vector2(ScrollSpeed_X, ScrollSpeed_Y), Lap);

    protected override void OnFirstFrame()
    {
        if (Host.Get<Painted>() is { } renderer) _mat = renderer.Gleam ??= new Gleam();
    }
}

/// <summary>Keeps the water moving: its light, its waves and the surf. Speeds are map units in ten seconds.</summary>
public sealed class Animate : Component, IAnimates
{
    private const float Tenth = 0.1f;

    /// <summary>Each wave comes round in it, for the shader counts them in whole hundredths.</summary>
    private const double Lap = 200 * Math.PI;

    public Vector2 Texture1Speed { get; init; }
    public Vector2 Texture2Speed { get; init; }
    public Vector2 BumpMap1Speed { get; init; }
    public Vector2 BumpMap2Speed { get; init; }
    public Vector2 Distort1Speed { get; init; }

    void IAnimates.Animate(float seconds)
    {
        var (water, time) = (Stage.Water, Stage.Time);
        water.Texture1 = time.WayOf(Tenth * Texture1Speed, Lap);
        water.Texture2 = time.WayOf(Tenth * Texture2Speed, Lap);
        water.BumpMap1 = time.WayOf(Tenth * BumpMap1Speed, Lap);
        water.BumpMap2 = time.WayOf(Tenth * BumpMap2Speed, Lap);
        water.DistortionMap = time.WayOf(Tenth * Distort1Speed, Lap);
    }
}
