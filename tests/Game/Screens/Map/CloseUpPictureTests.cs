/*
 * Films cells from close up into numbered pictures for somebody to look at; the only thing
 * asserted is that the game reported no errors. Each test passes Film a name and a function that
 * sets up the server's world and returns the cell. Film runs that function before the player
 * exists, flies to the cell and saves a picture after each second.
 */
using Brindlemor.Engine.Platform;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.LocalServer.World;
using Brindlemor.LocalServer.World.Map;
using Brindlemor.Tests.Engine.Platform;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>Cells from close up, for half a minute each: who slides, jumps, vanishes or walks through a house shows from one picture to the next.</summary>
[Collection(nameof(OneWindow))]
[Trait("Kind", Pictures.Kind)]
public sealed class CloseUpPictureTests
{
    private const int Player = GameWorld.PlayerId;

    [Fact]
    public void A_capital_with_two_armies() => Film("close-up-capital", world =>
    {
        var capital = world.Player.RealmInfo!.Capital;
        world.Armies.Add(Player, capital, Soldiers((UnitTypeId.Warrior, 8), (UnitTypeId.Archer, 5)));
        world.Armies.Add(Player, capital, Soldiers((UnitTypeId.Cavalry, 4), (UnitTypeId.Wizard, 3), (UnitTypeId.Spy, 2)));
        return capital;
    });

    [Fact]
    public void A_field_with_tents() => Film("close-up-field", world =>
    {
        // The first farming land of the player within 3 cells of the capital that has no building;
        // First throws if there is none.
        var field = world.Land.Around(world.Player.RealmInfo!.Capital, 3)
            .First(cell => cell is { Type: TileTypeId.FarmingLand, UserId: Player } && world.Buildings.At(cell) == null);
        world.Armies.Add(Player, field.Position, Soldiers((UnitTypeId.Warrior, 10), (UnitTypeId.Archer, 6), (UnitTypeId.Wizard, 4)));
        return field.Position;
    });

    [Fact]
    public void A_barracks() => Film("close-up", world =>
    {
        var field = world.Land.Around(world.Player.RealmInfo!.Capital, 3)
            .First(cell => cell is { Type: TileTypeId.FarmingLand, UserId: Player } && world.Buildings.At(cell) == null);
        world.Buildings.Add(field, TileBuildingId.Barracks, 6);
        world.Armies.Add(Player, field.Position, Soldiers((UnitTypeId.Warrior, 7), (UnitTypeId.Archer, 4), (UnitTypeId.Wizard, 2)));
        return field.Position;
    });

    [Fact]
    public void A_camp() => Film("close-up-camp", world =>
    {
        var camps = world.Buildings.Of(UserIds.Bandits).Select(camp => world.Land.Find(camp.TileId)!.Position);
        return camps.MinBy(camp => TileHelpers.GetTileDistance(camp, world.Player.RealmInfo!.Capital));
    });

    [Fact]
    public void A_cell_under_attack() => Film("close-up-attack", world =>
    {
        var capital = world.Player.RealmInfo!.Capital;
        var field = world.Land.Around(capital, 3).First(cell => cell is { Type: TileTypeId.FarmingLand, UserId: Player } && world.Buildings.At(cell) == null);
        // The raiders need a cell of their own next to the field, passable and without a building,
        // to attack from.
        var from = world.Land.Neighbors(field.Position).First(cell => Land.IsPassable(cell) && world.Buildings.At(cell) == null);
        world.Armies.Add(Player, field.Position, Soldiers((UnitTypeId.Warrior, 80), (UnitTypeId.Archer, 40)));
        var raiders = world.Armies.Add(UserIds.Bandits, from.Position, Soldiers((UnitTypeId.Bandit, 120)));
        // The buffs are emptied before the battle starts, so none of the realm's is in force when
        // 120 bandits meet 80 warriors and 40 archers.
        world.Player.RealmInfo.Buffs = [];
        world.Battles.Start(raiders, field.Position);
        return field.Position;
    });

    private static UnitArray Soldiers(params (UnitTypeId Type, int Count)[] units) =>
        new([.. units.Select(unit => new UnitTypeCountPair(unit.Type, unit.Count))]);

    /// <param name="arrange">Prepares the world, and says which cell is looked at.</param>
    private static void Film(string name, Func<GameWorld, TileId> arrange)
    {
        // Comes first, so that a film nobody asked for doesn't cost a game.
        Pictures.SkipUnlessWanted([name]);
        using var game = new TestGame();
        TileId cell;
        // The world may be changed only under its gate, which is free again before the player is
        // made and the game goes on.
        lock (game.Servers.World.Gate) cell = arrange(game.Servers.World);
        var player = new MapPlayer(game);
        player.Controller.FocusOnTile(cell, 0.5f);
        game.Step(1);
        using var window = new Window(game.Stage, name);
        player.Enter(game.World.Map[cell]);
        for (var second = 0; second < 30; second++)
        {
            game.Step(1);
            // The first picture bears the plain name and the others their second: close-up, then
            // close-up-01 up to close-up-29. As the step comes before the picture, the first shows
            // the cell one second after Enter.
            window.SavePicture(Pictures.FileFor(second == 0 ? name : $"{name}-{second:00}"));
        }
        Assert.Empty(game.Errors);
    }
}
