/*
 * Turns calls on the event handler's interface into text that tests can compare. DispatchProxy
 * builds the object at run time and sends the interface's calls to Invoke, which keeps the raw
 * arguments in Calls and a readable line in Told, in the order of arrival.
 */
using System.Collections;
using System.Reflection;
using Brindlemor.Game.ServerApi;
using Brindlemor.GameCommon.Replication;

namespace Brindlemor.Tests.Game.ServerApi;

/// <summary>Hears every event and writes it down.</summary>
public class EventRecorder : DispatchProxy
{
    public IServerEventHandler Handler => (IServerEventHandler)(object)this;

    /// <summary>Each event as a line: its name, the ids that it brought, its timestamp.</summary>
    public List<string> Told { get; } = [];

    public List<(string Name, object?[] Arguments)> Calls { get; } = [];

    public static EventRecorder Create() => (EventRecorder)(object)Create<IServerEventHandler, EventRecorder>();

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        Calls.Add((targetMethod!.Name, args!));
        Told.Add(string.Join(' ', [targetMethod.Name, .. args!.Select(Show)]));
        return null;
    }

    /// <summary>
    /// The order of cases matters: a string is also IEnumerable and would otherwise be split into
    /// letters. Ids 1 and 2 in a list give [1,2].
    /// </summary>
    private static string Show(object? value) => value switch
    {
        null => "-",
        string text => text,
        RemoteObjectData record => $"{record.Id}",
        IEnumerable list => $"[{string.Join(',', list.Cast<object>().Select(Show))}]",
        _ when value.GetType() is { IsClass: true } type => type.Name,
        _ => $"{value}",
    };
}
