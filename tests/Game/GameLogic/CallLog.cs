using System.Reflection;

namespace Brindlemor.Tests.Game.GameLogic;

/// <summary>Stands in for a service that is only told things, and writes them down.</summary>
public class CallLog : DispatchProxy
{
    private readonly List<string> _calls = [];

    /// <summary>All calls since the last look.</summary>
    public string Taken
    {
        get
        {
            var calls = string.Join(", ", _calls);
            _calls.Clear();
            return calls;
        }
    }

    public static T Create<T>(out CallLog log)
        where T : class
    {
        var service = Create<T, CallLog>();
        log = (CallLog)(object)service;
        return service;
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        _calls.Add(string.Join(' ', [targetMethod!.Name, .. args ?? []]));
        return null;
    }
}
