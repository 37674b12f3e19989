using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Rules;

/// <summary>Rulers so far away that only the ranking tells of them.</summary>
internal static class Strangers
{
    private const int FirstId = 1000;
    private const int AvatarCount = 16;

    private static readonly string[] Names = RuleTables.Read("Strangers", PlainText.Array());

    public static IEnumerable<UserRankInfo> Of(WorldPlan plan) => Names.Take(plan.Strangers).Select((name, index) => new UserRankInfo
    {
        UserId = FirstId + index,
        Name = name,
        Level = GetRating(plan, index) / 60 + 1,
        AvatarId = (index * 7) % AvatarCount,
        Rating = GetRating(plan, index),
        PvpRating = GetRating(plan, index) / 5,
    });

    /// <summary>Many are easily overtaken, and a few hardly ever.</summary>
    public static int GetRating(WorldPlan plan, int index)
    {
        var place = (float)(index * 37 % plan.Strangers) / plan.Strangers;
        return 8 + (int)(900 * MathF.Pow(place, 2.5f));
    }
}
