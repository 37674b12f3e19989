/*
 * Ties the JSON members of economy records to properties. Each entry of an initializer calls
 * RecordFormat.Add, which looks for the property when this class initializes and throws if there
 * is none. Fields initialize from top to bottom, so a format has to stand above those that use it,
 * as Quest stands above Quests.
 */
using static Brindlemor.GameCommon.Serialization.JsonKinds;
using static Brindlemor.GameCommon.Serialization.SharedFormats;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>The realm's stock, quests, the market and the stores.</summary>
public static class EconomyFormats
{
    public static readonly RecordFormat<RealmLimits> Limits = new()
    {
        { "unitLimits", Limited },
        { "builderLimits", Limited },
        { "storageLimits", Limited },
        { "mapSignLimits", Limited },
    };

    public static readonly RecordFormat<TileBuildingStorageInfo> BuildingStorage = new()
    {
        { "position", Cell },
        { "resources", Resources },
    };

    /// <summary>
    /// Array keeps the place of a null storage entry as a default element, unlike the List calls
    /// further down.
    /// </summary>
    public static readonly RecordFormat<RealmStatisticsData> Statistics = new()
    {
        { "resources", Resources },
        { "limits", Limits },
        { "storage", BuildingStorage.Array() },
    };

    /// <summary>What a request to collect resources names for each building.</summary>
    public static readonly RecordFormat<BuildingResources> Collection = new()
    {
        { "position", Cell },
        { "resources", Resources },
    };

    /// <summary>
    /// Replicated runs in the constructor, before the entries below are added, so whatever members
    /// it adds come first when a quest is written.
    /// </summary>
    public static readonly RecordFormat<DailyQuestInstanceData> Quest = new(Replicated)
    {
        { "name", Text },
        { "type", NameOr(DailyQuestTypeId.DefeatBandits) },
        { "description", Text },
        { "arg1", Int },
        { "arg2", Text },
        { "reward", Resources },
        { "progressArg1", Int },
        { "progressArg2", Text },
        { "completed", Flag },
    };

    /// <summary>
    /// List drops null elements: of [a, null, b] two quests remain, and b moves to index 1.
    /// </summary>
    public static readonly RecordFormat<DailyQuestsInfo> Quests = new()
    {
        { "quests", Quest.List() },
        { "reward", Resources },
    };

    /// <summary>
    /// A missing resource type is read as Quilcoins, on either side of the offer.
    /// </summary>
    public static readonly RecordFormat<MarketOfferData> MarketOffer = new(Replicated)
    {
        { "sellResourceType", NameOr(ResourceTypeId.Quilcoins) },
        { "sellResourceAmount", Int },
        { "purchaseResourceType", NameOr(ResourceTypeId.Quilcoins) },
        { "purchaseResourceAmount", Int },
        { "isUsed", Flag },
    };

    /// <summary>
    /// Without its member, "enabled" is read as true but "sale" as false.
    /// </summary>
    public static readonly RecordFormat<WorkerStoreItem> Worker = new()
    {
        { "id", Text },
        { "status", NameOr(WorkerStoreItemStatusId.None) },
        { "enabled", FlagOr(true) },
        { "sale", Flag },
        { "timeout", Int },
    };

    public static readonly RecordFormat<WorkerStoreInfo> Workers = new()
    {
        { "items", Worker.List() },
    };

    public static readonly RecordFormat<StoreOrderId> StoreOrder = new()
    {
        { "result", Text },
    };

    /// <summary>
    /// A missing or null result is read as None, so it cannot be told from a None that was sent.
    /// </summary>
    public static readonly RecordFormat<StoreResult> StoreResult = new()
    {
        { "result", NameOr(StoreErrorId.None) },
    };
}
