/*
 * Mirrors one army from the server. Each record goes through SyncData, which replaces soldiers,
 * status, owner, cell and level, then passes the shared values on to the hero. Army and hero refer
 * to each other, and the hero makes and breaks that link through AddHero and RemoveHero.
 */
namespace Brindlemor.GameCommon.Units;

/// <summary>An army: soldiers on one cell, with one hero at most.</summary>
public sealed partial class UnitGroup : TaskOwner<UnitTask>, IUnit
{
    private readonly UnitGroupManager _groups;
    private UnitArray _units;

    internal UnitGroup(UnitGroupManager groups, UnitGroupData data, long timestamp)
        : base(data, timestamp)
    {
        // Set before SyncData, which may already call the manager about the first cell.
        _groups = groups;
        SyncData(data);
    }

    public TileId Position { get; private set; }

    /// <summary>The owner, -1 for bandits.</summary>
    public int UserId { get; private set; }

    public UnitStatusId Status { get; private set; }

    /// <summary>At least 1.</summary>
    public int Level { get; private set; }

    public HeroInfo? Hero { get; private set; }

    /// <summary>All soldiers, and the hero.</summary>
    public int Count => _units.Count + (Hero == null ? 0 : 1);

    public bool IsEmpty => Count == 0;
    public bool IsBandits => UserId == UserIds.Bandits;
    public bool IsIdle => Status == UnitStatusId.Idle;
    public bool IsInGarrison => Status == UnitStatusId.InGarrison;
    /// <summary>
    /// Read from the current task, since Status has no value for fighting.
    /// </summary>
    public bool IsInBattle => Task is { Type: UnitTaskTypeId.Attack };
    public IEnumerable<UnitTypeId> UnitTypes => _units.Types;

    public int GetUnitCount(UnitTypeId unitType) => _units[unitType];

    public bool ContainsUnit(UnitTypeId unitType) => _units.Contains(unitType);

    internal void AddHero(HeroInfo hero)
    {
        Hero = hero;
        hero.Follow(this);
        _groups.OnGroupChanged(this);
    }

    internal void RemoveHero(HeroInfo hero)
    {
        // A hero who leaves after another took his place must not remove his successor.
        if (Hero == hero) Hero = null;
    }

    protected override void SyncState(IRemoteObjectProxy data) => SyncData((UnitGroupData)data);

    protected override void Dispose(bool disposing)
    {
        // LeaveGroup calls back into RemoveHero, and the hero stays behind without an army.
        Hero?.LeaveGroup();
        base.Dispose(disposing);
    }

    private void SyncData(UnitGroupData data)
    {
        if (Position != data.Position) _groups.OnUnitPositionWillChange(this, data.Position);

        _units = data.Units;
        Status = data.Status;
        UserId = data.UserId;
        Position = data.Position;
        Level = Math.Max(data.Level, 1);
        // Comes last, because Follow copies the cell, owner and status set above.
        Hero?.Follow(this);
    }
}
