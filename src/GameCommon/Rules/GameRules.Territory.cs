namespace Brindlemor.GameCommon.Rules;

public sealed partial class GameRules
{
    public static bool CanTileBeAttacked(IUserInfoCollection users, TileInfo? tileInfo) =>
        tileInfo != null
        && (tileInfo.IsNeutral ? tileInfo.BuildingType == TileBuildingId.NeutralCamp : users.CanAttack(tileInfo.UserId));

    /// <summary>The most cells that the player's realm may have.</summary>
    public int GetRealmSizeLimit(TileMap map) => map.CapitalTile is { } capital ? GetRealmSizeLimit(capital.Building?.Level ?? 0) : 0;

    public bool CanTileBeCaptured(TileMap map, RealmStatistics realmStatistics) => realmStatistics.RealmSize < GetRealmSizeLimit(map);

    public bool CanTileBeCapturedByGroup(UnitGroup? group, TileId tilePosition, TileMap map, RealmStatistics realmStatistics) =>
        CanTileBeCaptured(map, realmStatistics) && IsReadyToCapture(group, tilePosition, map);

    /// <summary>Whether an army could take the land, had its realm room for more.</summary>
    public static bool IsReadyToCapture(UnitGroup? group, TileId tilePosition, TileMap map) =>
        group is { Hero: not null, IsTaskAssigned: false } && map.IsFrontierTile(tilePosition, group.UserId);

    /// <summary>Whether the player's army can found a realm where it stands.</summary>
    public static bool CanGroupCreateRealm(GameInfo gameInfo, UnitGroup group) =>
        gameInfo.Player.State == UserStateId.WorldInitRealmLocation
        && group.UserId == gameInfo.Player.Id
        && group.Hero != null
        && IsEmptyRealmLocation(gameInfo, group.Position, group.UserId);

    public static bool IsEmptyRealmLocation(GameInfo gameInfo, TileId tileId, int userId)
    {
        for (var i = 0; i < TerritoryRules.RealmLocationSize; i++)
        {
            if (!IsValidRealmTile(gameInfo, tileId, TerritoryRules.GetRealmLocationTile(tileId, i), userId)) return false;
        }

        return true;
    }

    /// <summary>Whether one cell leaves room for a realm: neutral, without a chest, the centre held by the user's hero and nobody near.</summary>
    public static bool IsValidRealmTile(GameInfo gameInfo, TileId centerTileId, TileId tileId, int userId)
    {
        if (!gameInfo.Map.TryGetValue(tileId, out var tile)) return false;

        var group = gameInfo.UnitManager.Groups.SelectOne(tileId);
        var distance = TileHelpers.GetTileDistance(centerTileId, tileId);
        var isFree = distance switch
        {
            0 => group is { Hero: not null } && group.UserId == userId && tile.IsPassable,
            1 => IsTilePassable(gameInfo, tile),
            2 => group == null,
            _ => true,
        };
        return isFree && (distance > 2 || (tile.IsNeutral && tile.BonusChest == null));
    }
}
