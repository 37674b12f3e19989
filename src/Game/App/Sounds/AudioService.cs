using System.Collections;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;

namespace Brindlemor.Game.App.Sounds;

/// <summary>
/// Turns what happens into music and sounds: screens and the model only tell of it, and never play anything. What stands in no table
/// here stays silent.
/// </summary>
public sealed class AudioService : TavroServiceManager
{
    private static readonly Dictionary<ButtonClickId, AudioClipId> Clicks = new()
    {
        [ButtonClickId.Default] = AudioClipId.ButtonClick,
        [ButtonClickId.Trade] = AudioClipId.ButtonTrade,
        [ButtonClickId.CollectAllResources] = AudioClipId.ButtonCollect,
        [ButtonClickId.WindowOpen] = AudioClipId.OpenWindow,
        [ButtonClickId.WindowClose] = AudioClipId.CloseWindow,
    };

    /// <summary>Without a tune and heard often: the same one twelve times in a row would sound like a machine.</summary>
    private static readonly HashSet<AudioClipId> Untuned =
        [AudioClipId.ButtonClick, AudioClipId.SelectTile, AudioClipId.BuildingMine, AudioClipId.BuildDestroy];

    // By how much the pitch of these goes up or down at most.
    private const float Detuning = 0.06f;

    private readonly Dictionary<AudioClipId, ITavroAudioSource> _playing = [];
    private ITavroAudioManager? _audioManager;
    private ITavroAudioSource? _tileSound;
    private ITavroAudioSource? _battleLoop;
    private MapSounds? _mapSounds;

    public AudioResources? AudioResources { get; private set; }

    /// <summary>The sound of what was chosen last on the map still plays.</summary>
    internal bool IsTileSoundPlaying => _tileSound is { IsCompleted: false };

    private ITavroAudioManager? AudioManager => _audioManager ??= ResolveDependency<ITavroAudioManager>();

    public void SetAudioResource(AudioResources resources)
    {
        if (AudioResources != null) Stage.Log.Warn($"{GetType().FullName}: double initialization");
        AudioResources = resources;
        PlayMusic(AudioClipId.BackgroundMenu);
    }

    /// <summary>Follows the realm map and the world behind it, as soon as the map's controller is there.</summary>
    public void Subscribe(IAppStateManager substateManager) => StartRoutine(WaitAndSubscribe(substateManager));

    public void Unsubscribe()
    {
        if (_mapSounds == null) Stage.Log.Warn($"{GetType().FullName}: unsubscribing before it subscribed");
        StopAllRoutines();
        _mapSounds?.Dispose();
        _mapSounds = null;
    }

    /// <summary>Does not begin the piece that is playing anew.</summary>
    public void PlayMusic(AudioClipId id)
    {
        if (AudioManager is not { } manager || AudioResources?.GetAudioClip(id) is not { } clip) return;
        if (manager.MusicSource.Clip != clip) manager.PlayMusic(clip);
    }

    /// <summary>Plays a sound, unless it is still playing.</summary>
    public ITavroAudioSource? PlayOneShot(AudioClipId id)
    {
        if (_playing.GetValueOrDefault(id) is { IsCompleted: false } playing) return playing;
        if (PlayNew(id) is not { } source) return null;
        return _playing[id] = source;
    }

    /// <summary>Plays the sound of a cell or an army. There is one of these at a time.</summary>
    internal void PlayTileSound(AudioClipId id)
    {
        StopTileSound();
        _tileSound = PlayOneShot(id);
    }

    internal void StopTileSound()
    {
        _tileSound?.Stop();
        _tileSound = null;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        TavroAppStateBase.ActivateEvent += OnStateActivated;
        QuiltarState.ButtonClickEvent += OnButtonClick;
        QuiltarSubstate.ButtonClickEvent += OnButtonClick;
        MessageBoxState.ButtonClickEvent += OnButtonClick;
        TavroUiFrameBase.ButtonClickEvent += OnButtonClick;
        UnitUiGroupView.ButtonClickEvent += OnButtonClick;
        GameNotificationManager.ButtonClickEvent += OnButtonClick;
        GameNotificationManager.ShowNotificationEvent += OnNotificationShown;
        AudioPointerDownHandler.ButtonClickEvent += OnButtonClick;
        CancelOrDestroyBuildingDialog.ButtonDestroyClickEvent += _ => PlayOneShot(AudioClipId.BuildDestroy);
        Stage.Ui.Pressed += OnPressed;
    }

    protected override void OnDestroyed()
    {
        Stage.Ui.Pressed -= OnPressed;
        base.OnDestroyed();
    }

    private ITavroAudioSource? PlayNew(AudioClipId id)
    {
        if (AudioManager is not { } manager || AudioResources?.GetAudioClip(id) is not { } clip) return null;
        var source = manager.Play(clip, forceNewInstance: true);
        source.Volume = manager.SoundVolume;
        if (Untuned.Contains(id)) source.Pitch = 1 + Detuning * (2 * Stage.Random.NextSingle() - 1);
        return source;
    }

    private void OnStateActivated(object? sender, ActivateArgs args)
    {
        if (sender is MainMenuState) PlayMusic(AudioClipId.BackgroundMenu);
        else if (sender is GameMapState) PlayMusic(AudioClipId.BackgroundGame);
    }

    /// <summary>A finger that has to leave a button before it is heard feels late.</summary>
    private void OnPressed(Control control)
    {
        if (control is not TextField) PlayOneShot(AudioClipId.ButtonClick);
    }

    private void OnButtonClick(ButtonClickId click)
    {
        // It was heard when it was pressed.
        if (click == ButtonClickId.Default && Stage.Ui.Clicked != null) return;
        if (click is ButtonClickId.WindowWarOpen or ButtonClickId.WindowWarClose)
        {
            // A second battle window must not leave the sound of the first one behind.
            _battleLoop?.Stop();
            _battleLoop = click == ButtonClickId.WindowWarOpen ? PlayNew(AudioClipId.Battle) : null;
            _battleLoop?.Loop = true;
            return;
        }
        if (!Clicks.TryGetValue(click, out var clip))
        {
            Stage.Log.Warn($"Unknown button id '{click}'");
            clip = AudioClipId.ButtonClick;
        }
        PlayOneShot(clip);
    }

    private void OnNotificationShown(GameNotificationId notification)
    {
        if (!Enum.IsDefined(notification))
        {
            Stage.Log.Warn($"Unknown GameNotificationId '{notification}'");
            notification = GameNotificationId.Default;
        }
        PlayOneShot(AudioClipId.Notification + (int)notification);
    }

    private IEnumerator WaitAndSubscribe(IAppStateManager substateManager)
    {
        GameMapController? controller;
        while ((controller = substateManager.ActiveState as GameMapController) == null) yield return null;
        if (_mapSounds != null) Stage.Log.Warn($"{GetType().FullName}: it's strange. double subscription");
        else if (GameInfo.Instance is { } game) _mapSounds = new MapSounds(this, game, controller);
    }
}
