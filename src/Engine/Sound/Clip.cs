using System.Buffers.Binary;
using NVorbis;
using NVorbis.Ogg;

namespace Brindlemor.Engine.Sound;

/// <summary>A sound or a piece of music from an Ogg Vorbis file.</summary>
public sealed class Clip
{
    // Seconds. What is longer is decoded while it plays, all else once and as a whole.
    private const float LongestWhole = 10;

    // Longer than two pages of the file, of which only the ends tell where they are.
    private const int SecondsBefore = 2;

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

    /// <summary>A decoder that stands at a sample. Its own search never returns from some places, so packets are passed by here.</summary>
    internal StreamDecoder Open(long from = 0)
    {
        var container = new ContainerReader(new MemoryStream(_content, writable: false), closeOnDispose: true);
        if (!container.TryInit()) throw new InvalidDataException($"Clip \"{Name}\" is no Ogg Vorbis file");
        var packets = container.GetStreams()[0];
        var decoder = new StreamDecoder(packets);
        for (long passed = 0; passed + SecondsBefore * Rate < from && packets.GetNextPacket() is { } packet;) passed = packet.GranulePosition ?? passed;

        var unheard = new float[1024 * decoder.Channels];
        while (decoder.SamplePosition < from)
        {
            var wanted = (int)Math.Min(unheard.Length, (from - decoder.SamplePosition) * decoder.Channels);
            if (decoder.Read(unheard, 0, wanted) == 0) break;
        }
        return decoder;
    }

    private ClipBlock DecodeWhole()
    {
        using var decoder = Open();
        var block = new ClipBlock((int)decoder.TotalSamples);
        block.Fill(decoder);
        // The decoder counts some clips short, and by that they would never be over.
        block.IsLast = true;
        return block;
    }
}
