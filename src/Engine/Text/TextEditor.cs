namespace Brindlemor.Engine.Text;

/// <summary>A text under a caret. Places count 16-bit units and never lie inside a character that has two.</summary>
internal sealed class TextEditor
{
    public string Text { get; private set; } = "";

    /// <summary>Where typing goes on.</summary>
    public int Caret { get; private set; }

    /// <summary>The other end of what is selected.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);
    public int End => Math.Max(Caret, Anchor);
    public string Selected => Text[Start..End];

    /// <summary>0: as long as one likes.</summary>
    public int Limit { get; set; }

    public void Reset(string text)
    {
        Text = Limit > 0 && text.Length > Limit ? text[..Whole(text, Limit)] : text;
        Caret = Anchor = Text.Length;
    }

    public void SelectAll() => (Anchor, Caret) = (0, Text.Length);

    public void MoveTo(int place, bool selects)
    {
        Caret = Whole(Text, Math.Clamp(place, 0, Text.Length));
        if (!selects) Anchor = Caret;
    }

    /// <summary>One character, or one word, to the left (-1) or to the right (1).</summary>
    public void Step(int direction, bool byWord, bool selects)
    {
        if (!selects && Start != End && !byWord)
        {
            MoveTo(direction < 0 ? Start : End, false);
            return;
        }
        MoveTo(Next(Caret, direction, byWord), selects);
    }

    public void SelectWordAt(int place)
    {
        Anchor = Caret = Whole(Text, Math.Clamp(place, 0, Text.Length));
        while (Anchor > 0 && !char.IsWhiteSpace(Text[Anchor - 1])) Anchor--;
        while (Caret < Text.Length && !char.IsWhiteSpace(Text[Caret])) Caret++;
    }

    /// <summary>Takes the place of what is selected, as far as there is room. What is cut off ends with a word and not with a blank.</summary>
    public void Insert(string text)
    {
        var room = Limit > 0 ? Math.Max(0, Limit - Text.Length + End - Start) : text.Length;
        if (text.Length > room) text = text[..Whole(text, room)].TrimEnd();
        var start = Start;
        Text = string.Concat(Text.AsSpan(0, start), text, Text.AsSpan(End));
        Caret = Anchor = start + text.Length;
    }

    /// <summary>Deletes what is selected, or else the next character or word in this direction.</summary>
    public void Delete(int direction, bool byWord)
    {
        if (Start == End) Anchor = Next(Caret, direction, byWord);
        Insert("");
    }

    private static int Whole(string text, int place) => place > 0 && place < text.Length && char.IsLowSurrogate(text[place]) ? place - 1 : place;

    private int Next(int place, int direction, bool byWord)
    {
        if (!byWord)
        {
            place = Math.Clamp(place + direction, 0, Text.Length);
            return place > 0 && place < Text.Length && char.IsLowSurrogate(Text[place]) ? place + direction : place;
        }
        while (InText(place, direction) && char.IsWhiteSpace(At(place, direction))) place += direction;
        while (InText(place, direction) && !char.IsWhiteSpace(At(place, direction))) place += direction;
        return place;

        bool InText(int at, int towards) => towards < 0 ? at > 0 : at < Text.Length;
        char At(int at, int towards) => Text[towards < 0 ? at - 1 : at];
    }
}
