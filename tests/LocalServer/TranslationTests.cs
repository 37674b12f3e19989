/*
 * Holds each translation against the worlds, the neighbors and the space on the screen. Both
 * theories run once for each name that RuleTables finds among the translations, so a new one is
 * tested without a change here.
 */
using Brindlemor.LocalServer.Rules;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

public sealed class TranslationTests
{
    private static readonly Neighbor[] Rulers = RuleTables.Read("Neighbors", Neighbor.Format.List())!;

    public static TheoryData<string> Languages => [.. RuleTables.Names("Translations")];

    /// <summary>A new language is a new file, in which nothing may be forgotten.</summary>
    [Theory]
    [MemberData(nameof(Languages))]
    public void Every_language_tells_of_all_worlds_and_speaks_for_all_neighbors(string culture)
    {
        // American English is the measure: a neighbor must have lines on as many topics as there.
        var (translation, model) = (Translation.Of(culture), Translation.Of("en-US"));
        Assert.All(WorldPlan.All, plan => Assert.NotEmpty(translation.Find(plan).Name));
        Assert.All(Rulers, ruler => Assert.Equal(CountTopics(model.Find(ruler)), CountTopics(translation.Find(ruler))));
        Assert.Same(translation, Translation.Of("fr-FR").Recognize(translation.Find(WorldPlan.All[0]).Description));

        // Turns a topic such as "greeting" into the property Greeting and counts it if it holds at
        // least one line.
        static int CountTopics(Speech speech) => Speech.Format.Count(topic =>
            typeof(Speech).GetProperty(char.ToUpperInvariant(topic[0]) + topic[1..])!.GetValue(speech) is string[] { Length: > 0 });
    }

    /// <summary>A notice shows 126 characters, the speaker's name among them.</summary>
    [Theory]
    [MemberData(nameof(Languages))]
    public void What_a_neighbor_says_fits_into_a_notice(string culture) => Assert.All(Rulers, ruler =>
    {
        // The colon and the space count too: a name of 6 characters leaves 118 for the line.
        var speech = Translation.Of(culture).Find(ruler);
        string[]?[] topics = [speech.Greeting, speech.Welcome, speech.Talk, speech.Answers, speech.Thanks, speech.No, speech.Anger, speech.Threat];
        Assert.All(topics.SelectMany(lines => lines ?? []), line => Assert.InRange($"{ruler.Name}: {line}".Length, 0, 126));
    });
}
