namespace Brindlemor.GameCommon.Rules;

public sealed partial class GameRules
{
    /// <summary>What finishing the creation of a hero at once costs.</summary>
    public ResourceArray GetHeroSpawnBoostPrice(HeroTypeId heroType) => GetCatalogItem(heroType)?.Price.BoostPrice ?? default;

    public int GetHeroLimit(HeroTypeId heroType) => GetHeroType(heroType)?.Limit ?? 0;

    /// <summary>Whether the realm can feed one more hero. Who comes back is always fed, else a full army would shut him out for good.</summary>
    public bool CanFeedHero(RealmStatistics stats, HeroStoreItem offer) =>
        offer.Status == HeroStoreItemStatusId.Wounded || stats.Count + GetHeroLimit(offer.Type) <= stats.Limit;

    public int GetHeroMinAltarLevel(HeroTypeId heroType) => GetCatalogItem(heroType)?.MinAltarLevel ?? 0;

    public BattleStats GetHeroBattleStats(HeroTypeId heroType)
    {
        var stats = new BattleStats();
        if (GetCatalogItem(heroType) is { } hero) stats.Sync(hero.Stats);

        return stats;
    }

    public int GetHeroStat(BattleStatId stat, HeroTypeId heroType) => GetHeroBattleStats(heroType)[stat];

    private HeroTypeEstimations? GetHeroType(HeroTypeId heroType) => _data.HeroEstimations?.TypeEstimations.At((int)heroType);

    // Screens ask this in every frame.
    private HeroCatalogItem? GetCatalogItem(HeroTypeId heroType)
    {
        foreach (var item in _data.HeroEstimations?.CatalogEstimations ?? [])
        {
            if (item.Type == heroType) return item;
        }
        return null;
    }
}
