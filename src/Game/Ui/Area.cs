using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

public enum TextAlign
{
    Left,
    Center,
    Right,
}

/// <summary>
/// A rectangle to put things on. Places are counted in canvas units from its upper left corner, to the right and downward, as one reads
/// them off a picture: x and y are an upper left corner, cx and cy a middle.
/// </summary>
public partial class Area
{
    internal Area(Kit ui, SceneObject host)
    {
        Ui = ui;
        Host = host;
        Rect = host.Get<UiRect>() ?? throw new InvalidOperationException($"'{host.Name}' is no part of the screen");
    }

    public SceneObject Host { get; }
    public UiRect Rect { get; }
    public float Width => Rect.Width;
    public float Height => Rect.Height;

    protected Kit Ui { get; }

    public static implicit operator SceneObject(Area area) => area.Host;

    public T Add<T>(T component)
        where T : Component => Host.Add(component);

    /// <summary>An invisible part of this area.</summary>
    public Area Part(float x, float y, float width, float height)
    {
        var part = Ui.Child(Host, width, height);
        part.Rect.Place(x, y, width, height);
        return part;
    }

    /// <summary>One of the frames, stretched to this size.</summary>
    public Area Frame(string name, float x, float y, float width, float height, Color? tint = null)
    {
        var part = Part(x, y, width, height);
        part.Add(new Picture { Sprite = Ui.Sprites["frames/" + name], Color = tint ?? Color.White, CatchesPointers = true });
        return part;
    }

    public ColorRect Fill(Color color, float x, float y, float width, float height) => Part(x, y, width, height).Add(new ColorRect { Color = color });

    /// <summary>A picture; without a name the view chooses one later.</summary>
    public Picture Picture(float cx, float cy, float size, string? name = null) =>
        Part(cx - size / 2, cy - size / 2, size, size).Add(new Picture { Sprite = name == null ? null : Ui.Sprites[name] });

    /// <summary>One line. It shrinks a little before it grows beyond its room.</summary>
    /// <param name="x">Its left end, middle or right end.</param>
    /// <param name="cy">The middle of its capital letters.</param>
    public Label Text(TextStyle style, float x, float cy, float room, TextAlign align = TextAlign.Left)
    {
        var height = 1.4f * style.Size;
        var left = align switch { TextAlign.Center => x - room / 2, TextAlign.Right => x - room, _ => x };
        return Part(left, cy - height / 2, room, height).Add(LabelOf(style, Alignment.MiddleLeft + (int)align));
    }

    /// <summary>As many lines as it needs, from the top; where a height is given, it shrinks a little before it grows beyond it.</summary>
    public Label Paragraph(TextStyle style, float x, float y, float width, float height = 0, TextAlign align = TextAlign.Left)
    {
        var part = Part(x, y, width, height);
        var label = part.Add(LabelOf(style, Alignment.UpperLeft + (int)align));
        label.Wraps = true;
        if (height > 0) return label;
        label.MinFontSize = 0;
        part.Rect.Pivot = new Vector2(0.5f, 1);
        part.Rect.Place(x, y, width, 0);
        part.Add(new ContentFitter { FitsHeight = true });
        return label;
    }

    internal static Label LabelOf(TextStyle style, Alignment alignment) => new()
    {
        FontSize = style.Size,
        MinFontSize = style.Size * Theme.LeastFit,
        Weight = style.Weight,
        Color = style.Color,
        IsCapitals = style.IsCapitals,
        KeepsDigitsStill = style.KeepsDigitsStill,
        Alignment = alignment,
    };
}
