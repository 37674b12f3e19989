/*
 * Carries what the server tells of heroes, hire offers and equipment, as plain records without
 * logic. HeroInfo copies what it needs from its record on each sync, whereas HeroStoreItem and
 * HeroItem read theirs through Data.
 */
namespace Brindlemor.GameCommon.Units;

public enum HeroStoreItemStatusId
{
    /// <summary>
    /// Value 0, so this is the status of a record in which none was set.
    /// </summary>
    NotSpawned,
    Alive,
    Wounded,
}

public enum HeroItemSlotId
{
    Head,
    Shoulders,
    Body,
    Hands,
    Legs,
    Boots,
    Ring,
    Weapon,
}

public enum HeroItemQualityId
{
    Common,
    Uncommon,
    Rare,
    Epic,
    Legendary,
}

public class HeroInfoData : UnitBaseData
{
    public int CatalogId { get; set; }
    /// <summary>
    /// HeroInfo takes level 0 as not told yet, and reports no change from it.
    /// </summary>
    public LevelInfo Level { get; set; }

    /// <summary>By <see cref="BattleStatId"/>.</summary>
    public int[]? Stats { get; set; }

    public HeroTypeId Type { get; set; }
}

/// <summary>A hero that the player may hire.</summary>
public class HeroStoreItemData : RemoteObjectData
{
    public int HeroId { get; set; }
    public bool Enabled { get; set; }
    public HeroStoreItemStatusId Status { get; set; }
    public LevelInfo Level { get; set; }

    /// <summary>By <see cref="BattleStatId"/>.</summary>
    public int[]? Stats { get; set; }

    public HeroTypeId Type { get; set; }
    public ResourceArray Price { get; set; }
    public int CreateTime { get; set; }
}

/// <summary>A piece of a hero's equipment.</summary>
public class HeroItemData : RemoteObjectData
{
    public int CatalogId { get; set; }
    public int UserId { get; set; }
    public HeroItemSlotId Slot { get; set; }
    public HeroItemQualityId Quality { get; set; }
}
