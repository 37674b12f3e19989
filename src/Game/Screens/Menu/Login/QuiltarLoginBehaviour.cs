using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>How far the way into the game is, with something to read meanwhile.</summary>
public sealed class QuiltarLoginBehaviour : QuiltarSubstateBehaviour, ISteps
{
    private const float LeastProgress = 0.1f;

    private float _targetProgress;

    /// <summary>Takes everything along when the way is over.</summary>
    public required FadeUiAnimation Fade { get; init; }
    public required Label Caption { get; init; }
    public required Slider Progress { get; init; }
    public required GameHintBehaviour Hint { get; init; }

    /// <summary>In place of the hint while something is downloaded.</summary>
    public required SceneObject DownloadSteps { get; init; }
    public required Label DownloadStepsText { get; init; }
    public required Slider DownloadProgress { get; init; }

    public void ResetState()
    {
        Fade.Stop();
        Fade.CanvasGroup.Alpha = 1;
        SetProgress(0, immediately: true);
        ResetHint();
    }

    public void SetProgress(float value, bool immediately = false)
    {
        _targetProgress = value;
        if (immediately) Progress.Value = value;
    }

    /// <param name="part">From 1.</param>
    /// <param name="progress">Of this part.</param>
    public void SetDownloadingPart(int part, int total, float progress)
    {
        Hint.Host.Active = false;
        DownloadSteps.Active = true;
        DownloadStepsText.Text = MessageHelpers.GetLocalizedLoadingParts(part, total);
        DownloadProgress.Value = progress;
    }

    public void ResetHint()
    {
        DownloadSteps.Active = false;
        Hint.Host.Active = true;
    }

    public override IEnumerator Hide()
    {
        Fade.Play();
        yield return Wait.Seconds(Fade.Duration);
        yield return base.Hide();
    }

    public void Step(float seconds)
    {
        if (_targetProgress > 0.99f) Progress.Value = 1;
        else Progress.Value = MathF.Max(LeastProgress, float.Lerp(Progress.Value, _targetProgress, MathF.Min(seconds, 1)));
    }

    protected override void OnCreated()
    {
        Caption.Text = "game.loading".Localized();
        // The bar has the room that the caption leaves.
        var taken = new Vector2(Caption.PreferredWidth, 0);
        Progress.Rect.SizeDelta -= taken;
        Progress.Rect.AnchoredPosition += taken / 2;
    }
}
