/*
 * Works out how long armys take to cross cells and routes. It gathers multipliers of terrain,
 * unit, hero and realm from the data and leaves the formulas to MovementRules. A route is the sum
 * of its cells, each asked through GetTimeToPassTile.
 */
namespace Brindlemor.GameCommon.Rules;

public sealed partial class GameRules
{
    /// <summary>The figure that the upgrade of roads shows.</summary>
    public int GetTileMoveSpeed(IUserRealmInfo realmInfo, TileInfo tile, int roadsLevel)
    {
        var bonus = GetBonusMultiplier(realmInfo, RealmUpgradeId.Logistics);
        // The cast keeps the fraction in the division: roads of level 2 on terrain of 30 with a
        // bonus of 0.8 give 75. A bonus of 0 or less counts as 1.
        return MathRound((float)(roadsLevel * GetTerrainMultiplier(tile.Type)) / (bonus > 0 ? bonus : 1));
    }

    /// <summary>Seconds that an army takes to cross a cell. Its slowest part decides.</summary>
    public int GetTimeToPassTile(IUserRealmInfo realmInfo, UnitTypeId slowestUnit, HeroInfo? hero, TileInfo tile) =>
        GetTimeToPassTile(realmInfo, slowestUnit, hero, tile.Type, tile.RoadsLevel);

    public int GetTimeToPassTile(IUserRealmInfo realmInfo, UnitTypeId slowestUnit, HeroInfo? hero, TileTypeId tileType, int roadsLevel)
    {
        // An army without units adds zeros, which lose to the hero's figures below.
        var (unitMultiplier, unitBasis) = slowestUnit == UnitTypeId.Undefined
            ? default
            : (GetUnitType(slowestUnit)?.MoveSpeedMultiplier ?? 0, _data.UnitEstimations?.BasicMoveSpeed ?? 0);
        var (heroMultiplier, heroBasis) = hero == null
            ? default
            : (GetHeroType(hero.Type)?.MoveSpeedMultiplier ?? 0, _data.HeroEstimations?.BasicMoveSpeed ?? 0);
        // A higher multiplier means slower, so the larger one decides: 3 for the unit and 5 for
        // the hero give 5.
        return MovementRules.GetTimeToPassTile(
            GetTerrainMultiplier(tileType),
            roadsLevel,
            Math.Max(unitMultiplier, heroMultiplier),
            Math.Max(unitBasis, heroBasis),
            GetBonusMultiplier(realmInfo, RealmUpgradeId.Logistics));
    }

    /// <summary>Seconds that an army takes for a whole route.</summary>
    public int GetRouteEstimatedTime(IUserRealmInfo realmInfo, UnitGroup unitGroup, TileId[] path, TileMap map)
    {
        // Asked once, since the slowest unit is the same on each cell.
        var slowestUnit = GetSlowestUnitInGroup(unitGroup);
        // A cell that the map lacks adds 0 seconds.
        return MovementRules.GetRouteTime(
            Array.ConvertAll(path, position => map.GetValue(position) is { } tile ? GetTimeToPassTile(realmInfo, slowestUnit, unitGroup.Hero, tile) : 0));
    }

    private int GetTerrainMultiplier(TileTypeId tileType) =>
        _data.TileEstimations?.TypeEstimations.At((int)tileType)?.MoveSpeedMultiplier ?? 0;
}
