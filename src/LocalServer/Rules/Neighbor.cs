using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Rules;

/// <summary>A realm that the computer rules, with its timetable. All times are in seconds; 0 means never.</summary>
internal sealed class Neighbor
{
    /// <summary>A level begins at the square of this number times the levels before it.</summary>
    private const int RatingRoot = 7;

    public static readonly RecordFormat<Neighbor> Format = new()
    {
        { "name", PlainText },
        { "relation", NameOr(UserRelationTypeId.Neutral) },
        { "avatarId", Int },
        { "emblemId", Int },
        { "level", Int },
        { "walls", Int },
        { "land", Int },
        { "roads", Int },
        { "buildings", Int.By<TileBuildingId>() },
        { "soldiers", Units },
        { "recruits", Units },
        { "hero", NameOr(HeroTypeId.Undefined) },
        { "buildEvery", Int },
        { "attackEvery", Int },
        { "patrolEvery", Int },
        { "offerEvery", Int },
        { "answerAfter", Int },
        { "likesPeace", Flag },
        { "likesAlliances", Flag },
        { "isOnline", Flag },
        { "greetingAfter", Int },
        { "talkEvery", Int },
        { "shield", Int },
        { "pleaEvery", Int },
    };

    /// <summary>Players with this rating are about of this level.</summary>
    public static int GetLevel(int rating) => 1 + (int)(MathF.Sqrt(rating) / RatingRoot);

    /// <summary>Looks names of a world's plan up in the table of all neighbors.</summary>
    public static Neighbor[] Find(string[] names)
    {
        var all = RuleTables.Read("Neighbors", Format.List());
        return Array.ConvertAll(names, name => Array.Find(all, neighbor => neighbor.Name == name) ?? throw new InvalidDataException($"Nobody knows {name}"));
    }

    public string Name { get; set; } = "";
    public UserRelationTypeId Relation { get; set; }
    public int AvatarId { get; set; }
    public int EmblemId { get; set; }
    public int Level { get; set; }

    public int Rating => (Level - 1) * RatingRoot * (Level - 1) * RatingRoot;
    public int Walls { get; set; }

    /// <summary>How many cells the realm has.</summary>
    public int Land { get; set; }

    /// <summary>The level of the roads between its buildings.</summary>
    public int Roads { get; set; }

    /// <summary>The level of the building of each type, 0 where there is none.</summary>
    public int[]? Buildings { get; set; }

    public UnitArray Soldiers { get; set; }

    /// <summary>Who joins them whenever something has been built.</summary>
    public UnitArray Recruits { get; set; }

    public HeroTypeId Hero { get; set; }

    /// <summary>How often it is the neighbor's turn to build. The more has been built, the more turns pass unused.</summary>
    public int BuildEvery { get; set; }

    public int AttackEvery { get; set; }
    public int PatrolEvery { get; set; }

    /// <summary>How often the neighbor offers a better relation.</summary>
    public int OfferEvery { get; set; }

    public int AnswerAfter { get; set; }
    public bool LikesPeace { get; set; }
    public bool LikesAlliances { get; set; }

    /// <summary>Whether the neighbor is away only now and then, or there only now and then.</summary>
    public bool IsOnline { get; set; }

    public int GreetingAfter { get; set; }

    /// <summary>How often the neighbor has something to tell.</summary>
    public int TalkEvery { get; set; }

    /// <summary>How long nobody may attack the realm when it is new.</summary>
    public int Shield { get; set; }

    /// <summary>How often the neighbor may ask for help, unless there is war.</summary>
    public int PleaEvery { get; set; }
}
