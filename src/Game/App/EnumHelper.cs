/*
 * Wraps the reflection of Enum so that a wrong type or an empty name leaves a line in the game's
 * console. The assertions only log and then return; the exception comes from the Enum call after
 * them, or from Parse itself.
 */
namespace Brindlemor.Game.App;

/// <summary>The members of enumerations. What is wrong with a question is logged before it fails.</summary>
public static class EnumHelper
{
    public static T[] GetValues<T>() => (T[])GetValues(typeof(T));

    public static Array GetValues(Type type)
    {
        AssertIsEnumType(type);
        return Enum.GetValues(type);
    }

    public static string[] GetNames(Type type)
    {
        AssertIsEnumType(type);
        return Enum.GetNames(type);
    }

    public static T Parse<T>(string text) => (T)Parse(typeof(T), text);

    /// <summary>The member of exactly this name.</summary>
    public static object Parse(Type type, string text)
    {
        AssertIsEnumType(type);
        AssertIsStringNotNullAndNotEmpty(text);
        // IsDefined admits a string only if it is a member's exact name, case included. Enum.Parse
        // alone would also take numbers such as "3" and lists such as "A, B". An empty text ends
        // in the exception here, a null one in IsDefined.
        return Enum.IsDefined(type, text) ? Enum.Parse(type, text) : throw new ArgumentException($"{type.Name} has no member \"{text}\"", nameof(text));
    }

    public static bool IsEnumType(Type type) => type.IsEnum;

    public static void AssertIsEnumType(Type type, Func<string>? getExtraText = null)
    {
        if (!IsEnumType(type)) LogError($"{type.Name} must be enum{getExtraText?.Invoke()}");
    }

    public static void AssertIsStringNotNullAndNotEmpty(string? text, Func<string>? getExtraText = null)
    {
        if (string.IsNullOrEmpty(text)) LogError($"Must be not null and not empty{getExtraText?.Invoke()}");
    }

    /// <summary>
    /// Before the application has its tools there is no console, and the message is dropped. The
    /// text goes in as an argument, so braces in it aren't read as placeholders.
    /// </summary>
    private static void LogError(string text) => TavroAppRoot.AppTools?.Console.LogError("{0}", text);
}
