using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Sound;

namespace Brindlemor.Game.Foundation.Audio;

public interface IAudioManager : IServiceManager
{
    /// <summary>From 0 to 1.</summary>
    float MusicVolume { get; set; }

    /// <inheritdoc cref="MusicVolume"/>
    float SoundVolume { get; set; }
}

public interface ITavroAudioManager : IAudioManager
{
    SoundSource MusicSource { get; }

    /// <summary>Whose ears the player has; none for the manager's own place.</summary>
    SceneObject? ListenerParentGo { set; }

    /// <summary>Plays this piece again and again; none for silence.</summary>
    void PlayMusic(Clip? clip);

    /// <summary>Plays a clip at full volume. One that is still playing is not played again unless forced.</summary>
    ITavroAudioSource Play(Clip clip, bool forceNewInstance);
}

/// <summary>A clip that is playing.</summary>
public interface IAudioSource
{
    bool Loop { set; }
    float Volume { set; }
    void Stop();
}

public interface ITavroAudioSource : IAudioSource, IAsyncWaitHandle
{
    /// <summary>How many times as high and as quick as it was recorded.</summary>
    float Pitch { set; }
}
