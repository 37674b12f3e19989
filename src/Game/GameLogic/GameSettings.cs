/*
 * Keeps the player's settings in the user settings store and hands them on to what they govern:
 * the audio manager, the localization manager, the graphics device and the map camera.
 * OnInitialize fetches the dependencies first, then takes language, quality, volumes and shadows
 * from the store, or a default where nothing is stored, and applies them. Later changes come
 * through the property setters, which store the new value as well. Volumes and quality are read
 * back from the engine, while the other settings are held here.
 */
using System.Globalization;
using Brindlemor.Engine.Platform;

namespace Brindlemor.Game.GameLogic;

internal sealed class GameSettings : TavroServiceManager, IGameSettings
{
    public const string LanguageKey = "TavroApp.CurrLanguage";
    private const string QualityKey = "TavroApp.GraphicsQualityLevel";
    private const string MusicKey = "TavroApp.MusicVolumeLevel";
    private const string SoundKey = "TavroApp.SoundVolumeLevel";
    private const string ShadowsKey = "TavroApp.ShadowsQuality";
    private const string RotationKey = "TavroApp.MapCameraRotationEnabled";
    private const string AfterResetKey = "TavroApp.IsWorldLoadAfterReset";

    private static readonly CultureInfo English = CultureInfo.GetCultureInfo("en-US");
    private static readonly CultureInfo Russian = CultureInfo.GetCultureInfo("ru-RU");

    /// <summary>
    /// Used only when the store holds no shadows quality.
    /// </summary>
    private static readonly ShadowsQualityId DefaultShadows =
        OperatingSystem.IsAndroid() ? ShadowsQualityId.None : OperatingSystem.IsIOS() ? ShadowsQualityId.Low : ShadowsQualityId.Medium;

    /// <summary>
    /// Filled in OnInitialize, so no stored setting may be changed before it has run.
    /// </summary>
    private IUserSettings _stored = null!;
    private IAudioManager _audio = null!;
    private ILocalizationManager _texts = null!;
    private IGameCamera? _camera;

    public override string Name => "SettingsManager";

    public float MusicVolume
    {
        get => _audio.MusicVolume;
        // The value is clamped before it is applied and stored: 1.5 becomes 1, and -0.2 becomes 0.
        set => ApplyMusicVolume(Math.Clamp(value, 0, 1));
    }

    public float SoundVolume
    {
        get => _audio.SoundVolume;
        set => ApplySoundVolume(Math.Clamp(value, 0, 1));
    }

    public int GraphicsQualityLevel
    {
        // The device counts from 0 and the player from 1: device level 2 reads as 3, and setting 3
        // passes on 2.
        get => Stage.Device.Quality + 1;
        set => ApplyQuality(value - 1);
    }

    public bool MapViewRotationEnabled
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            _stored.SetValue(RotationKey, value);
            Console.Log(this, "Map camera rotation set to: {0}", value);
        }
    }

    public bool IsDebugMode => false;

    public bool IsWorldLoadedAfterReset
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            _stored.SetValue(AfterResetKey, value);
            Console.Log(this, "World load after reset property set to: {0}", value);
        }
    }

    public bool ShowDebugTileId
    {
        get => false;
        set { }
    }

    public bool ShowDebugInfo
    {
        get => false;
        set { }
    }

    public ShadowsQualityId ShadowsQuality
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ApplyShadows();
        }
    }

    /// <summary>
    /// The initial English goes straight into the backing field, so the setter doesn't touch the
    /// store or the texts before OnInitialize has fetched them.
    /// </summary>
    public CultureInfo CurrentLocalization
    {
        get;
        set
        {
            field = KnownLocalizations.Contains(value) ? value : English;
            _texts.Culture = field;
            _stored.SetValue(LanguageKey, field.Name);
            Console.Log(this, "Culture set to {0}", field.Name);
        }
    } = English;

    public IReadOnlyList<CultureInfo> KnownLocalizations { get; } = [English, Russian];

    public void SetGameCamera(IGameCamera? camera)
    {
        _camera = camera;
        // A new camera gets the current quality at once; null only detaches the old one.
        if (camera != null) ApplyShadows();
    }

    /// <summary>Every value is written back, so that the file shows what can be changed there.</summary>
    protected override void OnInitialize()
    {
        base.OnInitialize();
        _stored = RequireDependency<IUserSettings>();
        _audio = RequireDependency<IAudioManager>();
        _texts = RequireDependency<ILocalizationManager>();

        // A bare "ru" finds ru-RU by the part before the hyphen, while "de-DE" matches nothing and
        // gives English.
        CurrentLocalization = FindLanguage(_stored.GetValue(LanguageKey, out string language) ? language : Device.Language);
        ApplyQuality(_stored.GetValue(QualityKey, out int quality) ? quality : Stage.Device.Quality);
        ApplyMusicVolume(_stored.GetValue(MusicKey, out float music) ? music : 0.1f);
        ApplySoundVolume(_stored.GetValue(SoundKey, out float sound) ? sound : 0.2f);
        ShadowsQuality = _stored.GetValue(ShadowsKey, out int shadows) ? (ShadowsQualityId)shadows : DefaultShadows;
        // The setter returns early when the value is None, which the property starts with, as for
        // the default on Android. This call stores it even then.
        ApplyShadows();
    }

    /// <param name="name">Of a culture, or of a language alone.</param>
    private CultureInfo FindLanguage(string name) =>
        KnownLocalizations.FirstOrDefault(known => known.Name == name || known.Name.Split('-')[0] == name) ?? English;

    private void ApplyMusicVolume(float volume)
    {
        _audio.MusicVolume = volume;
        _stored.SetValue(MusicKey, volume);
        Console.Log(this, "Music volume level set to {0}", volume);
    }

    private void ApplySoundVolume(float volume)
    {
        _audio.SoundVolume = volume;
        _stored.SetValue(SoundKey, volume);
        Console.Log(this, "Sound volume level set to {0}", volume);
    }

    private void ApplyQuality(int level)
    {
        Stage.Device.Quality = level;
        // Reads the level back, so that the store holds what the device reports and not what was
        // asked for.
        _stored.SetValue(QualityKey, Stage.Device.Quality);
        Console.Log(this, "Quality level set to {0}", Stage.Device.Quality);
    }

    private void ApplyShadows()
    {
        // Stored before the camera is checked, so a choice made without a camera is kept and
        // reaches the next one through SetGameCamera.
        _stored.SetValue(ShadowsKey, (int)ShadowsQuality);
        if (_camera == null) return;
        _camera.ShadowsQuality = ShadowsQuality;
        Console.Log(this, "Shadows quality set to: {0}", ShadowsQuality);
    }
}
