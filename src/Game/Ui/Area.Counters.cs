using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>A stock at the edge of the map: its picture reaches over the side.</summary>
/// <param name="Bar">How full it is, for those that can be.</param>
/// <param name="Buy">For what can be bought.</param>
public sealed record Counter(Picture Icon, Label Text, Slider? Bar, Button? Buy)
{
    public required Area Area { get; init; }
}

public partial class Area
{
    public Counter Counter(float x, float y, float width, string picture, bool canBuy = false, bool hasBar = false)
    {
        var area = Part(x, y, width, 56);
        area.Frame("counter", 20, 0, width - 20, 56);
        var icon = area.Picture(26, 28, 62, picture);
        var right = width - (canBuy ? 54 : 18);
        var text = area.Text(new TextStyle(28, FontWeight.Bold, Theme.White).Ticking, right, hasBar ? 25 : 28, right - 62, TextAlign.Right);
        return new Counter(icon, text, hasBar ? area.ThinBar(60, 45, width - 78) : null, canBuy ? area.Plus(width - 26, 28) : null) { Area = area };
    }

    /// <summary>Buys more of something.</summary>
    public Button Plus(float cx, float cy)
    {
        var area = Frame("plus", cx - 22, cy - 22, 44, 44);
        return area.Add(new Button { Look = ButtonStyle.Ordinary.Look with { Outline = null } });
    }

    private Slider ThinBar(float x, float y, float width)
    {
        Fill(Theme.Night, x, y, width, 6);
        var way = Part(x, y, width, 6);
        return way.Add(new Slider { Fill = way.Fill(Theme.Gold, 0, 0, width, 6).Rect, IsInteractable = false });
    }
}
