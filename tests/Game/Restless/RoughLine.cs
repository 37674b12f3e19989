using System.Collections.Concurrent;
using System.Text;
using Brindlemor.LocalServer.World;
using Microsoft.AspNetCore.Http;

namespace Brindlemor.Tests.Game.Restless;

/// <summary>
/// Lies between a game and its servers: loses questions and answers, holds them up so that others overtake them, cuts and garbles them.
/// What happens to a question depends on the seed, its address and how often that was asked, so a run can be repeated.
/// </summary>
internal sealed class RoughLine
{
    private const int LongestDelay = 25;

    private readonly TestGame _game;
    private readonly int _seed;
    private readonly Diary _diary;
    private readonly Random _random;
    private readonly ConcurrentDictionary<string, int> _asked = [];
    private readonly HashSet<GameWorld> _heard = [];

    /// <summary>The share of answers that come to harm.</summary>
    private double _roughness;

    /// <summary>How many questions or answers are held up until the clock turns.</summary>
    private int _held;

    public RoughLine(TestGame game, int seed, Diary diary)
    {
        (_game, _seed, _diary, _random) = (game, seed, diary, new Random(seed));
        game.Held = () => Volatile.Read(ref _held);
        game.Servers.Line = Pass;
    }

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

    /// <summary>From now on so many answers come to harm, and so many events come twice, late, or followed by half of one.</summary>
    public void Worsen(double roughness)
    {
        _diary.Note($"Of the answers {roughness:P0} come to harm");
        _roughness = roughness;
        if (_heard.Add(_game.Servers.World)) HarmEvents();
    }

    public void Heal()
    {
        _diary.Note("The line is good again");
        _roughness = 0;
    }

    /// <summary>Even a good line may break.</summary>
    public void Break()
    {
        _diary.Note("The line breaks");
        _game.CutSockets();
    }

    private async System.Threading.Tasks.Task Pass(HttpContext context, Func<System.Threading.Tasks.Task> answer)
    {
        var path = context.Request.Path.Value!;
        var chance = new Random(HashCodeOf(path, _asked.AddOrUpdate(path, 1, (_, count) => count + 1)));
        if (chance.NextDouble() >= _roughness)
        {
            await answer();
            return;
        }

        var harm = (Harm)chance.Next(Enum.GetValues<Harm>().Length);
        _diary.Note($"{harm}: {path}");
        if (harm == Harm.QuestionLate) await Hold(chance.Next(1, LongestDelay));
        if (harm == Harm.QuestionLost)
        {
            context.Abort();
            return;
        }

        var line = context.Response.Body;
        var text = new MemoryStream();
        context.Response.Body = text;
        // Who refuses something has not done it.
        if (harm != Harm.Refused) await answer();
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

    private void HarmEvents()
    {
        // The next round of a world has sockets of its own, which carry nothing of the last one.
        var (world, sockets) = (_game.Servers.World, _game.Servers.Site.Sockets);
        world.Pushed += (name, text) =>
        {
            if (_random.NextDouble() >= _roughness || name.StartsWith("Chat", StringComparison.Ordinal) || name == "Disconnect") return;
            if (_random.Next(3) == 0) sockets.Send(name, text[..(text.Length / 2)]);
            else if (_random.Next(2) == 0) sockets.Send(name, text);
            else After(_random.Next(1, LongestDelay), () => sockets.Send(name, text));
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
            timer = _game.Clock.CreateTimer(_ =>
            {
                timer!.Dispose();
                action();
            }, null, TimeSpan.FromSeconds(seconds), Timeout.InfiniteTimeSpan);
        }
    }

    private int HashCodeOf(string path, int count)
    {
        var hash = _seed * 7919 + count;
        foreach (var letter in Encoding.UTF8.GetBytes(path)) hash = unchecked(hash * 31 + letter);
        return hash;
    }
}
