namespace Brindlemor.Game.GameLogic.Commands;

internal sealed class TileCommands : CommandFamily
{
    public void CreateBuilding(TileInfo tile, TileBuildingId buildingType, int level)
    {
        ArgumentNullException.ThrowIfNull(tile);
        if (!Model.Rules.CanCreateOrUpgradeBuilding(Model.RealmStats, buildingType, level, isExist: false)) return;

        Order(
            begin: () => tile.BeginCreateBuilding(buildingType, level),
            send: _ => Server.CreateBuilding(tile.Id, buildingType),
            end: (_, success) => tile.EndCreateBuilding(success),
            merge: (task, answer, timestamp) =>
            {
                Model.TaskManager.TileBuildingTasks.Add(task, answer.Task!, timestamp);
                Model.Map.Buildings.Add(tile.Building, answer.Building!, timestamp);
                Events.BuildingCreatedClicked(buildingType);
            },
            changed: tile.NotifyBuildingChanged,
            refused: ("BeginCreateBuilding", tile),
            failed: ("CreateBuilding", tile));
    }
}
