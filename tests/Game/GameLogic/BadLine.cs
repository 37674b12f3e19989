using System.Reflection;
using Brindlemor.Game.ServerApi;

namespace Brindlemor.Tests.Game.GameLogic;

public enum Line
{
    Good,

    /// <summary>No question reaches the server.</summary>
    LosesQuestions,

    /// <summary>The server does what it is asked, but nobody hears of it.</summary>
    LosesAnswers,
}

/// <summary>Stands between the game and its servers, and is as bad as a test wants it.</summary>
public class BadLine : DispatchProxy
{
    private readonly List<HandRequest> _lost = [];
    private IServerApi _servers = null!;

    public Line State { get; set; }

    /// <summary>How many questions were asked since a test set this to 0.</summary>
    public int Asked { get; set; }

    public static IServerApi Create(IServerApi servers, out BadLine line)
    {
        var api = Create<IServerApi, BadLine>();
        line = (BadLine)(object)api;
        line._servers = servers;
        return api;
    }

    /// <summary>Whoever waits for a lost answer waits no longer.</summary>
    public void GiveUp()
    {
        _lost.ForEach(request => request.Refuse("Timed out"));
        _lost.Clear();
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        var isQuestion = targetMethod!.ReturnType.IsGenericType;
        Asked += isQuestion ? 1 : 0;
        var answer = isQuestion && State == Line.LosesQuestions ? null : targetMethod.Invoke(_servers, args);
        if (!isQuestion || State == Line.Good) return answer;

        var lost = (HandRequest)Activator.CreateInstance(typeof(HandRequest<>).MakeGenericType(targetMethod.ReturnType.GenericTypeArguments))!;
        lost.Name = targetMethod.Name;
        _lost.Add(lost);
        return lost;
    }
}
