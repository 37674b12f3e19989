namespace Brindlemor.Game.Tutorial;

/// <summary>Whoever clicks a high roof clicks the land behind it. But a click at the tip of the arrow means what that points at.</summary>
public sealed class TutorialMapController : GameMapController
{
    private IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    protected override void OnTileTap(IQuiltarTileView tileView)
    {
        var shown = GameHints.Guide.IsPointingAt(TapPlace) && GameAppTools is ITutorialHelpTools lesson ? View.GetView(lesson.ShownCell) : null;
        base.OnTileTap(shown ?? tileView);
    }
}
