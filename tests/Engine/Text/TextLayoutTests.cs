/*
 * Checks how text becomes glyphs: their order when both directions meet, the joining of Arabic
 * letters, characters that must leave no trace, and the fonts the glyphs come from. Most tests lay
 * a text with Lay and read the glyphs of the one layout they share with it. Joining and damaged
 * font files are tested directly, on RightToLeft.Shape and FontFile.
 */
using Brindlemor.Engine.Text;
using Xunit;

namespace Brindlemor.Tests.Engine.Text;

public sealed class TextLayoutTests
{
    private readonly TextLayout _layout = new();

    [Theory]
    [InlineData("Anna: hi", "Anna: hi")]
    [InlineData("שלום עולם", "םלוע םולש")]
    [InlineData("Anna: שלום עולם, 12 (דן)!", "Anna: )ןד( 12 ,םלוע םולש!")]
    [InlineData("שלום Anna Bell 12, דן", "ןד ,Anna Bell 12 םולש")]
    [InlineData("\u200Eדן asks for help.", "ןד asks for help.")]
    [InlineData("שלח 1,500 עץ, 10%", "10% ,ץע 1,500 חלש")]
    [InlineData("ב 7:30, 3.5", "3.5 ,7:30 ב")]
    public void Words_of_both_directions_stand_in_their_order(string text, string seen)
    {
        Lay(text);
        // Reads the glyphs from left to right and takes each character from the source by its
        // index. So a bracket appears as it was written, even where it would be drawn mirrored.
        Assert.Equal(seen, string.Concat(_layout.Glyphs.OrderBy(glyph => glyph.X).Select(glyph => text[glyph.Index])));
    }

    [Theory]
    [InlineData("بيت", "ﺑﻴﺖ")]
    [InlineData("دار", "ﺩﺍﺭ")]
    [InlineData("سلام", "ﺳﻼﻡ")]
    public void Arabic_letters_join(string text, string joined)
    {
        var shaped = "";
        for (var i = 0; i < text.Length;)
        {
            // Shape raises this when it joins several letters into one form. In the third word lam
            // and alef become one, so four letters give three forms.
            var used = 1;
            shaped += RightToLeft.Shape(text, i, new(text[i]), ref used);
            i += used;
        }
        Assert.Equal(joined, shaped);
    }

    [Fact]
    public void What_only_programs_read_leaves_no_box()
    {
        Lay(TextTags.Escape("<3 \uFEFFAnna\r\n"));
        // Seven glyphs, the space among them: the escaped bracket counts as one, while the mark
        // and the line end leave nothing.
        Assert.Equal("<3 Anna".Length, _layout.Glyphs.Count);
    }

    [Fact]
    public void A_letter_that_our_font_lacks_comes_from_the_system_when_it_is_found()
    {
        // Lays the text again at each look, because the search for a font goes on meanwhile.
        Assert.True(Patience.Sees(() => !Lay("ש").IsWaiting), "The search never ends");
        // Still our own font after the search means that the system had none to offer.
        Assert.SkipWhen(_layout.Glyphs[0].Font == Font.Of(FontWeight.Medium), "No font here knows Hebrew");
        // Glyph 0 is the box that a font shows for a character it lacks.
        Assert.NotEqual(0, _layout.Glyphs[0].Glyph);
    }

    [Fact]
    public void A_font_that_is_cut_off_is_refused()
    {
        using var folder = new TemporaryFolder();
        var whole = File.ReadAllBytes(Font.Of(FontWeight.Medium).Name);
        File.WriteAllBytes(folder["whole.ttf"], whole);
        File.WriteAllBytes(folder["cut.ttf"], whole[..(whole.Length / 2)]);
        File.WriteAllBytes(folder["short.ttf"], whole[..20]);
        // The whole file must open, or the refusals below would prove nothing. The font is closed
        // before the folder goes.
        using (var font = new FontFile(folder["whole.ttf"])) Assert.NotNull(font.Open('A'));
        Assert.Throws<InvalidDataException>(() => new FontFile(folder["cut.ttf"]));
        Assert.Throws<InvalidDataException>(() => new FontFile(folder["short.ttf"]));
    }

    private TextLayout Lay(string text)
    {
        _layout.Lay(text, new TextShape(20, FontWeight.Medium, float.MaxValue, false, false, false));
        return _layout;
    }
}
