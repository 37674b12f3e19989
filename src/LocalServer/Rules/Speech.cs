using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Rules;

/// <summary>What a neighbor says in one language. What is empty is not said.</summary>
internal sealed class Speech
{
    public static readonly RecordFormat<Speech> Format = new()
    {
        { "greeting", PlainText },
        { "lines", PlainText.Array() },
        { "thanks", PlainText },
        { "no", PlainText },
        { "anger", PlainText },
        { "threat", PlainText },
        { "plea", PlainText },
        { "signs", PlainText.Array() },
    };

    /// <summary>The first thing that the player hears from the neighbor.</summary>
    public string Greeting { get; set; } = "";

    /// <summary>Answers to whatever the player writes, one after the other.</summary>
    public string[]? Lines { get; set; }

    /// <summary>For peace or an alliance.</summary>
    public string Thanks { get; set; } = "";

    /// <summary>To an offer, or to somebody who wants help and is no ally.</summary>
    public string No { get; set; } = "";

    /// <summary>At the end of an alliance, or of peace.</summary>
    public string Anger { get; set; } = "";

    /// <summary>When raiders set out.</summary>
    public string Threat { get; set; } = "";

    public string Plea { get; set; } = "";

    /// <summary>What stands on signs in the country.</summary>
    public string[]? Signs { get; set; }
}
