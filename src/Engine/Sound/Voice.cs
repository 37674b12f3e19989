namespace Brindlemor.Engine.Sound;

/// <summary>
/// One clip while it sounds. The game's thread sets what should be, the sound device's thread moves towards it,
/// so gently that no change cracks.
/// </summary>
/// <param name="rise">Seconds in which it comes in.</param>
internal sealed class Voice(Clip clip, bool loop, float from, float rise)
{
    /// <summary>The shortest fade, in seconds, that does not crack.</summary>
    public const float Glide = 0.015f;

    private readonly ClipStream? _stream = clip.IsStreamed ? new ClipStream(clip, from) : null;
    private readonly double _pace = (double)clip.Rate / Mixer.Rate;
    private double _position = clip.IsStreamed ? 0 : from * clip.Rate;
    private ClipBlock? _block;
    private float _gain;
    private float _presence = rise > 0 ? 0 : 1;
    private bool _isHeard;
    private volatile float _volume = 1;
    private volatile float _pitch = 1;
    private volatile float _fall;
    private volatile bool _isEnding;
    private volatile bool _loop = loop;

    public Clip Clip => clip;

    /// <summary>From 0 to 1, as the ear counts: half of it sounds half as loud.</summary>
    public float Volume
    {
        set => _volume = MathF.Sqrt(value);
    }

    /// <summary>How many times as high and as quick as it was recorded.</summary>
    public float Pitch
    {
        set => _pitch = value;
    }

    public bool Loop
    {
        set => _loop = value;
    }

    /// <summary>Fades away in so many seconds, however loud it is.</summary>
    public void End(float seconds)
    {
        _fall = seconds;
        _isEnding = true;
    }

    /// <summary>Adds what sounds next, and tells whether there is more to come.</summary>
    public bool AddTo(Span<float> output)
    {
        var isEnding = _isEnding;
        if (!_isHeard)
        {
            if (isEnding) return false;
            // It begins at the volume that it was given meanwhile; coming down to it would be a tick.
            (_isHeard, _gain) = (true, _volume);
        }
        var (volume, pace) = (_volume, _pace * _pitch);
        var way = isEnding ? -1 / (_fall * Mixer.Rate) : 1 / (rise * Mixer.Rate);
        for (var i = 0; i < output.Length; i += 2)
        {
            while (_block == null || _position >= _block.Count)
            {
                // A clip that holds nothing, for its file breaks off, would begin again for ever.
                if (_block is { IsLast: true } && (!_loop || _block.Count == 0)) return false;
                // Silence until the decoder has caught up; nothing is left out.
                if (Take() is not { } next) return true;
                _position -= _block?.Count ?? 0;
                _block = next;
            }
            if (_gain != volume) _gain += Math.Clamp(volume - _gain, -1 / (Glide * Mixer.Rate), 1 / (Glide * Mixer.Rate));
            if (isEnding || _presence < 1) _presence = Math.Clamp(_presence + way, 0, 1);
            if (isEnding && _presence == 0) return false;

            // Along a sine, two pieces that give way to each other are together as loud as one.
            var gain = _presence < 1 ? _gain * MathF.Sin(_presence * MathF.PI / 2) : _gain;
            var samples = _block.Samples;
            var at = (int)_position;
            var after = Math.Min(at + 1, _block.Count - 1);
            var between = (float)(_position - at);
            output[i] += gain * float.Lerp(samples[2 * at], samples[2 * after], between);
            output[i + 1] += gain * float.Lerp(samples[2 * at + 1], samples[2 * after + 1], between);
            _position += pace;
        }
        return true;
    }

    private ClipBlock? Take() =>
        _stream != null ? _stream.Take() : clip.Whole is { IsCompleted: true } whole ? whole.GetAwaiter().GetResult() : null;
}
