namespace Brindlemor.GameCommon.Units;

/// <summary>How fast people go, in map units a second. Their steps are made for these speeds, or feet would slide.</summary>
public readonly record struct Paces(float Walk, float Run)
{
    /// <summary>The figure that stands for an army.</summary>
    public const float OnMap = 0.75f;

    /// <summary>A soldier in the near view; heroes go like warriors.</summary>
    public static Paces Of(UnitTypeId unit) => new(UnitKind.Of(unit).CloseUp.WalkSpeed, UnitKind.Of(unit).CloseUp.RunSpeed);
}
