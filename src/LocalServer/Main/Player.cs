using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.Store;
using Brindlemor.LocalServer.World.Society;

namespace Brindlemor.LocalServer.Main;

/// <summary>What belongs to the player and not to a world: it outlives them all.</summary>
internal sealed class Player
{
    /// <summary>The user id of the one player, in every world.</summary>
    public const int Id = 1;

    /// <summary>Changes with every change that makes older files unreadable.</summary>
    public const int CurrentFormat = 1;

    public int Format { get; set; } = CurrentFormat;

    /// <summary>Name, level and the like, as the main server tells of them.</summary>
    public UserInfoData Account { get; set; } = new()
    {
        Id = Id,
        Relation = UserRelationTypeId.Player,
    };

    /// <summary>All addresses that were ever bound to the account; the last one is the one in use.</summary>
    public Credentials[]? Credentials { get; set; }

    /// <summary>The heroes and resources that go along into every world.</summary>
    public UserBankInfo Bank { get; set; } = new() { Heroes = [] };

    /// <summary>The key of the world that the player is in; empty in between.</summary>
    public string World { get; set; } = "";

    /// <summary>How the last world ended for the player.</summary>
    public WorldFinishInfo? Finish { get; set; }

    /// <summary>Names that world among all that had the same plan, so that nobody is rewarded twice for one.</summary>
    public string FinishedRound { get; set; } = "";

    /// <summary>The lessons that were finished, whatever their order; none when only the progress is known.</summary>
    public int[]? Lessons { get; set; }

    /// <summary>By lesson: what it has given. Older files don't know, and so it may teach what it taught once more.</summary>
    public Dictionary<int, Schooling> Schooling { get; } = [];

    /// <summary>How much of what was kept could not be read, as long as the player hasn't heard of it.</summary>
    public Loss Loss { get; set; }

    /// <summary>Whether it was read completely from a file that this program understands.</summary>
    public bool IsWhole => this is { Format: CurrentFormat, Account: { Name.Length: > 0, Level.Level: > 0 }, Bank: not null };

    public bool HasLearned(int lesson) => Lessons?.Contains(lesson) ?? lesson <= Account.TutorialProgress;

    public Schooling GetSchooling(int lesson) =>
        Schooling.TryGetValue(lesson, out var known) ? known : Schooling[lesson] = new Schooling { Lesson = lesson };

    public void LearnLesson(int lesson)
    {
        // Whoever has finished it has nothing more to learn there.
        var known = GetSchooling(lesson);
        known.Xp = known.Rating = int.MaxValue;
        Lessons = [.. Enumerable.Range(1, WorldPlan.LastLesson).Where(other => other == lesson || HasLearned(other))];
        Account.TutorialProgress = Math.Max(Account.TutorialProgress, lesson);
    }

    /// <summary>Adds something of which the player is told at the next login.</summary>
    public void Note(UserNotificationId notice) => Account.Notifications = [.. (Account.Notifications ?? []).Where(other => other != notice), notice];

    /// <summary>Takes over what has become of the player in a world.</summary>
    public void Learn(UserInfoData user)
    {
        Copy(user, Account);
        Account.RealmInfo = user.RealmInfo;
    }

    /// <summary>Tells a world who comes.</summary>
    public void Introduce(UserInfoData user) => Copy(Account, user);

    private static void Copy(UserInfoData from, UserInfoData to)
    {
        (to.Name, to.AvatarId, to.EmblemId) = (from.Name, from.AvatarId, from.EmblemId);
        (to.Email, to.FacebookId) = (from.Email, from.FacebookId);
        (to.Level, to.TutorialProgress) = (from.Level, from.TutorialProgress);
        // Fame only grows: files from before it went along know it on one side only.
        (to.Rating, to.PvpRating) = (Math.Max(from.Rating, to.Rating), Math.Max(from.PvpRating, to.PvpRating));
        to.Version = Math.Max(to.Version, from.Version) + 1;
    }
}
