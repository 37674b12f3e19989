/*
 * Offers a menu of four buildings and, in each step while it is active, has the guide point at the
 * card of the building that was handed over on push. OnPush stores the tile and that building, and
 * both must be there before Step or CreateBuilding uses them. A chosen card leads on to the
 * tutorial's own info dialog for the same tile.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Dialogs;

namespace Brindlemor.Game.Tutorial;

/// <summary>Offers four buildings, and points at the one that is needed now.</summary>
public sealed class CreateBuildingDialogStateWithTutorial : CreateBuildingDialogState, ISteps
{
    private TileInfo? _tile;
    private TileBuildingId _targetBuilding;

    private IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    public override void CreateBuilding(TileBuildingId buildingType, int level) =>
        StateManager.PushState<BuildingInfoDialogWithTutorial>(new BuildingInfoDialog.PushParams(_tile!, buildingType, level, UpgradeDialogViewModeId.Upgrade));

    public void Step(float seconds)
    {
        if (!IsActive) return;
        // A click at cards that still fall would build something else on the lesson's land.
        if (!View.IsAppearAnimationFinished) GameHints.Guide.Rest();
        else if (View.GetClickAreaForBuilding(_targetBuilding) is { } button) GameHints.Guide.PointAt(button, 55, HintArrowAnchorId.Left);
    }

    protected override TileBuildingId[] GetAvailableBuildings() => [TileBuildingId.Farm, TileBuildingId.Mine, TileBuildingId.Market, TileBuildingId.Storage];

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _tile = args.OfType<TileInfo>().Last();
        // Without a building among the arguments this gives the enum's zero value, whereas a
        // missing tile already throws in Last above.
        _targetBuilding = args.OfType<TileBuildingId>().LastOrDefault();
        if (_targetBuilding == TileBuildingId.None) throw new ArgumentException("Invalid building type for tutorial", nameof(args));
    }
}
