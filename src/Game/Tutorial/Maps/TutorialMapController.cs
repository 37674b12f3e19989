namespace Brindlemor.Game.Tutorial;

/// <summary>
/// The land behind an arrow isn't meant: a click at it means what it points at, and where that can't be seen, leads there.
/// </summary>
public sealed class TutorialMapController : GameMapController
{
    private IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    protected override void OnTileTap(IQuiltarTileView tileView)
    {
        if (!GameHints.Guide.IsPointingAt(TapPlace) || GameAppTools is not ITutorialHelpTools lesson) base.OnTileTap(tileView);
        else if (GameHints.Guide.IsPointingOut) lesson.MapNavigationTools.MoveCameraOnTile(lesson.ShownCell, 0.5f);
        else base.OnTileTap(View.GetView(lesson.ShownCell) ?? tileView);
    }
}
