namespace Brindlemor.Game.GameLogic.Paths;

/// <summary>
/// Finds the way that costs an army the least time. Cells where it may have to fight or stop count a hundred times, so it goes around them
/// where it can.
/// </summary>
public sealed class GamePathfinder : TavroScenelet, IGamePathfinder
{
    private const int DetourFactor = 100;
    private const int MostCellsWalledIn = 200;
    private const int Unreached = 0;
    private const int Closed = -1;

    private readonly int[] _times = new int[Ground.KindCount];
    private readonly int[] _enclosure = new int[MostCellsWalledIn + TileInfo.SidesCount];
    private GameInfo _model = null!;
    private Ground _ground = null!;
    private CostQueue _open = null!;

    // For each cell the one from which it was reached.
    private int[] _parents = [];

    // Where a chest or a camp lies.
    private bool[] _traps = [];

    public void Initialize(GameInfo gameInfo)
    {
        _model = gameInfo;
        _ground = new Ground(gameInfo.Map);
        _open = new CostQueue(_ground.Count);
        _parents = new int[_ground.Count];
        _traps = new bool[_ground.Count];
    }

    public TileId[]? GetPath(UnitGroup group, TileId target, PathfinderFlags flags)
    {
        if (group == null) throw new ArgumentException("Invalid null object passed group", nameof(group));
        var altar = group.Hero == null ? null : _model.Map.Buildings.GetBuilding(TileBuildingId.Altar, group.UserId);
        var closedAltar = altar is { Task: HeroSpawn } ? altar.Position : TileId.Invalid;
        if (target == closedAltar || !GameRules.IsTilePassable(_model, _model.Map.GetValue(target))) return null;
        if (group.Position == target) return [];
        if (TileHelpers.IsNeighborTiles(group.Position, target)) return [group.Position, target];

        int from = _ground.Find(group.Position), to = _ground.Find(target);
        if (from < 0 || to < 0 || _ground.IsApart(from, to)) return null;
        CloseCells(closedAltar);
        _parents[from] = from;
        return !IsWalledIn(from, to) && Search(group, from, to) ? CollectPath(from, to) : null;
    }

    /// <summary>Armies that the player sees bar the way.</summary>
    private void CloseCells(TileId closedAltar)
    {
        Array.Clear(_parents);
        Mark(_parents, closedAltar, Closed);
        foreach (var group in _model.UnitManager.Groups)
        {
            if (GameRules.IsGroupVisibleOnTile(_model, group)) Mark(_parents, group.Position, Closed);
        }
    }

    /// <summary>Walks a few steps outward from the target. Where that comes to an end, the search would flood the whole land in vain.</summary>
    private bool IsWalledIn(int from, int to)
    {
        var count = 1;
        var isOpen = false;
        _enclosure[0] = to;
        _parents[to] = Closed;
        for (var i = 0; i < count && !isOpen; i++)
        {
            foreach (var step in _ground.StepsFrom(_enclosure[i]))
            {
                var next = _enclosure[i] + step;
                isOpen |= next == from || count > MostCellsWalledIn;
                if (_parents[next] != Unreached || _ground.Kinds[next] == Ground.Impassable) continue;
                _parents[next] = Closed;
                _enclosure[count++] = next;
            }
        }
        foreach (var cell in _enclosure.AsSpan(0, count)) _parents[cell] = Unreached;
        return !isOpen;
    }

    private bool Search(UnitGroup group, int from, int to)
    {
        FindTraps();
        _open.Clear(ReadTimes(group) * DetourFactor);
        _open.Enqueue(0, from);
        int owner = UserIds.Nobody, ownerFactor = 1;
        ReadOnlySpan<byte> kinds = _ground.Kinds;
        ReadOnlySpan<int> owners = _ground.Owners;
        while (!_open.IsEmpty)
        {
            var cell = _open.Dequeue(out var cost);
            foreach (var step in _ground.StepsFrom(cell))
            {
                // A step costs what the entered cell does, so whoever reaches it first comes cheapest.
                var next = cell + step;
                if (_parents[next] != Unreached || kinds[next] == Ground.Impassable) continue;
                _parents[next] = cell;
                if (next == to) return true;

                // Neighbouring cells mostly have the same owner.
                if (owners[next] != owner)
                {
                    owner = owners[next];
                    ownerFactor = owner != UserIds.Nobody && _model.Users.CanAttack(owner) ? DetourFactor : 1;
                }
                _open.Enqueue(cost + (_times[kinds[next]] * (_traps[next] ? DetourFactor : ownerFactor)), next);
            }
        }
        return false;
    }

    private void FindTraps()
    {
        Array.Clear(_traps);
        foreach (var chest in _model.Map.BonusChests) Mark(_traps, chest.Position, true);
        foreach (var building in _model.Map.Buildings)
        {
            if (building is { Type: TileBuildingId.NeutralCamp, Tile.IsNeutral: true }) Mark(_traps, building.Position, true);
        }
    }

    /// <summary>Asks the rules once for each kind of ground, not for each cell.</summary>
    /// <returns>The longest time that any of them takes.</returns>
    private int ReadTimes(UnitGroup group)
    {
        var slowestUnit = _model.Rules.GetSlowestUnitInGroup(group);
        for (var kind = 0; kind < _times.Length; kind++)
        {
            var (type, roads) = Ground.Describe(kind);
            var time = _model.Rules.GetTimeToPassTile(_model.Player.Realm, slowestUnit, group.Hero, type, roads);
            _times[kind] = Math.Min(time, CostQueue.LongestStep / DetourFactor);
        }
        return _times.Max();
    }

    private TileId[] CollectPath(int from, int to)
    {
        List<TileId> path = [_ground.GetPosition(to)];
        for (var cell = to; cell != from; path.Add(_ground.GetPosition(cell))) cell = _parents[cell];
        path.Reverse();
        return [.. path];
    }

    private void Mark<T>(T[] cells, TileId position, T mark)
    {
        var cell = _ground.Find(position);
        if (cell >= 0) cells[cell] = mark;
    }
}
