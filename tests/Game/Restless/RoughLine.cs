using System.Collections.Concurrent;
using System.Text;
using Brindlemor.LocalServer.World;
using Brindlemor.Tests.GameCommon;
using Microsoft.AspNetCore.Http;

namespace Brindlemor.Tests.Game.Restless;

/// <summary>
/// Lies between a game and its servers: loses questions and answers, holds them up so that others overtake them, cuts and garbles them.
/// What happens to a question depends on the seed, its address and how often that was asked, so a run can be repeated.
/// </summary>
internal sealed class RoughLine(TestGame game, int seed)
{
    private const int LongestDelay = 25;

    private readonly ConcurrentDictionary<string, int> _asked = [];
    private readonly HashSet<GameWorld> _heard = [];
    private readonly Random _random = new(seed);
    private int _held;

    private enum Harm
    {
        QuestionLost,
        AnswerLost,
        QuestionLate,
        AnswerLate,
        HalfAnAnswer,
        HalfAText,
        Garbage,
        Empty,
        Failed,
        Refused,
    }

    /// <summary>The share of answers that come to harm.</summary>
    public double Roughness { get; set; }

    /// <summary>How many questions or answers are held up until the clock turns.</summary>
    public int Held => Volatile.Read(ref _held);

    public Action<string>? Told { get; set; }

    /// <summary>What became of the last questions.</summary>
    public ConcurrentQueue<string> Harms { get; } = [];

    public async System.Threading.Tasks.Task Pass(HttpContext context, Func<System.Threading.Tasks.Task> answer)
    {
        var path = context.Request.Path.Value!;
        var chance = new Random(HashCodeOf(path, _asked.AddOrUpdate(path, 1, (_, count) => count + 1)));
        if (chance.NextDouble() >= Roughness)
        {
            await answer();
            return;
        }

        var harm = (Harm)chance.Next(Enum.GetValues<Harm>().Length);
        Harms.Enqueue($"{harm} {path}");
        Told?.Invoke($"{harm} {path}");
        if (Harms.Count > 12) Harms.TryDequeue(out _);
        if (harm == Harm.QuestionLate) await Hold(chance.Next(1, LongestDelay));
        if (harm == Harm.QuestionLost)
        {
            context.Abort();
            return;
        }

        var line = context.Response.Body;
        var text = new MemoryStream();
        context.Response.Body = text;
        await answer();
        context.Response.Body = line;
        var bytes = text.ToArray();
        if (harm == Harm.AnswerLate) await Hold(chance.Next(1, LongestDelay));
        if (harm == Harm.Failed) context.Response.StatusCode = chance.Next(2) == 0 ? 500 : 503;
        var sent = harm switch
        {
            Harm.HalfAnAnswer or Harm.HalfAText => bytes[..(bytes.Length / 2)],
            Harm.Garbage => [.. Enumerable.Range(0, chance.Next(300)).Select(_ => (byte)chance.Next(256))],
            Harm.Empty => [],
            Harm.Failed => "<html><body>Bad gateway</body></html>"u8.ToArray(),
            Harm.Refused => """{"success":false,"message":"Not now"}"""u8.ToArray(),
            _ => bytes,
        };
        context.Response.ContentLength = harm == Harm.HalfAnAnswer ? bytes.Length : sent.Length;
        if (harm != Harm.AnswerLost) await line.WriteAsync(sent);
        if (harm is Harm.AnswerLost or Harm.HalfAnAnswer) context.Abort();
    }

    /// <summary>Events of the world in which the player is come twice from now on, late, or followed by half of one.</summary>
    public void HarmEvents()
    {
        if (!_heard.Add(game.Servers.World)) return;
        var site = game.Servers.Site;
        game.Servers.World.Pushed += (name, text) =>
        {
            if (_random.NextDouble() >= Roughness || name.StartsWith("Chat", StringComparison.Ordinal) || name == "Disconnect") return;
            if (_random.Next(3) == 0) site.Sockets.Send(name, text[..(text.Length / 2)]);
            else if (_random.Next(2) == 0) site.Sockets.Send(name, text);
            else After(_random.Next(1, LongestDelay), () => site.Sockets.Send(name, text));
        };
    }

    private async System.Threading.Tasks.Task Hold(int seconds)
    {
        var end = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        After(seconds, () =>
        {
            Interlocked.Decrement(ref _held);
            end.SetResult();
        });
        Interlocked.Increment(ref _held);
        await end.Task;
    }

    private void After(int seconds, Action action)
    {
        lock (_heard)
        {
            ITimer? timer = null;
            timer = game.Clock.CreateTimer(_ =>
            {
                timer!.Dispose();
                action();
            }, null, TimeSpan.FromSeconds(seconds), Timeout.InfiniteTimeSpan);
        }
    }

    private int HashCodeOf(string path, int count)
    {
        var hash = seed * 7919 + count;
        foreach (var letter in Encoding.UTF8.GetBytes(path)) hash = unchecked(hash * 31 + letter);
        return hash;
    }
}
