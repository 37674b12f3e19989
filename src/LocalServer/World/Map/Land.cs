using System.Security.Cryptography;
using System.Text;

namespace Brindlemor.LocalServer.World.Map;

/// <summary>The cells of the world, row by row, with the numbers of their lines in the map file.</summary>
internal sealed class Land
{
    public const int Side = 100;

    public static readonly TileIdRect Bounds = new(0, 0, Side - 1, Side - 1);

    private readonly TileInfoData[] _cells;

    /// <param name="terrain">The terrain of each cell as a digit.</param>
    public Land(string terrain)
    {
        _cells = [.. terrain.Select((digit, index) => new TileInfoData
        {
            Id = index + 1,
            Version = 1,
            Position = new TileId(index % Side, index / Side),
            Type = (TileTypeId)(digit - '0'),
            Seed = (index * 61 % 97) + (index % 3),
        })];
        MapFile = Encoding.ASCII.GetBytes(string.Join('\n', _cells.Select(cell => $"{cell.Position.X};{cell.Position.Y};{(int)cell.Type - 1}")));
        MapHash = Convert.ToHexStringLower(SHA256.HashData(MapFile));
    }

    /// <summary>What the client downloads once: the terrain of every cell.</summary>
    public byte[] MapFile { get; }

    public string MapHash { get; }
    public string MapPath => $"/map/{MapHash}.csv";
    public IReadOnlyList<TileInfoData> Cells => _cells;

    public TileInfoData this[TileId position] => _cells[(position.Y * Side) + position.X];

    public static bool IsPassable(TileInfoData? cell) =>
        cell is { RidgeId: 0 } && cell.Type != TileTypeId.Undefined && TileHelpers.IsNotWaterAndUnreachableTile(cell.Type);

    public TileInfoData? Find(int id) => id > 0 && id <= _cells.Length ? _cells[id - 1] : null;

    public TileInfoData? Find(TileId position) => Bounds.Contains(position) ? this[position] : null;

    public IEnumerable<TileInfoData> Neighbors(TileId position)
    {
        for (var side = 0; side < TileInfo.SidesCount; side++)
        {
            if (Find(TileHelpers.GetTileNeighborId(position, side)) is { } neighbor) yield return neighbor;
        }
    }

    /// <summary>All cells at most so many steps away, the nearest first.</summary>
    public IEnumerable<TileInfoData> Around(TileId center, int distance) =>
        Within(new TileIdRect(center.X - distance, center.Y - distance, center.X + distance, center.Y + distance))
            .Select(cell => (Cell: cell, Distance: TileHelpers.GetTileDistance(center, cell.Position)))
            .Where(pair => pair.Distance <= distance)
            .OrderBy(pair => pair.Distance)
            .Select(pair => pair.Cell);

    public IEnumerable<TileInfoData> Within(TileIdRect rect)
    {
        for (var y = Math.Max((int)rect.Min.Y, 0); y <= Math.Min((int)rect.Max.Y, Side - 1); y++)
        {
            for (var x = Math.Max((int)rect.Min.X, 0); x <= Math.Min((int)rect.Max.X, Side - 1); x++) yield return _cells[(y * Side) + x];
        }
    }

    /// <summary>Puts back a cell that was changed before the world was stored.</summary>
    public void Restore(TileInfoData cell) => _cells[cell.Id - 1] = cell;
}
