/*
 * Writes a clip into a glTF model as one animation. For each track Moments lists when a key is
 * needed, At reads the motion at that moment, and Sample joins the two into the keys of a channel.
 * Times are shares of the clip until Sample multiplies them by its seconds.
 */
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
    public static void Write(ModelRoot model, Clip clip, Func<string, (Node Node, Matrix4x4 Place)> find)
    {
        var animation = model.CreateAnimation(clip.Name);
        foreach (var track in clip.Tracks)
        {
            var (node, place) = find(track.Part);
            // A channel replaces the node's own transform, so the resting place is taken apart
            // here and worked into each value.
            Matrix4x4.Decompose(place, out var scale, out var rotation, out var translation);
            if (track.Turn is { } turn)
            {
                var above = clip.Tracks.FirstOrDefault(other => other.Part == track.Against && other.Turn != null)?.Turn;
                // A held part also needs keys wherever the part above it has them, or it would
                // stray in between.
                var moments = above == null ? Moments(clip, turn) : Moments(clip, turn).Union(Moments(clip, above));
                animation.CreateRotationChannel(node, Sample(clip, moments, at =>
                {
                    var turned = Turned(At(clip, turn, at));
                    // The node turns with the part above, so that turn is taken off first: with
                    // the arm at -52 and the hand meant to be at 52 round x, 104 is written.
                    if (above != null) turned = Quaternion.Inverse(Turned(At(clip, above, at))) * turned;
                    return Quaternion.Normalize(rotation * turned);
                }), true);
            }
            if (track.Shift is { } shift)
                animation.CreateTranslationChannel(node, Sample(clip, Moments(clip, shift), at => translation + At(clip, shift, at)), true);
            if (track.Size is { } size) animation.CreateScaleChannel(node, Sample(clip, Moments(clip, size), at => scale * At(clip, size, at)), true);
        }
    }

    private static Quaternion Turned(Vector3 degrees)
    {
        var turn = degrees * (MathF.PI / 180);
        // The turn round x acts first, then y, then z.
        return Quaternion.CreateFromAxisAngle(Vector3.UnitZ, turn.Z) * Quaternion.CreateFromAxisAngle(Vector3.UnitY,
            turn.Y) * Quaternion.CreateFromAxisAngle(Vector3.UnitX, turn.X);
    }

    /// <summary>
    /// Rounding makes one of shares that are nearly equal; ToDictionary would throw on equal times.
    /// </summary>
    private static Dictionary<float, T> Sample<T>(Clip clip, IEnumerable<float> moments, Func<float, T> value) =>
        moments.Select(at => MathF.Round(at, 4)).Distinct().Order().ToDictionary(at => at * clip.Seconds, value);

    /// <summary>When a motion has to be written down, as shares of the clip.</summary>
    private static IEnumerable<float> Moments(Clip clip, IReadOnlyList<Key<Vector3>> keys)
    {
        yield return keys[0].At;
        for (int i = 1; i < keys.Count; i++)
        {
            var (from, to) = (keys[i - 1], keys[i]);
            // A steady stretch is cut so that no piece exceeds 90: 200 degrees become 3 pieces.
            int pieces = from.Value == to.Value ? 1 : clip.Steady ? (int)MathF.Ceiling(Vector3.Distance(from.Value, to.Value) / 90) : clip.Pieces;
            for (int piece = 1; piece < pieces; piece++) yield return from.At + (to.At - from.At) * piece / pieces;
            yield return to.At;
        }
    }

    private static Vector3 At(Clip clip, IReadOnlyList<Key<Vector3>> keys, float at)
    {
        int next = 0;
        while (next < keys.Count && keys[next].At < at) next++;
        // Outside the keys the nearest value holds, so a single key serves the whole clip.
        if (next == 0 || next == keys.Count) return keys[Math.Min(next, keys.Count - 1)].Value;
        var (from, to) = (keys[next - 1], keys[next]);
        float share = (at - from.At) / (to.At - from.At);
        return Vector3.Lerp(from.Value, to.Value, clip.Steady ? share : share * share * (3 - 2 * share));
    }
}
