namespace Brindlemor.Engine.Sound;

/// <summary>
/// One clip while it sounds. The game's thread sets what should be, the sound device's thread moves towards it,
/// so gently that no change cracks.
/// </summary>
internal sealed class Voice(Clip clip, float volume, bool loop, float from)
{
    /// <summary>The shortest fade, in seconds, that does not crack.</summary>
    public const float Glide = 0.015f;

    private readonly ClipStream? _stream = clip.IsStreamed ? new ClipStream(clip, from) : null;
    private readonly double _pace = (double)clip.Rate / Mixer.Rate;
    private double _position = clip.IsStreamed ? 0 : from * clip.Rate;
    private ClipBlock? _block;
    private float _gain = volume;
    private volatile float _volume = volume;
    private volatile float _glide = Glide;
    private volatile bool _isEnding;
    private volatile bool _loop = loop;

    public Clip Clip => clip;

    public float Volume
    {
        set => _volume = value;
    }

    public bool Loop
    {
        set => _loop = value;
    }

    /// <summary>Fades away in so many seconds.</summary>
    public void End(float seconds)
    {
        _glide = seconds;
        _isEnding = true;
    }

    /// <summary>Adds what sounds next, and tells whether there is more to come.</summary>
    public bool AddTo(Span<float> output)
    {
        var target = _isEnding ? 0 : _volume;
        var glide = 1 / (_glide * Mixer.Rate);
        for (var i = 0; i < output.Length; i += 2)
        {
            while (_block == null || _position >= _block.Count)
            {
                if (_block is { IsLast: true } && !_loop) return false;
                // Silence until the decoder has caught up; nothing is left out.
                if (Take() is not { } next) return true;
                _position -= _block?.Count ?? 0;
                _block = next;
            }
            if (_gain != target) _gain = _gain < target ? MathF.Min(_gain + glide, target) : MathF.Max(_gain - glide, target);
            if (_gain == 0 && _isEnding) return false;

            var samples = _block.Samples;
            var at = (int)_position;
            var after = Math.Min(at + 1, _block.Count - 1);
            var between = (float)(_position - at);
            output[i] += _gain * float.Lerp(samples[2 * at], samples[2 * after], between);
            output[i + 1] += _gain * float.Lerp(samples[2 * at + 1], samples[2 * after + 1], between);
            _position += _pace;
        }
        return true;
    }

    private ClipBlock? Take() =>
        _stream != null ? _stream.Take() : clip.Whole is { IsCompleted: true } whole ? whole.GetAwaiter().GetResult() : null;
}
