using System.Buffers.Binary;
using System.Numerics;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Engine.Ui;

/// <summary>A PNG file. It reaches the graphics card when one of its sprites is first drawn, and leaves it some time after the last one.</summary>
public sealed class PictureFile(string name, Func<byte[]> read)
{
    /// <summary>Twice the largest page of an atlas. A small file may hold a picture that fills the memory.</summary>
    private const float MostPixels = 4096 * 4096;

    private Vector2? _size;

    public string Name { get; } = name;

    /// <summary>Shares a texture with all glyphs, so that widgets and their texts are drawn together.</summary>
    internal bool IsOnSheet { get; init; }

    /// <summary>In pixels.</summary>
    public Vector2 Size => _size ??= SizeOf(Read());

    /// <exception cref="InvalidDataException">It is no PNG file, too large, or can't be read.</exception>
    public byte[] Read()
    {
        var content = read();
        if (content.Length <= 24 || !content.AsSpan(1).StartsWith("PNG"u8)) throw new InvalidDataException($"'{Name}' is no PNG file");
        var size = SizeOf(content);
        return size.X * size.Y <= MostPixels ? content : throw new InvalidDataException($"'{Name}' is too large: {size.X} x {size.Y} pixels");
    }

    private static Vector2 SizeOf(ReadOnlySpan<byte> png) =>
        new(BinaryPrimitives.ReadInt32BigEndian(png[16..]), BinaryPrimitives.ReadInt32BigEndian(png[20..]));
}

/// <summary>A picture file, or a part of one.</summary>
public sealed record Sprite(string Name, PictureFile File)
{
    /// <summary>In pixels from the upper left corner of the file, y downward; none: all of it.</summary>
    public Bounds? Part { get; init; }

    /// <summary>In canvas units; (0, 0) where nobody has said it.</summary>
    public Vector2 Size { get; init; }

    /// <summary>What keeps its size when the sprite is stretched, in canvas units.</summary>
    public SpriteSlice Slice { get; init; }

    /// <summary>What is between the borders, where that is one colour.</summary>
    public Color? Center { get; init; }

    public override string ToString() => Name;
}
