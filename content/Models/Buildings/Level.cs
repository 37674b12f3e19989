using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>The level of a building, from 1 to 10, and what all buildings make of it.</summary>
public readonly record struct Level(int Number)
{
    public static implicit operator int(Level level) => level.Number;

    /// <summary>A size that grows with the level.</summary>
    public float Grow(float first, float last) => first + (last - first) * (Number - 1) / 9f;

    /// <summary>Walls are of wood first, then plastered, then of stone.</summary>
    public Tone Wall => Number switch { < 3 => WoodLight, < 6 => Paper, _ => Cream };

    /// <summary>At the highest level the most striking part is of gold.</summary>
    public Tone Crown(Tone tone) => Number < 10 ? tone : Gold;
}
