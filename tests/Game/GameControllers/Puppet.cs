/*
 * Implements an interface at run time and sends its calls through Invoke, which answers getters
 * from stored values, stores what setters give and writes other calls into the test's list.
 */
using System.Reflection;
using Brindlemor.Game.GameUi;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;

namespace Brindlemor.Tests.Game.GameControllers;

/// <summary>Stands in for a service: it has whatever it was given, and writes down the other calls.</summary>
public class Puppet : DispatchProxy
{
    private List<string> _calls = [];

    private Dictionary<string, object?> Has { get; } = [];

    public static T Create<T>(List<string> calls, params (string Name, object? Value)[] has)
        where T : class
    {
        var service = Create<T, Puppet>();
        var puppet = (Puppet)(object)service;
        // The proxy is made without arguments, so the shared list is put in afterwards.
        puppet._calls = calls;
        foreach (var (name, value) in has) puppet.Has[name] = value;
        return service;
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        var name = targetMethod!.Name;
        if (name.StartsWith("get_", StringComparison.Ordinal))
        {
            var type = targetMethod.ReturnType;
            // A value that is missing or null becomes the default of the property's type, such as
            // 0 or false.
            return Has.GetValueOrDefault(name[4..]) ?? (type.IsValueType ? Activator.CreateInstance(type) : null);
        }
        if (name.StartsWith("set_", StringComparison.Ordinal)) Has[name[4..]] = args![0];
        else if (name == "SetRoute") _calls.Add($"way {Write(((UnitRoute)args![0]!).Path)}");
        else if (name != "UpdateView") _calls.Add(string.Join(' ', [name, .. args!.Select(Write)]));
        // Questions are answered with yes.
        args?.OfType<Action>().FirstOrDefault()?.Invoke();
        return null;
    }

    /// <summary>
    /// A callback becomes "?" and null an empty text.
    /// </summary>
    private static string Write(object? argument) => argument switch
    {
        UnitGroup group => $"{group.Id}",
        TileId[] path => string.Join('-', path),
        NotificationArgs notice => notice.Text,
        Action => "?",
        _ => $"{argument}",
    };
}
