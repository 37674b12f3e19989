/*
 * Checks the texts that MessageHelpers, the notification arguments and Fill give to players. The
 * broad test walks whole enums in two languages and looks for missing or unfinished texts, while
 * the others pin exact wording for durations, refused values, player input and text direction.
 * Tests that depend on a language call Speak first, because the culture lives in the shared
 * localization manager and not in the test.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Game.GameUi;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.Tests.Game.Foundation;
using Xunit;

namespace Brindlemor.Tests.Game.GameUi;

public sealed partial class MessageTests : FrameworkFixture
{
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    [Theory]
    [InlineData("en-US")]
    [InlineData("ru-RU")]
    public void Everything_has_a_name_in_every_language(string language)
    {
        Speak(language);
        // The lists come from the enums themselves, so a new member without a text fails here
        // without anyone extending the test. Members passed to Values are left out: the neutral
        // camp's description and the Unreachable tile's name, for example, throw, as the next test
        // shows. Diplomacy offers are tried in each combination of relation, status and previous
        // relation.
        List<string?> texts =
        [
            .. Values(TileBuildingId.None).Select(b => MessageHelpers.GetLocalizedBuildingName(b, 1)),
            .. Values(TileBuildingId.None, TileBuildingId.NeutralCamp).Select(MessageHelpers.GetLocalizedBuildingDescription),
            .. Enumerable.Range(1, 10).Select(MessageHelpers.GetLocalizedNeutralCampName),
            .. Enumerable.Range(1, 10).Select(MessageHelpers.GetLocalizedNeutralCampDescription),
            .. Values(TileTypeId.Undefined, TileTypeId.Unreachable).Select(MessageHelpers.GetLocalizedTileName),
            .. Values(TileTypeId.Undefined, TileTypeId.Unreachable).Select(MessageHelpers.GetLocalizedTileDescription),
            .. Values<ResourceTypeId>().Select(MessageHelpers.GetLocalizedResourceTypeName),
            .. Values<ResourceTypeId>().Select(r => MessageHelpers.GetTooltipContentIdFromResourceType(r).Localized()),
            .. Values<TileBuildingStatId>().Select(s => MessageHelpers.GetBuildingStatNameLocalized(s, ResourceTypeId.Wood)),
            .. Values<BattleStatId>().Select(MessageHelpers.GetLocalizedUnitStat),
            .. Values(UnitTypeId.Undefined).Select(MessageHelpers.GetUnitLocalizedDescription).SelectMany(d => new[] { d.Name, d.Description }),
            .. Values(HeroTypeId.Undefined).Select(MessageHelpers.GetHeroLocalizedDescription).SelectMany(d => new[] { d.Name, d.Description }),
            .. Values<RealmUpgradeId>().Select(MessageHelpers.GetLocalizedRealmUpgradeName),
            .. Values<RealmUpgradeId>().Select(MessageHelpers.GetLocalizedRealmUpgradeDescription),
            .. Values(UserRelationTypeId.Undefined).Select(MessageHelpers.GetLocalizedUserRelationTypeId),
            .. Values(UserGroupId.Undefined).Select(MessageHelpers.GetLocalizedUserGroupId),
            .. Values<UnitRouteStopReasonId>().Select(MessageHelpers.GetLocalizedUnitRouteStopReason),
            .. MessageHelpers.GetLoginEmailErrors().Select(e => e.Localized().Fill("Stage")),
            .. MessageHelpers.GetLoginFacebookErrors().Select(e => e.Localized().Fill("Stage")),
            .. from relation in Values(UserRelationTypeId.Undefined) from status in Values<OfferStatusId>() from previous in Values<UserRelationTypeId>()
               select new DiplomacyOfferNotificationArgs("Anna", relation, status, previous).Text,
            new BattleResultNotificationArgs("Anna", true, default).Text,
            new BattleResultNotificationArgs("Anna", false, default).Text,
            new BattleBeganNotificationArgs(default, true).Text,
            new BattleBeganNotificationArgs(default, false).Text,
            new NewContactNotificationArgs("Anna", 5).Text,
            new NewContactNotificationArgs([5, 6]).Text,
            MessageHelpers.GetLocalizedUpgradeBuildingNeed(TileBuildingId.Palace, 5),
            MessageHelpers.GetLocalizedLoadingParts(1, 5),
            MessageHelpers.GetLocalizedUpdateToVersionButton(),
        ];
        Assert.DoesNotContain(texts, text => string.IsNullOrWhiteSpace(text) || KeyOrGap().IsMatch(text));
    }

    [Fact]
    public void What_has_no_name_is_refused_or_stays_empty()
    {
        Speak("en-US");
        Assert.Equal(
            "buildingType", Assert.Throws<ArgumentException>(() => MessageHelpers.GetLocalizedBuildingDescription(TileBuildingId.NeutralCamp)).ParamName);
        Assert.Equal("tileType", Assert.Throws<ArgumentException>(() => MessageHelpers.GetLocalizedTileName(TileTypeId.Unreachable)).ParamName);
        // Not everything nameless throws: a neutral camp of level 11, one past the ten levels
        // walked above, gives an empty name, and an undefined hero gives a description whose Name
        // is null.
        Assert.Equal("", MessageHelpers.GetLocalizedBuildingName(TileBuildingId.NeutralCamp, 11));
        Assert.Null(MessageHelpers.GetHeroLocalizedDescription(HeroTypeId.Undefined).Name);
        Assert.Equal("99", MessageHelpers.NotificationsCountToString(100));
    }

    /// <summary>
    /// At most two units are told, and the short form keeps the first: 4h 5m 6s becomes "4h 5m" and
    /// "4h". The clock form uses mm:ss up to 59:00 inclusive; one second later it matches the long
    /// form. Months are not plain blocks of thirty days, which would turn 365 days into 12 months
    /// and 5 days instead of the expected 11 and 31. At 400 days a dash replaces the number.
    /// </summary>
    [Theory]
    [InlineData(0, "0s", "0s", "a moment ago", "00:00")]
    [InlineData(7, "07s", "7s", "a moment ago", "00:07")]
    [InlineData(75, "1m 15s", "1m", "1m 15s ago", "01:15")]
    [InlineData(59 * 60, "59m 00s", "59m", "59m 00s ago", "59:00")]
    [InlineData(59 * 60 + 1, "59m 01s", "59m", "59m 01s ago", "59m 01s")]
    [InlineData(3600, "1h 0m", "1h", "1h 0m ago", "1h 0m")]
    [InlineData(3600 * 4 + 60 * 5 + 6, "4h 5m", "4h", "4h 5m ago", "4h 5m")]
    [InlineData(86400 * 2 + 3600 * 3 + 240, "2d 3h", "2d", "2d 3h ago", "2d 3h")]
    [InlineData(86400 * 30, "30d", "30d", "30d ago", "30d")]
    [InlineData(86400 * 31, "1\u00A0mo 1d", "1\u00A0mo", "1\u00A0mo 1d ago", "1\u00A0mo 1d")]
    [InlineData(86400 * 40 + 18000, "1\u00A0mo 10d", "1\u00A0mo", "1\u00A0mo 10d ago", "1\u00A0mo 10d")]
    [InlineData(86400 * 365, "11\u00A0mo 31d", "11\u00A0mo", "11\u00A0mo 31d ago", "11\u00A0mo 31d")]
    [InlineData(86400 * 400, "—", "—", "— ago", "—")]
    public void A_duration_is_told_by_its_largest_units(int seconds, string span, string shortSpan, string ago, string clock)
    {
        Speak("en-US");
        var time = TimeSpan.FromSeconds(seconds);
        Assert.Equal(span, MessageHelpers.GetLocalizedTimeSpan(time));
        Assert.Equal(shortSpan, MessageHelpers.GetShortLocalizedTimeSpan(time));
        Assert.Equal(ago, MessageHelpers.GetLocalizedTimeSpanAgo(time));
        Assert.Equal(clock, MessageHelpers.GetFormattedTimeSpan(time));
    }

    [Fact]
    public void A_duration_speaks_the_players_language_and_leaves_nothing_behind()
    {
        Speak("ru-RU");
        Assert.Equal("2д 3ч", MessageHelpers.GetLocalizedTimeSpan(2 * Day + 3 * Day / 24));
        // The steps are 28.8 minutes long and run from zero to just under two days, so the
        // measured calls pass through the clock, hour and day forms.
        Assert.Equal(0, Leftovers.Of(() =>
        {
            for (var i = 0; i < 100; i++) MessageHelpers.GetFormattedTimeSpan(i * Day / 50);
        }));
    }

    [Fact]
    public void What_players_wrote_is_no_pattern_and_no_tag()
    {
        Speak("en-US");
        // The name and the message both look like placeholders, so inserted values must not be
        // scanned again. The tag is broken up by zero-width spaces, which is why the text matches
        // only after they are removed.
        var text = new ChatMessageNotificationArgs("{7}", "<b>{0}", 5).Text;
        Assert.Equal("{7}: <b>{0}", text.Replace("\u200b", ""));
        Assert.DoesNotContain("<b>", text, StringComparison.Ordinal);
        // A template with a stray brace comes back unchanged, even its valid {0}, instead of
        // throwing.
        Assert.Equal("{0} and {", "{0} and {".Fill("a"));
    }

    /// <summary>
    /// Fill puts a left-to-right mark in front when a Hebrew name would otherwise turn an English
    /// sentence around. A Latin name needs no mark, and a template of placeholders and punctuation
    /// gets none when its values are Hebrew.
    /// </summary>
    [Fact]
    public void A_sentence_keeps_its_direction_whatever_name_it_begins_with()
    {
        Assert.Equal("\u200Eדן asks for help.", "{0} asks for help.".Fill("דן"));
        Assert.Equal("Dan asks for help.", "{0} asks for help.".Fill("Dan"));
        Assert.Equal("דן: שלום", "{0}: {1}".Fill("דן", "שלום"));
    }

    /// <summary>
    /// Except is a set operation, so enum members that share a value are also returned once.
    /// </summary>
    private static IEnumerable<T> Values<T>(params T[] without)
        where T : struct, Enum => Enum.GetValues<T>().Except(without);

    /// <summary>
    /// Matches a text that is wholly a lower-case dotted key, such as "tile.wood.name", or one that
    /// still holds an unfilled placeholder, such as "Level {0}". An ordinary sentence with capitals
    /// or spaces does not match the first half.
    /// </summary>
    [GeneratedRegex(@"^[a-z0-9_]+(\.[a-z0-9_]+)+$|\{\d")]
    private static partial Regex KeyOrGap();

    /// <summary>
    /// Needs AppTools to be set up already, and changes the culture for whatever uses the same
    /// manager afterwards.
    /// </summary>
    private static void Speak(string language) => TavroAppRoot.AppTools!.LocalizationManager.Culture = CultureInfo.GetCultureInfo(language);
}
