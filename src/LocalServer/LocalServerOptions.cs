namespace Brindlemor.LocalServer;

public sealed class LocalServerOptions
{
    /// <summary>What a content server would hold: the manifest and the bundles.</summary>
    public required string ContentFolder { get; init; }

    /// <summary>Where the player and the worlds are kept between two games.</summary>
    public required string WorldFolder { get; init; }

    /// <summary>Where a new player begins; nowhere when it is empty: the game then shows the list of all worlds.</summary>
    public string FirstWorld { get; init; } = "";

    /// <summary>Whether a game with this device id may log in: every account of the computer can reach the address.</summary>
    public Func<string, bool> IsPlayer { get; init; } = _ => true;

    /// <summary>0 takes any port that is free.</summary>
    public int Port { get; init; }

    /// <summary>Told the address as soon as somebody may ask. Answers come once the worlds have been read.</summary>
    public Action<Uri> Listening { get; init; } = _ => { };

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Finds out in which language the neighbors write first: the name of a culture. An answer is in the language of the question.</summary>
    public Func<string> Language { get; init; } = () => "";

    /// <summary>Makes new worlds and decides what happens by chance.</summary>
    public Random Random { get; init; } = new();

    /// <summary>Told of errors, which cost the game no more than the request, the job or the file in which they happened.</summary>
    public Action<Exception> Failed { get; init; } = Console.Error.WriteLine;
}
