using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Rules;

/// <summary>Rulers so far away that only the ranking tells of them.</summary>
internal static class Strangers
{
    private const int FirstId = 1000;
    private const int LeastRating = 8;

    /// <summary>From this place on all play equally well, so that every day somebody else has the better of it.</summary>
    private const float Best = 0.85f;

    /// <summary>The day, counted from 1970, since which strangers have played in worlds without an end.</summary>
    private const long FirstDay = 20_700;

    private const float DaysPerAge = 90;

    private static readonly RecordFormat<UserRankInfo> Format = new()
    {
        { "name", PlainText },
        { "avatarId", Int },
    };

    private static readonly UserRankInfo[] All = RuleTables.Read("Strangers", Format.List());

    /// <param name="plan">Where they rule.</param>
    /// <param name="age">See <see cref="World.Ending.Age"/>.</param>
    public static IEnumerable<UserRankInfo> Of(WorldPlan plan, float age) =>
        All.Take(plan.Strangers).Select((_, index) => Describe(index, GetRating(plan, index, age)));

    /// <summary>All of them, each with what he has won in all worlds.</summary>
    public static IEnumerable<UserRankInfo> OfAllWorlds(long day) =>
        All.Select((_, index) => Describe(index, GetRating(index, day))).Where(row => row.Rating > 0);

    /// <summary>Many are easily overtaken, and a few only by somebody who plays well to the end. All of them grow fastest in the beginning.</summary>
    public static int GetRating(WorldPlan plan, int index, float age)
    {
        var place = MathF.Min((float)((index * 37 % plan.Strangers) + 1) / plan.Strangers / Best, 1);
        // Everybody has busy times and lazy ones, each in a rhythm of his own.
        var (rhythm, start) = (0.015f + (0.05f * (index * 0.618f % 1)), index);
        var played = age + (0.95f * rhythm / MathF.Tau * (MathF.Sin((MathF.Tau * age / rhythm) + start) - MathF.Sin(start)));
        return LeastRating + (int)(plan.BestRating * MathF.Pow(place, 2.5f) * MathF.Pow(MathF.Max(played, 0), 0.25f));
    }

    private static int GetRating(int index, long day)
    {
        var age = 1 + (Math.Max(0, day - FirstDay) / DaysPerAge);
        return WorldPlan.All.Where(plan => index < plan.Strangers).Sum(plan => GetRating(plan, index, plan.Minutes > 0 ? 1 : age));
    }

    private static UserRankInfo Describe(int index, int rating) => new()
    {
        UserId = FirstId + index,
        Name = All[index].Name,
        Level = Neighbor.GetLevel(rating),
        AvatarId = All[index].AvatarId,
        Rating = rating,
        PvpRating = rating / 5,
    };
}
