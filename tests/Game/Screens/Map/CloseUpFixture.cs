/*
 * Starts a whole game with 20 warriors and 3 archers in the player's capital, and gives the
 * derived tests the mouse, the close-up and the soldiers in it. The army is added before the
 * MapPlayer is made.
 */
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameUnits.CloseUp;
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Brindlemor.LocalServer.World;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>A cell from close up, played with the mouse.</summary>
public abstract class CloseUpFixture : IDisposable
{
    protected CloseUpFixture()
    {
        var world = Play.Servers.World;
        // The server's world is changed only while its gate is held.
        lock (world.Gate)
        {
            world.Armies.Add(GameWorld.PlayerId, world.Player.RealmInfo!.Capital, new UnitArray(new(UnitTypeId.Warrior, 20), new(UnitTypeId.Archer, 3)));
        }
        Player = new MapPlayer(Play);
        Capital = Play.World.Map.First(tile => tile.IsStronghold && tile.UserId == Play.World.Player.Id);
    }

    private protected TestGame Play { get; } = new();
    private protected MapPlayer Player { get; }
    protected TileInfo Capital { get; }
    /// <summary>
    /// Null unless the map is the top screen and the close-up its active substate.
    /// </summary>
    protected GameTileController? CloseUp => Play.Screens.TopState is GameMapState { ActiveSubstate: GameTileController active } ? active : null;

    protected List<UnitModelController> People => [.. Player.Controller.ResolveDependency<IUnitTileViewManager>()!.SelectMany(view => view)];
    protected List<UnitModelController> PeopleAtHome => People.FindAll(soldier => soldier.Id.Group.Position == Capital.Position);

    public void Dispose()
    {
        // The errors are copied before the game goes, and judged after it, so a failed assertion
        // still leaves the game disposed.
        var errors = Play.Errors.ToList();
        Play.Dispose();
        Assert.Empty(errors);
        GC.SuppressFinalize(this);
    }

    protected void Point() => Play.Stage.Input.MovePointer(Player.PixelOf(Capital));

    protected void Enter() => Player.Enter(Capital);
}
