namespace Brindlemor.Engine.Sound;

/// <summary>
/// Turns everything down for a moment where the sum would be too loud for the device. It hears a little ahead, so that it is down
/// when the peak comes.
/// </summary>
internal sealed class Limiter
{
    /// <summary>How far ahead it hears, in moments.</summary>
    public const int Ahead = 88;

    /// <summary>One decibel below what a device can play.</summary>
    public const float Ceiling = 0.89f;

    // Seconds from silence to full loudness once the peak is over.
    private const float Return = 0.3f;

    private readonly float[] _waiting = new float[Ahead * 2];
    private int _at;
    private float _gain = 1;
    private float _target = 1;
    private float _fall;
    private int _hold;

    public void Hold(Span<float> output)
    {
        for (var i = 0; i < output.Length; i += 2)
        {
            Listen(MathF.Max(MathF.Abs(output[i]), MathF.Abs(output[i + 1])));
            (_waiting[_at], output[i]) = (output[i], _waiting[_at] * _gain);
            (_waiting[_at + 1], output[i + 1]) = (output[i + 1], _waiting[_at + 1] * _gain);
            _at = (_at + 2) % _waiting.Length;
        }
    }

    private void Listen(float peak)
    {
        if (peak > Ceiling)
        {
            _hold = Ahead + 1;
            var needed = Ceiling / peak;
            if (needed < _gain) _fall = MathF.Max(_fall, (_gain - needed) / Ahead);
            _target = MathF.Min(_target, needed);
        }
        if (_gain > _target) _gain = MathF.Max(_gain - _fall, _target);
        else if (_hold > 0) _hold--;
        else if (_gain < 1) (_gain, _target, _fall) = (MathF.Min(_gain + 1 / (Return * Mixer.Rate), 1), 1, 0);
    }
}
