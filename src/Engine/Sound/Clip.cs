using System.Buffers.Binary;
using NVorbis;

namespace Brindlemor.Engine.Sound;

/// <summary>A sound or a piece of music from an Ogg Vorbis file.</summary>
public sealed class Clip
{
    // Seconds. What is longer is decoded while it plays, all else once and as a whole.
    private const float LongestWhole = 10;

    private readonly byte[] _content;
    private readonly Lazy<Task<ClipBlock>> _whole;

    /// <exception cref="InvalidDataException">This is no Ogg Vorbis file.</exception>
    public Clip(string name, byte[] content)
    {
        Name = name;
        _content = content;
        _whole = new Lazy<Task<ClipBlock>>(() => Task.Run(DecodeWhole));

        // The first page tells the rate, the last one how many samples there are.
        var head = content.AsSpan().IndexOf("\u0001vorbis"u8);
        var end = content.AsSpan().LastIndexOf("OggS"u8);
        if (head < 0 || head + 16 > content.Length || end < head || end + 14 > content.Length)
            throw new InvalidDataException($"Clip \"{name}\" is no Ogg Vorbis file");
        Rate = BinaryPrimitives.ReadInt32LittleEndian(content.AsSpan(head + 12));
        var samples = BinaryPrimitives.ReadInt64LittleEndian(content.AsSpan(end + 6));
        if (Rate <= 0 || samples <= 0) throw new InvalidDataException($"Clip \"{name}\" is damaged or empty");
        Length = (float)((double)samples / Rate);
    }

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    internal int Rate { get; }
    internal bool IsStreamed => Length > LongestWhole;

    /// <summary>All of it; the first one who asks sets the decoder to work.</summary>
    internal Task<ClipBlock> Whole => _whole.Value;

    internal VorbisReader Open() => new(new MemoryStream(_content, writable: false), closeOnDispose: true);

    private ClipBlock DecodeWhole()
    {
        using var reader = Open();
        var block = new ClipBlock((int)reader.TotalSamples);
        block.Fill(reader);
        return block;
    }
}
