/*
 * Turns kinds, numbers, names and letters into words for the player, by choosing a text id and
 * passing it through Localized and, where the text has gaps, Fill. The methods keep no state; a
 * user's name is looked up by number in GameInfo.Instance. A kind without an arm in its switch
 * gives an empty id or name, or the bare enum name for a unit stat, so a new enum value needs an
 * arm here. The count for badges is capped only from above: 150 becomes 99, 7 stays 7.
 */
using System.Globalization;

namespace Brindlemor.Game.GameUi;

/// <summary>Short words for kinds and numbers.</summary>
public static partial class MessageHelpers
{
    /// <summary>
    /// These ids can't be derived from those of the tooltips: Quilnite is resource_type.quilnite
    /// here and tooltips.booster there, so a new resource needs an arm in both methods.
    /// </summary>
    public static string GetLocalizedResourceTypeName(ResourceTypeId resourceType) => (resourceType switch
    {
        ResourceTypeId.Quilcoins => "resource_type.quilcoins",
        ResourceTypeId.Quilnite => "resource_type.quilnite",
        ResourceTypeId.Stone => "resource_type.stone",
        ResourceTypeId.Wood => "resource_type.wood",
        ResourceTypeId.Bread => "resource_type.bread",
        ResourceTypeId.Board => "resource_type.board",
        ResourceTypeId.Meat => "resource_type.meat",
        ResourceTypeId.Ale => "resource_type.ale",
        ResourceTypeId.Fur => "resource_type.fur",
        ResourceTypeId.Ore => "resource_type.ore",
        ResourceTypeId.Iron => "resource_type.iron",
        _ => "",
    }).Localized();

    /// <summary>The id of the text that explains a resource, for the tooltips, which look it up themselves.</summary>
    public static string GetTooltipContentIdFromResourceType(ResourceTypeId resourceType) => resourceType switch
    {
        ResourceTypeId.Quilcoins => "tooltips.quilcoins",
        ResourceTypeId.Quilnite => "tooltips.booster",
        ResourceTypeId.Stone => "tooltips.stone",
        ResourceTypeId.Wood => "tooltips.wood",
        ResourceTypeId.Bread => "tooltips.bread",
        ResourceTypeId.Board => "tooltips.board",
        ResourceTypeId.Meat => "tooltips.meat",
        ResourceTypeId.Ale => "tooltips.ale",
        ResourceTypeId.Fur => "tooltips.fur",
        ResourceTypeId.Ore => "tooltips.ore",
        ResourceTypeId.Iron => "tooltips.iron",
        _ => "",
    };

    /// <param name="resourceType">Only the name of an income contains it.</param>
    public static string GetBuildingStatNameLocalized(TileBuildingStatId statId, ResourceTypeId resourceType) => statId switch
    {
        TileBuildingStatId.Storage => "building_characteristics.storage".Localized(),
        TileBuildingStatId.Income => "building_characteristics.income".Localized().Fill(GetLocalizedResourceTypeName(resourceType)),
        TileBuildingStatId.Limit => "building_characteristics.food_limit".Localized(),
        TileBuildingStatId.Health => "building_characteristics.health".Localized(),
        TileBuildingStatId.UnitCapacity => "building_characteristics.unit_capacity".Localized(),
        TileBuildingStatId.Damage => "building_characteristics.damage".Localized(),
        TileBuildingStatId.DamageRadius => "building_characteristics.damage_radius".Localized(),
        TileBuildingStatId.RealmSize => "building_characteristics.realm_size".Localized(),
        _ => "",
    };

    /// <summary>
    /// A stat without an arm shows its enum name untranslated.
    /// </summary>
    public static string GetLocalizedUnitStat(BattleStatId stat) => stat switch
    {
        BattleStatId.AttackRange => "units.stats.attack_range".Localized(),
        BattleStatId.AttackStrength => "units.stats.attack_strength".Localized(),
        BattleStatId.DefenseStrength => "units.stats.defense_strength".Localized(),
        BattleStatId.Health => "units.stats.health".Localized(),
        BattleStatId.Speed => "units.stats.map_speed".Localized(),
        _ => stat.ToString(),
    };

    /// <summary>
    /// Names the relation itself; GetLocalizedOfferName takes the same enum but has words only for
    /// Neutral, as peace, and Ally.
    /// </summary>
    public static string GetLocalizedUserRelationTypeId(UserRelationTypeId relation) => (relation switch
    {
        UserRelationTypeId.Player => "user_relation_type.player",
        UserRelationTypeId.Ally => "user_relation_type.ally",
        UserRelationTypeId.Enemy => "user_relation_type.enemy",
        UserRelationTypeId.Neutral => "user_relation_type.neutral",
        _ => "",
    }).Localized();

    /// <summary>Bandits are no user, and of some users nothing is known.</summary>
    public static string GetLocalizedUserName(int userId) =>
        userId == UserIds.Bandits ? "users.bandits".Localized() : GetLocalizedUserName(GameInfo.Instance?.Users.Find(userId));

    /// <summary>
    /// No user, no name and an empty name all give the same text. The overload for a number relies
    /// on this when GameInfo.Instance is null or Find yields nobody.
    /// </summary>
    public static string GetLocalizedUserName(IUserInfo? user) => string.IsNullOrEmpty(user?.Name) ? "users.none_name".Localized() : user.Name;

    /// <summary>Letters hold the end of a text's id. What is none was written by hand and is shown as it stands.</summary>
    public static string GetLocalizedLetter(ITextNotification letter)
    {
        var id = "notifications_state.xml_path".Localized() + letter.Text;
        var format = id.Localized();
        // Counts on Localized giving back an id it has no text for; that is how a letter written
        // by hand is told from a known one.
        if (format == id) return letter.Text;
        // Null and empty arguments both end here, with the sender's name for the gap. Otherwise
        // "game.farm", "game.farm", "3" keeps the first, translates the second and leaves the 3.
        if (letter.TextArguments is not { Length: > 0 } arguments) return format.Fill(GetLocalizedUserName(letter.SenderUserId));
        // First comes a name, and somebody may call himself "game.farm".
        return format.Fill([arguments[0], .. arguments.Skip(1).Select(Translate)]);

        // Ordinal, so the culture of the device has no say in what counts as an id.
        static string Translate(string argument) => argument.StartsWith("game.", StringComparison.Ordinal) ? argument.Localized() : argument;
    }

    /// <summary>What is offered with a relation.</summary>
    public static string GetLocalizedOfferName(UserRelationTypeId relation) => (relation switch
    {
        UserRelationTypeId.Neutral => "diplomacy_state.peace",
        UserRelationTypeId.Ally => "diplomacy_state.ally",
        _ => "",
    }).Localized();

    public static string GetLocalizedUserGroupId(UserGroupId id) => (id switch
    {
        UserGroupId.Allies => "game.user_group_id.allies",
        UserGroupId.Enemies => "game.user_group_id.enemies",
        UserGroupId.All => "game.user_group_id.all",
        _ => "",
    }).Localized();

    /// <summary>
    /// Any reason but Enemy is told as an obstacle, also one added to the enum later.
    /// </summary>
    public static string GetLocalizedUnitRouteStopReason(UnitRouteStopReasonId stopReason) =>
        (stopReason == UnitRouteStopReasonId.Enemy ? "notifications_state.route_stopped_enemy" : "notifications_state.route_stopped_obstacle").Localized();

    /// <summary>
    /// The current part goes before the total: the third of eight is Fill(3, 8).
    /// </summary>
    public static string GetLocalizedLoadingParts(int currentPart, int totalParts) => "loading_hints.assets_loading".Localized().Fill(currentPart, totalParts);

    /// <summary>Names where a newer version of the game is to be had.</summary>
    public static string GetLocalizedUpdateToVersionButton()
    {
        // Asked at run time. IsIOS also holds on Mac Catalyst; what is neither iOS nor Android
        // gets the default store.
        var store = OperatingSystem.IsIOS() ? "system.ios_store" : OperatingSystem.IsAndroid() ? "system.android_store" : "system.default_store";
        // The store is an id too, so it is localized before it goes into the button's text.
        return "client_outdate.button".Localized().Fill(store.Localized());
    }

    /// <summary>For badges, which hold two digits.</summary>
    public static string NotificationsCountToString(int notificationsCount) => Math.Min(notificationsCount, 99).ToString(CultureInfo.InvariantCulture);
}
