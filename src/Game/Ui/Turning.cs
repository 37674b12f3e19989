/*
 * Takes DegreesPerSecond times the elapsed seconds off the rectangle's angle; the remainder keeps
 * it between -360 and 360.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>Turns its object for ever.</summary>
public sealed class Turning : Component, ISteps
{
    public required float DegreesPerSecond { get; init; }

    public void Step(float seconds)
    {
        var rect = Host.Get<UiRect>()!;
        rect.Turn = (rect.Turn - DegreesPerSecond * seconds) % 360;
    }
}
