namespace Brindlemor.LocalServer.World.Society;

/// <summary>Talk with the other rulers, who answer when they are there. Nothing of it is kept.</summary>
internal sealed class Chat(GameWorld world)
{
    private readonly List<(long Time, int UserId, string Text)> _answers = [];
    private readonly Dictionary<int, int> _linesSaid = [];

    public void Send(int userId, string text)
    {
        if (world.Neighbors.Find(userId) is not { } ruler || text.Length == 0) throw new Refusal("Nobody would hear this");
        Push(GameWorld.PlayerId, userId, text);
        if (!ruler.IsOnline || ruler.Lines is not { Length: > 0 } lines) return;

        var said = _linesSaid.GetValueOrDefault(userId);
        _linesSaid[userId] = said + 1;
        _answers.Add((world.State.Now + ruler.AnswerAfter, userId, lines[said % lines.Length]));
    }

    /// <summary>Somebody writes to the player.</summary>
    public void Say(int userId, string text) => Push(userId, GameWorld.PlayerId, text);

    public UserOnlineStatusInfo[] GetPresence() => [.. world.State.Users.Where(user => user.Id != GameWorld.PlayerId).Select(user => GetPresence(user.Id))];

    public UserOnlineStatusInfo Mute(int userId, bool isMuted)
    {
        if (world.Neighbors.Find(userId) == null) throw new Refusal("Nobody knows this ruler");
        world.State.Muted = [.. world.State.Muted.Where(id => id != userId), .. isMuted ? [userId] : Array.Empty<int>()];
        return GetPresence(userId);
    }

    public void PlaySecond()
    {
        foreach (var answer in _answers.Where(answer => answer.Time <= world.State.Now).ToArray())
        {
            _answers.Remove(answer);
            Say(answer.UserId, answer.Text);
        }
    }

    private UserOnlineStatusInfo GetPresence(int userId) => new()
    {
        UserId = userId,
        Status = world.Neighbors.Find(userId)?.IsOnline == true ? UserOnlineStatusId.Online : UserOnlineStatusId.Offline,
        MuteState = world.State.Muted.Contains(userId),
    };

    private void Push(int sender, int recipient, string text) => world.Push("ChatMessageReceived", new JsonBody()
        .Add("senderUserId", sender)
        .Add("recipientUserId", recipient)
        .Add("createTime", world.State.Now)
        .Add("text", JsonKinds.Text, text));
}
