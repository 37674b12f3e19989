using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;

namespace Brindlemor.Engine.Ui;

/// <summary>Texts with numbers in them. They are put together in a buffer that is used again, and become a new string only when they differ.</summary>
public sealed partial class Label
{
    private static readonly ConditionalWeakTable<string, CompositeFormat?> Formats = [];

    [ThreadStatic]
    private static char[]? _buffer;

    /// <summary>As in <c>label.Write($"{count}/{limit}")</c>.</summary>
    public void Write(ref DefaultInterpolatedStringHandler text)
    {
        Write(text.Text);
        text.Clear();
    }

    public void Write(ReadOnlySpan<char> text)
    {
        if (!text.SequenceEqual(Text)) Text = text.ToString();
    }

    public void Write(int number)
    {
        Span<char> digits = stackalloc char[11];
        number.TryFormat(digits, out var length, provider: CultureInfo.InvariantCulture);
        Write(digits[..length]);
    }

    /// <summary>Puts the values into a text like "{0} of {1}". One with a broken pattern shows as it is.</summary>
    public void Write<T>(string format, T value) => Write(format, value, 0);

    /// <inheritdoc cref="Write{T}(string, T)"/>
    public void Write<T1, T2>(string format, T1 first, T2 second)
    {
        if (Formats.GetValue(format, Parse) is not { } parsed)
        {
            Text = format;
            return;
        }
        _buffer ??= new char[256];
        int length;
        while (!_buffer.AsSpan().TryWrite(CultureInfo.CurrentCulture, parsed, out length, first, second)) _buffer = new char[2 * _buffer.Length];
        Write(_buffer.AsSpan(0, length));
    }

    private static CompositeFormat? Parse(string format)
    {
        try
        {
            var parsed = CompositeFormat.Parse(format);
            return parsed.MinimumArgumentCount <= 2 ? parsed : null;
        }
        catch (FormatException)
        {
            return null;
        }
    }
}
