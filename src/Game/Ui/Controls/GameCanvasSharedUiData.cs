using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Ui.Controls;

/// <summary>Stands on a canvas, where everything on it finds what it shares.</summary>
public sealed class GameCanvasSharedUiData : Component
{
    public IUiTooltip? Tooltip { get; set; }
}
