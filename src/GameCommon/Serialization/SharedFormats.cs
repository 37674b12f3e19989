/*
 * Holds the formats of small records that the rules, users and battles reuse, and two methods that
 * add shared members to a bigger format. A format passes such a method to its constructor, or
 * calls it from a method of its own, as Timed in TaskFormats does with Replicated. The type
 * constraints keep each method to records that have the members it adds.
 */
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>Small records that several others carry.</summary>
public static class SharedFormats
{
    public static readonly RecordFormat<LevelInfo> Level = new()
    {
        { "level", Int },
        { "xp", Int },
        { "levelXp", Int },
    };

    public static readonly RecordFormat<LimitedValue> Limited = new()
    {
        { "value", Int },
        { "maxValue", Int },
    };

    public static readonly RecordFormat<RewardInfo> Reward = new()
    {
        { "resources", Resources },
        { "xp", Int },
        { "rating", Int },
    };

    public static readonly RecordFormat<PriceInfo> Price = new()
    {
        { "basePrice", Resources },
        { "boostPrice", Resources },
    };

    /// <summary>
    /// The three numbers are only carried here. Tables with one formula for each key are made from
    /// this format with By.
    /// </summary>
    public static readonly RecordFormat<SqrEstimations> Formula = new()
    {
        { "a", Int },
        { "b", Int },
        { "c", Int },
    };

    /// <summary>What the record of every object of a server begins with.</summary>
    public static void Replicated<T>(RecordFormat<T> record)
        where T : RemoteObjectData
    {
        // TaskFormats.Tasks files each task under this number.
        record.Add("id", Int);
        record.Add("version", Long);
        record.Add("removed", Flag);
    }

    /// <summary>What every row of a table by level begins with.</summary>
    public static void Costs<T>(RecordFormat<T> record)
        where T : UpgradeCosts
    {
        record.Add("level", Int);
        record.Add("price", Price);
        record.Add("upgradeTime", Int);
    }
}
