namespace Brindlemor.LocalServer.Rules;

/// <summary>Who is the best, in a world or in all of them together. What somebody wins in one counts there, and here with all the rest.</summary>
internal static class Ranking
{
    private const int SecondsPerDay = 24 * 3600;

    private static Standings _today = new(0, []);

    /// <summary>The player's place among the players of all worlds.</summary>
    /// <param name="users">The player, then those who live with him.</param>
    public static int GetPlace(IReadOnlyList<UserInfoData> users, long now)
    {
        var (day, today) = (now / SecondsPerDay, _today);
        if (today.Day != day) _today = today = new Standings(day, [.. Strangers.OfAllWorlds(day).Select(row => row.Rating)]);
        var own = users[0].Rating;
        return 1 + today.Ratings.Count(rating => rating > own) + users.Count(user => user.Rating > own);
    }

    /// <inheritdoc cref="GetPlace"/>
    public static UserRankInfo[] GetPage(IReadOnlyList<UserInfoData> users, long now, int start, int count) =>
        GetPage(users.Select(user => Describe(user, user.Rating)).Concat(Strangers.OfAllWorlds(now / SecondsPerDay)), start, count);

    /// <summary>One page of a ranking, the best first. Among equals stands first who comes first.</summary>
    public static UserRankInfo[] GetPage(IEnumerable<UserRankInfo> rows, int start, int count)
    {
        UserRankInfo[] page = [.. rows.OrderByDescending(row => row.Rating).Skip(Math.Max(start, 0)).Take(Math.Clamp(count, 0, 100))];
        for (var i = 0; i < page.Length; i++) page[i].Rank = start + i + 1;
        return page;
    }

    /// <param name="rating">In the world that is meant, or in all of them.</param>
    public static UserRankInfo Describe(UserInfoData user, int rating) => new()
    {
        UserId = user.Id,
        Name = user.Name,
        Level = user.Level.Level,
        AvatarId = user.AvatarId,
        Rating = rating,
        PvpRating = user.PvpRating,
    };

    private sealed record Standings(long Day, int[] Ratings);
}
