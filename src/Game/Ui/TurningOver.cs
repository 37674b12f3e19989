using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>Turns its object over, and again after a rest, as one does with an hourglass.</summary>
public sealed class TurningOver : Component, ISteps
{
    private const float Rest = 1.4f;
    private const float Turn = 0.4f;

    private float _time;

    public void Step(float seconds)
    {
        _time = (_time + seconds) % (2 * (Rest + Turn));
        var isOver = _time >= Rest + Turn;
        var turned = Math.Clamp((_time % (Rest + Turn) - Rest) / Turn, 0, 1);
        Host.Get<UiRect>()!.Turn = -180 * (turned * turned * (3 - 2 * turned) + (isOver ? 1 : 0));
    }
}
