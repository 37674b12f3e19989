namespace Brindlemor.Game.GameControllers;

/// <summary>A notch of the wheel is a large step. The camera takes it smoothly: quickly at first, and slower and slower.</summary>
internal sealed class Glide
{
    /// <summary>After a second, 1 / e of the way is left this many times over.</summary>
    private const float Speed = 16;

    private const float NearEnough = 0.004f;

    /// <summary>Where the wheel has sent the camera, while it is on its way.</summary>
    public float? Target { get; set; }

    /// <summary>How far it is after so many seconds.</summary>
    public float Advance(float distance, float seconds)
    {
        if (Target is not { } target) return distance;
        distance = float.Lerp(target, distance, MathF.Exp(-Speed * seconds));
        if (MathF.Abs(distance - target) >= NearEnough) return distance;
        Target = null;
        return target;
    }
}
