namespace Brindlemor.GameCommon.Rules;

/// <summary>The heroes' table, by hero type, and the heroes that can be created.</summary>
public sealed class HeroEstimations
{
    public HeroTypeEstimations?[]? TypeEstimations { get; set; }
    public HeroCatalogItem[]? CatalogEstimations { get; set; }
    public HeroXpEstimations? XpEstimations { get; set; }
    public float DismissMultiplier { get; set; }
    public float CancelMultiplier { get; set; }

    /// <summary>The basic time per cell.</summary>
    public int BasicMoveSpeed { get; set; }
}

public sealed class HeroTypeEstimations
{
    /// <summary>By battle statistic.</summary>
    public SqrEstimations?[]? StatEstimations { get; set; }

    /// <summary>A movement time factor: the larger, the slower.</summary>
    public int MoveSpeedMultiplier { get; set; }

    public int CaptureTime { get; set; }
    public int Limit { get; set; }
}

public sealed class HeroXpEstimations
{
    public int CaptureTileXp { get; set; }
    public SqrEstimations? LevelXp { get; set; }
    public SqrEstimations? BattleXp { get; set; }
}

public sealed class HeroCatalogItem
{
    public int Id { get; set; }
    public bool Enabled { get; set; }
    public int Level { get; set; }

    /// <summary>By battle statistic.</summary>
    public int[]? Stats { get; set; }

    public HeroTypeId Type { get; set; }
    public PriceInfo Price { get; set; }

    /// <summary>In seconds.</summary>
    public int CreateTime { get; set; }

    public int MinAltarLevel { get; set; }
}
