using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Rules;

/// <summary>Rulers so far away that only the ranking tells of them.</summary>
internal static class Strangers
{
    private const int FirstId = 1000;
    private const int LeastRating = 8;

    /// <summary>From this place on all play equally well, so that every day somebody else has the better of it.</summary>
    private const float Best = 0.85f;

    private static readonly RecordFormat<UserRankInfo> Format = new()
    {
        { "name", PlainText },
        { "avatarId", Int },
    };

    private static readonly IReadOnlyList<UserRankInfo> All = RuleTables.Read("Strangers", Format.List());

    /// <param name="plan">Where they rule.</param>
    /// <param name="age">See <see cref="World.Ending.Age"/>.</param>
    public static IEnumerable<UserRankInfo> Of(WorldPlan plan, float age) => All.Take(plan.Strangers).Select((stranger, index) =>
    {
        var rating = GetRating(plan, index, age);
        return new UserRankInfo
        {
            UserId = FirstId + index,
            Name = stranger.Name,
            Level = Neighbor.GetLevel(rating),
            AvatarId = stranger.AvatarId,
            Rating = rating,
            PvpRating = rating / 5,
        };
    });

    /// <summary>Many are easily overtaken, and a few only by somebody who plays well to the end. All of them grow fastest in the beginning.</summary>
    public static int GetRating(WorldPlan plan, int index, float age)
    {
        var place = MathF.Min((float)((index * 37 % plan.Strangers) + 1) / plan.Strangers / Best, 1);
        // Everybody has busy times and lazy ones, each in a rhythm of his own.
        var (rhythm, start) = (0.015f + (0.05f * (index * 0.618f % 1)), index);
        var played = age + (0.95f * rhythm / MathF.Tau * (MathF.Sin((MathF.Tau * age / rhythm) + start) - MathF.Sin(start)));
        return LeastRating + (int)(plan.BestRating * MathF.Pow(place, 2.5f) * MathF.Pow(MathF.Max(played, 0), 0.25f));
    }
}
