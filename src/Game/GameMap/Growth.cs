using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>Lets a model that comes before the player's eyes grow out of the ground.</summary>
public sealed class Growth : Component, ISteps
{
    private const float Smallest = 0.01f;

    /// <summary>It begins flat, and nearly as wide as it will be.</summary>
    private const float FirstWidth = 0.6f;

    private Vector3 _size = Vector3.One;
    private float _duration;
    private float _elapsed;

    public static void Play(SceneObject? model, float seconds)
    {
        if (model == null) return;
        var growth = model.Get<Growth>() ?? model.Add(new Growth());
        // One that is still growing has not yet its own size.
        growth.IsEnabled = false;
        growth._size = model.Scale;
        (growth._duration, growth._elapsed) = (seconds, 0);
        growth.IsEnabled = true;
        growth.Step(0);
    }

    /// <summary>How many times as high as now the model will be once it has grown.</summary>
    public static float TimesHigher(SceneObject model) => model.Get<Growth>() is { IsEnabled: true } growth ? growth._size.Y / model.Scale.Y : 1;

    public void Step(float seconds)
    {
        _elapsed += seconds;
        if (_elapsed >= _duration)
        {
            IsEnabled = false;
            return;
        }
        var part = MathF.Max(Smallest, Curve.Overshoot.Evaluate(_elapsed / _duration));
        var width = float.Lerp(FirstWidth, 1, part);
        Host.Scale = _size * new Vector3(width, part, width);
    }

    // Models are used again, and then they are as large as ever.
    protected override void OnDisabled()
    {
        if (_duration > 0) Host.Scale = _size;
        _duration = 0;
    }
}
