using Brindlemor.LocalServer.Rules;

namespace Brindlemor.LocalServer.World.Society;

/// <summary>The player's mail and the reports of battles.</summary>
internal sealed class Letters(GameWorld world)
{
    private const int MostKept = 50;
    private const int HelpEvery = 3600;
    private const int HelpAfter = 10;
    private const int NoticeAfter = 10;

    /// <summary>So long it takes until somebody has read a notice. Two that come at once run one after the other.</summary>
    private const int ReadTime = 30;

    /// <summary>The bread is unloaded first, while there is room.</summary>
    private static readonly ResourceArray Help = new(
        new ResourceValue(ResourceTypeId.Stone, 100), new ResourceValue(ResourceTypeId.Wood, 150), new ResourceValue(ResourceTypeId.Bread, 150));

    /// <summary>By text, how old the world is when the player is told, and what follows from that.</summary>
    private readonly Dictionary<string, (long Age, Action Told)> _notices = [];

    private List<MessageInfoData> Messages => world.State.Messages;
    private List<BattleResultInfoData> Reports => world.State.Reports;

    /// <summary>Letters of the player's that somebody is about to answer.</summary>
    public MessageInfoData[] Unanswered =>
        [.. Messages.Where(letter => letter.SenderUserId == GameWorld.PlayerId && letter.CreateTime + HelpAfter > world.State.Now)];

    public MessageInfoData[] GetMessages() => [.. Messages.Where(letter => letter.RecipientUserId == GameWorld.PlayerId)];

    public BattleResultInfoData[] GetReports() => [.. Reports];

    public MessageInfoData Send(int userId, string subject, string text)
    {
        if (world.Neighbors.Find(userId) == null) throw new Refusal("Nobody would read this");
        return Keep(GameWorld.PlayerId, userId, subject, text);
    }

    public void Remove(int[] ids) => Messages.RemoveAll(letter => ids.Contains(letter.Id));

    public void RemoveReports(int[] ids) => Reports.RemoveAll(report => ids.Contains(report.Id));

    public void Report(UnitBattleData battle)
    {
        var report = new BattleResultInfoData
        {
            Id = world.NextId(),
            Version = 1,
            CreateTime = world.State.Now,
            RecipientUserId = GameWorld.PlayerId,
            Position = battle.TargetPosition,
            AttackerUserId = battle.UserId,
            AttackerUserName = world.Users.Find(battle.UserId)?.Name ?? "",
            DefenderUserId = battle.TargetUserId,
            DefenderUserName = world.Users.Find(battle.TargetUserId)?.Name ?? "",
            Result = battle.Result,
        };
        Reports.Add(report);
        if (Reports.Count > MostKept) Reports.RemoveAt(0);
        world.Push("BattleResultsAddedOrUpdated", new JsonBody().Add("battles", SocialFormats.BattleReport.List(), [report]));
    }

    /// <summary>The servers themselves write to the player, once the map is there.</summary>
    public void Tell(string text, Action told) => _notices[text] = (world.Age + NoticeAfter, told);

    /// <summary>A neighbor tells the player something by the id of a text.</summary>
    public void Tell(int userId, string text, params string[] arguments)
    {
        var letter = Keep(userId, GameWorld.PlayerId, text, text);
        // The letter still names its writer when he has left the world.
        letter.TextArgs = arguments.Length > 0 ? arguments : [world.Users.Find(userId)?.Name ?? ""];
        Push(letter);
    }

    /// <summary>A neighbor writes in words of his own, unless he has none left.</summary>
    /// <param name="userId">The neighbor.</param>
    /// <param name="topic">What there is to say.</param>
    /// <param name="name">Of whom it is said, in place of {0}.</param>
    public bool Write(int userId, Func<Speech, string[]?> topic, string name = "")
    {
        var text = world.Chat.Choose(userId, topic);
        if (text.Length > 0) Tell(userId, text.Replace("{0}", name, StringComparison.Ordinal));
        return text.Length > 0;
    }

    /// <summary>A neighbor's cart brings the player what there is room for.</summary>
    /// <param name="userId">The neighbor.</param>
    /// <param name="goods">What is on the cart.</param>
    /// <param name="isAnnounced">Whether he has written already that it comes.</param>
    /// <returns>Whether any of it has found room.</returns>
    public bool SendCart(int userId, ResourceArray goods, bool isAnnounced = false)
    {
        var taken = world.Treasury.Earn(goods);
        if (taken.SumOfStorageResources < goods.SumOfStorageResources) Tell(userId, "help_no_room");
        else if (!isAnnounced) Tell(userId, "help_sent");
        return !taken.IsEmpty;
    }

    public void PlaySecond()
    {
        foreach (var (text, (age, told)) in _notices.Where(notice => notice.Value.Age <= world.Age).ToArray())
        {
            if (age == world.Age) Push(new MessageInfoData { RecipientUserId = GameWorld.PlayerId, CreateTime = world.State.Now, Text = text });
            if (world.Age < age + ReadTime) continue;
            _notices.Remove(text);
            told();
        }

        foreach (var letter in Messages.FindAll(sent => sent.SenderUserId == GameWorld.PlayerId && sent.CreateTime + HelpAfter == world.State.Now))
            Answer(letter);
    }

    /// <summary>Allies who are asked for help send a cart, once an hour.</summary>
    private void Answer(MessageInfoData letter)
    {
        // Who asked again before the answer could come, perhaps in the same second, was only impatient.
        if (!Messages.Contains(letter)) return;
        Messages.RemoveAll(sent => IsTo(letter.RecipientUserId, sent) && sent.CreateTime >= letter.CreateTime);
        if (world.Users.Find(letter.RecipientUserId) is not { } user) return;
        if (user.Relation != UserRelationTypeId.Ally) world.Chat.Plan(user.Id, speech => speech.No);
        else if (Messages.Exists(sent => IsTo(user.Id, sent) && sent.CreateTime > world.State.Now - HelpEvery)) Tell(user.Id, "help_too_soon");
        else if (SendCart(user.Id, Help)) Messages.Add(letter);
    }

    private static bool IsTo(int userId, MessageInfoData letter) => letter.SenderUserId == GameWorld.PlayerId && letter.RecipientUserId == userId;

    private void Push(MessageInfoData letter) =>
        world.Push("MessagesAddedOrUpdated", new JsonBody().Add("messages", SocialFormats.Message.List(), [letter]));

    private MessageInfoData Keep(int sender, int recipient, string subject, string text)
    {
        var letter = new MessageInfoData
        {
            Id = world.NextId(),
            Version = 1,
            CreateTime = world.State.Now,
            SenderUserId = sender,
            RecipientUserId = recipient,
            Subject = subject,
            Text = text,
        };
        // Of the player's own letters those stay for an hour that a cart has answered. They take nobody's place.
        Messages.RemoveAll(old => old.SenderUserId == GameWorld.PlayerId && old.CreateTime <= world.State.Now - HelpEvery);
        Messages.Add(letter);
        if (GetMessages() is { Length: > MostKept } kept) Messages.Remove(kept[0]);
        return letter;
    }
}
