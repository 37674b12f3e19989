using System.Numerics;
using Brindlemor.Content.Models.Shapes;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>
/// A building in its ten levels. Each brings one new part, so that a level is told at a glance; the yard and the walls change at 3 and 6.
/// Everything stays within 0.85 of the cell's middle, only the sails of a mill reach further.
/// </summary>
public sealed record BuildingKind(string Name, Func<Level, Shape> Build)
{
    private static readonly (string Name, float X, float Z)[] Places =
        [("respawn", 0, 0.45f), ("point_units_1", -0.4f, 0.6f), ("point_units_2", -0.2f, 0.6f), ("point_units_3", 0.2f, 0.6f), ("point_units_4", 0.4f, 0.6f)];

    /// <summary>The game enlarges the models of some kinds by this, so they are kept that much smaller than they are drawn here.</summary>
    public float Shown { get; init; } = 1;

    /// <summary>The game turns most buildings with their cell; the palace has to look to the viewer by itself.</summary>
    public float Turn { get; init; }

    /// <summary>Seconds for one turn of its wheels, saws or sails.</summary>
    public float Pace { get; init; } = 1;

    /// <summary>The building as the game wants it, with the places where soldiers come out and where they stand.</summary>
    public Shape Of(int level)
    {
        var shape = Build(new(level)).Set(Turn, 1 / Shown).Run(Pace);
        var turn = Matrix4x4.CreateRotationY(Turn * MathF.PI / 180);
        foreach (var (name, x, z) in Places) shape.Hang(name, new(), Matrix4x4.CreateTranslation(Vector3.Transform(new Vector3(x, 0, z) / Shown, turn)));
        return shape;
    }

    public static readonly IReadOnlyList<BuildingKind> All =
    [
        new("neutral_camp", Camps.Of),
        new("palace", Palace.Of) { Turn = -150 },
        new("market", Market.Of) { Shown = 1.5f },
        new("barracks", Barracks.Of) { Shown = 1.5f },
        new("altar", Altar.Of),
        new("blacksmith", Blacksmith.Of) { Shown = 1.5f },
        new("farm", Farm.Of) { Pace = 10 },
        new("mine", Mine.Of) { Pace = 5 },
        new("sawmill", Sawmill.Of) { Pace = 0.7f },
        new("storage", Storage.Of),
        new("embassy", Embassy.Of),
        new("garrison", Garrison.Of) { Shown = 1.5f },
        new("watchtower", Watchtower.Of),
    ];
}
