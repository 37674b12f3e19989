namespace Brindlemor.GameCommon.Rules;

/// <summary>What starting a job costs, and what finishing it at once costs on top.</summary>
public record struct PriceInfo(ResourceArray BasePrice, ResourceArray BoostPrice);

/// <summary>Price and duration of reaching a level; the base of every level row.</summary>
public abstract class UpgradeCosts
{
    public int Level { get; set; }
    public PriceInfo Price { get; set; }

    /// <summary>In seconds.</summary>
    public int UpgradeTime { get; set; }
}

/// <summary>The coefficients of C + x * (B + x * A).</summary>
public sealed class SqrEstimations
{
    public int A { get; set; }
    public int B { get; set; }
    public int C { get; set; }
}

/// <summary>A building and the level it must have.</summary>
public sealed class RequiredBuildingData
{
    public TileBuildingId Type { get; set; }
    public int Level { get; set; }
}
