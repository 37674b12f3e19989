using System.Collections;
using System.Reflection;
using Brindlemor.Game.ServerApi;
using Brindlemor.GameCommon.Replication;

namespace Brindlemor.Tests.Game.ServerApi;

/// <summary>Hears every event and writes it down: its name, the ids that it brings, its timestamp.</summary>
public class EventRecorder : DispatchProxy
{
    public List<string> Told { get; } = [];

    public static (IServerEventHandler Handler, List<string> Told) Create()
    {
        var handler = Create<IServerEventHandler, EventRecorder>();
        return (handler, ((EventRecorder)(object)handler).Told);
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        Told.Add(string.Join(' ', [targetMethod!.Name, .. args!.Select(Show)]));
        return null;
    }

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
