namespace Brindlemor.GameCommon.Rules;

/// <summary>Prices, refunds and times from the level rows of buildings and roads.</summary>
public static class LevelTables
{
    /// <summary>The row of a level; level 0, a building not yet begun, reads that of level 1.</summary>
    public static T? AtLevel<T>(this T[]? rows, int level)
        where T : UpgradeCosts =>
        rows.At(Math.Max(level, 1) - 1);

    /// <summary>What was paid to come from nothing to a level.</summary>
    public static ResourceArray GetTotalPrice(this UpgradeCosts[]? rows, int level)
    {
        ResourceArray total = default;
        for (var i = 0; i < level; i++) total += rows.At(i)?.Price.BasePrice ?? default;

        return total;
    }

    public static ResourceArray GetCancelRefund(this UpgradeCosts[]? rows, int level, float multiplier) =>
        (rows.AtLevel(level)?.Price.BasePrice ?? default) * multiplier;

    public static ResourceArray GetDestroyRefund(this UpgradeCosts[]? rows, int level, float multiplier) =>
        rows.GetTotalPrice(level) * multiplier;

    /// <summary>The price of reaching a level. What does not stand yet pays for all levels below, too.</summary>
    public static PriceInfo GetPrice(this UpgradeCosts[]? rows, int level, bool exists)
    {
        var price = rows.AtLevel(level)?.Price ?? default;
        if (!exists) price.BasePrice += rows.GetTotalPrice(level - 1);

        return price;
    }
}
