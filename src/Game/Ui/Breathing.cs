using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>Lets its widget grow brighter and darker for ever.</summary>
public sealed class Breathing : Component, ISteps
{
    private const float Period = 2.4f;

    // In a second, where the processor draws: between them it rests.
    private const float Steps = 10;

    private float _time;

    public required AlphaGroup Alpha { get; init; }

    public void Step(float seconds)
    {
        _time = (_time + seconds) % Period;
        var time = Engine.Platform.Window.HasGraphicsCard ? _time : MathF.Floor(_time * Steps) / Steps;
        Alpha.Alpha = 0.75f + 0.25f * MathF.Cos(time / Period * MathF.Tau);
    }
}
