/*
 * Maps names to actions that bring a running TestGame to one screen of the realm each, from
 * training and blacksmith to garrison, altar and hero information. Apart from hero information,
 * which pushes its state directly, they go through Ruler or Find, and both call Grow first, so the
 * client knows the full-grown realm before a tile is looked up. An action that has to touch a view
 * waits for its dialog with Await before it does so. The altar entries share CallGeneral and
 * differ in what they click or change on the server afterwards.
 */
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.Tests.Game.GameLogic;

namespace Brindlemor.Tests.Game.Screens.Dialogs;

/// <summary>What a ruler decides between two campaigns, in a realm that has one of everything.</summary>
internal static class RealmScreens
{
    private const int Player = 1;

    /// <summary>
    /// C# evaluates Ruler(game) before the arguments of the call that follows it. So the entries
    /// that read game.World directly, such as the capital or the first group with a hero, already
    /// see the grown realm.
    /// </summary>
    public static readonly (string Name, Action<TestGame> Open)[] All =
    [
        ("unit-training-idle", game => Ruler(game).OpenTrainUnitDialog(Find(game, TileBuildingId.Barracks))),
        ("unit-training", game =>
        {
            var barracks = Find(game, TileBuildingId.Barracks);
            // The step after each order lets it reach the server before the next one, which keeps
            // the queue in the order written here. The four orders make 18 soldiers.
            foreach (var (type, count) in new[] { (UnitTypeId.Warrior, 2), (UnitTypeId.Warrior, 5), (UnitTypeId.Archer, 8), (UnitTypeId.Warrior, 3) })
            {
                game.Commands.Units!.CreateUnit(barracks, type, count);
                game.Step(1);
            }
            // The queue runs on for a while, so the dialog opens on work that has already
            // progressed.
            game.Step(15);
            Ruler(game).OpenTrainUnitDialog(barracks);
        }),
        ("unit-information", game =>
        {
            Ruler(game).OpenTrainUnitDialog(Find(game, TileBuildingId.Barracks));
            game.Await<CreateUnitState>().ShowUnitInfo(UnitTypeId.Archer, 1);
        }),
        ("unit-upgrade", game =>
        {
            Ruler(game).OpenBlacksmithDialog(Find(game, TileBuildingId.Blacksmith));
            game.Await<BlacksmithDialogState>().BuyUpgrade(UnitTypeId.Warrior);
        }),
        ("blacksmith-idle", game => Ruler(game).OpenBlacksmithDialog(Find(game, TileBuildingId.Blacksmith))),
        ("blacksmith", game =>
        {
            var smithy = Find(game, TileBuildingId.Blacksmith);
            // The upgrade is ordered and left running before the dialog opens, which sets this
            // screen apart from blacksmith-idle.
            game.Commands.Units!.UpgradeUnit(smithy, UnitTypeId.Archer);
            game.Step(30);
            Ruler(game).OpenBlacksmithDialog(smithy);
        }),
        ("realm-upgrades", game => Ruler(game).OpenRealmUpgradeDialog(game.World.Map.CapitalTile!)),
        ("realm-upgrades-embassy", game => Ruler(game).OpenRealmUpgradeDialog(Find(game, TileBuildingId.Embassy))),
        ("realm-information", game =>
        {
            Ruler(game).OpenRealmUpgradeDialog(game.World.Map.CapitalTile!);
            game.Await<RealmUpgradesState>().OpenUpgradeDialog(RealmUpgradeId.Walls);
        }),
        ("realm-information-law", game =>
        {
            Ruler(game).OpenRealmUpgradeDialog(Find(game, TileBuildingId.Embassy));
            game.Await<RealmUpgradesState>().OpenUpgradeDialog(RealmUpgradeId.SeeOtherArmyDetails);
        }),
        ("army-management", game => Ruler(game).ShowArmyManagementDialog(
            game.World.UnitManager.Groups.First(group => group.UserId == Player && group.Hero != null))),
        ("garrison", game => Ruler(game).OpenGarrisonDialog(Find(game, TileBuildingId.Garrison))),
        ("garrison-amount", game =>
        {
            Ruler(game).OpenGarrisonDialog(Find(game, TileBuildingId.Garrison));
            // The returned state is not needed. The wait is, because the view is used on the next
            // line.
            game.Await<GarrisonDialogState>();
            game.View<GarrisonDialogBehaviour>().GetFirstUnitInArmy().ClickArea.Click();
        }),
        ("altar", CallGeneral),
        ("altar-story", game =>
        {
            CallGeneral(game);
            game.View<HeroStoreSubstateBehaviour>().HistoryButton.Click();
        }),
        ("altar-hiring", game =>
        {
            CallGeneral(game);
            game.View<HeroStoreSubstateBehaviour>().Actions.HireButton.Click();
            game.Step(10);
        }),
        ("altar-busy", game =>
        {
            CallGeneral(game);
            var stage = game.View<HeroStoreSubstateBehaviour>();
            // The button may be out of use, for instance when a hire is already under way, and
            // then that hire serves as well.
            if (stage.Actions.HireButton.IsInteractable) stage.Actions.HireButton.Click();
            game.Step(1);
            // Index 3 is the panel that CallGeneral picks too, so he is looked at again while the
            // hire goes on.
            game.Click(stage.HeroItemsPanel[3].Image);
        }),
        ("altar-waiting", game =>
        {
            CallGeneral(game);
            var actions = game.View<HeroStoreSubstateBehaviour>().Actions;
            if (actions.HireButton.IsInteractable) actions.HireButton.Click();
            // The hire has to be known to the server before SendHunterToAltar, which expects to
            // find exactly one there.
            game.Step(1);
            SendHunterToAltar(game);
            game.Until(() => actions.WaitingText.Text.Length > 0, "he is held up");
        }),
        ("hero-information", game => game.Screens.PushState<HeroInfoDialogState>(
            new HeroInfoDialogStateParams(HeroTypeId.Defender, 1, game.World.Rules.GetHeroBattleStats(HeroTypeId.Defender)))),
    ];

    /// <summary>At first the one who serves stands in the middle, with the general next to him, or the general who is on his way.</summary>
    private static void CallGeneral(TestGame game)
    {
        Ruler(game).OpenHeroRespawnDialog(Find(game, TileBuildingId.Altar));
        game.Await<HeroStoreSubstate>();
        game.Step(0.2);
        // A visible progress panel means that somebody is already on his way, and then the stage
        // stays on him. Otherwise the fourth panel is chosen, and the short step above gives the
        // view time to show which case it is.
        if (!game.View<HeroStoreSubstateBehaviour>().Actions.ProgressPanel.Active)
            game.Click(game.View<HeroStoreSubstateBehaviour>().HeroItemsPanel[3].Image);
    }

    /// <summary>He gets there before the one who is being called.</summary>
    public static void SendHunterToAltar(TestGame game)
    {
        var server = game.Servers.World;
        // The altar is looked up on the client's map, but only its position goes to the server.
        var altar = game.World.Map.First(tile => tile.UserId == Player && tile.BuildingType == TileBuildingId.Altar);
        // Army, hero and shortened hire are changed under one lock, so that nobody else who takes
        // the Gate sees a hero without his army.
        lock (server.Gate)
        {
            var army = server.Armies.Add(Player, altar.Position, default);
            var hero = server.Armies.AddHero(server.Tables.HeroEstimations!.CatalogEstimations!.First(offer => offer.Type == HeroTypeId.Hunter));
            // The hero must carry the id of his group before the push, because both are sent in
            // the same message.
            hero.GroupId = army.Id;
            server.Push("HeroesAddedOrUpdated", new JsonBody()
                .Add("heroes", ArmyFormats.Hero.List(), [hero])
                .Add("groups", ArmyFormats.Group.List(), [army]));
            // Single throws unless exactly one hero is being called, so a hire must have been
            // started before.
            var hire = server.State.Tasks.HeroSpawns.Values.Single();
            hire.TimeLeft = 2;
            server.Touch(hire);
        }
    }

    /// <summary>
    /// Grow comes first because callers use the realm right after this. The bottom state of the
    /// stack must implement IGameAppTools, or the cast throws.
    /// </summary>
    private static IGameAppTools Ruler(TestGame game)
    {
        Grow(game);
        return (IGameAppTools)game.Screens.States[0];
    }

    /// <summary>
    /// Takes the first match in the order of the map and throws if the player has no such building.
    /// </summary>
    private static TileInfo Find(TestGame game, TileBuildingId type)
    {
        Grow(game);
        return game.World.Map.First(tile => tile.UserId == Player && tile.BuildingType == type);
    }

    /// <summary>The first of these screens finds the realm of a newcomer.</summary>
    private static void Grow(TestGame game)
    {
        // Ruler and Find may both call this for one screen. Once the capital is at its highest
        // level, further calls return here and cost nothing.
        if (IsGreat()) return;
        var world = game.Servers.World;
        GreatRealm.Found(world);
        lock (world.Gate)
        {
            // Founding changes the server only. Touching each building of the player under the
            // Gate marks it before the client asks for its tiles.
            foreach (var building in world.Buildings.Of(Player)) world.Touch(building);
        }
        // IsGreat reads the client's map, so the tiles around the capital are requested and
        // awaited. Without that, the lookups in Find would still search the small realm.
        game.Commands.Tiles!.GetTiles([new TileIdRect(game.World.Map.CapitalTile!.Position, 12, 12)]);
        game.Commands.Sync();
        game.Until(IsGreat, "the realm has grown");
        game.Step(1);

        bool IsGreat() => game.World.Map.CapitalTile!.Building!.Level == TileInfo.MaxLevel;
    }
}
