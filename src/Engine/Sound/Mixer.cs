using System.Collections.Concurrent;

namespace Brindlemor.Engine.Sound;

/// <summary>Adds up all that sounds at once. Nothing waits here: the sound device's thread must never be late.</summary>
internal sealed class Mixer(Log log)
{
    /// <summary>Moments in a second, each with a left and a right sample.</summary>
    public const int Rate = 44100;

    private readonly ConcurrentQueue<Voice> _newcomers = new();
    private readonly List<Voice> _voices = [];

    /// <summary>A device reads what is mixed; without one no voice would ever end.</summary>
    public bool IsHeard { get; set; }

    public Voice? Start(Clip clip, float volume, bool loop, float from)
    {
        if (!IsHeard) return null;
        var voice = new Voice(clip, volume, loop, from);
        _newcomers.Enqueue(voice);
        return voice;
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
