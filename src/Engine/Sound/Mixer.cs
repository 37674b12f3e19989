using System.Collections.Concurrent;

namespace Brindlemor.Engine.Sound;

/// <summary>Adds up all that sounds at once. Nothing waits here: the sound device's thread must never be late.</summary>
internal sealed class Mixer(Log log)
{
    /// <summary>Moments in a second, each with a left and a right sample.</summary>
    public const int Rate = 44100;

    private readonly List<Voice> _waiting = [];
    private readonly ConcurrentQueue<Voice> _newcomers = new();
    private readonly List<Voice> _voices = [];
    private readonly Limiter _limiter = new();

    /// <summary>A device reads what is mixed; without one no voice would ever end.</summary>
    public bool IsHeard { get; set; }

    /// <summary>Begins with the end of the frame: whoever starts it may still say how it is to sound.</summary>
    public Voice? Start(Clip clip, bool loop, float from, float rise)
    {
        if (!IsHeard) return null;
        var voice = new Voice(clip, loop, from, rise);
        _waiting.Add(voice);
        return voice;
    }

    public void EndFrame()
    {
        foreach (var voice in _waiting) _newcomers.Enqueue(voice);
        _waiting.Clear();
    }

    /// <summary>Writes the next moments of everything that sounds.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        while (_newcomers.TryDequeue(out var voice)) _voices.Add(voice);
        for (var i = _voices.Count - 1; i >= 0; i--)
        {
            if (!Add(_voices[i], output)) _voices.RemoveAt(i);
        }
        _limiter.Hold(output);
    }

    private bool Add(Voice voice, Span<float> output)
    {
        try
        {
            return voice.AddTo(output);
        }
        catch (Exception exception)
        {
            log.Fault($"Clip \"{voice.Clip.Name}\"", exception);
            return false;
        }
    }
}
