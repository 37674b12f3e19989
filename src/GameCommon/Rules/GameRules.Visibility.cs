namespace Brindlemor.GameCommon.Rules;

public sealed partial class GameRules
{
    /// <summary>Whether an army of a user, shown on one of the neighbouring cells, has units of a type.</summary>
    public static bool IsUserUnitNear(TileId position, int userId, UnitTypeId unitType, UnitGroupManager groups)
    {
        for (var sideId = 0; sideId < TileInfo.SidesCount; sideId++)
        {
            var group = groups.SelectOne(TileHelpers.GetTileNeighborId(position, sideId));
            if (group != null && group.UserId == userId && group.ContainsUnit(unitType)) return true;
        }

        return false;
    }

    /// <summary>Whether the player sees an army on the map.</summary>
    public static bool IsGroupVisibleOnTile(GameInfo gameInfo, UnitGroup? group)
    {
        if (group == null || group.IsDisposed || group.IsEmpty || (group.IsInGarrison && !group.IsBandits)
            || !gameInfo.Map.TryGetValue(group.Position, out var tile))
        {
            return false;
        }

        return tile.IsNeutral
            || group.UserId == gameInfo.Player.Id
            || gameInfo.Users.GetRelation(tile.UserId) is UserRelationTypeId.Player or UserRelationTypeId.Ally
            || IsFightingPlayer(gameInfo, group)
            || CanSpyOn(gameInfo, group, RealmUpgradeId.SeeArmyOnNeighborTiles);
    }

    /// <summary>Whether the player may look into an army.</summary>
    public static bool CanSeeArmyDetails(UnitGroup? group, GameInfo gameInfo) =>
        group != null
        && (group.UserId == gameInfo.Player.Id || CanSpyOn(gameInfo, group, RealmUpgradeId.SeeOtherArmyDetails));

    /// <summary>Whether armies can cross a cell, as far as the player sees.</summary>
    public static bool IsTilePassable(GameInfo gameInfo, TileInfo? tile)
    {
        if (tile == null || !tile.IsPassable) return false;

        foreach (var group in gameInfo.UnitManager.Groups.Select(tile.Position))
        {
            if (IsGroupVisibleOnTile(gameInfo, group)) return false;
        }

        return true;
    }

    private static bool IsFightingPlayer(GameInfo gameInfo, UnitGroup group) =>
        group.Task is UnitBattle { PreparationEnded: true } battle
        && (battle.Group?.UserId == gameInfo.Player.Id || battle.TargetGroup?.UserId == gameInfo.Player.Id);

    private static bool CanSpyOn(GameInfo gameInfo, UnitGroup group, RealmUpgradeId upgradeId) =>
        gameInfo.Player.Realm.GetUpgradeLevel(upgradeId) > 0
        && IsUserUnitNear(group.Position, gameInfo.Player.Id, UnitTypeId.Spy, gameInfo.UnitManager.Groups);
}
