/*
 * Reads from the positions of the armies how far the first lesson has come, and returns the
 * scenario for that point. Bandits two cells from the capital raid a house, bandits beside it
 * besiege the palace, and once neither applies the player gets cavalry to send against the neutral
 * camp. When the camp is gone the player is asked for a name, once for each factory.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Tutorial;

/// <summary>The first lesson: a realm under attack, an army behind walls, one on the march, and a name.</summary>
public sealed class TutorialScenarioFactoryRuravu(GameInfo gameInfo, SceneObject scenarioRootGo) : TutorialScenarioFactory(gameInfo, scenarioRootGo)
{
    private static readonly UnitArray Backup = new(new UnitTypeCountPair(UnitTypeId.Cavalry, 70));

    private bool _isUserNameChanged;

    private TileId Capital => GameInfo.Map.CapitalTileId;

    public override ITutorialScenario? GetNextScenario(ITutorialHelpTools helpTools)
    {
        if (FindBandits(2) is { } raiders && FindVictim(raiders) is { } house)
            return Create(new AttackWithBanditsOnWatchtowerTutorialScenario
            {
                Bandits = raiders,
                Watchtower = house.Position,
                EntrancePivot = GetEntrancePivot(),
            }, helpTools);

        // Wizards outside the garrison are sent in first; a later call finds them inside and
        // starts the attack. Without wizards the siege is passed over.
        if (FindBandits(1) is { } besiegers && SelectGroup(Player.Id, group => group.ContainsUnit(UnitTypeId.Wizard)) is { } wizards)
        {
            return wizards.IsInGarrison
                ? Create(new AttackWithBanditsOnCapitalTutorialScenario { Bandits = besiegers, Palace = Capital }, helpTools)
                : Create(new MoveGroupToGarrisonTutorialScenario { Group = wizards }, helpTools);
        }

        // True when each of the player's groups is in garrison or he has none; then 70 cavalry
        // appear at his capital.
        if (SelectGroup(Player.Id, group => !group.IsInGarrison) == null)
            return Create(new CreateBackupTutorialScenario { UserId = Player.Id, Position = Player.Realm.CapitalPosition, Units = Backup }, helpTools);

        var camp = GameInfo.Map.Buildings.GetBuilding(TileBuildingId.NeutralCamp, UserIds.Bandits);
        if (camp != null && GameInfo.UnitManager.Groups.SelectOne(Capital) is { IsTaskAssigned: false, IsInGarrison: false } riders
            && riders.UserId == Player.Id)
            return Create(new GoAndDefeatNeutralCampTutorialScenario { Group = riders, NeutralCamp = camp.Position }, helpTools);
        if (camp != null && SelectGroup(Player.Id, group => IsFightingOrOnItsWay(group, camp.Position)) is { } army)
            return Create(new BattleWithNeutralCampTutorialScenario { Group = army, NeutralCamp = camp.Position }, helpTools);
        // Stopped on the way: from wherever it stands it can still be sent.
        if (camp != null && SelectGroup(Player.Id, group => group is { IsInGarrison: false, IsTaskAssigned: false }) is { } stray)
            return Create(new GoAndDefeatNeutralCampTutorialScenario { Group = stray, NeutralCamp = camp.Position }, helpTools);

        if (camp != null || _isUserNameChanged) return null;
        _isUserNameChanged = true;
        return Create(new EnterYourNameAndFinishTutorialScenario(), helpTools);
    }

    /// <summary>The corner of the realm from which the player first sees it.</summary>
    public TileId GetEntrancePivot()
    {
        var pivot = Capital;
        // Each step may only lower X and raise Y, or keep them. From a capital at 5, 5 a building
        // at 4, 6 becomes the pivot, and one at 3, 5 after it doesn't, since its Y is below 6.
        foreach (var building in GameInfo.Map.Buildings)
        {
            if (building.Position.X <= pivot.X && building.Position.Y >= pivot.Y) pivot = building.Position;
        }
        return pivot;
    }

    /// <summary>
    /// Without a task the group must stand beside the camp. A battle counts while it is paused or
    /// still being prepared, and of the other tasks only a move does, wherever it leads.
    /// </summary>
    private static bool IsFightingOrOnItsWay(UnitGroup group, TileId camp) => group.Task switch
    {
        null => !group.IsInGarrison && TileHelpers.GetTileDistance(group.Position, camp) == 1,
        UnitBattle battle => battle.Status == TaskStatusId.Paused || !battle.PreparationEnded,
        var task => task.Type == UnitTaskTypeId.Move,
    };

    private UnitGroup? FindBandits(int distance) =>
        SelectGroup(UserIds.Bandits, group => TileHelpers.GetTileDistance(group.Position, Capital) == distance);

    private ITileBuilding? FindVictim(UnitGroup bandits) => SelectBuilding(Player.Id, building =>
        TileHelpers.GetTileDistance(building.Position, Capital) == 1 && TileHelpers.GetTileDistance(building.Position, bandits.Position) == 1);
}
