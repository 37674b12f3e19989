namespace Brindlemor.GameCommon.Units;

/// <summary>The armies of the world and their heroes.</summary>
public sealed class UnitManager : Disposable
{
    public UnitManager(TimeProvider clock)
    {
        Groups = new UnitGroupManager(clock);
        Heroes = new HeroInfoCollection(Groups, clock);
        Groups.ObjectAdded += OnGroupAdded;
    }

    public event EventHandler? CollectionSynced;

    public UnitGroupManager Groups { get; }
    public HeroInfoCollection Heroes { get; }

    /// <summary>Merges a whole payload: armies and heroes that it does not name are gone.</summary>
    public void Sync(UnitManagerData data, long timestamp)
    {
        Groups.Sync(data.Groups, timestamp);
        Heroes.Sync(data.Heroes, timestamp);
        CollectionSynced.RaiseEach(this);
    }

    protected override void Dispose(bool disposing)
    {
        Heroes.Dispose();
        Groups.Dispose();
    }

    private void OnGroupAdded(object? sender, RemoteObjectEventArgs<UnitGroup> args)
    {
        foreach (var hero in Heroes) hero.JoinLate(args.Object);
    }
}

public sealed class UnitGroupManager(TimeProvider clock) : UnitCollection<UnitGroup, UnitGroupData>(clock)
{
    /// <summary>The army to show on a cell: one that does something before one that waits, and none that stays in the garrison beside others.</summary>
    public UnitGroup? SelectOne(TileId position)
    {
        var groups = Select(position);
        if (groups.Count == 1) return groups[0];

        UnitGroup? last = null;
        foreach (var group in groups)
        {
            if (group.IsInGarrison) continue;

            last = group;
            if (group.IsTaskAssigned) break;
        }

        return last;
    }

    internal void OnGroupChanged(UnitGroup group) => OnObjectChanged(group);

    protected override UnitGroup CreateObject(UnitGroupData data, long timestamp) => new(this, data, timestamp);
}

public sealed class HeroInfoCollection(UnitGroupManager groups, TimeProvider clock) : UnitCollection<HeroInfo, HeroInfoData>(clock)
{
    public event Action<HeroInfo>? HeroLevelChanged;

    internal void OnHeroLevelChanged(HeroInfo hero) => HeroLevelChanged.RaiseEach(hero);

    protected override HeroInfo CreateObject(HeroInfoData data, long timestamp)
    {
        var hero = new HeroInfo(this, groups);
        hero.Sync(data, timestamp);
        return hero;
    }
}
