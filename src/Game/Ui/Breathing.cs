using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>Lets its widget grow brighter and darker for ever.</summary>
public sealed class Breathing : Component, ISteps
{
    private const float Period = 2.4f;

    private float _time;

    public required AlphaGroup Alpha { get; init; }

    public void Step(float seconds)
    {
        _time = (_time + seconds) % Period;
        Alpha.Alpha = 0.75f + 0.25f * MathF.Cos(_time / Period * MathF.Tau);
    }
}
