namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>The player chooses what to build on a cell. Another dialog shows the choice closely and asks to confirm it.</summary>
public class CreateBuildingDialogState : QuiltarFullscreenStateWithResourcesHud
{
    /// <summary>What a young realm needs comes first.</summary>
    private static readonly TileBuildingId[] Offered =
    [
        .. new[]
        {
            TileBuildingId.Farm, TileBuildingId.Sawmill, TileBuildingId.Barracks, TileBuildingId.Blacksmith,
            TileBuildingId.Market, TileBuildingId.Embassy, TileBuildingId.Mine, TileBuildingId.Storage,
        }.Union(Kinds.Buildings).Where(building => building != TileBuildingId.Palace),
    ];

    private GameInfo _gameInfo = null!;
    private TileInfo _tile = null!;

    protected CreateBuildingDialogBehaviour View { get; private set; } = null!;

    public virtual void CreateBuilding(TileBuildingId buildingType, int level) => ShowBuilding(buildingType, level, UpgradeDialogViewModeId.Upgrade);

    public void ShowBuildingInfoDialog(TileBuildingId buildingType, int level) => ShowBuilding(buildingType, level, UpgradeDialogViewModeId.Info);

    protected virtual TileBuildingId[] GetAvailableBuildings() => Offered;

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        (_gameInfo, _tile, _) = args.Need<GameInfo, TileInfo, IGameCommands>("GameInfo, TileInfo and IGameCommands are expected as state arguments");
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        View = ContentManager.GetComponent<CreateBuildingDialogBehaviour>()!;
        View.Initialize(_gameInfo, _tile, GetAvailableBuildings());
        // A palace that is ready allows more.
        Heard.Any(_gameInfo.Map.Buildings, _ => View.UpdateCards());
        this.CloseWith(_tile, _gameInfo);
        Heard.Changed(_gameInfo.Map, ExitWhenBuilt);
        ExitWhenBuilt(_tile);
    }

    /// <summary>The choice was confirmed: the building stands there before the server has answered.</summary>
    private void ExitWhenBuilt(TileInfo tile)
    {
        if (tile == _tile && tile.Building != null) Exit();
    }

    private void ShowBuilding(TileBuildingId buildingType, int level, UpgradeDialogViewModeId viewMode) =>
        StateManager.PushState<BuildingInfoDialog>(new BuildingInfoDialog.PushParams(_tile, buildingType, level, viewMode));
}
