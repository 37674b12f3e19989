/*
 * Pairs the names of screens over the realm and world maps with actions that bring a TestGame into
 * that state. An action works only through the game it is given: it opens views, shows notices,
 * adds armies or starts a battle, then returns without checking anything. The helpers below the
 * table need the top screen to be a map, and the player to have a capital tile. The texts and the
 * spoils at the top are sample content shared by several entries.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameMap;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.Tests.Game.Screens.Battle;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>The maps and all that lies over them.</summary>
internal static class MapScreens
{
    private const string LongName = "Konstantin von und zu Hohenfels";
    private const string Letter = "Shall we take the old fort together? My archers can be there in ten minutes, bring your cavalry and some wizards as well.";

    private static readonly RewardInfo Spoils = new()
    {
        Rating = 12,
        Xp = 240,
        Resources = new ResourceArray(new ResourceValue(ResourceTypeId.Quilcoins, 1250), new ResourceValue(ResourceTypeId.Stone, 180)),
    };

    /// <summary>
    /// The first action does nothing, so its picture is the game just as it was handed over. Those
    /// that open the world map cast the top screen to GameMapState and throw an
    /// InvalidCastException if another screen lies on top.
    /// </summary>
    public static readonly (string Name, Action<TestGame> Open)[] All =
    [
        ("realm-map", _ => { }),
        ("world-map", OpenWorldMap),
        ("tile-search", game =>
        {
            OpenWorldMap(game);
            game.View<WorldUiBehaviour>().Search.Click();
            game.Step(1);
        }),
        ("realm-map-palace", game => game.Await<GameMapController>().SelectTile(game.World.Map.CapitalTile)),
        ("notices", game =>
        {
            // The three notices go to three places, bottom, right (the default of Tell) and top,
            // so none takes the place of another.
            Tell(game, new NotificationArgs("battles.battle_on_tile".Localized()), NotificationScreenPositionId.MiddleBottom);
            Tell(game, new BattleBeganNotificationArgs(game.World.Map.CapitalTile!.Position, isPlayerAttacker: false));
            Tell(game, new NotificationArgs("notifications_state.server_maintenance".Localized()), NotificationScreenPositionId.MiddleTop);
            game.Step(2);
        }),
        ("notice-offer", game => Tell(
            game, new DiplomacyOfferNotificationArgs(LongName, UserRelationTypeId.Ally, OfferStatusId.Pending, UserRelationTypeId.Neutral))),
        ("notice-defeat", game => Tell(game, new BattleResultNotificationArgs(LongName, hasPlayerWon: false, game.World.Map.CapitalTile!.Position))),
        ("notice-contact", game => Tell(game, new NewContactNotificationArgs(LongName, game.World.Users.First().Id))),
        ("notice-letter", game => Tell(game, new ChatMessageNotificationArgs("Konstantin", Letter, game.World.Users.First().Id))),
        ("notice-maintenance", game => Tell(game, new SystemMessageNotificationArgs("notifications_state.server_maintenance".Localized()))),
        ("loot", game => game.View<GameUiController>().CreateLootToHud(Capital(game), game.Resources, Spoils)),
        ("battle-on-map", game =>
        {
            var capital = game.World.Map.CapitalTile!;
            // The battle aims at a neighbor of the capital and not at the capital itself, while
            // the loot below starts from the capital's own view.
            var target = TileHelpers.GetTileNeighborId(capital.Position, 3);
            new SampleBattle(game, game.World.Player.Id, UserIds.Bandits) { Data = { TargetPosition = target } }.Begin();
            game.View<GameUiController>().CreateLootOnMap(Capital(game), game.Resources, Spoils);
        }),
        ("army-panel", game =>
        {
            // The two armies must differ in type, because AddArmy derives the group's id from it.
            // A second army of the same type would carry the same id as the first.
            AddArmy(game, UnitTypeId.Wizard, UnitStatusId.InGarrison);
            AddArmy(game, UnitTypeId.Cavalry, UnitStatusId.Idle);
            game.Step(0.5);
            game.View<SharedUiBehaviour>().ArmyPanel.Show();
        }),
    ];

    /// <summary>One that the servers know nothing of.</summary>
    private static void AddArmy(TestGame game, UnitTypeId type, UnitStatusId status) => game.World.UnitManager.Groups.AddOrUpdate(
        new UnitGroupData
        {
            Id = 9000 + (int)type,
            UserId = game.World.Player.Id,
            Position = game.World.Map.CapitalTile!.Position,
            Status = status,
            Units = new UnitArray(new UnitTypeCountPair(type, 24)),
        },
        game.Clock.UnixNow);

    /// <summary>
    /// Returns only once WorldMapState has been awaited and the game has run on by one more step,
    /// so callers can look up the world map's views at once.
    /// </summary>
    private static void OpenWorldMap(TestGame game)
    {
        ((GameMapState)game.Screens.TopState!).OpenWorldMap();
        game.Await<WorldMapState>();
        game.Step(1);
    }

    /// <summary>
    /// Goes from the top screen's host down to the map view, then to the view of the capital's tile
    /// and its pivot. The exclamation marks only quiet the compiler: a missing link ends in a
    /// NullReferenceException, for instance when the top screen holds no such map view.
    /// </summary>
    private static SceneObject Capital(TestGame game) =>
        ((Component)game.Screens.TopState!).Host.GetInChildren<IQuiltarMapView>()!.GetView(game.World.Map.CapitalTile!.Position)!.BasementPivot!;

    private static void Tell(TestGame game, NotificationArgs args, NotificationScreenPositionId position = NotificationScreenPositionId.MiddleRight) =>
        game.Root.ResolveDependency<INotificationService>()!.ShowNotification(args, position);
}
