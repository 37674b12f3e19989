/*
 * Takes two pictures of a flourishing game, a realm and a battle. The constructor builds the game
 * and lets Prosper enrich the server's world before the game takes a step, so the client meets the
 * finished state. The tests then add armies or a siege, wait until the game shows them and call
 * Save, which writes the picture and a WebP copy of it. Changes to the server's world are made
 * under its Gate, and Prosper and Post expect their caller to hold it.
 */
using Brindlemor.Engine.Platform;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Battle;
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.World;
using Brindlemor.LocalServer.World;
using Brindlemor.Tests.Engine.Platform;
using Brindlemor.Tests.Game.Screens.Battle;
using Brindlemor.Tests.Game.Screens.Map;
using SkiaSharp;
using Xunit;

namespace Brindlemor.Tests.Game.Screens;

/// <summary>The game at its best, for README.md. Whoever likes the new pictures copies them from artifacts/pictures to docs.</summary>
[Collection(nameof(OneWindow))]
[Trait("Kind", Pictures.Kind)]
public sealed class ReadmePictureTests : IDisposable
{
    private const int Player = GameWorld.PlayerId;

    private readonly TestGame _game;

    public ReadmePictureTests()
    {
        // Asked before the game is built, so a run that wants no pictures does not pay for one.
        Pictures.SkipUnlessWanted("readme");
        _game = new TestGame();
        lock (World.Gate) Prosper();
    }

    private GameWorld World => _game.Servers.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_realm()
    {
        lock (World.Gate)
        {
            Post([2, 3], HeroTypeId.General, (UnitTypeId.Cavalry, 20), (UnitTypeId.Warrior, 40));
            Post([3, 4], HeroTypeId.Undefined, (UnitTypeId.Wizard, 12));
            Post([2, 2], HeroTypeId.Undefined, (UnitTypeId.Archer, 25));
        }
        var player = new MapPlayer(_game);
        player.TurnWheel(-3);
        player.Drag(new(640, 300), new(640, 345));
        // The greeting has been read by then.
        _game.Step(40);
        Save("realm");
    }

    [Fact]
    public void A_battle()
    {
        _game.Await<GameMapState>();
        var battle = LocalWar.Battles["siege"](new LocalWar(_game)).Id;
        // The battle is begun on the server, and the screen can be opened only when the client's
        // task manager has it too.
        _game.Until(() => _game.World.TaskManager.Battles.ContainsKey(battle), "the game knows of the battle");
        _game.Open<GameAutoBattleState>(_game.World.TaskManager.Battles.GetValue(battle), _game.World, _game.Commands);
        _game.Step(8);
        Save("battle");
    }

    /// <summary>Weeks have passed.</summary>
    private void Prosper()
    {
        var (player, realm) = (World.Player, World.Player.RealmInfo!);
        (player.Name, player.Level, realm.Rating) = ("Ottilie", new LevelInfo(14, 900, 1400), 1204);
        // Each resource gets an amount of its own: a type with the value 2 gets 340 + 97 * 2 =
        // 534.
        World.State.Stock = new ResourceArray([.. Enum.GetValues<ResourceTypeId>().Select(type => new ResourceValue(type, 340 + (97 * (int)type)))]);
        foreach (var user in World.State.Users) Array.Fill(user.RealmInfo!.UnitLevels!, 7);
        realm.Upgrades![(int)RealmUpgradeId.Walls] = 8;
        // Only land on which nobody and nothing is can be claimed.
        foreach (var founders in World.Armies.Of(Player).ToArray()) World.Armies.Remove(founders);
        // The old land is given up first, so that the claim below can lay out the whole realm anew
        // around the capital.
        foreach (var cell in World.Land.Cells.Where(cell => cell.UserId == Player)) World.Founding.Free(cell);
        // The chests would stand in the way of the claim, so they are copied, taken off the map
        // and put back afterwards. The copy is needed because the list itself is emptied.
        var chests = World.State.Map.BonusChests.ToArray();
        World.State.Map.BonusChests.Clear();
        // The list holds one 7 for each value of TileBuildingId.
        World.Founding.Claim(Player, realm.Capital, [.. Enum.GetValues<TileBuildingId>().Select(_ => 7)], size: 23);
        World.State.Map.BonusChests.AddRange(chests);
        foreach (var building in World.Buildings.Of(Player))
        {
            building.Level = building.Type == TileBuildingId.Palace ? 8 : 7;
            World.Land.Find(building.TileId)!.RoadLevel = 8;
        }
    }

    /// <param name="way">From the capital, side by side.</param>
    private void Post(int[] way, HeroTypeId hero, params ReadOnlySpan<(UnitTypeId Type, int Count)> soldiers)
    {
        var units = new UnitTypeCountPair[soldiers.Length];
        for (var i = 0; i < units.Length; i++) units[i] = new UnitTypeCountPair(soldiers[i].Type, soldiers[i].Count);
        // Each side leads on from the tile reached before: [2, 3] goes to neighbor 2 of the
        // capital and from there to neighbor 3.
        var army = World.Armies.Add(Player, way.Aggregate(World.Player.RealmInfo!.Capital, TileHelpers.GetTileNeighborId), new UnitArray(units));
        // A hero joins through the id of the army, so the army has to exist first. Undefined means
        // that it marches without one.
        if (hero != HeroTypeId.Undefined) World.Armies.AddHero(hero).GroupId = army.Id;
    }

    private void Save(string name)
    {
        using var window = new Window(_game.Stage, name);
        _game.Root.ResolveDependency<INotificationService>()!.Clear();
        // At least one step is made before the question, since pictures are asked for only when
        // something is drawn. The step after the loop draws those that came last.
        do _game.Step(0.05);
        while (window.IsLoadingPictures);
        _game.Step(0.05);
        var path = Pictures.FileFor(name);
        window.SavePicture(path);
        // The saved file is read back and written again as WebP beside it, under the same name
        // with another ending.
        using var picture = SKBitmap.Decode(path);
        using var file = File.Create(Path.ChangeExtension(path, "webp"));
        Assert.True(picture.Encode(file, SKEncodedImageFormat.Webp, quality: 80));
    }
}
