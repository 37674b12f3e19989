using System.Globalization;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Engine.Text;

/// <summary>Reads the tags of a text: "&lt;b>", "&lt;color=blue>", "&lt;color=#RRGGBB>" and their ends.</summary>
public struct TextTags(FontWeight weight)
{
    internal const char Guard = '\u200b';

    private readonly FontWeight _plain = weight;
    private Color? _outerColor;

    internal FontWeight Weight { get; private set; } = weight;
    internal Color? Color { get; private set; }

    /// <summary>Makes a text show as it is, whatever its writer put into it.</summary>
    public static string Escape(string text) => text.Contains('<') ? text.Replace("<", "<" + Guard) : text;

    /// <summary>Returns how long the tag is that the text begins with; 0 when it is none.</summary>
    internal int Read(ReadOnlySpan<char> text)
    {
        var end = text.IndexOf('>');
        if (end < 0) return 0;
        var tag = text[1..end];
        if (tag is "b")
        {
            Weight = FontWeight.Bold;
        }
        else if (tag is "/b")
        {
            Weight = _plain;
        }
        else if (tag is "/color")
        {
            (Color, _outerColor) = (_outerColor, null);
        }
        else if (tag.StartsWith("color=") && ColorOf(tag["color=".Length..]) is { } color)
        {
            (Color, _outerColor) = (color, Color);
        }
        else
        {
            return 0;
        }
        return end + 1;
    }

    /// <summary>The names stand for tones that can be read on a dark ground.</summary>
    private static Color? ColorOf(ReadOnlySpan<char> name) => name switch
    {
        "white" => Drawing.Color.White,
        "red" => new Color(255, 122, 99),
        "yellow" => new Color(255, 214, 90),
        "green" => new Color(165, 220, 98),
        "blue" => new Color(140, 205, 240),
        ['#', .. var digits] when digits.Length is 6 or 8 && uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out _) =>
            Drawing.Color.Parse(name.ToString()),
        _ => null,
    };
}
