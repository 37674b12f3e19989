using System.Buffers.Binary;
using System.Numerics;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Engine.Ui;

/// <summary>A PNG file. It reaches the graphics card when one of its sprites is first drawn, and leaves it some time after the last one.</summary>
public sealed class PictureFile(string name, Func<byte[]> read)
{
    private Vector2? _size;

    public string Name { get; } = name;

    /// <summary>Shares a texture with all glyphs, so that widgets and their texts are drawn together.</summary>
    internal bool IsOnSheet { get; init; }

    /// <summary>In pixels.</summary>
    public Vector2 Size => _size ??= SizeOf(Read());

    /// <exception cref="InvalidDataException">It is no PNG file, or can't be read.</exception>
    public byte[] Read()
    {
        var content = read();
        return content.Length > 24 && content.AsSpan(1).StartsWith("PNG"u8) ? content : throw new InvalidDataException($"'{Name}' is no PNG file");
    }

    private static Vector2 SizeOf(ReadOnlySpan<byte> png) => new(BinaryPrimitives.ReadInt32BigEndian(png[16..]), BinaryPrimitives.ReadInt32BigEndian(png[20..]));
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
