using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Rules;

/// <summary>Rulers so far away that only the ranking tells of them.</summary>
internal static class Strangers
{
    private const int FirstId = 1000;
    private const int LeastRating = 8;

    private static readonly RecordFormat<UserRankInfo> Format = new()
    {
        { "name", PlainText },
        { "avatarId", Int },
    };

    private static readonly IReadOnlyList<UserRankInfo> All = RuleTables.Read("Strangers", Format.List());

    /// <param name="plan">Where they rule.</param>
    /// <param name="age">How much of the world's time is over, from 0 to 1. Where there is no end, all have long been there.</param>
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
        var place = (float)((index * 37 % plan.Strangers) + 1) / plan.Strangers;
        return LeastRating + (int)(plan.BestRating * MathF.Pow(place, 2.5f) * MathF.Pow(age, 0.25f));
    }
}
