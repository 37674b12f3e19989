/*
 * Checks how labels fit, measure, link and rewrite their text. Sizes are compared with the font's
 * own measures: a line is 1.4 times the font size high, so 36.4 at size 26. Tests that read fitted
 * sizes or click call Show first, while preferred widths are read without it. The last test covers
 * memory instead of looks.
 */
using System.Text.RegularExpressions;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Xunit;

namespace Brindlemor.Tests.Game.Ui;

public sealed class LabelTests : IDisposable
{
    private readonly TestScreen _screen = new();
    private readonly Area _page;

    public LabelTests() => _page = _screen.Ui.Pinned(Alignment.MiddleCenter);

    public void Dispose() => _screen.Dispose();

    [Fact]
    public void A_text_wraps_then_shrinks_a_little_and_never_cuts_a_word()
    {
        var wide = _page.Paragraph(Theme.Text, 0, 0, 400);
        wide.Text = "Кормит всё королевство. С каждым уровнем даёт больше хлеба.";
        var button = _page.Button(0, 200, 200, 84);
        button.Text = "Declare war on all";
        var narrow = _page.Button(0, 300, 120, 84);
        narrow.Text = "Предложить";
        _screen.Show();
        // Three lines of 36.4 make 109.2, so the paragraph's height follows its wrapped text.
        Assert.Equal(3 * 1.4f * 26, wide.Rect.Height, 0.1f);
        // Several words can wrap, so a mild shrink, no further than the LeastFit share of 28, has
        // to do. The single word in the narrow button can't wrap and may go below that, down to 8,
        // since it must not be cut.
        Assert.InRange(Fitted(button), 28 * Theme.LeastFit, 28);
        Assert.InRange(Fitted(narrow), 8, 28 * Theme.LeastFit);

        float Fitted(Button each) => each.Caption!.FittedSize;
    }

    [Fact]
    public void A_long_name_is_shortened_where_it_could_not_be_read_and_a_number_never()
    {
        var name = _page.Text(Theme.Name, 0, 0, 200);
        name.Text = "Maximilian Alexander of the Three Rivers";
        // Made the same way as the name above, apart from place and width. What is written in it
        // decides that it counts as a number.
        var price = _page.Text(Theme.Name, 0, 100, 100);
        price.Text = "1 234 567 890";
        _screen.Show();
        // A name stops shrinking at its smallest size and is shortened from there. The price goes
        // on below that size, because a number with digits missing would be wrong.
        Assert.Equal(name.MinFontSize, name.FittedSize);
        Assert.True(name.IsTooLong);
        Assert.InRange(price.FittedSize, 8, price.MinFontSize - 1);
    }

    [Fact]
    public void Tags_take_no_room_and_what_players_wrote_shows_as_it_is()
    {
        var label = _page.Text(Theme.Text, 0, 0, 900);
        label.Text = "Three Rivers";
        // The width of the bare words, which the tagged text must match: tags may colour letters
        // but add no room.
        var width = label.PreferredWidth;
        label.HasTags = true;
        label.Text = "<color=#FF0000>Three</color> <color=blue>Rivers</color>";
        Assert.Equal(width, label.PreferredWidth, 0.01f);
        label.Text = TextTags.Escape("<b>Three</b>");
        // Measured while tags are still read. Below, the same characters are measured with tags
        // switched off, and equal widths mean that the escaped ones appear as typed.
        var escaped = label.PreferredWidth;
        (label.HasTags, label.Text) = (false, "<b>Three</b>");
        Assert.Equal(label.PreferredWidth, escaped, 0.01f);
    }

    [Fact]
    public void Matches_of_a_pattern_can_be_clicked()
    {
        var clicked = new List<string>();
        var label = _page.Paragraph(Theme.Text, 100, 100, 420);
        label.Text = "Write to us: help@brindlemor.example whenever you like.";
        // The pattern takes what is not blank on both sides of the @, so the match ends before
        // "whenever" and the whole address is handed to the listener.
        label.Host.Add(new TextLinks()).Mark(new Regex(@"\S+@\S+"), Theme.Warn, clicked.Add);
        _screen.Show();
        // The address stands at the beginning of the second line.
        var middle = 1 - 1.5f * 1.4f * 26 / label.Rect.Height;
        // Heights count from the bottom, hence the 1 minus. In a label of two lines, 72.8 high,
        // the middle of the second line is at 0.25 and that of the first at 0.75.
        _screen.Click(label, 0.3f, middle);
        // The same distance from the left, but on the first line, where nothing matches: the list
        // must not grow.
        _screen.Click(label, 0.3f, 1 - 0.5f * 1.4f * 26 / label.Rect.Height);
        Assert.Equal(["help@brindlemor.example"], clicked);
    }

    [Fact]
    public void Nothing_is_allocated_while_nothing_changes()
    {
        var labels = Enumerable.Range(0, 10).Select(i => _page.Text(Theme.Text, 0, 40 * i, 400)).ToList();
        var window = _screen.Ui.Window(900, 600);
        window.Header().Text = "Garrison";
        window.Footer.Button().Text = "OK";
        _screen.Show();
        // A first round before measuring, so that what is set up once does not count.
        Rewrite();
        _screen.Wait(1);

        Assert.Equal(0, Leftovers.Of(() =>
        {
            // Writes the same values again. Both the rewriting and the frame after it must leave
            // nothing behind.
            Rewrite();
            _screen.Stage.Frame(TestScreen.FrameTime);
        }));
        Assert.Equal("7/500", labels[7].Text);
        Assert.Equal("8 of 500", labels[8].Text);

        void Rewrite()
        {
            for (var i = 0; i < labels.Count; i++)
            {
                // Even labels use a template with arguments, odd ones an interpolated string, so
                // both ways of writing are measured. Labels 8 and 7 stand for them in the checks
                // above.
                if (i % 2 == 0) labels[i].Write("{0} of {1}", i, 500);
                else labels[i].Write($"{i}/{500}");
            }
        }
    }
}
