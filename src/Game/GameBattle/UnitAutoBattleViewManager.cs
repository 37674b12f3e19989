using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameBattle;

/// <summary>Keeps a view for each group of both armies, from one update of the battle to the next.</summary>
public sealed class UnitAutoBattleViewManager : TavroDisposableBehaviour, IMvcView<UnitAutoBattle>
{
    private readonly Dictionary<UnitBattleGroupId, IUnitAutoBattleGroupView> _views = [];

    public required GameInfo GameInfo { get; init; }
    public required IGameResources GameResources { get; init; }
    public required GridMap GridMap { get; init; }
    public required IAutoBattleSceneObjectManager SceneObjectsManager { get; init; }
    public required UnitAutoBattle? Model { get; set; }

    public bool Enabled
    {
        get => IsEnabled;
        set => IsEnabled = value;
    }

    /// <exception cref="KeyNotFoundException">The group is not shown.</exception>
    public IUnitAutoBattleGroupView this[UnitBattleGroupId groupId] => _views[groupId];

    public void UpdateView()
    {
        ReleaseDeadGroups();
        AddOrUpdateGroups();
    }

    /// <summary>Lets those die who are in no army any more. Who is dying already may end that in peace.</summary>
    public void ReleaseDeadGroups()
    {
        if (Model is not { } battle) return;
        foreach (var (id, view) in _views.ToArray())
        {
            if (!view.IsLocked && !battle.AttackerArmy.ContainsGroup(id) && !battle.DefenderArmy.ContainsGroup(id)) StartRoutine(DisposeGroup(view));
        }
    }

    public void AddOrUpdateGroups()
    {
        if (Model is not { } battle) return;
        foreach (var group in battle.AttackerArmy) AddOrUpdateView(group);
        foreach (var group in battle.DefenderArmy) AddOrUpdateView(group);
    }

    public void ReleaseView(IUnitAutoBattleGroupView? view)
    {
        if (view?.Model is { } group && _views.GetValueOrDefault(group.Id) == view) _views.Remove(group.Id);
    }

    /// <summary>Soldiers keep their own size, so they don't stand below the plate that is stretched to their group's place.</summary>
    internal BattleTroop CreateTroop(SceneObject plate) =>
        Host.AddChild("Troop").Add(new BattleTroop { Plate = plate, GameResources = GameResources, Battle = Model! });

    protected override void Dispose(bool disposing)
    {
        if (Model == null) return;
        StopAllRoutines();
        foreach (var view in _views.Values.ToArray()) view.Dispose();
        foreach (var troop in Host.Children.Select(child => child.Get<BattleTroop>()).ToArray()) troop?.Disband();
        Model = null;
    }

    private void AddOrUpdateView(UnitBattleGroup group)
    {
        // One that comes back while it is still dying begins anew.
        if (_views.GetValueOrDefault(group.Id) is { IsLocked: true } dying) dying.Dispose();
        if (!_views.TryGetValue(group.Id, out var view)) view = _views[group.Id] = CreateView(group);
        view.Reset(group);
        view.UpdateView();
    }

    private UnitAutoBattleGroupView CreateView(UnitBattleGroup group) => Host.AddChild(group.Id.ToString()).Add(new UnitAutoBattleGroupView
    {
        ViewManager = this,
        GameInfo = GameInfo,
        GameResources = GameResources,
        GridMap = GridMap,
        SceneObjectsManager = SceneObjectsManager,
    });

    private static IEnumerator DisposeGroup(IUnitAutoBattleGroupView view)
    {
        yield return view.PlayDeathAnimation(true);
        view.Dispose();
    }
}
