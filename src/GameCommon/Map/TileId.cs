namespace Brindlemor.GameCommon.Map;

/// <summary>A cell of the map by column and row; rows grow downward. Coordinates wrap at 16 bits.</summary>
public readonly struct TileId(int x, int y) : IEquatable<TileId>
{
    /// <summary>Stands for "no cell".</summary>
    public static readonly TileId Invalid = new(short.MaxValue, short.MaxValue);

    public static readonly TileId Zero;

    public static IEqualityComparer<TileId> EqualityComparer => EqualityComparer<TileId>.Default;
    public short X { get; } = (short)x;
    public short Y { get; } = (short)y;

    public static bool operator ==(TileId left, TileId right) => left.Equals(right);

    public static bool operator !=(TileId left, TileId right) => !left.Equals(right);

    public bool Equals(TileId other) => X == other.X && Y == other.Y;

    public override bool Equals(object? obj) => obj is TileId other && Equals(other);

    public override int GetHashCode() => unchecked(X + (Y << 16));

    public override string ToString() => FormattableString.Invariant($"({X},{Y})");
}
