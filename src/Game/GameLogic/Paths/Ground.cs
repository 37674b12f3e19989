using System.Numerics;

namespace Brindlemor.Game.GameLogic.Paths;

/// <summary>
/// What a march needs to know of the map's cells, in flat arrays, row by row, with an empty margin around them: a cell's neighbours are found by
/// adding to its index. It follows the map.
/// </summary>
internal sealed class Ground
{
    /// <summary>The kind of cells that nobody can cross.</summary>
    public const int Impassable = 0;

    private const int NoRegion = 0;
    private const int RoadLevels = TileInfo.MaxRoadsLevel + 1;

    private readonly TileIdRect _size;
    private readonly int _rowShift;
    private readonly int[][] _stepsByRowParity;
    private readonly byte[] _kinds;
    private readonly int[] _owners;

    // Numbered anew when somebody asks after the land has changed.
    private readonly int[] _regions;
    private readonly int[] _queue;
    private bool _isLandNew;

    public Ground(TileMap map)
    {
        _size = map.MaxRect;

        // Rows are as long as a power of two, so that finding the row of a cell costs next to nothing.
        _rowShift = BitOperations.Log2(BitOperations.RoundUpToPowerOf2((uint)(_size.Max.X - _size.Min.X + 3)));
        _stepsByRowParity = [StepsFromRow(0), StepsFromRow(1)];
        var count = (_size.Max.Y - _size.Min.Y + 3) << _rowShift;
        _kinds = new byte[count];
        _owners = new int[count];
        _regions = new int[count];
        _queue = new int[count];

        foreach (var tile in map) Put(tile, isHeld: true);
        map.ObjectAdded += (_, args) => Put(args.Object, isHeld: true);
        map.ObjectChanged += (_, args) => Put(args.Object, isHeld: true);
        map.ObjectRemoved += (_, args) => Put(args.Object, isHeld: false);
    }

    /// <summary>Whatever makes cells equally fast to cross: their terrain and their roads.</summary>
    public static int KindCount { get; } = Enum.GetValues<TileTypeId>().Length * RoadLevels;

    public int Count => _kinds.Length;

    public ReadOnlySpan<byte> Kinds => _kinds;

    public ReadOnlySpan<int> Owners => _owners;

    public static (TileTypeId Type, int Roads) Describe(int kind) => ((TileTypeId)(kind / RoadLevels), kind % RoadLevels);

    /// <summary>The index of a cell, or -1 outside the world.</summary>
    public int Find(TileId position) =>
        _size.Contains(position) ? ((position.Y - _size.Min.Y + 1) << _rowShift) + position.X - _size.Min.X + 1 : -1;

    public TileId GetPosition(int cell) => new(_size.Min.X - 1 + (cell & ((1 << _rowShift) - 1)), RowOf(cell));

    /// <summary>What leads from a cell to its neighbours, in the order of the sides.</summary>
    public ReadOnlySpan<int> StepsFrom(int cell) => _stepsByRowParity[RowOf(cell) & 1];

    /// <summary>Whether water or ridges keep two cells apart.</summary>
    public bool IsApart(int cell, int other)
    {
        if (_isLandNew) NumberRegions();
        _isLandNew = false;
        return _regions[cell] != NoRegion && _regions[cell] != _regions[other];
    }

    private static int KindOf(TileInfo tile) =>
        tile.IsPassable ? ((int)tile.Type * RoadLevels) + Math.Min((int)tile.RoadsLevel, TileInfo.MaxRoadsLevel) : Impassable;

    private int[] StepsFromRow(int row) => [.. Enumerable.Range(0, TileInfo.SidesCount).Select(side =>
    {
        var neighbor = TileHelpers.GetTileNeighborId(new TileId(0, row), side);
        return ((neighbor.Y - row) << _rowShift) + neighbor.X;
    })];

    private int RowOf(int cell) => _size.Min.Y - 1 + (cell >> _rowShift);

    private void Put(TileInfo tile, bool isHeld)
    {
        var cell = Find(tile.Position);
        if (cell < 0) return;
        var kind = isHeld ? KindOf(tile) : Impassable;
        _isLandNew |= (kind == Impassable) != (_kinds[cell] == Impassable);
        _kinds[cell] = (byte)kind;
        _owners[cell] = tile.UserId;
    }

    private void NumberRegions()
    {
        Array.Clear(_regions);
        var last = NoRegion;
        for (var start = 0; start < _kinds.Length; start++)
        {
            if (_regions[start] != NoRegion || _kinds[start] == Impassable) continue;
            _regions[start] = ++last;
            _queue[0] = start;
            for (int read = 0, written = 1; read < written; read++)
            {
                foreach (var step in StepsFrom(_queue[read]))
                {
                    var next = _queue[read] + step;
                    if (_regions[next] != NoRegion || _kinds[next] == Impassable) continue;
                    _regions[next] = last;
                    _queue[written++] = next;
                }
            }
        }
    }
}
