using System.Globalization;
using Brindlemor.Engine.Text;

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
            var text = string.Format(CultureInfo.CurrentCulture, format, values);
            return format.StartsWith('{') && format.Any(char.IsLetter) ? RightToLeft.KeepRightward(text) : text;
        }
        catch (FormatException)
        {
            return format;
        }
    }
}
