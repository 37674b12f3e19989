namespace Brindlemor.Game.GameUnits.CloseUp;

/// <summary>One soldier: the first, second, third of his kind in his army, or its hero.</summary>
public readonly struct UnitRemoteId : IEquatable<UnitRemoteId>
{
    private readonly int _index;

    public UnitRemoteId(UnitGroup group, UnitTypeId unitType, int index) => (Group, UnitType, _index) = (group, unitType, index);

    public UnitRemoteId(UnitGroup group, HeroTypeId heroType) => (Group, HeroType) = (group, heroType);

    public UnitGroup Group { get; }
    public UnitTypeId UnitType { get; }
    public HeroTypeId HeroType { get; }
    public bool IsUnit => UnitType != UnitTypeId.Undefined;

    /// <summary>Tells kinds apart: above 0 for soldiers, below for heroes.</summary>
    public int UniqueTypeId => IsUnit ? (int)UnitType : ~(int)HeroType;

    /// <summary>The same number from 0 to 14 for the same soldier.</summary>
    public int Number => (int)(Math.Abs((long)GetHashCode()) % 15);

    public static bool operator ==(UnitRemoteId left, UnitRemoteId right) => left.Equals(right);

    public static bool operator !=(UnitRemoteId left, UnitRemoteId right) => !left.Equals(right);

    public bool Equals(UnitRemoteId other) =>
        Group.Id == other.Group.Id && UnitType == other.UnitType && HeroType == other.HeroType && _index == other._index;

    public override bool Equals(object? obj) => obj is UnitRemoteId other && Equals(other);

    public override int GetHashCode() => unchecked(Group.Id + (_index << 11) + (((int)UnitType + (int)HeroType * 10) << 22));
}
