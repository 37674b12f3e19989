/*
 * Reads the compiled game assembly by reflection and fails when a type refers to one on a higher
 * floor of an ordered list of namespaces. The test finds the floor of each type with FloorOf and
 * asks UsedBy for the types it names, both in its declarations and, through MentionedIn, in the IL
 * of its own methods and constructors. Each upward use becomes a line of text, and the set of
 * these is compared with the known exceptions in both directions. A new upward use therefore fails
 * the test, and so does a listed one that has gone.
 */
using System.Reflection;
using System.Reflection.Emit;
using Brindlemor.Game.GameLogic;
using Xunit;

namespace Brindlemor.Tests.Game;

/// <summary>
/// The floors of the game: a folder uses those before it in the list, and declares itself what it needs from above. At the top stands
/// what makes everything and knows everybody.
/// </summary>
public sealed class LayerTests
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>
    /// The index is the rank, so moving a name changes the rule. A dotted name has a rank of its
    /// own, apart from its prefix: App.Phone is 6 and App.Resources 11, while the rest of App is
    /// 19.
    /// </summary>
    private static readonly string[] Floors =
    [
        "Foundation", "ServerApi", "GameLogic", "GameViewCommon", "GameUi", "Ui", "App.Phone", "GameMap", "GameUnits", "GameBattle", "GameControllers",
        "App.Resources", "Screens", "Screens.Battle", "Screens.Dialogs", "Screens.Social", "Screens.Menu", "Screens.Map", "Tutorial", "App",
    ];

    /// <summary>Where an interface would only hide that the one below starts the one above.</summary>
    private static readonly string[] Known =
    [
        "App.Phone.AdsManager uses App.AppRoot",
        "App.Resources.GameResources uses App.Sounds.AudioService",
        "GameControllers.GameController uses Screens.Map.GameMapBehaviour",
        "Screens.Battle.GameAutoBattleResultSubstate uses Screens.Map.GameNotificationId",
        "Screens.Battle.GameAutoBattleResultSubstate uses Screens.Map.GameNotificationManager",
        "Screens.Dialogs.StorageState uses Screens.Social.MarketState",
        "Screens.Map.GameMapState uses App.Sounds.AudioService",
        "Screens.Map.MapBaseState uses App.DebugStatistics",
        "Screens.Menu.QuiltarLoginSubstate uses App.AppRoot",
        "Screens.Menu.QuiltarLoginSubstate uses Screens.Map.GameMapState",
        "Screens.Menu.QuiltarLoginSubstate uses Tutorial.GameMapStateWithTutorialRovada",
        "Screens.Menu.QuiltarLoginSubstate uses Tutorial.GameMapStateWithTutorialRudoze",
        "Screens.Menu.QuiltarLoginSubstate uses Tutorial.GameMapStateWithTutorialRuravu",
        "Screens.Menu.QuiltarLoginSubstate uses Tutorial.IGameHintService",
        "Screens.QuiltarFullscreenStateWithResourcesHud uses Screens.Social.StoreState",
        "Screens.Social.DiplomacyState uses Screens.Menu.UserProfileState",
        "Screens.Social.MailboxState uses Screens.Menu.UserProfileState",
    ];

    /// <summary>
    /// Two-byte instructions have 0xFE as their high byte and are negative as a short: ceq, 0xFE01,
    /// has the key -511. MentionedIn has to build its keys by the same cast.
    /// </summary>
    private static readonly Dictionary<short, OpCode> OpCodes =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    [Fact]
    public void No_floor_uses_one_above_it()
    {
        // Foreign types have floor -1: as users they are filtered out, and as used types they
        // can't be above anything. The set folds repeated uses into one line.
        var upward = (
            from type in typeof(IGameCommands).Assembly.GetTypes()
            let floor = FloorOf(type)
            where floor >= 0
            from used in UsedBy(type)
            where FloorOf(used) > floor
            select $"{NameOf(type)} uses {NameOf(used)}").ToHashSet();
        // An exception that nobody needs any more would hide the next fault.
        string[] faults = [.. upward.Except(Known), .. Known.Except(upward).Select(use => $"no longer true: {use}")];
        // Sorted, so that the message doesn't depend on the order in which reflection gives the
        // types.
        Assert.True(faults.Length == 0, string.Join("\n", faults.Order(StringComparer.Ordinal)));
    }

    /// <summary>None for what is not the game's.</summary>
    private static int FloorOf(Type type)
    {
        var floor = -1;
        for (var i = 0; i < Floors.Length; i++)
        {
            // The dot at both ends keeps a name from matching the mere beginning of a longer one.
            // The longest match wins: Brindlemor.Game.Screens.Battle fits Screens (12) and
            // Screens.Battle (13), and gets 13.
            if ($"{type.Namespace}.".StartsWith($"Brindlemor.Game.{Floors[i]}.", StringComparison.Ordinal)
                && (floor < 0 || Floors[i].Length > Floors[floor].Length))
                floor = i;
        }
        return floor;
    }

    /// <summary>
    /// A nested type goes by its outermost one, so what a lambda or an iterator uses is charged to
    /// the class around it. The prefix is cut by length alone, so call this only for types that
    /// have a floor.
    /// </summary>
    private static string NameOf(Type type) => type.DeclaringType is { } outer ? NameOf(outer) : type.FullName!["Brindlemor.Game.".Length..];

    /// <summary>
    /// Inherited members are left out, as the type that declares them answers for them. Properties
    /// come in through their accessors. Nulls, such as the base of an interface, are dropped by
    /// OfType.
    /// </summary>
    private static IEnumerable<Type> UsedBy(Type type)
    {
        IEnumerable<Type?> declared =
        [
            type.BaseType,
            .. type.GetInterfaces(),
            .. type.GetFields(Own).Select(field => field.FieldType),
            .. type.GetMethods(Own).SelectMany(method => method.GetParameters().Select(parameter => parameter.ParameterType).Append(method.ReturnType)),
        ];
        // GetMethods gives no constructors, so they are added; the static one, which sets the
        // static fields, is among them.
        var bodies = type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)).SelectMany(MentionedIn);
        return declared.Concat(bodies).OfType<Type>().SelectMany(WithArguments);
    }

    /// <summary>
    /// Strips arrays, references and pointers down to their element and goes into type arguments:
    /// List&lt;Foo[]&gt; gives Foo and then List&lt;Foo[]&gt;.
    /// </summary>
    private static IEnumerable<Type> WithArguments(Type type) =>
        type.HasElementType ? WithArguments(type.GetElementType()!) : type.GenericTypeArguments.SelectMany(WithArguments).Append(type);

    /// <summary>Walks the instructions and looks up each type, method and field that they name.</summary>
    private static IEnumerable<Type?> MentionedIn(MethodBase method)
    {
        // Abstract methods have no body; the empty array ends the walk at once.
        var code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        // The position moves by the size of the instruction and then of its operand. One wrong
        // size would make the walk read operands as instructions from there on.
        for (var i = 0; i < code.Length;)
        {
            var instruction = code[i] == 0xFE ? OpCodes[(short)(0xFE00 | code[i + 1])] : OpCodes[code[i]];
            i += instruction.Size;
            // These operands are four-byte metadata tokens, and the position already stands on the
            // token.
            if (instruction.OperandType is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
            {
                // A token may stand for a type parameter, which resolves only with the arguments
                // of the type and method around it. Constructors don't support
                // GetGenericArguments, hence the condition.
                var member = method.Module.ResolveMember(
                    BitConverter.ToInt32(code, i), method.DeclaringType!.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null);
                yield return member as Type ?? member?.DeclaringType;
                // The T of a generic call is found only here, not in the type that declares the
                // method.
                foreach (var argument in (member as MethodInfo)?.GetGenericArguments() ?? []) yield return argument;
            }
            // A switch holds a count and then as many four-byte targets: three targets take 4 + 12
            // = 16 bytes. Tokens, long branches, 32-bit integers and 32-bit floats fall under the
            // default.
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
