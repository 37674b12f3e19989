using System.Globalization;
using System.Text;

namespace Brindlemor.Engine.Text;

/// <summary>Hebrew and Arabic: puts the words of a line in their order, and gives Arabic letters the forms in which they join.</summary>
public static class RightToLeft
{
    private const int FirstArabic = 0x621;
    private const int Tatweel = 0x640;
    private const int Lam = 0x644;

    /// <summary>
    /// How many forms each Arabic letter has: alone, at the end, at the beginning and in the middle of a word. Those with two don't join the
    /// next one.
    /// </summary>
    private const string Forms = "122224242444442222444444440000004444444224";

    private const string Brackets = "()[]{}<>«»";

    /// <summary>Between two digits they belong to the number; the blanks are those that don't break.</summary>
    private const string InsideNumbers = ",.:/+-\u2212\u00A0\u202F";

    /// <summary>Beside a digit they belong to the number.</summary>
    private const string BesideNumbers = "%‰°#$€£₪₽";

    /// <summary>Nobody sees it.</summary>
    private const char RightwardMark = '\u200E';

    /// <summary>Where the forms of each letter begin.</summary>
    private static readonly int[] FirstForms = [.. Forms.Select(static (_, i) => 0xFE80 + Forms.Take(i).Sum(static forms => forms - '0'))];

    private enum Direction
    {
        None,
        Right,
        Left,
        Number,
    }

    /// <summary>A sentence that begins with a name keeps its own direction, whatever that of the name.</summary>
    public static string KeepRightward(string sentence) =>
        sentence.EnumerateRunes().Any(static character => IsLeftward(character) == true) ? RightwardMark + sentence : sentence;

    /// <summary>Whether words of this character go leftward; nothing when it has no direction of its own.</summary>
    internal static bool? IsLeftward(Rune character) => !character.IsBmp ? null : Of((char)character.Value) switch
    {
        Direction.Left => true,
        Direction.Right => false,
        _ => null,
    };

    /// <summary>The form of an Arabic letter between its neighbors; all other characters stay as they are.</summary>
    /// <param name="used">Grows when two letters are written as one.</param>
    internal static Rune Shape(string text, int index, Rune character, ref int used)
    {
        var (first, count) = FormsOf(character.Value);
        if (count == 0) return character;
        var before = Neighbor(text, index, -1);
        var joinsBefore = count > 1 && (before == Tatweel || FormsOf(before).Count == 4);
        var lamAlef = character.Value != Lam || index + 1 == text.Length ? 0 : text[index + 1] switch
        {
            'آ' => 0xFEF5,
            'أ' => 0xFEF7,
            'إ' => 0xFEF9,
            'ا' => 0xFEFB,
            _ => 0,
        };
        if (lamAlef != 0)
        {
            used++;
            return new Rune(lamAlef + (joinsBefore ? 1 : 0));
        }
        var after = Neighbor(text, index, 1);
        var joinsAfter = count == 4 && (after == Tatweel || FormsOf(after).Count > 1);
        return new Rune(first + (joinsBefore ? 1 : 0) + (joinsAfter ? 2 : 0));
    }

    /// <summary>Gives the glyphs of a line new places: runs of such words go leftward, numbers and other words in them keep their direction.</summary>
    /// <param name="isLeftward">The direction of the whole paragraph, which its first word decides.</param>
    internal static void Order(Span<TextGlyph> line, string text, bool isLeftward)
    {
        // As in the rules for texts of both directions: odd levels go leftward, and each level is turned within the one around it.
        var levels = line.Length <= 256 ? stackalloc byte[line.Length] : new byte[line.Length];
        var order = line.Length <= 256 ? stackalloc int[line.Length] : new int[line.Length];
        var outer = isLeftward ? Direction.Left : Direction.Right;
        var (last, open) = (outer, 0);
        for (var i = 0; i < line.Length; i++)
        {
            order[i] = i;
            var own = Of(text, line[i].Index);
            if (own == Direction.None) continue;
            var direction = own == Direction.Number ? last : own;
            // Blanks and signs between two words of one direction go with them, others with the line.
            levels[open..i].Fill(LevelOf(direction == last ? direction : outer));
            levels[i] = own == Direction.Number && direction == Direction.Left ? (byte)2 : LevelOf(direction);
            (last, open) = (direction, i + 1);
        }
        levels[open..].Fill(LevelOf(outer));
        for (var i = 0; i < line.Length; i++)
        {
            // A bracket closes on the side on which it was opened.
            var bracket = Brackets.IndexOf(text[line[i].Index]);
            if (bracket % 2 != 1) continue;
            var start = i;
            while (start >= 0 && text[line[start].Index] != Brackets[bracket - 1]) start--;
            if (start >= 0) levels[i] = levels[start];
        }
        Turn(order, levels, 2);
        Turn(order, levels, 1);

        var x = 0f;
        foreach (var i in order)
        {
            ref var glyph = ref line[i];
            var isTurned = levels[i] == 1;
            var bracket = isTurned ? Brackets.IndexOf(text[glyph.Index]) : -1;
            glyph = glyph with { X = x, IsLeftward = isTurned, Glyph = bracket >= 0 ? glyph.Font.GlyphOf(Brackets[bracket ^ 1]) : glyph.Glyph };
            x += glyph.Advance;
        }

        byte LevelOf(Direction direction) => direction == Direction.Left ? (byte)1 : outer == Direction.Left ? (byte)2 : (byte)0;
    }

    /// <summary>Turns round every run of at least this level.</summary>
    private static void Turn(Span<int> order, ReadOnlySpan<byte> levels, int level)
    {
        for (var start = 0; start < order.Length; start++)
        {
            var end = start;
            while (end < order.Length && levels[order[end]] >= level) end++;
            if (end == start) continue;
            order[start..end].Reverse();
            start = end;
        }
    }

    /// <summary>A sign that belongs to a number goes with it.</summary>
    private static Direction Of(string text, int index)
    {
        var own = Of(text[index]);
        if (own != Direction.None) return own;
        var isAfter = index > 0 && Of(text[index - 1]) == Direction.Number;
        var isBefore = index + 1 < text.Length && Of(text[index + 1]) == Direction.Number;
        return isAfter && isBefore && InsideNumbers.Contains(text[index]) || (isAfter || isBefore) && BesideNumbers.Contains(text[index])
            ? Direction.Number
            : Direction.None;
    }

    private static Direction Of(char character) => character switch
    {
        >= '0' and <= '9' or >= '\u0660' and <= '\u066C' or >= '\u06F0' and <= '\u06F9' => Direction.Number,
        >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFC' => Direction.Left,
        _ => char.IsLetter(character) || character == RightwardMark ? Direction.Right : Direction.None,
    };

    private static (int First, int Count) FormsOf(int character) => character switch
    {
        >= FirstArabic and <= 0x64A => (FirstForms[character - FirstArabic], Forms[character - FirstArabic] - '0'),
        'پ' => (0xFB56, 4),
        'چ' => (0xFB7A, 4),
        'ژ' => (0xFB8A, 2),
        'ک' => (0xFB8E, 4),
        'گ' => (0xFB92, 4),
        'ی' => (0xFBFC, 4),
        _ => default,
    };

    /// <summary>The next letter, over the marks of vowels.</summary>
    private static char Neighbor(string text, int index, int direction)
    {
        do index += direction;
        while (index >= 0 && index < text.Length && char.GetUnicodeCategory(text[index]) == UnicodeCategory.NonSpacingMark);
        return index >= 0 && index < text.Length ? text[index] : '\0';
    }
}
