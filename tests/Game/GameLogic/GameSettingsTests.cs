/*
 * Checks that settings take effect at once, are kept within their ranges and survive a restart.
 * Play stands for one start of the game: it builds a stage and a root, hands the settings to the
 * test and disposes of the stage. Starts within a test share only the temporary folder, so what
 * the second one sees must have been stored there.
 */
using System.Globalization;
using Brindlemor.Engine;
using Brindlemor.Engine.Files;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.GameLogic;
using Brindlemor.Tests.Engine;
using Xunit;

namespace Brindlemor.Tests.Game.GameLogic;

public sealed class GameSettingsTests : IDisposable
{
    private readonly TemporaryFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void What_the_player_chooses_acts_at_once_and_is_there_at_the_next_start()
    {
        Play(settings =>
        {
            Assert.Equal(
                (0.1f, 0.2f, 1, ShadowsQualityId.Medium), (settings.MusicVolume, settings.SoundVolume, settings.GraphicsQualityLevel, settings.ShadowsQuality));
            // These values lie outside the ranges on purpose. The next start shows them limited:
            // 1.7 becomes 1, -0.2 becomes 0 and quality 5 becomes 3.
            settings.MusicVolume = 1.7f;
            settings.SoundVolume = -0.2f;
            settings.GraphicsQualityLevel = 5;
            settings.ShadowsQuality = ShadowsQualityId.None;
            settings.MapViewRotationEnabled = true;
            settings.CurrentLocalization = CultureInfo.GetCultureInfo("ru-RU");
            Assert.Equal("Отменить", TavroAppRoot.GetLocalizedString("buttons.cancel"));
        });
        Play(settings =>
        {
            Assert.Equal(
                (1, 0, 3, ShadowsQualityId.None), (settings.MusicVolume, settings.SoundVolume, settings.GraphicsQualityLevel, settings.ShadowsQuality));
            // Unlike the others, this choice does not outlast the start in which it was made.
            Assert.False(settings.MapViewRotationEnabled);
            Assert.Equal("ru-RU", settings.CurrentLocalization.Name);
            // A language that the game does not offer falls back to en-US.
            settings.CurrentLocalization = CultureInfo.GetCultureInfo("fr-FR");
            Assert.Equal("en-US", settings.CurrentLocalization.Name);
        });
    }

    /// <summary>
    /// The camera hears the current value, Medium, when it is registered. Setting High twice
    /// reaches it once, and after SetGameCamera(null) it hears nothing, so Low is missing from the
    /// list.
    /// </summary>
    [Fact]
    public void A_camera_follows_the_shadows_from_its_registration_on() => Play(settings =>
    {
        var camera = new Camera();
        settings.SetGameCamera(camera);
        settings.ShadowsQuality = ShadowsQualityId.High;
        settings.ShadowsQuality = ShadowsQualityId.High;
        settings.SetGameCamera(null);
        settings.ShadowsQuality = ShadowsQualityId.Low;
        Assert.Equal([ShadowsQualityId.Medium, ShadowsQualityId.High], camera.Seen);
    });

    private void Play(Action<IGameSettings> play)
    {
        // The using ends this start before Play returns, so two starts never overlap on the same
        // folder.
        using var stage = new Stage(TimeProvider.System, new Random(1), Folders.Below(_folder.Path));
        var root = stage.Scenes.Active.Add("Root").Add<Root>();
        play(GameLogicRoot.InitializeGameSettings(root.Host));
    }

    private sealed class Root : TavroAppRoot;

    private sealed class Camera : IGameCamera
    {
        public List<ShadowsQualityId> Seen { get; } = [];

        public ShadowsQualityId ShadowsQuality
        {
            set => Seen.Add(value);
        }
    }
}
