using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>How a button looks in all its states.</summary>
/// <param name="Frame">The sprite behind its text or picture.</param>
/// <param name="Text">The colour of its text.</param>
public sealed record ButtonStyle(Sprite Frame, Color Text, ControlLook Look)
{
    private static readonly Color PressedTint = Color.Parse("#D8CCC8");
    private static readonly Color DisabledPicture = Color.Parse("#8A8A8A");

    private static readonly ControlLook Framed = LookOf("frames/button_disabled", "frames/outline");
    private static readonly ControlLook Hexagonal = LookOf("frames/hex_button_disabled", "frames/hex_outline");

    /// <summary>Fields and sliders: they only show when they can't be used.</summary>
    public static readonly ControlLook Field = new() { Disabled = DisabledPicture, DisabledText = Theme.Off };

    /// <summary>Most buttons.</summary>
    public static readonly ButtonStyle Ordinary = new(Sprites.BuiltIn["frames/button"], Theme.Cream, Framed);

    /// <summary>What the player came for: one in a window.</summary>
    public static readonly ButtonStyle Primary = new(Sprites.BuiltIn["frames/button_primary"], Theme.Ink, Framed);

    /// <summary>Something is lost for good.</summary>
    public static readonly ButtonStyle Danger = new(Sprites.BuiltIn["frames/button_danger"], Theme.Cream, Framed);

    public static readonly ButtonStyle Hex = new(Sprites.BuiltIn["frames/hex_button"], Theme.Cream, Hexagonal);
    public static readonly ButtonStyle HexPrimary = new(Sprites.BuiltIn["frames/hex_button_primary"], Theme.Ink, Hexagonal);

    /// <summary>Cards and rows that can be clicked. What can't be chosen says so by itself.</summary>
    public static readonly ButtonStyle Card = new(Sprites.BuiltIn["frames/card"], Theme.Cream,
        Framed with { DisabledFrame = null, DisabledText = null, Disabled = Color.White, Sinks = 0, OutlineReach = 0 });

    /// <summary>Gives this look to a button that had another one.</summary>
    public void Dress(Button button)
    {
        button.Host.Get<Picture>()!.Sprite = Frame;
        button.Caption!.Color = Text;
    }

    private static ControlLook LookOf(string disabled, string outline) => new()
    {
        Pressed = PressedTint,
        Sinks = 4,
        DisabledFrame = Sprites.BuiltIn[disabled],
        Disabled = DisabledPicture,
        DisabledText = Theme.Off,
        Outline = Sprites.BuiltIn[outline],
        OutlineReach = 4,
        HoveredOutline = Theme.Cream.WithAlpha(0.8f),
        ChosenOutline = Theme.Gold,
    };
}
