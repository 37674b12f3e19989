namespace Brindlemor.GameCommon.Rules;

public sealed partial class GameRules
{
    /// <summary>The figure that the upgrade of roads shows.</summary>
    public int GetTileMoveSpeed(IUserRealmInfo realmInfo, TileInfo tile, int roadsLevel)
    {
        var bonus = GetBonusMultiplier(realmInfo, RealmUpgradeId.Logistics);
        return MathRound((float)(roadsLevel * GetTerrainMultiplier(tile.Type)) / (bonus > 0 ? bonus : 1));
    }

    /// <summary>Seconds that an army takes to cross a cell. Its slowest part decides.</summary>
    public int GetTimeToPassTile(IUserRealmInfo realmInfo, UnitTypeId slowestUnit, HeroInfo? hero, TileInfo tile)
    {
        var units = slowestUnit == UnitTypeId.Undefined ? null : _data.UnitEstimations;
        var heroes = hero is null ? null : _data.HeroEstimations;
        return MovementRules.GetTimeToPassTile(
            GetTerrainMultiplier(tile.Type),
            tile.RoadsLevel,
            Math.Max(
                units?.TypeEstimations.At((int)slowestUnit)?.MoveSpeedMultiplier ?? 0,
                hero is null ? 0 : GetHeroType(hero.Type)?.MoveSpeedMultiplier ?? 0),
            Math.Max(units?.BasicMoveSpeed ?? 0, heroes?.BasicMoveSpeed ?? 0),
            GetBonusMultiplier(realmInfo, RealmUpgradeId.Logistics));
    }

    /// <summary>Seconds that an army takes for a whole route.</summary>
    public int GetRouteEstimatedTime(IUserRealmInfo realmInfo, UnitGroup unitGroup, TileId[] path, TileMap map)
    {
        var slowestUnit = GetSlowestUnitInGroup(unitGroup);
        return MovementRules.GetRouteTime(
            Array.ConvertAll(path, position => map.GetValue(position) is { } tile ? GetTimeToPassTile(realmInfo, slowestUnit, unitGroup.Hero, tile) : 0));
    }

    private int GetTerrainMultiplier(TileTypeId tileType) =>
        _data.TileEstimations?.TypeEstimations.At((int)tileType)?.MoveSpeedMultiplier ?? 0;
}
