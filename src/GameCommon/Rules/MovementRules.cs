namespace Brindlemor.GameCommon.Rules;

/// <summary>How long armies march.</summary>
public static class MovementRules
{
    /// <summary>Seconds to cross a cell: each road level saves one before the realm's bonus applies.</summary>
    public static int GetTimeToPassTile(int terrainMultiplier, int roadsLevel, int armyMultiplier, int basicMoveSpeed, float bonusMultiplier) =>
        Math.Max(GameRules.MathRound(bonusMultiplier * ((terrainMultiplier * armyMultiplier * basicMoveSpeed) - roadsLevel)), 1);

    /// <summary>Seconds for a whole route from those of its cells: the first and the last are crossed by half.</summary>
    public static int GetRouteTime(IReadOnlyList<int> tileTimes)
    {
        var time = 0.0;
        for (var i = 0; i < tileTimes.Count; i++) time += i == 0 || i == tileTimes.Count - 1 ? tileTimes[i] / 2.0 : tileTimes[i];

        return GameRules.MathRound(time);
    }
}
