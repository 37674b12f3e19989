using System.Reflection;
using Brindlemor.Game.ServerApi;

namespace Brindlemor.Tests.Game.GameLogic;

public enum Outcome
{
    Accepted,

    /// <summary>The server does nothing.</summary>
    Refused,

    /// <summary>The server does what it is asked, but the game does not hear of it.</summary>
    Unanswered,
}

/// <summary>Stands between the game and its servers, and decides what becomes of questions.</summary>
public class BadLine : DispatchProxy
{
    private readonly List<HandRequest> _lost = [];
    private IServerApi _servers = null!;

    public Outcome Outcome { get; set; }

    /// <summary>How many questions were asked since a test set this to 0.</summary>
    public int Asked { get; set; }

    public static IServerApi Create(IServerApi servers, out BadLine line)
    {
        var api = Create<IServerApi, BadLine>();
        line = (BadLine)(object)api;
        line._servers = servers;
        return api;
    }

    /// <summary>Whoever waits for an answer of the server waits no longer.</summary>
    public void GiveUp()
    {
        _lost.ForEach(request => request.Lose());
        _lost.Clear();
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        var isQuestion = targetMethod!.ReturnType.IsGenericType;
        Asked += isQuestion ? 1 : 0;
        var answer = isQuestion && Outcome == Outcome.Refused ? null : targetMethod.Invoke(_servers, args);
        if (!isQuestion || Outcome == Outcome.Accepted) return answer;

        var lost = (HandRequest)Activator.CreateInstance(typeof(HandRequest<>).MakeGenericType(targetMethod.ReturnType.GenericTypeArguments))!;
        lost.Name = targetMethod.Name;
        _lost.Add(lost);
        return lost;
    }
}
