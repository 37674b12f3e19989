/*
 * Wraps one engine sound source as a handle that can be played, paused, sought in and waited for.
 * Step watches the source, and once it neither plays nor is paused calls Stop, which marks the
 * handle completed, has the manager forget it and destroys the host object. From then on Loop,
 * Volume and Phase read as false or 0 without asking the source.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Sound;

namespace Brindlemor.Game.Foundation.Audio;

/// <summary>The handle of one playing clip; its object goes when the clip is over. A paused clip lives on.</summary>
public sealed class TavroAudioSource : Component, ITavroAudioSource, ISteps
{
    private readonly TavroAudioManager _manager;
    private readonly SoundSource _source;

    internal TavroAudioSource(TavroAudioManager manager, SoundSource source)
    {
        _manager = manager;
        _source = source;
    }

    public Clip? Clip => _source.Clip;

    public bool Loop
    {
        get => !IsCompleted && _source.Loop;
        set => _source.Loop = value;
    }

    public float Volume
    {
        get => IsCompleted ? 0 : _source.Volume;
        set => _source.Volume = value;
    }

    public float Pitch
    {
        set => _source.Pitch = value;
    }

    /// <summary>How much of the clip is over, from 0 to 1.</summary>
    public float Phase
    {
        get => IsCompleted ? 0 : _source.Time / _source.Clip!.Length;
        // Needs a clip. With a length of 8, a value of 0.25 sets the time to 2, while 1.5 is cut
        // to 1 and sets 8.
        set => _source.Time = Math.Clamp(value, 0, 1) * _source.Clip!.Length;
    }

    public bool IsCompleted { get; private set; }

    public object? WaitHandle => IsCompleted ? null : this;

    public void Play()
    {
        if (!IsCompleted) _source.Play();
    }

    public void Pause() => _source.Pause();

    public void Stop()
    {
        if (IsCompleted) return;
        // Set before the calls below, so that a Stop coming back from one of them returns at once.
        IsCompleted = true;
        _source.Stop();
        _manager.Forget(this);
        Host.Destroy();
    }

    public void Step(float seconds)
    {
        if (!_source.IsPlaying && !_source.IsPaused) Stop();
    }
}
