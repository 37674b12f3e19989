using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using SharpGLTF.Schema2;

namespace Brindlemor.Content.Models.Glb;

/// <summary>
/// Writes clips as animations of nodes. Easing and large turns become a few steps between two keys, so that a reader needs straight lines
/// only.
/// </summary>
internal static class GlbClips
{
    private const int Steps = 4;

    public static void Write(ModelRoot model, Clip clip, Func<string, (Node Node, Matrix4x4 Place)> find)
    {
        var animation = model.CreateAnimation(clip.Name);
        foreach (var track in clip.Tracks)
        {
            var (node, place) = find(track.Part);
            Matrix4x4.Decompose(place, out var scale, out var rotation, out var translation);
            if (track.Turn is { } turn)
                animation.CreateRotationChannel(node, Sample(clip, turn, degrees => Quaternion.Normalize(rotation * Turned(degrees))), true);
            if (track.Shift is { } shift) animation.CreateTranslationChannel(node, Sample(clip, shift, by => translation + by), true);
            if (track.Size is { } size) animation.CreateScaleChannel(node, Sample(clip, size, by => scale * by), true);
        }
    }

    private static Quaternion Turned(Vector3 degrees)
    {
        var turn = degrees * (MathF.PI / 180);
        return Quaternion.CreateFromAxisAngle(Vector3.UnitZ, turn.Z) * Quaternion.CreateFromAxisAngle(Vector3.UnitY,
            turn.Y) * Quaternion.CreateFromAxisAngle(Vector3.UnitX, turn.X);
    }

    private static Dictionary<float, T> Sample<T>(Clip clip, IReadOnlyList<Key<Vector3>> keys, Func<Vector3, T> value)
    {
        var samples = new Dictionary<float, T> { [keys[0].At * clip.Seconds] = value(keys[0].Value) };
        for (int i = 1; i < keys.Count; i++)
        {
            var (from, to) = (keys[i - 1], keys[i]);
            int steps = from.Value == to.Value ? 1 : clip.Steady ? (int)MathF.Ceiling(Vector3.Distance(from.Value, to.Value) / 90) : Steps;
            for (int step = 1; step <= steps; step++)
            {
                float share = (float)step / steps, eased = clip.Steady ? share : share * share * (3 - 2 * share);
                samples[(from.At + (to.At - from.At) * share) * clip.Seconds] = value(Vector3.Lerp(from.Value, to.Value, eased));
            }
        }
        return samples;
    }
}
