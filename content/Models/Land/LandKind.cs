using Brindlemor.Content.Models.Shapes;

namespace Brindlemor.Content.Models.Land;

/// <summary>A kind of land: the colour of its ground, and what stands on it.</summary>
/// <param name="Order">
/// The ground of each kind lies a little higher than that of the kind before it and reaches over the edges of its cell. So at every
/// edge the later kind covers the earlier one, whatever the neighbours are.
/// </param>
/// <param name="Trodden">The ground below buildings.</param>
public sealed record LandKind(string Name, int Order, Tone Ground, Tone Trodden)
{
    /// <summary>Flat things that lie on the ground of every kind begin here, in steps of 0.001.</summary>
    public const float On = 0.002f;

    public float Level => -0.002f * (6 - Order);

    /// <summary>What stands in the middle while nobody owns the cell, within 0.6. An army needs 0.2 in the very middle.</summary>
    public Func<Shape> Wild { get; init; } = () => new();

    /// <summary>What stands at the rim of a plot that waits for a building.</summary>
    public Func<int, Shape> Plot { get; init; } = _ => new();

    /// <summary>
    /// The sixth of a cell towards +z in its wild state. Free stay the strip to the edge (0.15 to each side), where a road may run, the
    /// last 0.12 before the edge, where a wall may stand, and what is nearer than 0.6 to the middle. Trees and rocks may reach over these
    /// lines, low things may lie below a yard. The first one is the most frequent.
    /// </summary>
    public IReadOnlyList<Func<Shape>> WildPatches { get; init; } = [() => new()];

    /// <summary>The same sixth in three steps of use by a farm, a sawmill or a mine.</summary>
    public IReadOnlyList<Func<Shape>> UsedPatches { get; init; } = [];
}
