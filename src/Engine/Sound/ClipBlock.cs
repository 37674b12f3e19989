using NVorbis.Contracts;

namespace Brindlemor.Engine.Sound;

/// <summary>A stretch of decoded sound: left and right in turn.</summary>
internal sealed class ClipBlock(int size)
{
    private readonly float[] _samples = new float[size * 2];

    public ReadOnlySpan<float> Samples => _samples.AsSpan(0, Count * 2);

    /// <summary>How many moments it holds, each with a left and a right sample.</summary>
    public int Count { get; private set; }

    /// <summary>The clip ends with this block.</summary>
    public bool IsLast { get; set; }

    /// <summary>Takes as much from the clip as there is room for, one channel or two.</summary>
    public void Fill(IStreamDecoder decoder)
    {
        var wanted = size * decoder.Channels;
        if (wanted > _samples.Length) throw new InvalidDataException($"Sound in {decoder.Channels} channels can't be played");
        var filled = 0;
        while (filled < wanted && decoder.Read(_samples, filled, wanted - filled) is > 0 and var read) filled += read;

        Count = filled / decoder.Channels;
        IsLast = Count < size || decoder.SamplePosition >= decoder.TotalSamples;
        if (decoder.Channels > 1) return;
        for (var i = Count - 1; i >= 0; i--) _samples[2 * i] = _samples[2 * i + 1] = _samples[i];
    }
}
