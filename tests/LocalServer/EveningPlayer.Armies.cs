/*
 * Decides what the player's armies do in a turn. Lead goes through the armies with a hero and
 * tries one kind of action after another, until one succeeds; the finders choose a cell, and March
 * turns it into an order. Each helper answers false when there is nothing to do, which is what
 * lets the next choice have its turn.
 */
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.LocalServer.World;
using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.Tests.LocalServer;

internal sealed partial class EveningPlayer
{
    private const int Far = 14;

    /// <summary>
    /// Asked anew at each use, so an army that has just got an order is no longer among them.
    /// </summary>
    private IEnumerable<UnitGroupData> Armies =>
        _world.Armies.Of(GameWorld.PlayerId).Where(group => group.Status == UnitStatusId.Idle && !_world.Armies.IsBusy(group));

    private TileInfoData[] Land => [.. _world.Land.Cells.Where(cell => cell.UserId == GameWorld.PlayerId)];

    /// <summary>Heroes lead: they fetch the recruits, take land, look for chests and beat bandits who are weaker.</summary>
    private bool Lead() => Armies.Where(group => _world.Armies.FindHero(group) != null).ToArray().Any(group =>
    {
        // Cells around the army come before those around the capital, so Take(3) prefers what is
        // close. It also limits how many ways are searched.
        TileInfoData[] near = [.. _world.Land.Around(group.Position, Far).Skip(1), .. _world.Land.Around(_world.Player.RealmInfo!.Capital, Far)];
        return Try("takes land", () => _world.Captures.Start(group.Id))
            || FetchRecruits(group)
            || March(group, FindNewLand(near), "to new land")
            || near.Where(_world.Wilds.HasChest).Take(3).Any(cell => March(group, cell, "to a chest"))
            || (taste != Taste.Peace && near.Where(cell => IsWeaker(cell, group)).Take(3).Any(cell => March(group, cell, "against bandits", cell.Position)));
    });

    /// <summary>
    /// Tries to merge at once, and marches to a free cell beside the recruits if that doesn't work.
    /// </summary>
    private bool FetchRecruits(UnitGroupData group) =>
        Armies.FirstOrDefault(other => _world.Armies.FindHero(other) == null && other.Units.Count >= Squads[^1]) is { } recruits
        && (Try("recruits join", () => _world.Merges.Start(recruits.Id, group.Id))
            || March(group, _world.Land.Neighbors(recruits.Position).FirstOrDefault(cell => _world.Wilds.IsPassableAndFree(cell.Position)), "to the recruits"));

    /// <summary>Of what there is least.</summary>
    private TileInfoData? FindNewLand(TileInfoData[] near)
    {
        // A type the player doesn't own counts 0 and so comes first. Once the realm has reached
        // its limit the answer is null, which March takes as nothing to do.
        var own = Land.ToLookup(cell => cell.Type);
        return own.Sum(land => land.Count()) < _world.Rules.GetRealmSizeLimit(PalaceLevel)
            ? near.Where(IsFrontier).MinBy(cell => own[cell.Type].Count())
            : null;
    }

    /// <summary>
    /// The neighbors that belong to somebody must all be the player's, and there must be at least
    /// one.
    /// </summary>
    private bool IsFrontier(TileInfoData cell) => _world.Wilds.IsFree(cell)
        && _world.Land.Neighbors(cell.Position).Select(next => next.UserId).Where(owner => owner != UserIds.Nobody).Distinct().ToArray()
            is [GameWorld.PlayerId];

    private bool IsWeaker(TileInfoData cell, UnitGroupData army)
    {
        // 20 bandits of level 3 count 20 * (0.7 + 0.3) = 20, and a building of level 2 adds 4, so
        // the army needs more than 24. A cell without bandits is no target.
        var bandits = _world.Armies.At(cell.Position).Where(group => group.UserId == UserIds.Bandits).ToArray();
        return bandits.Length > 0 && !_world.Battles.IsFoughtOver(cell.Position)
            && bandits.Sum(group => group.Units.Count * (0.7f + (0.1f * group.Level))) + (_world.Buildings.At(cell)?.Level * 2 ?? 0) < army.Units.Count;
    }

    /// <summary>
    /// A way of one cell leads nowhere, so it counts as no march.
    /// </summary>
    private bool March(UnitGroupData group, TileInfoData? cell, string what, params TileId[] targets) =>
        cell != null && WayFinder.Find(_world, GameWorld.PlayerId, group.Position, cell.Position) is { Length: > 1 } way
        && Try($"marches {what}", () => _world.Marches.Start(group, way, targets));
}
