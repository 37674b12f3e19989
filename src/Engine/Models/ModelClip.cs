using System.Numerics;

namespace Brindlemor.Engine.Models;

/// <summary>A motion of a model's nodes.</summary>
public sealed class ModelClip
{
    private readonly JointTrack?[] _tracks;

    /// <param name="tracks">One for each joint of the model; none where the joint rests.</param>
    internal ModelClip(string name, float length, JointTrack?[] tracks)
    {
        Name = name;
        Length = length;
        _tracks = tracks;
    }

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    internal JointTrack? TrackOf(int joint) => _tracks[joint];
}

/// <summary>How one joint moves during a clip; what has no keys rests.</summary>
internal sealed record JointTrack(Keys<Vector3>? Position, Keys<Quaternion>? Rotation, Keys<Vector3>? Scale);

/// <summary>Values at moments of a clip, with straight lines between them.</summary>
internal sealed class Keys<T>(float[] times, T[] values, Func<T, T, float, T> mix)
{
    public float[] Times => times;
    public T[] Values => values;

    public T At(float time)
    {
        var next = Array.BinarySearch(times, time);
        if (next >= 0) return values[next];
        next = ~next;
        if (next == 0) return values[0];
        if (next == times.Length) return values[^1];
        return mix(values[next - 1], values[next], (time - times[next - 1]) / (times[next] - times[next - 1]));
    }
}
