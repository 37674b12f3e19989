using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using Brindlemor.GameCommon.Units;

namespace Brindlemor.Content.Models.Figures;

/// <summary>
/// A person made of rigid parts that turn about their joints. On foot he is 1 high; he looks to +z. A robe hides the legs, a rider has
/// those of his horse.
/// </summary>
internal sealed record Figure(Shape Torso, Shape Head, Shape Left, Shape Right)
{
    private const float Hip = 0.26f, Neck = 0.38f, Shoulder = 0.34f, Saddle = 0.34f;

    /// <summary>How large a figure is that stands for an army on the map, and a soldier in the near view.</summary>
    public const float OnMap = 0.3f, CloseUp = 0.13f;

    public Tone? Legs { get; init; }
    public Horse? Horse { get; init; }

    /// <summary>Heroes are larger than soldiers.</summary>
    public float Size { get; init; } = 1;

    public Attack Attack { get; init; } = Attack.Strike;

    /// <summary>How fast he goes in the near view.</summary>
    public Paces Paces { get; init; } = Paces.Of(UnitTypeId.Undefined);

    /// <summary>The figure of an army: it stands, walks, fights, captures, wins, dies, rears and greets.</summary>
    public Shape ForMap()
    {
        var motions = new Motions(this, OnMap * Size, hasKnees: false);
        return Assemble(OnMap * Size, Legs is { } legs ? _ => Outfit.Leg(legs) : null, motions.ForMap());
    }

    /// <summary>A soldier in the near view: he stands and looks about, rests, walks, runs, fights and is hit.</summary>
    public Shape ForCloseUp()
    {
        var motions = new Motions(this, CloseUp * Size, hasKnees: Legs != null);
        return Assemble(CloseUp * Size, Legs is { } legs ? side => Outfit.Leg(legs, $"shin_{side}") : null, motions.ForCloseUp());
    }

    private Shape Assemble(float scale, Func<string, Shape>? leg, Clip[] motions)
    {
        var torso = new Shape().Add(Torso).Hang("head", Head, 0, Neck).Hang("arm_left", Left, 0.26f, Shoulder).Hang("arm_right", Right, -0.26f, Shoulder);
        var body = new Shape();
        if (leg != null) body.Hang("leg_left", leg("left"), 0.1f, 0.3f).Hang("leg_right", leg("right"), -0.1f, 0.3f);
        if (Horse != null) body.Hang("horse", Horse.Body, 0, 0.34f).Hang("horse_head", Horse.Head, 0, 0.5f, 0.34f)
            .Hang("leg_front_left", Horse.Leg, 0.09f, 0.36f, 0.3f).Hang("leg_front_right", Horse.Leg, -0.09f, 0.36f, 0.3f)
            .Hang("leg_back_left", Horse.Leg, 0.09f, 0.36f, -0.3f).Hang("leg_back_right", Horse.Leg, -0.09f, 0.36f, -0.3f);
        body.Hang("torso", torso, 0, Horse == null ? Hip : Hip + Saddle, Horse == null ? 0 : -0.06f);
        return new Shape().Spot(0, 0, (Horse == null ? 0.34f : 0.46f) * scale, 130).Hang("body", body, Matrix4x4.CreateScale(scale)).Move(motions);
    }
}

/// <summary>A mount. Its four legs are the same shape.</summary>
internal sealed record Horse(Shape Body, Shape Head, Shape Leg);

/// <summary>How a figure fights.</summary>
internal enum Attack
{
    /// <summary>A blow from above: swords, axes, hammers, and what is thrown.</summary>
    Strike,

    /// <summary>Both hands in turn.</summary>
    Stab,

    /// <summary>A thrust with a lance.</summary>
    Thrust,

    /// <summary>The bow is raised, drawn and let go.</summary>
    Shoot,

    /// <summary>A staff or a standard is swung forward.</summary>
    Cast,
}
