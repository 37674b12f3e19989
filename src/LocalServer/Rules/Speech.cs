using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Rules;

/// <summary>What a neighbor says in one language, one line after the other. Of what is missing nothing is said.</summary>
internal sealed class Speech
{
    public static readonly RecordFormat<Speech> Format = new()
    {
        { "name", PlainText },
        { "greeting", PlainText.Array() },
        { "welcome", PlainText.Array() },
        { "talk", PlainText.Array() },
        { "answers", PlainText.Array() },
        { "thanks", PlainText.Array() },
        { "no", PlainText.Array() },
        { "anger", PlainText.Array() },
        { "threat", PlainText.Array() },
        { "warnings", PlainText.Array() },
        { "banditPleas", PlainText.Array() },
        { "enemyPleas", PlainText.Array() },
        { "gratitude", PlainText.Array() },
        { "signs", PlainText.Array() },
    };

    /// <summary>Of the neighbor, as in the table of all neighbors.</summary>
    public string Name { get; set; } = "";

    /// <summary>The first thing that the player hears.</summary>
    public string[]? Greeting { get; set; }

    /// <summary>When the player was away for long.</summary>
    public string[]? Welcome { get; set; }

    /// <summary>What there is to tell now and then.</summary>
    public string[]? Talk { get; set; }

    /// <summary>To whatever the player writes.</summary>
    public string[]? Answers { get; set; }

    /// <summary>For peace or an alliance.</summary>
    public string[]? Thanks { get; set; }

    /// <summary>To an offer, or to somebody who wants help and is no ally.</summary>
    public string[]? No { get; set; }

    /// <summary>At the end of an alliance, or of peace.</summary>
    public string[]? Anger { get; set; }

    /// <summary>When raiders set out.</summary>
    public string[]? Threat { get; set; }

    /// <summary>Letters of somebody who has seen that {0} sends raiders to the player.</summary>
    public string[]? Warnings { get; set; }

    /// <summary>Letters of somebody who wants bandits beaten.</summary>
    public string[]? BanditPleas { get; set; }

    /// <summary>Letters of somebody who wants {0} beaten.</summary>
    public string[]? EnemyPleas { get; set; }

    /// <summary>Letters that come with a cart, for what such a letter asked for.</summary>
    public string[]? Gratitude { get; set; }

    /// <summary>What stands on signs in the country.</summary>
    public string[]? Signs { get; set; }
}
