namespace Brindlemor.Engine.Bundles;

/// <summary>Tells where each sprite lies on the pages of a picture atlas.</summary>
public sealed record AtlasFile(IReadOnlyList<string> Pages, IReadOnlyList<AtlasSprite> Sprites)
{
    public static AtlasFile Read(string name, ReadOnlySpan<byte> json) => BundleJson.Read(name, json, BundleJson.Default.AtlasFile);

    public byte[] Write() => BundleJson.Write(this, BundleJson.Default.AtlasFile);
}

/// <summary>
/// One sprite: its rectangle in pixels from the page's upper left corner, its natural size in canvas units, and the
/// borders that keep their size when it is stretched, in canvas units too.
/// </summary>
public sealed record AtlasSprite(string Name, int Page, int X, int Y, int Width, int Height)
{
    public float CanvasWidth { get; init; }
    public float CanvasHeight { get; init; }
    public SpriteSlice Slice { get; init; }

    /// <summary>The colour between the borders, as "#RRGGBBAA", where it is a single one.</summary>
    public string? Center { get; init; }
}

/// <summary>All zero: the sprite is drawn whole.</summary>
public readonly record struct SpriteSlice(float Left, float Top, float Right, float Bottom);
