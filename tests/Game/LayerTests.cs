using System.Reflection;
using System.Reflection.Emit;
using Brindlemor.Game.GameLogic;
using Xunit;

namespace Brindlemor.Tests.Game;

/// <summary>The lower folders of the game know nothing of those above them: what they need from there, they declare themselves.</summary>
public sealed class LayerTests
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly string[] Layers = ["Foundation", "ServerApi", "GameLogic"];

    private static readonly Dictionary<short, OpCode> OpCodes = typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    [Fact]
    public void No_lower_folder_uses_one_above_it()
    {
        var types = typeof(IGameCommands).Assembly.GetTypes();
        var upward =
            from type in types
            let layer = Array.IndexOf(Layers, FolderOf(type))
            where layer >= 0
            from used in UsedBy(type)
            where FolderOf(used) is { } folder && !Layers.AsSpan(0, layer + 1).Contains(folder)
            select $"{type.FullName} uses {used.FullName}";
        Assert.Empty(upward.Distinct());
    }

    /// <summary>The folder below the game's own; none for what is not the game's.</summary>
    private static string? FolderOf(Type type) =>
        type.Namespace?.Split('.') is ["Brindlemor", "Game", var folder, ..] ? folder : null;

    private static IEnumerable<Type> UsedBy(Type type)
    {
        IEnumerable<Type?> declared =
        [
            type.BaseType,
            .. type.GetInterfaces(),
            .. type.GetFields(Own).Select(field => field.FieldType),
            .. type.GetMethods(Own).SelectMany(method => method.GetParameters().Select(parameter => parameter.ParameterType).Append(method.ReturnType)),
        ];
        var bodies = type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)).SelectMany(MentionedIn);
        return declared.Concat(bodies).OfType<Type>().SelectMany(WithArguments);
    }

    private static IEnumerable<Type> WithArguments(Type type) =>
        type.HasElementType ? WithArguments(type.GetElementType()!) : type.GenericTypeArguments.SelectMany(WithArguments).Append(type);

    /// <summary>Walks the instructions and looks up each type, method and field that they name.</summary>
    private static IEnumerable<Type?> MentionedIn(MethodBase method)
    {
        var code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (var i = 0; i < code.Length;)
        {
            var instruction = code[i] == 0xFE ? OpCodes[(short)(0xFE00 | code[i + 1])] : OpCodes[code[i]];
            i += instruction.Size;
            if (instruction.OperandType is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
            {
                var member = method.Module.ResolveMember(
                    BitConverter.ToInt32(code, i), method.DeclaringType!.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null);
                yield return member as Type ?? member?.DeclaringType;
                foreach (var argument in (member as MethodInfo)?.GetGenericArguments() ?? []) yield return argument;
            }
            i += instruction.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + (4 * BitConverter.ToInt32(code, i)),
                _ => 4,
            };
        }
    }
}
