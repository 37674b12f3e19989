using System.Numerics;

namespace Brindlemor.Content.Models.Shapes;

/// <summary>How a face is drawn. The names, in small letters with underscores, are the materials of a <c>.glb</c>.</summary>
public enum Surface
{
    Solid,

    /// <summary>Solid, multiplied with the tint of the instance.</summary>
    Team,

    /// <summary>Rises and falls with the water.</summary>
    Water,

    /// <summary>Seen through and drawn last: shadows, lines, glows.</summary>
    Soft,
    SoftTeam,
}

/// <summary>
/// A triangle, counter-clockwise seen from outside. <c>Foot</c> is the point from which a shadow leans away from the light,
/// <c>Loose</c> tells for each corner how far the wind moves it, from 0 to 1.
/// </summary>
public readonly record struct Face(
    Surface Surface, Vector3 A, Vector3 B, Vector3 C, Tone ToneA, Tone ToneB, Tone ToneC, Vector3? Foot = null, Vector3 Loose = default)
{
    public Vector3 Normal => Vector3.Cross(B - A, C - A);

    public Face Moved(in Matrix4x4 place) => this with
    {
        A = Vector3.Transform(A, place),
        B = Vector3.Transform(B, place),
        C = Vector3.Transform(C, place),
        Foot = Foot is { } foot ? Vector3.Transform(foot, place) : null,
    };
}
