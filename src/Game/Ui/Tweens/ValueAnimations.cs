using System.Globalization;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Tweens;

/// <summary>Moves the value of the slider on its object.</summary>
public sealed class SliderUiAnimation : UiAnimation
{
    public float StartValue { get; set; }
    public float FinishValue { get; set; }

    private Slider Slider => field ??= Host.Get<Slider>() ?? throw new InvalidOperationException($"'{Host.Name}' has no slider to move");

    public void Initialize(float startValue, float finishValue) => (StartValue, FinishValue) = (startValue, finishValue);

    protected override void UpdateAnimation(float normalizedTime) => Slider.Value = float.Lerp(StartValue, FinishValue, Clamped(normalizedTime));
}

/// <summary>Lets the text on its object count to another number.</summary>
public sealed class IntTextUiAnimation : UiAnimation
{
    public int StartValue { get; set; }

    /// <summary>The number that it counts to.</summary>
    public int MaxValue { get; set; }

    private Label Text => field ??= Host.Get<Label>() ?? throw new InvalidOperationException($"'{Host.Name}' has no text to count in");

    /// <summary>Prepares it to count on from the number that is shown. A text that is no number stays as it is.</summary>
    public void Initialize(int value)
    {
        if (int.TryParse(Text.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var shown)) (StartValue, MaxValue) = (shown, value);
    }

    protected override void UpdateAnimation(float normalizedTime)
    {
        // A float holds no amount above 16 million exactly.
        var value = StartValue + ((double)MaxValue - StartValue) * Clamped(normalizedTime);
        Text.Write((int)value);
    }
}
