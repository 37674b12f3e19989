/*
 * Lists named situations on the realm map, each with the action that brings a running TestGame
 * there. The actions change the local server's world where needed, push the change to the game,
 * and then select or tap as a player would. They work on the map screen, which must be on top when
 * they start. Select, Tap, BecomeKing and LookForPlace are the steps they share.
 */
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>The realm map while the player commands an army, and before he has a realm.</summary>
internal static class ArmyScreens
{
    public static readonly (string Name, Action<TestGame> Open)[] All =
    [
        ("army-selected", game =>
        {
            // On land that can be taken, beside friends and foes, and away from the crowd.
            var place = game.World.Map.Where(tile => game.World.Map.IsFrontierTile(tile.Position, game.World.Player.Id)
                && game.IsFree(tile) && game.IsFree(tile.GetNeighbor(1)) && game.IsFree(tile.GetNeighbor(4)))
                .MinBy(tile => game.World.UnitManager.Groups.Count(army => TileHelpers.GetTileDistance(army.Position, tile.Position) < 5))!;
            game.Change(game.FindHero(), army => army.Position = place.Position);
            // He walks there.
            game.Step(20);
            game.Post(place.GetNeighbor(4)!.Position, UnitTypeId.Archer, 24);
            game.Post(place.GetNeighbor(1)!.Position, UnitTypeId.Warrior, 9, game.World.Users.First(user => user.IsEnemy).Id);
            game.Select(game.FindHero());
        }),
        ("army-route", game =>
        {
            game.Select(game.FindHero());
            // A single tap leaves the way as a preview; a second one would send the hero.
            game.Tap(game.World.Map.Where(tile => tile.IsNeutralCamp).MinBy(tile => TileHelpers.GetTileDistance(tile.Position, game.FindHero().Position))!);
        }),
        ("attack-question", game =>
        {
            var world = game.Servers.World;
            // The shield is set in the server's record and reaches the game with the push, so it
            // must be there before the attack is ordered.
            world.Player.RealmInfo!.Buffs = [new(RealmBuffId.Shield, game.Clock.UnixNow, 3600)];
            world.Users.Push(world.Player);
            game.Select(game.FindHero());
            var enemy = game.World.Users.First(user => user.IsEnemy).Realm.CapitalPosition;
            // The goal is a cell right beside the enemy's capital, on the side nearest to the
            // hero.
            var goal = game.World.Map.Where(tile => TileHelpers.GetTileDistance(tile.Position, enemy) == 1)
                .MinBy(tile => TileHelpers.GetTileDistance(tile.Position, game.FindHero().Position))!;
            game.Tap(goal);
            // The second tap gives the order, and the question comes in answer to it.
            game.Tap(goal);
        }),
        ("found-realm", game => LookForPlace(game, isFree: true)),
        ("found-realm-blocked", game => LookForPlace(game, isFree: false)),
        ("realm-founded", game =>
        {
            // Today's gift would lie over it.
            game.Servers.World.Player.RealmInfo!.DailyBonusAvailable = false;
            // BecomeKing pushes the whole player, so the bonus switched off above goes out
            // together with the new state.
            game.BecomeKing(UserStateId.WorldDefault);
        }),
    ];

    public static void Select(this TestGame game, UnitGroup army)
    {
        ((GameMapState)game.Screens.TopState!).FocusOnGroup(army, 0.2f);
        // One second is more than the 0.2 passed to the focus call, so the map is at rest before
        // anything is tapped.
        game.Step(1);
    }

    private static void Tap(this TestGame game, TileInfo tile) => new MapPlayer(game).GoToAndTap(tile);

    private static void BecomeKing(this TestGame game, UserStateId state)
    {
        var world = game.Servers.World;
        // The state is changed on the server and then pushed; the game learns of it during the
        // Step.
        world.Player.State = state;
        world.Users.Push(world.Player);
        game.Step(1);
    }

    private static void LookForPlace(TestGame game, bool isFree)
    {
        game.BecomeKing(UserStateId.WorldInitRealmLocation);
        // With isFree false this finds a cell that is free itself but has at least one taken,
        // owned or missing cell in the area around it. That is the case in which founding is
        // blocked.
        var site = game.World.Map.Where(tile => game.IsFree(tile) && IsSite(tile.Position) == isFree)
            .MinBy(tile => TileHelpers.GetTileDistance(tile.Position, game.FindHero().Position))!;
        game.Tap(site);

        // GetRealmLocationTile turns the numbers from 0 to RealmLocationSize - 1 into the cells of
        // the area. A cell beyond the map gives no tile, fails the pattern and so spoils the site.
        bool IsSite(TileId center) => Enumerable.Range(0, TerritoryRules.RealmLocationSize).Select(i => TerritoryRules.GetRealmLocationTile(center, i))
            .All(cell => game.World.Map.GetValue(cell) is { IsNeutral: true } tile && game.IsFree(tile));
    }
}
