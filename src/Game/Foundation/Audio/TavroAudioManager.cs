using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Sound;

namespace Brindlemor.Game.Foundation.Audio;

/// <summary>One channel for music and one for all sounds. The player can switch each off, and the game remembers it.</summary>
public sealed class TavroAudioManager : TavroServiceManager, ITavroAudioManager
{
    private const string SoundOnValueName = "SoundOn";
    private const string MusicOnValueName = "MusicOn";

    // Volumes nearer than this sound the same.
    private const float Tolerance = 1e-6f;

    private readonly Dictionary<Clip, TavroAudioSource> _clips = [];
    private readonly Dictionary<string, float> _musicTimes = [];
    private SceneObject _listener = null!;

    public event EventHandler<EventArgs>? SoundSettingsChanged;
    public event EventHandler<EventArgs>? MusicSettingsChanged;

    public override string Name => "AudioManager";

    public SoundSource MusicSource { get; private set; } = null!;

    /// <summary>Plays nothing itself: it holds the volume of all sounds, and whether there are any.</summary>
    public SoundSource SoundSource { get; private set; } = null!;

    public float MusicVolume
    {
        get => MusicSource.Volume;
        set
        {
            if (!Change(MusicSource, value)) return;
            Stage.Log.Raise(MusicSettingsChanged, this, EventArgs.Empty, nameof(MusicSettingsChanged));
        }
    }

    public float SoundVolume
    {
        get => SoundSource.Volume;
        set
        {
            if (!Change(SoundSource, value)) return;
            Stage.Log.Raise(SoundSettingsChanged, this, EventArgs.Empty, nameof(SoundSettingsChanged));
        }
    }

    public bool MusicOn
    {
        get => MusicSource.IsActive;
        set
        {
            if (MusicSource.IsEnabled == value) return;
            MusicSource.IsEnabled = value;
            AppTools!.UserSettings.SetValue(MusicOnValueName, value);
            Stage.Log.Raise(MusicSettingsChanged, this, EventArgs.Empty, nameof(MusicSettingsChanged));
        }
    }

    public bool SoundOn
    {
        get => SoundSource.IsActive;
        set
        {
            if (SoundSource.IsEnabled == value) return;
            SoundSource.IsEnabled = value;
            AppTools!.UserSettings.SetValue(SoundOnValueName, value);
            Stage.Log.Raise(SoundSettingsChanged, this, EventArgs.Empty, nameof(SoundSettingsChanged));
        }
    }

    public SceneObject? ListenerParentGo
    {
        get => _listener.Parent;
        set
        {
            _listener.Parent = value is { IsDestroyed: false } ? value : Host;
            _listener.ResetPlacement();
        }
    }

    /// <summary>A piece that was heard before goes on where it was left: its first bars would soon be known too well.</summary>
    public void PlayMusic(Clip? clip)
    {
        if (MusicSource.Clip is { } last) _musicTimes[last.Name] = MusicSource.Time;
        MusicSource.Clip = clip;
        if (clip != null) MusicSource.Time = _musicTimes.GetValueOrDefault(clip.Name);
        MusicSource.Play();
    }

    public ITavroAudioSource Play(Clip clip, bool forceNewInstance)
    {
        ArgumentNullException.ThrowIfNull(clip);
        if (!forceNewInstance && _clips.TryGetValue(clip, out var playing)) return playing;

        var host = Host.AddChild(clip.Name);
        var source = host.Add(new SoundSource { Clip = clip });
        var handle = host.Add(new TavroAudioSource(this, source));
        _clips.TryAdd(clip, handle);
        handle.Play();
        return handle;
    }

    /// <summary>Plays what an object of a scene holds, as loud as all sounds.</summary>
    public void PlaySound(SceneObject? go, bool resetIfAlreadyPlaying) => PlaySound(go?.Get<SoundSource>(), resetIfAlreadyPlaying);

    /// <inheritdoc cref="PlaySound(SceneObject?, bool)"/>
    public void PlaySound(SoundSource? source, bool resetIfAlreadyPlaying) => PlayOn(SoundSource, source, resetIfAlreadyPlaying);

    /// <summary>Plays another source than the manager's own as music, unless it plays already.</summary>
    public void PlayMusic(SoundSource? source) => PlayOn(MusicSource, source, resetIfAlreadyPlaying: false);

    internal void Forget(TavroAudioSource source)
    {
        if (source.Clip is { } clip && _clips.GetValueOrDefault(clip) == source) _clips.Remove(clip);
    }

    protected override void OnInitialize()
    {
        // The channels stay here: a listener that goes with a screen's camera must not take the music along.
        _listener = Host.AddChild("AudioListener");
        var channels = Host.AddChild("Channels");
        MusicSource = channels.Add(new SoundSource { Loop = true });
        SoundSource = channels.Add(new SoundSource());

        var settings = AppTools!.UserSettings;
        if (settings.GetValue(SoundOnValueName, out bool soundOn)) SoundSource.IsEnabled = soundOn;
        if (settings.GetValue(MusicOnValueName, out bool musicOn)) MusicSource.IsEnabled = musicOn;
    }

    private static void PlayOn(SoundSource channel, SoundSource? source, bool resetIfAlreadyPlaying)
    {
        if (!channel.IsActive || source is not { IsActive: true } || (source.IsPlaying && !resetIfAlreadyPlaying)) return;
        source.Stop();
        source.Volume = channel.Volume;
        source.Play();
    }

    private static bool Change(SoundSource source, float volume)
    {
        if (MathF.Abs(source.Volume - volume) <= Tolerance * MathF.Max(source.Volume, volume)) return false;
        source.Volume = volume;
        return true;
    }
}
