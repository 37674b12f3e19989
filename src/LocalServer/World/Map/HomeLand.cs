namespace Brindlemor.LocalServer.World.Map;

/// <summary>
/// The land round a capital: fields before it, so that it is seen from afar, woods on one side, peaks behind, and a meadow
/// with a view. Each realm has within reach all that it needs to begin.
/// </summary>
/// <param name="capital">Its middle.</param>
/// <param name="side">1 when the woods are in the west, -1 when they are in the east.</param>
/// <param name="bend">Makes the borders look grown.</param>
internal sealed class HomeLand(TileId capital, int side, Noise bend)
{
    /// <summary>How far it reaches, on the plane of <see cref="TileHelpers.GetTilePosition2d"/>.</summary>
    public float Reach { get; init; } = 4.5f;

    /// <summary>Whether the sea comes in opposite the woods.</summary>
    public bool HasBay { get; init; }

    /// <summary>By terrain: what lies here in its place; undefined where nothing changes.</summary>
    public TileTypeId[]? Terrains { get; init; }

    public void Paint(TileTypeId[] types)
    {
        for (var i = 0; i < types.Length; i++)
        {
            var cell = new TileId(i % Land.Side, i / Land.Side);
            TileHelpers.GetTilePosition2d(cell, capital, out var x, out var y);
            var bent = bend[cell.X, cell.Y];
            if (HasBay && IsBay(x * side, y, bent)) types[i] = TileTypeId.Water;
            else if (MathF.Sqrt((x * x) + (y * y)) + (1.5f * bent) < Reach) types[i] = Translate(GetType(x * side, y, bent));
        }
    }

    private TileTypeId Translate(TileTypeId type) => Terrains.At((int)type) is var other and not TileTypeId.Undefined ? other : type;

    private static bool IsBay(float x, float y, float bent) => MathF.Pow((x - 9.2f) / 5, 2) + MathF.Pow((y - 1) / 5.5f, 2) + (0.12f * bent) < 1;

    private static TileTypeId GetType(float x, float y, float bent)
    {
        var distance = MathF.Sqrt((x * x) + (y * y));
        // Next to the capital every side has its own terrain; further out the borders wind.
        var angle = (MathF.Atan2(y, x) * 180 / MathF.PI) + (distance > 2 ? 14 * bent : 0);
        return angle switch
        {
            < -160 or > 150 => TileTypeId.Forest,
            > 95 => distance < 5 ? TileTypeId.Mountains : TileTypeId.Forest,
            > -25 and < 25 => TileTypeId.Hills,
            _ => TileTypeId.FarmingLand,
        };
    }
}
