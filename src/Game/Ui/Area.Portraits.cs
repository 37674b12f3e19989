using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>The two hexagons of light behind a portrait.</summary>
public sealed record Halo(Polygon Outer, Polygon Inner)
{
    /// <summary>Behind what can't be chosen it is dark.</summary>
    public bool IsDark
    {
        set => (Outer.Color, Inner.Color) = value ? (Theme.DarkHalo, Theme.DarkInnerHalo) : (Theme.Halo, Theme.InnerHalo);
    }
}

public partial class Area
{
    private static readonly Vector2[] HexagonCorners = [new(0, 0.5f), new(0.25f, 0), new(0.75f, 0), new(1, 0.5f), new(0.75f, 1), new(0.25f, 1)];

    public Halo Halo(float cx, float cy, float radius) =>
        new(Hexagon(Theme.Halo, cx, cy, radius, 0.92f), Hexagon(Theme.InnerHalo, cx, cy, 0.76f * radius, 0.92f));

    /// <summary>A hexagon with a corner at each side.</summary>
    /// <param name="squash">Its height against that of an even one.</param>
    public Polygon Hexagon(Color color, float cx, float cy, float radius, float squash = 1)
    {
        var height = 1.732f * radius * squash;
        return Part(cx - radius, cy - height / 2, 2 * radius, height).Add(new Polygon { Corners = HexagonCorners, Color = color });
    }

    /// <summary>A building, soldier or hero on its cell, from 190 units up; the view chooses the portrait.</summary>
    /// <param name="dy">How much lower than the middle it stands.</param>
    public Picture Portrait(float x, float y, float width, float height, float size, float dy = 0)
    {
        var stage = Frame("scene", x, y, width, height).Part(5, 5, width - 10, height - 10);
        stage.Add(new Mask());
        stage.Halo(width / 2 - 5, height / 2 - 5, MathF.Min(width * 0.5f, height * 0.54f));
        return stage.Picture(width / 2 - 5, height / 2 - 5 + dy, size);
    }

    /// <summary>The upper body of a soldier or hero, for cells below 190 units.</summary>
    public Picture Bust(float x, float y, float size) => Portrait(x, y, size, size, size - 10, 6);

    /// <summary>A head in the colour of its side, for what is smaller than 110 units. The other side looks to the left.</summary>
    public Polygon Head(float cx, float cy, float width, bool isOwn = true)
    {
        var radius = width / 2 - 3.5f;
        Hexagon(Theme.Ink, cx, cy, width / 2, 0.95f);
        Hexagon(isOwn ? Theme.OwnSide : Theme.OtherSide, cx, cy, radius, 0.95f);
        var size = 1.156f * width;
        var head = Part(cx - size / 2, cy - 0.1f * width - size / 2, size, size);
        if (!isOwn) head.Rect.Scale = new Vector2(-1, 1);
        // It looks out of the hexagon: cut off at the lower sides, free at the top.
        float side = radius / size, middle = 0.5f - 0.1f * width / size, foot = middle - 0.823f * side;
        return head.Add(new Polygon
        {
            Corners =
            [
                new(0.5f - side, 1), new(0.5f - side, middle), new(0.5f - side / 2, foot),
                new(0.5f + side / 2, foot), new(0.5f + side, middle), new(0.5f + side, 1),
            ],
        });
    }

    /// <summary>A player's face in its frame.</summary>
    public Picture Avatar(float x, float y, float size)
    {
        var area = Part(x, y, size, size);
        // Faces are read when they are first seen; until then the frame isn't a hole.
        area.Fill(Theme.Raised, 8, 8, size - 16, size - 16);
        var face = area.Picture(size / 2, size / 2, size - 16);
        area.Frame("portrait", 0, 0, size, size);
        return face;
    }

    /// <summary>For victory, a new level, a place: a title between ribbons, as wide as its text.</summary>
    public Label Banner(float cx, float cy, bool isWon = true)
    {
        var banner = Part(cx - 100, cy - 56, 200, 112);
        banner.Add(new ContentFitter { FitsWidth = true });
        banner.Add(new HorizontalLayout { Stretches = true });
        foreach (var side in new[] { -1, 1 })
        {
            var ribbon = banner.Part(0, 0, 114, 86);
            ribbon.Rect.AnchorMin = ribbon.Rect.AnchorMax = new Vector2(side < 0 ? 0 : 1, 0.5f);
            ribbon.Rect.AnchoredPosition = new Vector2(side * 17, -21);
            ribbon.Rect.Scale = new Vector2(-side, 1);
            ribbon.Add(new LayoutElement { IsIgnored = true });
            ribbon.Add(new Picture { Sprite = Ui.Sprites["frames/ribbon"], Color = isWon ? Theme.Ribbon : Theme.Window });
        }
        var title = banner.Plate("title", 0, 56, 112, isWon ? Theme.Banner : Theme.Banner.In(Theme.Cream), TextAlign.Left, 220);
        if (!isWon) title.Host.Get<Picture>()!.Color = Theme.Lost;
        return title;
    }
}
