using System.Globalization;

namespace Brindlemor.Game.GameUi;

public static class TextFormat
{
    /// <summary>
    /// Puts values into a text like "{0} of {1}". Texts come from translators and servers: one with a broken pattern shows as it is.
    /// </summary>
    public static string Fill(this string format, params ReadOnlySpan<object?> values)
    {
        try
        {
            return string.Format(CultureInfo.CurrentCulture, format, values);
        }
        catch (FormatException)
        {
            return format;
        }
    }
}
