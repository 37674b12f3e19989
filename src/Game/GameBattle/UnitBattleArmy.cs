/*
 * Holds what one side has on the field, rebuilt by Sync from the server's state. Sync sets the
 * tile building and the other buildings first, then lets the layout place the groups and keeps
 * them by id for lookup and enumeration. The attacker's layout reads the defender's groups and
 * tile building to find how far it may go, so the defender has to be synced before the attacker.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Brindlemor.Game.GameBattle;

/// <summary>One side of a battle: its groups, the buildings that help it, and the one that it fights for.</summary>
public sealed class UnitBattleArmy : IEnumerable<UnitBattleGroup>
{
    private const float BuildingWidth = 2;
    private const float BuildingHeight = 4;

    private readonly Dictionary<UnitBattleGroupId, UnitBattleGroup> _units = [];
    private readonly List<UnitBattleBuilding> _buildings = [];
    private readonly UnitBattleGroupsLayout _groupsLayout;
    private readonly GridRect _field;

    public UnitBattleArmy(GameInfo gameInfo, UnitAutoBattle autoBattle, UnitBattle unitBattle, bool isAttacker, bool isLeftSideArmy)
    {
        UserId = isAttacker ? GameHelpers.GetAttackerUserId(unitBattle) : GameHelpers.GetDefenderUserId(unitBattle);
        Level = isAttacker ? unitBattle.Group?.Level ?? 1 : GetDefenderLevel(gameInfo, unitBattle);
        IsAttacker = isAttacker;
        IsLeftSideArmy = isLeftSideArmy;
        // The battle must have its battlefield by now. The layout only stores its references here,
        // since the armies of the battle are still being made.
        _field = autoBattle.Battlefield.GridRect;
        _groupsLayout = new UnitBattleGroupsLayout(gameInfo, autoBattle, this);
    }

    public int UserId { get; }
    public int Level { get; }
    public bool IsAttacker { get; }
    public bool IsLeftSideArmy { get; }
    public int Count => _units.Count;
    public UnitBattleTileBuilding TileBuilding { get; private set; }
    public IReadOnlyList<UnitBattleBuilding> Buildings => _buildings;

    public bool ContainsGroup(UnitBattleGroupId groupId) => _units.ContainsKey(groupId);

    /// <summary>Chooses among those who stand nearest to the other side; false when nobody is left.</summary>
    public bool TryGetRandomGroupFromFirstLine(Random random, [NotNullWhen(true)] out UnitBattleGroup? result) =>
        _groupsLayout.TryGetRandomGroupFromFirstLine(random, out result);

    /// <summary>Without a state, the side has nothing on the field.</summary>
    public void Sync(BattleArmyState? state)
    {
        // Set before the groups, as the layout may line them up in front of it. Three cells wide
        // from x = -2, it reaches one cell into the field; on a field 30 wide the mirrored one
        // starts at 29.
        TileBuilding = new UnitBattleTileBuilding(
            state?.TileBuildingId ?? 0, OnOwnSide(new GridRect(-2, (_field.Height / 2) - 2, 3, 4)), state?.TileBuildingHealth ?? 0);
        UpdateBuildings(state?.Buildings ?? []);
        _units.Clear();
        foreach (var group in _groupsLayout.GetGroupsPlacedOnGrid(state)) _units.Add(group.Id, group);
    }

    public IEnumerator<UnitBattleGroup> GetEnumerator() => _units.Values.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>What is given for the left side, where this army stands.</summary>
    internal GridRect OnOwnSide(GridRect place) => IsLeftSideArmy ? place : place.Mirrored(_field.Width);

    /// <summary>
    /// The level of the defending group comes first; without one, a neutral camp held by bandits
    /// gives its own, and otherwise it is 1.
    /// </summary>
    private static int GetDefenderLevel(GameInfo gameInfo, UnitBattle battle)
    {
        if (battle.TargetGroup is { } group) return group.Level;
        var isCamp = GameHelpers.GetDefenderUserId(battle) == UserIds.Bandits;
        return isCamp && gameInfo.Map.GetValue(battle.TargetPosition)?.Building is { Type: TileBuildingId.NeutralCamp } camp ? camp.Level : 1;
    }

    private void UpdateBuildings(int[] counts)
    {
        _buildings.Clear();
        foreach (var type in (ReadOnlySpan<TileBuildingId>)[TileBuildingId.Palace, TileBuildingId.Watchtower])
        {
            if (counts.At((int)type) is not (> 0 and var count)) continue;
            var height = type == TileBuildingId.Watchtower ? BuildingHeight : BuildingHeight / 2;
            // Goes by the buildings placed so far, so a watchtower stands at x = 2 beside a
            // palace, but at 0 without one.
            var place = new GridRect(_buildings.Count * BuildingWidth, _field.Height - BuildingHeight, BuildingWidth, height);
            _buildings.Add(new UnitBattleBuilding(type, count, OnOwnSide(place)));
        }
    }
}
