using System.Numerics;

namespace Brindlemor.Engine.Drawing;

/// <summary>
/// The patterns that lie on all water, and how far each has moved: two of light, which make facets glitter where they meet, two of waves,
/// and one that lets the surf run up a beach here sooner, there later.
/// </summary>
public sealed class WaterPatterns
{
    public Vector2 Texture1 { get; set; }
    public Vector2 Texture2 { get; set; }
    public Vector2 BumpMap1 { get; set; }
    public Vector2 BumpMap2 { get; set; }
    public Vector2 DistortionMap { get; set; }
}
