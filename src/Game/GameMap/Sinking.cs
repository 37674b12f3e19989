using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>Lets a model that nobody needs any more sink into the ground before the player's eyes, and hands it back then.</summary>
public sealed class Sinking : Component, ISteps
{
    private const float Smallest = 0.01f, LastWidth = 0.6f;

    private ITavroResource? _model;
    private Vector3 _size;
    private Vector3 _ownSize;
    private float _duration;
    private float _elapsed;

    /// <param name="map">There it stays meanwhile: its cell may soon be another one.</param>
    public static void Play(ITavroResource model, SceneObject map, float seconds)
    {
        if (model.RootTransform is not { } root) return;
        root.Get<Growth>()?.IsEnabled = false;
        var sinking = root.Get<Sinking>() ?? root.Add(new Sinking());
        (sinking._model, sinking._duration, sinking._elapsed) = (model, seconds, 0);
        sinking._size = sinking._ownSize = root.Scale;
        for (var above = root.Parent; above != null && above != map; above = above.Parent) sinking._size *= above.Scale;

        var (place, rotation) = (root.WorldPosition, root.WorldRotation);
        root.Parent = map;
        (root.WorldPosition, root.WorldRotation) = (place, rotation);
        sinking.IsEnabled = true;
        sinking.Step(0);
    }

    public void Step(float seconds)
    {
        _elapsed += seconds;
        var part = 1 - MathF.Pow(MathF.Min(_elapsed / _duration, 1), 2);
        var width = float.Lerp(LastWidth, 1, part);
        Host.Scale = _size * new Vector3(width, MathF.Max(part, Smallest), width);
        if (part > 0) return;
        IsEnabled = false;
        Host.Scale = _ownSize;
        _model?.Dispose();
        _model = null;
    }
}
