using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Sound;

/// <summary>Plays one clip at a time. The clock tells how far it is, so it plays all the same on a computer without sound.</summary>
public sealed class SoundSource : Component
{
    // Seconds in which one piece of music gives way to another.
    private const float Change = 1.5f;

    private Voice? _voice;
    private float _from;
    private float _rise;
    private long _since;
    private bool _isRunning;

    /// <summary>Another clip ends the one that plays: at once, or if it loops while the other one begins.</summary>
    public Clip? Clip
    {
        get;
        set
        {
            if (field == value) return;
            _rise = Loop && IsPlaying ? Change : 0;
            Halt(MathF.Max(_rise, Voice.Glide));
            _from = 0;
            field = value;
        }
    }

    /// <summary>From 0 to 1.</summary>
    public float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            _voice?.Volume = field;
        }
    } = 1;

    public bool Loop
    {
        get;
        set
        {
            if (field == value) return;
            CountAnew();
            field = value;
            _voice?.Loop = value;
        }
    }

    /// <summary>How many times as high and as quick as it was recorded.</summary>
    public float Pitch
    {
        get;
        set
        {
            if (field == value) return;
            CountAnew();
            field = value;
            _voice?.Pitch = value;
        }
    } = 1;

    /// <summary>From the call of <see cref="Play"/> on until the clip is over, stopped or paused.</summary>
    public bool IsPlaying => _isRunning && (Loop || Elapsed < Clip!.Length);

    public bool IsPaused { get; private set; }

    /// <summary>How many seconds of the clip are over.</summary>
    public float Time
    {
        get => Clip == null ? 0 : Loop ? Elapsed % Clip.Length : MathF.Min(Elapsed, Clip.Length);
        set
        {
            if (Clip == null) return;
            value = Math.Clamp(value, 0, Clip.Length);
            if (IsPlaying) Begin(value);
            else _from = value;
        }
    }

    private float Elapsed => _isRunning ? _from + Pitch * (float)Stage.Clock.GetElapsedTime(_since).TotalSeconds : _from;

    /// <summary>Goes on where it was paused, else begins from the start.</summary>
    public void Play()
    {
        if (Clip != null && IsActive) Begin(_isRunning ? 0 : _from);
    }

    public void Pause()
    {
        if (!IsPlaying) return;
        _from = Time;
        Halt();
        IsPaused = true;
    }

    public void Stop()
    {
        Halt();
        _from = 0;
    }

    protected override void OnDisabled() => Stop();

    private void Begin(float from)
    {
        Halt();
        _from = from;
        _since = Stage.Clock.GetTimestamp();
        _isRunning = true;
        // What begins in its middle would crack.
        _voice = Stage.Mixer.Start(Clip!, Loop, from, MathF.Max(_rise, from > 0 ? Voice.Glide : 0));
        _voice?.Volume = Volume;
        _voice?.Pitch = Pitch;
        _rise = 0;
    }

    /// <summary>What has passed so far did so under the old rules.</summary>
    private void CountAnew()
    {
        if (!IsPlaying) _voice = null;
        if (_isRunning) (_isRunning, _from, _since) = (IsPlaying, IsPlaying ? Time : 0, Stage.Clock.GetTimestamp());
    }

    private void Halt(float fade = Voice.Glide)
    {
        // What is over by the clock may still sound for as long as the device is late; nobody wants its end cut off.
        _voice?.End(IsPlaying ? fade : float.PositiveInfinity);
        _isRunning = false;
        IsPaused = false;
        _voice = null;
    }
}
