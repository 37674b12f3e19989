/*
 * Compares the built English and Russian texts with each other and with the keys that the C#
 * sources and the game's enums ask for. Read flattens each Text.xml into a dictionary of dotted
 * keys, and the tests share the two dictionaries without changing them. Find runs a regular
 * expression over source files and yields its first group, so it sees only keys written out in the
 * code. Keys put together from enum names get a test of their own.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.Content;

public partial class TextTests
{
    private static readonly Dictionary<string, string> English = Read("en-US"), Russian = Read("ru-RU");

    [Fact]
    public void Both_languages_say_the_same_things()
    {
        // This comes first because the comparison below looks up each English key in the Russian
        // texts.
        Assert.Equal(English.Keys.Order(), Russian.Keys.Order());
        // Lookups are case-sensitive, and Names lowers the enum names before they become keys.
        Assert.All(English.Keys, key => Assert.Equal(key.ToLowerInvariant(), key));
        // Of a failed request only the English text names the technical side.
        Assert.All(English.Where(text => !text.Key.StartsWith("errors.request_", StringComparison.Ordinal)),
            text => Assert.Equal(Places(text.Value), Places(Russian[text.Key])));
        // The value equals the prefix of its own group, dot included, and must be the same in both
        // languages.
        Assert.Equal("notifications_state.", English["notifications_state.xml_path"]);
        Assert.Equal("notifications_state.", Russian["notifications_state.xml_path"]);
    }

    [Fact]
    public void Every_key_in_the_code_has_a_text()
    {
        // A group is the key up to and including its first dot: "units.spy.name" gives "units.".
        var groups = English.Keys.Select(key => key[..(key.IndexOf('.') + 1)]).ToHashSet();
        // Quoted names with dots are often something else, such as a file name, so only those
        // whose first part is a known group are judged.
        Assert.DoesNotContain(Find(Key(), "src"), found => groups.Contains(found.Key[..(found.Key.IndexOf('.') + 1)]) && !English.ContainsKey(found.Key));
    }

    /// <summary>The servers name texts of one group only, and the player would read any other name as it stands.</summary>
    [Fact]
    public void Every_letter_of_the_servers_has_a_text()
    {
        var letters = Find(Letter(), "src/LocalServer").ToArray();
        // If the pattern no longer matched any call, the next assertion would pass without
        // checking anything.
        Assert.NotEmpty(letters);
        Assert.DoesNotContain(letters, letter => !English.ContainsKey($"notifications_state.{letter.Key}"));
    }

    /// <summary>Their keys are put together from the names.</summary>
    [Fact]
    public void Every_resource_building_unit_hero_upgrade_and_quest_has_a_name()
    {
        // Only English is checked, since the languages must have equal keys anyway. Names passed
        // to Except have to be in lower case, and a new enum member needs its texts unless it is
        // listed there.
        IEnumerable<string> keys =
        [
            .. Names<ResourceTypeId>().Select(name => $"resource_type.{name}"),
            .. Names<TileBuildingId>().Except(["none", "neutralcamp"]).SelectMany(name => new[] { $"game.{name}", $"game.{name}_desc" }),
            .. Names<UnitTypeId>().Except(["undefined"]).SelectMany(name => new[] { $"units.{name}.name", $"units.{name}.description" }),
            .. Names<HeroTypeId>().Except(["undefined"]).SelectMany(name => new[] { $"heros.{name}.name", $"heros.{name}.description" }),
            .. Names<DailyQuestTypeId>().Select(name => $"dailyquesttype.{name}"),
        ];
        Assert.Empty(keys.Except(English.Keys));
    }

    private static IEnumerable<string> Names<T>() where T : struct, Enum => Enum.GetNames<T>().Select(name => name.ToLowerInvariant());

    private static Dictionary<string, string> Read(string culture)
    {
        var texts = new Dictionary<string, string>();
        Add(XElement.Load(Path.Combine(BuiltContent.Resources, "Localization", culture, "Text.xml")), "");
        return texts;

        // Goes down through nested groups: the string "name" in group "spy" in group "units"
        // becomes "units.spy.name". The root adds nothing to the prefix, and a key that occurs
        // twice throws in texts.Add.
        void Add(XElement group, string prefix)
        {
            foreach (var text in group.Elements("String")) texts.Add(prefix + (string?)text.Attribute("id"), text.Value);
            foreach (var inner in group.Elements("StringGroup")) Add(inner, $"{prefix}{(string?)inner.Attribute("id")}.");
        }
    }

    /// <summary>
    /// Build output is passed over. A pattern given here must have the key as its first group.
    /// </summary>
    private static IEnumerable<(string File, string Key)> Find(Regex key, string folder) =>
        from file in Directory.EnumerateFiles(Path.Combine(BuiltContent.Repository(), folder), "*.cs", SearchOption.AllDirectories)
        where !file.Contains("/obj/", StringComparison.Ordinal) && !file.Contains("/bin/", StringComparison.Ordinal)
        from Match match in key.Matches(File.ReadAllText(file))
        select (Path.GetFileName(file), match.Groups[1].Value);

    /// <summary>
    /// Order and repetition are dropped, so a translation may move its placeholders: "{1} of {0}"
    /// and "{0}: {1}" are equal here.
    /// </summary>
    private static IEnumerable<string> Places(string text) => Place().Matches(text).Select(match => match.Value).Distinct().Order();

    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Place();

    /// <summary>
    /// The quotation marks belong to the pattern, so the whole literal has to look like a key, with
    /// at least one dot.
    /// </summary>
    [GeneratedRegex("""
        "([a-z][a-z_0-9]*(?:\.[a-z_0-9]+)+)"
        """)]
    private static partial Regex Key();

    /// <summary>
    /// Takes the first literal of a call to Tell, if it stands on the same line: Tell(player,
    /// "camp_lost") gives camp_lost.
    /// </summary>
    [GeneratedRegex("""
        \bTell\([^"\n]*"([a-z_]+)"
        """)]
    private static partial Regex Letter();
}
