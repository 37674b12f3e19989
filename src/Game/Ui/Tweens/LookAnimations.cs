using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Tweens;

/// <summary>Lets the picture or text on its object take on another colour. Unless it cycles, it ends in the colour that it found.</summary>
public sealed class ColorUiAnimation : UiAnimation
{
    private Graphic? _image;

    /// <summary>Each run goes the other way.</summary>
    public bool Cycle { get; set; }

    public Color StartColor { get; set; } = Color.White;
    public Color FinishColor { get; set; } = Color.White;

    public override void Play()
    {
        if (Cycle) (StartColor, FinishColor) = (FinishColor, StartColor);
        base.Play();
    }

    protected override void UpdateAnimation(float normalizedTime) =>
        _image?.Color = Color.FromVector(Vector4.Lerp(StartColor.ToVector(), FinishColor.ToVector(), Clamped(normalizedTime)));

    protected override void OnCreated()
    {
        _image = Host.Get<Graphic>();
        if (_image == null || Cycle) return;
        FinishColor = _image.Color;
        UpdateAnimation(0);
    }
}

/// <summary>Lets its object, and everything on it, appear or fade.</summary>
public sealed class FadeUiAnimation : UiAnimation
{
    public required AlphaGroup CanvasGroup { get; init; }
    public float StartAlpha { get; set; }
    public float FinishAlpha { get; set; } = 1;

    public void Initialize(float startAlpha, float finishAlpha) => (StartAlpha, FinishAlpha) = (startAlpha, finishAlpha);

    protected override void UpdateAnimation(float normalizedTime) => CanvasGroup.Alpha = float.Lerp(StartAlpha, FinishAlpha, Clamped(normalizedTime));
}
