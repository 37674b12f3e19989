/*
 * Averages the frame rate over windows of half a second and toggles a developer panel.
 * Initialization has to come before the first step, which reads the settings fetched there.
 */
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.App;

/// <summary>Counts frames, and has a panel for developers, which F12 opens in debug mode.</summary>
public sealed class DebugStatistics : TavroServiceManager, ISteps
{
    private const float FpsUpdateInterval = 0.5f;

    private IGameSettings _gameSettings = null!;
    private SceneObject? _panel;
    private float _fpsTimeLeft = FpsUpdateInterval;
    private float _fpsAccum;
    private int _fpsFrames;

    public override string Name => "DebugStatistics";

    /// <summary>The average of the last half second.</summary>
    public float Fps { get; private set; }

    internal IMapNavigationTools? MapNavigationTools { get; private set; }

    public void SetMapNavigationTools(IMapNavigationTools? tools) => MapNavigationTools = tools;

    /// <summary>Opens the panel.</summary>
    public void Show() => _panel ??= DeveloperPanel.Open(this, _gameSettings, Console);

    public void Hide()
    {
        _panel?.Destroy();
        // Show opens a panel only while this is null.
        _panel = null;
    }

    public void Step(float seconds)
    {
        CountFrame(seconds);
        if (!_gameSettings.IsDebugMode || !Stage.Input.WentUp(Key.F12)) return;
        if (_panel == null) Show();
        else Hide();
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        _gameSettings = RequireDependency<IGameSettings>();
    }

    private void CountFrame(float seconds)
    {
        _fpsTimeLeft -= seconds;
        // At scale 1 a frame of 0.02 seconds adds 50; the lower bound keeps a step of zero from
        // dividing by zero.
        _fpsAccum += Stage.Time.Scale / MathF.Max(seconds, 1e-6f);
        _fpsFrames++;
        if (_fpsTimeLeft > 0) return;
        // The mean of the single rates, not frames by time: at scale 1, frames of 0.1 and 0.5
        // seconds give (10 + 2) / 2 = 6.
        Fps = _fpsAccum / _fpsFrames;
        _fpsTimeLeft = FpsUpdateInterval;
        _fpsAccum = 0;
        _fpsFrames = 0;
    }
}
