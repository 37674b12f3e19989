using System.Diagnostics.CodeAnalysis;

namespace Brindlemor.Game.GameBattle;

/// <summary>
/// Lines up an army anew for each update: who reaches least far stands in front, each kind in a group of its own. All of it is reckoned for
/// an army that stands at the left and looks to the right; the other one is its mirror image.
/// </summary>
internal sealed class UnitBattleGroupsLayout(GameInfo gameInfo, UnitAutoBattle autoBattle, UnitBattleArmy army)
{
    /// <summary>Between groups of a line, between lines, and before the first one.</summary>
    private const float Spacing = 0.5f;

    /// <summary>Also how wide every group is.</summary>
    private const float MinimumGroupSize = 2;

    private const float MaximumLineHeight = 16;

    /// <summary>The groups by their attack range. A line stays when all its groups are dead, so that those behind it keep their places.</summary>
    private readonly SortedDictionary<int, List<UnitBattleGroup>> _lines = [];

    private GridRect Field => autoBattle.Battlefield.GridRect;

    public UnitBattleGroup[] GetGroupsPlacedOnGrid(BattleArmyState? state)
    {
        _lines.Clear();
        if (state != null) Fill(state);
        foreach (var (range, line) in _lines.ToArray())
        {
            var placed = Sort(line);
            placed.RemoveAll(static group => group.Count <= 0);
            SetHeights(placed);
            _lines[range] = placed;
        }
        PlaceInDepth();
        return [.. _lines.Values.SelectMany(static line => line)];
    }

    public bool TryGetRandomGroupFromFirstLine(Random random, [NotNullWhen(true)] out UnitBattleGroup? result)
    {
        var line = _lines.Values.FirstOrDefault(static line => line.Count > 0);
        result = line?[random.Next(line.Count)];
        return result != null;
    }

    private void Fill(BattleArmyState state)
    {
        for (var hero = HeroTypeId.Undefined + 1; (int)hero < (state.InitialHeroes?.Length ?? 0); hero++)
            Add(new(hero), gameInfo.Rules.GetHeroStat(BattleStatId.AttackRange, hero), state.Heroes.At((int)hero), state.InitialHeroes.At((int)hero));
        for (var unit = UnitTypeId.Undefined + 1; (int)unit < (state.InitialUnits?.Length ?? 0); unit++)
            Add(new(unit), gameInfo.Rules.GetUnitStat(BattleStatId.AttackRange, unit, 1), state.Units.At((int)unit), state.InitialUnits.At((int)unit));
    }

    private void Add(UnitHeroTypeIdUnion kind, int range, int count, int initialCount)
    {
        if (initialCount <= 0) return;
        if (!_lines.TryGetValue(range, out var line)) line = _lines[range] = [];
        var id = new UnitBattleGroupId(0, army.IsAttacker, kind);
        line.Add(new UnitBattleGroup(id, kind, army.Level, range, army.UserId, count, initialCount, default, army.IsLeftSideArmy));
    }

    /// <summary>Heroes stand in the middle of a line, and the further out, the higher the type of the soldiers.</summary>
    private static List<UnitBattleGroup> Sort(List<UnitBattleGroup> line)
    {
        UnitBattleGroup[] sorted = [.. line.OrderBy(static group => group.Id.IsHero)
            .ThenByDescending(static group => group.UnitType.HeroType).ThenByDescending(static group => group.UnitType.UnitType)];
        return [.. sorted.Where(static (_, i) => i % 2 == 0), .. sorted.Where(static (_, i) => i % 2 == 1).Reverse()];
    }

    /// <summary>Large groups are a little deeper than small ones; what is too deep for the field is shared out.</summary>
    private static void SetHeights(List<UnitBattleGroup> line)
    {
        var heights = line.ConvertAll(static group => MathF.Ceiling(MathF.Log(group.Count)) + MinimumGroupSize);
        var available = MaximumLineHeight - ((line.Count - 1) * Spacing);
        var isTooHigh = heights.Sum() > available;
        for (var i = 0; i < line.Count; i++)
        {
            var height = isTooHigh ? MathF.Min(heights[i], available / (line.Count - i)) : heights[i];
            available -= height;
            line[i] = line[i] with { Position = new GridRect(0, 0, MinimumGroupSize, height) };
        }
    }

    private void PlaceInDepth()
    {
        var front = GetFront();
        foreach (var line in _lines.Values)
        {
            var y = (Field.Height - line.Sum(static group => group.Position.Height) - ((line.Count - 1) * Spacing)) / 2;
            for (var i = 0; i < line.Count; i++)
            {
                var place = line[i].Position with { X = front - Spacing - MinimumGroupSize, Y = y };
                line[i] = line[i] with { Position = place };
                y += place.Height + Spacing;
            }
            front -= Spacing + MinimumGroupSize;
        }

        var shift = autoBattle.IsStarted ? 0 : GetWayToEdge();
        foreach (var line in _lines.Values)
        {
            for (var i = 0; i < line.Count; i++)
            {
                var place = line[i].Position;
                line[i] = line[i] with { Position = army.OnOwnSide(place with { X = place.X + shift }) };
            }
        }
    }

    /// <summary>How far the army stands back while it lines up: its last line at the edge, or before the building that it defends.</summary>
    private float GetWayToEdge()
    {
        var groups = _lines.Values.SelectMany(static line => line).ToArray();
        if (groups.Length == 0) return 0;
        var way = -groups.Min(static group => group.Position.X);
        return army.TileBuilding.IsAlive ? way + army.OnOwnSide(army.TileBuilding.Position).XMax + Spacing : way;
    }

    /// <summary>How far the army may go, with the gap before its first line: up to the wall, or else up to the nearest defenders.</summary>
    private float GetFront()
    {
        if (autoBattle.Wall.IsAlive || !army.IsAttacker) return autoBattle.Wall.Position.X - Spacing;

        var defender = autoBattle.DefenderArmy;
        if (defender.Count > 0)
        {
            var middle = autoBattle.Wall.Position.Center.X;
            return army.OnOwnSide(defender.MinBy(group => MathF.Abs(group.Position.X - middle))!.Position).X;
        }
        return defender.TileBuilding.IsAlive ? army.OnOwnSide(defender.TileBuilding.Position).X - Spacing : Field.Width + Spacing;
    }
}
