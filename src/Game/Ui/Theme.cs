using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Text;

namespace Brindlemor.Game.Ui;

/// <summary>The colours and type of all screens. Nothing else names a colour.</summary>
public static class Theme
{
    // Outlines and text on gold, empty bars, wells, windows, cards, buttons, headers, and what matters.
    public static readonly Color Ink = Color.Parse("#24151B");
    public static readonly Color Night = Color.Parse("#190E13");
    public static readonly Color Deep = Color.Parse("#2D1D26");
    public static readonly Color Window = Color.Parse("#3D2A33");
    public static readonly Color Raised = Color.Parse("#523A44");
    public static readonly Color High = Color.Parse("#6D4F58");
    public static readonly Color Gold = Color.Parse("#F6B53A");

    // Texts: ordinary, numbers, second rank, disabled, headings and reasons, and names on a banner.
    public static readonly Color Cream = Color.Parse("#FFF3DA");
    public static readonly Color White = Color.White;
    public static readonly Color Muted = Color.Parse("#D8BDA8");
    public static readonly Color Off = Color.Parse("#B5A3A5");
    public static readonly Color Peach = Color.Parse("#FFB077");
    public static readonly Color Bright = Color.Parse("#FFE28A");

    // What the rules of the game call red, yellow and green.
    public static readonly Color Bad = Color.Parse("#FF7A63");
    public static readonly Color Warn = Color.Parse("#FFD65A");
    public static readonly Color Good = Color.Parse("#A5DC62");

    // Bars: a running task, experience, the other side; a switch that is on.
    public static readonly Color Work = Color.Parse("#79D14B");
    public static readonly Color Experience = Color.Parse("#B48CF2");
    public static readonly Color Damage = Color.Parse("#E0523E");
    public static readonly Color On = Color.Parse("#79B447");

    // Lines between the parts of a full screen.
    public static readonly Color Edge = Color.Parse("#9C6A5E");
    public static readonly Color DarkEdge = Color.Parse("#5E3C40");

    // The light behind portraits, also behind those that can't be chosen; their names and pictures.
    public static readonly Color Halo = Color.Parse("#6B4C56");
    public static readonly Color InnerHalo = Color.Parse("#7D5A60");
    public static readonly Color DarkHalo = Color.Parse("#48363F");
    public static readonly Color DarkInnerHalo = Color.Parse("#503D46");
    public static readonly Color OffName = Color.Parse("#D3BFB0");
    public static readonly Color Shade = Color.Parse("#9D959A");

    // The second and the third place; the first is gold.
    public static readonly Color Silver = Color.Parse("#B6C5CE");
    public static readonly Color Bronze = Color.Parse("#C98242");

    // One's own side of a battle and the other one.
    public static readonly Color OwnSide = Color.Parse("#2F7596");
    public static readonly Color OtherSide = Color.Parse("#9C2E36");

    // The ribbons of a banner, and the tint of its title after a defeat.
    public static readonly Color Ribbon = Color.Parse("#6E2A2C");
    public static readonly Color Lost = Color.Parse("#8F8F98");

    /// <summary>How much of the veil behind a dialog is seen.</summary>
    public const float VeilAlpha = 0.62f;

    /// <summary>A text that finds no room is drawn smaller, down to this part of its size.</summary>
    public const float LeastFit = 0.85f;

    /// <summary>For the names of players, and for the word that says how one stands to them.</summary>
    public static Color ColorOf(UserRelationTypeId relation) => relation switch
    {
        UserRelationTypeId.Player => Cream,
        UserRelationTypeId.Ally => Good,
        UserRelationTypeId.Enemy => Bad,
        _ => Warn,
    };

    public static readonly TextStyle Banner = new(64, FontWeight.Bold, Bright) { IsCapitals = true };
    public static readonly TextStyle Title = new(38, FontWeight.Bold, Cream) { IsCapitals = true };
    public static readonly TextStyle Large = new(36, FontWeight.Bold, Cream);
    public static readonly TextStyle Name = new(30, FontWeight.Bold, Cream);
    public static readonly TextStyle Number = new(30, FontWeight.Bold, White);
    public static readonly TextStyle Text = new(26, FontWeight.Medium, Cream);
    public static readonly TextStyle Label = new(24, FontWeight.SemiBold, Peach);
    public static readonly TextStyle Small = new(22, FontWeight.SemiBold, Cream);
}

/// <summary>How a text looks.</summary>
public readonly record struct TextStyle(float Size, FontWeight Weight, Color Color)
{
    /// <summary>Whatever the text says: headers, tabs, buttons and banners.</summary>
    public bool IsCapitals { get; init; }

    /// <summary>For numbers that count or tick.</summary>
    public bool KeepsDigitsStill { get; init; }

    public TextStyle In(Color color) => this with { Color = color };

    public TextStyle Of(float size) => this with { Size = size };

    public TextStyle Ticking => this with { KeepsDigitsStill = true };
}
