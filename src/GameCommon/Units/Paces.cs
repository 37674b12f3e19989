namespace Brindlemor.GameCommon.Units;

/// <summary>How fast people go, in map units a second. Their steps are made for these speeds, or feet would slide.</summary>
public readonly record struct Paces(float Walk, float Run)
{
    /// <summary>The figure that stands for an army.</summary>
    public const float OnMap = 0.75f;

    private static readonly Paces Steady = new(0.075f, 0.075f);

    /// <summary>A soldier in the near view; heroes go like warriors.</summary>
    public static Paces Of(UnitTypeId unit) => unit switch
    {
        UnitTypeId.Archer => Steady with { Run = 0.12f },
        UnitTypeId.Wizard => Steady with { Run = 0.15f },
        UnitTypeId.Spy => Steady with { Run = 0.18f },
        UnitTypeId.Cavalry => new(0.05f, 0.25f),
        _ => Steady,
    };
}
