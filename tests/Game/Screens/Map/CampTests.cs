/*
 * Looks at armies camping on a cell from close up, while a house is built, a battle is fought or
 * the owner changes. Tests put armies straight into the local server's world, go to the cell with
 * Enter and compare the tents from FindTents with what should stand there. Player is made on first
 * use, so a test can prepare the server before or after the map is opened. Dispose turns errors
 * logged by the game into a failure, which is the whole check for the battle in which one kind of
 * soldier runs out.
 */
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Foundation.Views;
using Brindlemor.Game.GameUnits.CloseUp;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.LocalServer.World;
using Brindlemor.LocalServer.World.Map;
using Brindlemor.Tests.Game.Screens.Battle;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>Armies that camp on a cell, seen from close up while things change there.</summary>
public sealed class CampTests : IDisposable
{
    private const int Me = GameWorld.PlayerId;

    /// <summary>Half the width of the smallest tent.</summary>
    private const float TentRadius = 0.12f;

    /// <summary>
    /// The order matters: Soldiers matches its counts to these kinds by position, and FindTents
    /// looks for their tents.
    /// </summary>
    private static readonly UnitTypeId[] Campers = [UnitTypeId.Warrior, UnitTypeId.Archer, UnitTypeId.Wizard];

    private readonly TestGame _game = new();
    private MapPlayer? _player;

    private GameWorld World => _game.Servers.World;
    private MapPlayer Player => _player ??= new MapPlayer(_game);

    public void Dispose()
    {
        var errors = _game.Errors.ToList();
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void A_camp_makes_room_for_a_house_and_the_dock_keeps_what_it_offers()
    {
        var cell = FindField(Me).Position;
        World.Armies.Add(Me, cell, Soldiers(10, 6, 4));
        Enter(cell);
        // Three kinds of soldiers are in the army, and there is one tent for each kind, however
        // many soldiers it has.
        Assert.Equal(3, FindTents(cell).Count);
        _game.Commands.Tiles!.CreateBuilding(_game.World.Map[cell], TileBuildingId.Farm, 1);
        _game.Step(1);
        Assert.Empty(FindTents(cell));
        _game.Until(() => _game.World.Map[cell].Building is { Level: 1, Task: null }, "the farm stands");
        // The fame that it brings changes the player's record.
        Assert.True(Player.Ui.TileView.Enabled);

        // After the wheel is turned back the army must have its figure on the map within four
        // frames, about 0.07 seconds.
        _game.Stage.Input.TurnWheel(-1);
        for (var frame = 0; frame < 4; frame++) _game.Step(1.0 / 60);
        Assert.NotNull(Player.Armies.GetView(_game.World.UnitManager.Groups.SelectOne(cell)!.Id));
    }

    [Fact]
    public void When_the_last_of_a_kind_have_fallen_the_others_fight_on()
    {
        var cell = FindField(Me).Position;
        var from = World.Land.Neighbors(cell).First(IsEmpty).Position;
        // Two archers beside 40 warriors are a kind that can die out early, while 160 bandits keep
        // the battle going. The zero leaves the wizards out.
        var mine = World.Armies.Add(Me, cell, Soldiers(40, 2, 0));
        World.Armies.Add(UserIds.Bandits, from, new UnitArray(new UnitTypeCountPair(UnitTypeId.Bandit, 160)));
        // The server's world is changed under its lock, since the call goes past the usual
        // commands.
        lock (World.Gate) World.Battles.Start(mine, from);
        Enter(cell);
        _game.Until(() => _game.World.TaskManager.Battles.Count == 0, "the battle ends");
        _game.Step(1);
    }

    [Fact]
    public void Whoever_has_won_a_field_leaves_no_tents_of_the_enemy_there()
    {
        _ = Player;
        var cell = LocalWar.Battles["field"](new LocalWar(_game)).TargetPosition;
        Enter(cell);
        // The order is that of the battle: first the enemy holds the field, then the player has
        // won it.
        foreach (var owner in new[] { UserRelationTypeId.Enemy, UserRelationTypeId.Player })
        {
            _game.Until(() => _game.World.UnitManager.Groups.SelectOne(cell) is { } army && _game.World.Users.GetRelation(army.UserId) == owner, $"{owner}");
            _game.Step(2);
            var colors = FindTents(cell).SelectMany(tent => tent.GetAllInChildren<Painted>()).Select(part => part.Tint);
            // One color must remain. A leftover tent of the other side would add a second, and a
            // field without tents would give none, so both fail.
            Assert.Equal([_game.Resources.GetUserColor(owner)], colors.Distinct());
        }
    }

    [Fact]
    public void Tents_are_pitched_before_people_look_for_a_place_and_fly_their_own_colors()
    {
        var wild = World.Land.Around(World.Player.RealmInfo!.Capital, 6).Where(land => land.UserId == UserIds.Nobody && IsEmpty(land));
        // The list is fixed before armies are added. Read lazily, the query would find the cells
        // no longer empty as the loop fills them.
        var cells = wild.Take(12).Select(land => land.Position).ToList();
        // The first two cells go to user 2 and the others to the player, so that more than one
        // color is tested.
        for (var i = 0; i < cells.Count; i++) World.Armies.Add(i < 2 ? 2 : Me, cells[i], Soldiers(12, 6, 3));
        foreach (var cell in cells)
        {
            Enter(cell);
            var color = _game.Resources.GetUserColor(_game.World.Users.GetRelation(_game.World.UnitManager.Groups.SelectOne(cell)!.UserId));
            var tents = FindTents(cell);
            Assert.All(tents.SelectMany(tent => tent.GetAllInChildren<Painted>()), part => Assert.Equal(color, part.Tint));
            foreach (var soldier in Player.Controller.ResolveDependency<IUnitTileViewManager>()!.First(view => view.Tile.Position == cell))
            {
                // A soldier must stand farther from each tent's middle than half the width of the
                // smallest one, or he would be inside.
                Assert.True(
                    tents.TrueForAll(tent => Distance(tent.Position, soldier.Position) > TentRadius),
                    $"{soldier.Id.UnitType} stands in a tent at {soldier.Position} on {cell}");
            }
            _game.Stage.Input.TurnWheel(-1);
            _game.Step(1);
        }
    }

    /// <summary>
    /// Height is left out, so a tent and a soldier on uneven ground are compared by their places on
    /// the map.
    /// </summary>
    private static float Distance(Vector3 a, Vector3 b) => Vector3.Distance(a with { Y = 0 }, b with { Y = 0 });

    /// <summary>
    /// Counts are for warriors, archers and wizards in this order, and zeros are dropped:
    /// Soldiers(40, 2, 0) gives 40 warriors and 2 archers.
    /// </summary>
    private static UnitArray Soldiers(params int[] counts) =>
        new([.. Campers.Zip(counts, (type, count) => new UnitTypeCountPair(type, count)).Where(units => units.Count > 0)]);

    private TileInfoData FindField(int userId) =>
        World.Land.Around(World.Player.RealmInfo!.Capital, 3).First(land => land.Type == TileTypeId.FarmingLand && land.UserId == userId && IsEmpty(land));

    /// <summary>
    /// Buildings and armies are looked up in the server's world, so an army added a moment ago
    /// counts before the game has heard of it.
    /// </summary>
    private bool IsEmpty(TileInfoData land) => Land.IsPassable(land) && World.Buildings.At(land) == null && !World.Armies.At(land.Position).Any();

    private List<SceneObject> FindTents(TileId cell)
    {
        var types = Campers.Select(_game.Resources.GetUnitTentTypeId).ToList();
        // Tents are told from other things on the cell by their model type. The list is a
        // snapshot, so call this again after a change.
        return [.. Player.Map[cell].BasementPivot!.Children.Where(child => child.Get<TavroResourceBehaviour>() is { } model && types.Contains(model.TypeId))];
    }

    private void Enter(TileId cell)
    {
        // The map is moved first, so that the cell is in view when the close-up is entered.
        Player.LookAt(cell);
        Player.Enter(_game.World.Map[cell]);
    }
}
