namespace Brindlemor.Game.GameMap;

/// <summary>
/// How far each sixth of a cell has been put to use, from 0 for wild to 3. It follows from the level and the cell's seed alone, so a cell
/// looks the same whenever it is built.
/// </summary>
internal static class PatchGroups
{
    private const int Levels = TileInfo.MaxLevel + 1;

    // Two bits a sixth. Worked out once, since every cell asks whenever the map is scrolled.
    private static readonly ushort[] All = MakeAll();

    public static int Find(int level, byte seed, int sixth) => (All[Math.Min(level, Levels - 1) * (byte.MaxValue + 1) + seed] >> (2 * sixth)) & 3;

    /// <summary>The level that the building lends to the land round it.</summary>
    public static int GetLevel(TileInfo tile)
    {
        if (tile.Building is not { } building) return 0;
        var isUsed = tile.Type switch
        {
            TileTypeId.FarmingLand or TileTypeId.Hills => building.Type == TileBuildingId.Farm,
            TileTypeId.Forest or TileTypeId.Jungle => building.Type == TileBuildingId.Sawmill,
            TileTypeId.Mountains or TileTypeId.Desert => building.Type == TileBuildingId.Mine,
            _ => true,
        };
        return isUsed ? building.Level : 0;
    }

    private static ushort[] MakeAll()
    {
        var all = new ushort[Levels * (byte.MaxValue + 1)];
        for (var i = 0; i < all.Length; i++) all[i] = Make(i / (byte.MaxValue + 1), (uint)i % (byte.MaxValue + 1));
        return all;
    }

    private static ushort Make(int level, uint seed)
    {
        // With the level, more and more sixths are drawn for the next group.
        var (group, draws) = level switch
        {
            < 1 => (0, 0),
            < 5 => (0, level + 1),
            < 7 => (1, 2 * level - 8),
            < 10 => (2, 2 * level - 14),
            _ => (3, 0),
        };
        Span<int> groups = stackalloc int[TileInfo.SidesCount];
        groups.Fill(group);
        var random = seed * 2654435769 + 1;
        for (; draws > 0; draws--)
        {
            random = random * 1664525 + 1013904223;
            groups[(int)((random >> 16) % TileInfo.SidesCount)] = group + 1;
        }
        var packed = 0;
        for (var sixth = 0; sixth < groups.Length; sixth++) packed |= groups[sixth] << (2 * sixth);
        return (ushort)packed;
    }
}
