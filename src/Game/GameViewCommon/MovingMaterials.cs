using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameViewCommon;

/// <summary>Lets light run over what its object shows: the eye finds what gleams.</summary>
public sealed class ScrollUV : Component, IAnimates
{
    private Gleam? _mat;

    // How far the light moves in a second.
    public float ScrollSpeed_X { get; init; } = 0.5f;
    public float ScrollSpeed_Y { get; init; } = 0.5f;

    public void Animate(float seconds) => _mat?.Offset = (float)Stage.Time.Now * new Vector2(ScrollSpeed_X, ScrollSpeed_Y);

    protected override void OnFirstFrame()
    {
        if (Host.Get<Painted>() is { } renderer) _mat = renderer.Gleam ??= new Gleam();
    }
}

/// <summary>Keeps the water moving: its light, its waves and the surf. Speeds are map units in ten seconds.</summary>
public sealed class Animate : Component, IAnimates
{
    private const float Tenth = 0.1f;

    public Vector2 Texture1Speed { get; init; }
    public Vector2 Texture2Speed { get; init; }
    public Vector2 BumpMap1Speed { get; init; }
    public Vector2 BumpMap2Speed { get; init; }
    public Vector2 Distort1Speed { get; init; }

    void IAnimates.Animate(float seconds)
    {
        var (water, tenths) = (Stage.Water, (float)Stage.Time.Now * Tenth);
        water.Texture1 = tenths * Texture1Speed;
        water.Texture2 = tenths * Texture2Speed;
        water.BumpMap1 = tenths * BumpMap1Speed;
        water.BumpMap2 = tenths * BumpMap2Speed;
        water.DistortionMap = tenths * Distort1Speed;
    }
}
