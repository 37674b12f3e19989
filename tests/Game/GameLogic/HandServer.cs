/*
 * Stands in for IServerApi as a dispatch proxy whose requests stay open until a test decides them.
 * Invoke turns each call except the handled property accessors into a HandRequest and keeps it in
 * a list. Tests look at the calls through Asked and settle them by name with Answer, Refuse or
 * Lose, the oldest open one first. HandRequest holds the status that the game polls, and
 * HandRequest<T> adds the typed result.
 */
using System.Reflection;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Foundation.Operations;
using Brindlemor.Game.ServerApi;

namespace Brindlemor.Tests.Game.GameLogic;

/// <summary>A server that answers only when a test does it by hand, and remembers what it was asked.</summary>
public class HandServer : DispatchProxy, IWaitable
{
    /// <summary>
    /// Requests stay here after they are settled, so _told can count from the start of the list.
    /// </summary>
    private readonly List<HandRequest> _sent = [];
    private int _told;

    public IServerEventHandler? EventHandler { get; private set; }

    /// <summary>All calls since the last look, by their names and arguments.</summary>
    public string Asked
    {
        // Reading has an effect: it moves the mark to the end of the list. After three calls the
        // first read names all three, and a second read gives an empty text.
        get
        {
            var asked = string.Join(", ", _sent.Skip(_told).Select(request => request.ToString()));
            _told = _sent.Count;
            return asked;
        }
    }

    bool IWaitable.IsDone => true;

    public static IServerApi Create(out HandServer server)
    {
        var api = Create<IServerApi, HandServer>();
        server = (HandServer)(object)api;
        return api;
    }

    /// <summary>The oldest request of this name that waits for its answer.</summary>
    public HandRequest Pending(string name) => _sent.First(request => request.Name == name && !request.IsCompleted);

    /// <summary>
    /// T must be exactly the result type of the method asked, or the cast throws. A name without an
    /// open request throws in Pending.
    /// </summary>
    public void Answer<T>(string name, T answer, long timestamp = 100) => ((HandRequest<T>)Pending(name)).Answer(answer, timestamp);

    public void Refuse(string name) => Pending(name).Refuse("no");

    /// <summary>The answer never comes, whatever was done.</summary>
    public void Lose(string name) => Pending(name).Lose();

    public void RefuseAll() => _sent.Where(request => !request.IsCompleted).ToList().ForEach(request => request.Refuse("no"));

    /// <summary>Nobody learns what became of the questions that are under way.</summary>
    public void LoseAll() => _sent.Where(request => !request.IsCompleted).ToList().ForEach(request => request.Lose());

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        // These accessors are answered directly and not recorded, so they do not appear in Asked.
        switch (targetMethod!.Name)
        {
            case "get_EventHandler":
                return EventHandler;
            case "set_EventHandler":
                EventHandler = (IServerEventHandler?)args![0];
                return null;
            case "get_IsConnected":
                return true;
        }

        // For a method that returns a generic request, this is the type of its answer; for others,
        // object merely serves to make a record of the call.
        var answer = targetMethod.ReturnType.IsGenericType ? targetMethod.ReturnType.GenericTypeArguments[0] : typeof(object);
        var request = (HandRequest)Activator.CreateInstance(typeof(HandRequest<>).MakeGenericType(answer))!;
        request.Name = targetMethod.Name;
        request.Arguments = args ?? [];
        _sent.Add(request);
        if (targetMethod.ReturnType.IsGenericType) return request;
        // Nobody gets this request, so it is closed at once. Left open, it would be found by
        // Pending and RefuseAll.
        request.Refuse("");
        // A method that returns neither void nor a generic request gets this proxy itself, which
        // as an IWaitable is done at once.
        return targetMethod.ReturnType == typeof(void) ? null : this;
    }
}

public abstract class HandRequest : IServerRequest
{
    public string Name { get; set; } = "";
    public object?[] Arguments { get; set; } = [];
    public long Timestamp { get; protected set; }
    public bool IsRefused { get; private set; }
    public AsyncOperationStatusId Status { get; protected set; } = AsyncOperationStatusId.Pending;
    public float Progress => 0;
    public string StatusText { get; private set; } = "";
    public bool IsCompleted => Status != AsyncOperationStatusId.Pending;
    public bool IsCompletedSuccessfully => Status == AsyncOperationStatusId.Success;
    public object? WaitHandle => null;

    /// <summary>
    /// A refusal is a loss with a reason. Lose alone also ends in Failure, but leaves IsRefused
    /// false and StatusText empty, which tells silence from a refusal.
    /// </summary>
    public void Refuse(string why)
    {
        IsRefused = true;
        StatusText = why;
        Lose();
    }

    public void Lose() => Status = AsyncOperationStatusId.Failure;

    public override string ToString() => $"{Name}({string.Join(' ', Arguments.Select(Show))})";

    /// <summary>
    /// An array is written out as [4 5]. Null gives an empty text, so it shows only as an extra
    /// space between its neighbours.
    /// </summary>
    private static string? Show(object? argument) => argument is Array list ? $"[{string.Join(' ', list.Cast<object>())}]" : argument?.ToString();
}

public sealed class HandRequest<T> : HandRequest, IServerRequest<T>
{
    public T Result { get; private set; } = default!;

    public void Answer(T answer, long timestamp)
    {
        Result = answer;
        Timestamp = timestamp;
        // Set last, so the request counts as completed only when result and timestamp are in
        // place.
        Status = AsyncOperationStatusId.Success;
    }
}
