using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Rules;

/// <summary>How the rules of one world differ from the common tables.</summary>
internal sealed class RuleChanges
{
    public static readonly RecordFormat<RuleChanges> Format = new()
    {
        { "pace", IntOr(1) },
        { "buildTime", Int },
        { "startResources", Resources },
        { "startBuildings", NameOr(TileBuildingId.None).Array() },
        { "free", NameOr(ResourceTypeId.Quilnite).Array() },
        { "boostsAreFree", Flag },
    };

    /// <summary>Which part of an hour's work a building has room for at least. With less it would be full before the map offers to collect.</summary>
    private const float LeastRoom = 0.1f;

    /// <summary>How many times faster everything is made.</summary>
    public int Pace { get; set; } = 1;

    /// <summary>How long every building takes, and taking land, in seconds; 0 for the usual times.</summary>
    public int BuildTime { get; set; }

    public ResourceArray StartResources { get; set; }
    public TileBuildingId[]? StartBuildings { get; set; }

    /// <summary>What buildings don't cost here.</summary>
    public ResourceTypeId[]? Free { get; set; }

    public bool BoostsAreFree { get; set; }

    public void Apply(GameRulesData tables)
    {
        if (!StartResources.IsEmpty) tables.UserEstimations!.StartResources = StartResources;
        tables.UserEstimations!.StartBuildings = StartBuildings ?? tables.UserEstimations.StartBuildings;
        var types = tables.BuildingEstimations!.TypeEstimations!;
        foreach (var row in types.SelectMany(type => type?.LevelEstimations ?? []))
        {
            row.Price = row.Price with { BasePrice = new([.. row.Price.BasePrice.Where(entry => Free?.Contains(entry.Type) != true)]) };
            row.Income = row.Income == null ? null : Array.ConvertAll(row.Income, income => income * Pace);
            foreach (var income in row.Income ?? [])
                row.StorageCapacity = Math.Max(row.StorageCapacity, GameRules.MathRound(LeastRoom * income.Sum(entry => entry.Value)));
            if (BuildTime > 0) row.UpgradeTime = BuildTime;
        }
        foreach (var hero in tables.HeroEstimations!.TypeEstimations!.OfType<HeroTypeEstimations>())
            hero.CaptureTime = BuildTime > 0 ? BuildTime : Math.Max(1, hero.CaptureTime / Pace);
        foreach (var offer in tables.HeroEstimations.CatalogEstimations ?? []) offer.CreateTime = Math.Max(1, offer.CreateTime / Pace);

        IEnumerable<UpgradeCosts> all =
        [
            .. types.SelectMany(type => type?.LevelEstimations ?? []),
            .. tables.RoadEstimations?.LevelEstimations ?? [],
            .. tables.RealmUpgradeEstimations?.Upgrades?.SelectMany(upgrade => upgrade.LevelEstimations ?? []) ?? [],
            .. tables.UnitEstimations?.TypeEstimations?.SelectMany(type => type?.LevelEstimations ?? []) ?? [],
            .. tables.UnitEstimations?.TypeEstimations?.SelectMany(type => type?.UpgradeEstimations ?? []) ?? [],
        ];
        foreach (var row in all)
        {
            if (row.UpgradeTime > 0) row.UpgradeTime = Math.Max(1, row.UpgradeTime / Pace);
            if (BoostsAreFree) row.Price = row.Price with { BoostPrice = default };
        }
    }
}
