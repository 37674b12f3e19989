using Brindlemor.LocalServer.Rules;

namespace Brindlemor.LocalServer.World.Society;

/// <summary>Talk with the other rulers, who answer when they are there. When they said what is kept, so that they don't repeat themselves.</summary>
internal sealed class Chat(GameWorld world)
{
    /// <summary>Everybody comes or goes once in this time, each at another moment.</summary>
    private const int Rhythm = 3600;

    private const int ShortTime = 600;

    /// <summary>Once in this time it is found out who has come or gone.</summary>
    private const int Beat = ShortTime / 2;

    private const int MostKept = 100;
    private const string Event = "ChatMessageReceived";

    /// <inheritdoc cref="LocalServerOptions.Language"/>
    public Func<string> Language { private get; set; } = () => "";

    private Translation Own => Translation.Of(Language());
    private List<PlannedLine> Plans => world.State.Plans;
    private Dictionary<string, long> Said => world.State.Said;

    public void Send(int userId, string text)
    {
        if (world.Neighbors.Find(userId) == null || text.Length == 0) throw new Refusal("Nobody would hear this");
        Push(GameWorld.PlayerId, userId, text);

        // Who is writing already has read this, too.
        if (IsWriting(userId)) return;
        Plan(userId, speech => speech.Answers, Own.Recognize(text));
    }

    /// <summary>Somebody writes to the player at once.</summary>
    public void Say(int userId, string text) => Push(userId, GameWorld.PlayerId, text);

    /// <summary>Somebody writes to the player when there is time for it.</summary>
    /// <param name="language">His own, unless he has just written in another one.</param>
    public void Plan(int userId, Func<Speech, string[]?> topic, Translation? language = null)
    {
        // Of what is said while nobody plays nothing would be heard.
        if (!world.IsLate && Choose(userId, topic, language) is { Length: > 0 } text)
            Plans.Add(new PlannedLine { Age = world.Age + world.Neighbors.Find(userId)!.AnswerAfter, UserId = userId, Text = text });
    }

    /// <summary>What a neighbor writes elsewhere: the line that was said longest ago, or never; nothing when all were said within the hour.</summary>
    public string Choose(int userId, Func<Speech, string[]?> topic, Translation? language = null)
    {
        if (world.Neighbors.Find(userId) is not { } ruler) return "";
        if (topic((language ?? Own).Find(ruler))?.MinBy(GetAge) is not { } text || world.Age - GetAge(text) < Rhythm) return "";
        Said[text] = world.Age;
        return text;

        long GetAge(string line) => Said.GetValueOrDefault(line, -Rhythm);
    }

    /// <summary>What somebody was writing is not said.</summary>
    public void Forget(int userId) => Plans.RemoveAll(line => line.UserId == userId);

    /// <summary>Whoever has left the world is no longer one of those with whom the player has talked.</summary>
    public void ForgetTalk(int userId) => world.State.Talk.RemoveAll(line => line.SenderId == userId || line.RecipientId == userId);

    public bool IsWriting(int userId) => Plans.Exists(line => line.UserId == userId);

    public bool IsThere(int userId) => IsThere(userId, world.Age);

    /// <summary>All that was said lately, for a game that has heard nothing yet.</summary>
    public byte[][] Recall() => [.. world.State.Talk.Select(line => Describe(line, line.Stamp))];

    public UserOnlineStatusInfo[] GetPresence() => [.. world.State.Users.Where(user => user.Id != GameWorld.PlayerId).Select(user => GetPresence(user.Id))];

    public UserOnlineStatusInfo Mute(int userId, bool isMuted)
    {
        if (world.Neighbors.Find(userId) == null) throw new Refusal("Nobody knows this ruler");
        world.State.Muted = [.. world.State.Muted.Where(id => id != userId), .. isMuted ? [userId] : Array.Empty<int>()];
        return GetPresence(userId);
    }

    public void PlaySecond()
    {
        if (world.Age % Beat == 0)
        {
            foreach (var user in world.State.Users.Where(user => IsThere(user.Id) != IsThere(user.Id, world.Age - 1)))
                world.Push("ChatOnlineStatusUpdated", new JsonBody().Add("users", UserFormats.OnlineStatus.List(), [GetPresence(user.Id)]));
        }

        if (Plans.Count == 0) return;
        foreach (var line in Plans.Where(line => line.Age <= world.Age && IsThere(line.UserId)).ToArray())
        {
            Plans.Remove(line);
            Say(line.UserId, line.Text);
        }
    }

    private bool IsThere(int userId, long age)
    {
        var isRare = (age + (userId * Beat)) % Rhythm >= Rhythm - ShortTime;
        return world.Users.Find(userId) is { State: UserStateId.WorldDefault } && world.Neighbors.Find(userId) is { } ruler && ruler.IsOnline != isRare;
    }

    private UserOnlineStatusInfo GetPresence(int userId) => new()
    {
        UserId = userId,
        Status = IsThere(userId) ? UserOnlineStatusId.Online : UserOnlineStatusId.Offline,
        MuteState = world.State.Muted.Contains(userId),
    };

    private void Push(int sender, int recipient, string text)
    {
        // Stamps never go back, though the clock may. What is kept was not said in the future.
        var stamp = world.NextStamp();
        var line = new ChatLine { SenderId = sender, RecipientId = recipient, Stamp = Math.Min(stamp, 1000 * (world.State.Now + 1)), Text = text };
        world.State.Talk.Add(line);
        if (world.State.Talk.Count > MostKept) world.State.Talk.RemoveAt(0);
        world.Push(Event, Describe(line, stamp));
    }

    private static byte[] Describe(ChatLine line, long stamp) => GameWorld.Describe(Event, stamp, body => body.Add("data", new JsonBody()
        .Add("senderUserId", line.SenderId)
        .Add("recipientUserId", line.RecipientId)
        .Add("createTime", line.Stamp / 1000)
        .Add("text", JsonKinds.Text, line.Text)));
}

/// <summary>What somebody has begun to write, and how old the world is when it is said.</summary>
internal sealed class PlannedLine
{
    public long Age { get; set; }
    public int UserId { get; set; }
    public string Text { get; set; } = "";
}

/// <summary>Something that was said, and when: in milliseconds, as the game orders it.</summary>
internal sealed class ChatLine
{
    public int SenderId { get; set; }
    public int RecipientId { get; set; }
    public long Stamp { get; set; }
    public string Text { get; set; } = "";
}
