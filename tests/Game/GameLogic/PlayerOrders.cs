/*
 * Keeps a table from order names to functions that work in two stages: the outer call brings the
 * world into a state where the order is possible, and the action it returns gives just that order.
 * Tap and After carry this split: Tap picks the subject at once and puts the order off, while
 * After gives an order during the preparation and lets the game run on. The small properties and
 * methods below the table pick subjects from the current world or give one fixed order. Enter has
 * to come first, as the subjects are sought in the world that it loads.
 */
using Brindlemor.Game.Foundation.Operations;
using Brindlemor.Game.GameLogic;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using static Brindlemor.GameCommon.Map.TileBuildingId;
using static Brindlemor.GameCommon.Units.UnitTypeId;
using static Brindlemor.GameCommon.Users.UserRelationTypeId;

namespace Brindlemor.Tests.Game.GameLogic;

/// <summary>
/// One tap for each order that the ruler of a great realm can give, and for each kind of it. To prepare one may take other orders.
/// </summary>
internal sealed class PlayerOrders(TestGame game)
{
    /// <summary>Prepares an order and gives the tap.</summary>
    public Dictionary<string, Func<Action>> All => new()
    {
        ["Tiles.GetTiles"] = () => () => Tiles.GetTiles([new TileId(1, 1), new TileId(5, 5)]),
        ["Tiles.CollectResources"] = () => Tap(World.Map[World.RealmStats.GetAllStoragesPositions()[0]], Tiles.CollectResources),
        ["Tiles.CollectResources of one kind"] = () => Tap(World.Map[World.RealmStats.GetAllStoragesPositions()[1]], cell =>
            Tiles.CollectResources(cell, new ResourceArray(World.RealmStats.GetStorage(cell.Position)[0]))),
        ["Tiles.CollectAllResources"] = () => Tiles.CollectAllResources,
        ["Tiles.CreateBuilding"] = () => Tap(FreeCell, Build),
        ["Tiles.UpgradeBuilding"] = () => Tap(Cell(Embassy), Tiles.UpgradeBuilding),
        ["Tiles.DestroyBuilding"] = () => Tap(Cell(Watchtower), Tiles.DestroyBuilding),
        ["Tiles.CancelBuilding"] = () => Tap(After(FreeCell, Build), Tiles.CancelBuilding),
        ["Tiles.CancelBuilding, an upgrade"] = () => Tap(After(Cell(Embassy), Tiles.UpgradeBuilding), Tiles.CancelBuilding),
        ["Tiles.SetIncomeSchemaForBuilding"] = () => Tap(Cell(Farm), farm => Tiles.SetIncomeSchemaForBuilding(farm.Building!, 1)),
        ["Tiles.CreateOrUpgradeRoads"] = () => Tap(Cell(Barracks), Tiles.CreateOrUpgradeRoads),
        ["Tiles.CancelRoads"] = () => Tap(After(Cell(Altar), Tiles.CreateOrUpgradeRoads), Tiles.CancelRoads),
        ["Tiles.DestroyRoads"] = () => Tap(After(After(Cell(Altar), Tiles.CreateOrUpgradeRoads), HurryRoads), Tiles.DestroyRoads),
        ["Tiles.CreateMapSign"] = () => Tap(
            World.Map.First(cell => cell.IsNeutral && TileHelpers.GetTileDistance(cell.Position, World.Map.CapitalTileId) == 6),
            cell => Tiles.CreateMapSign(cell, "Here", UserGroupId.All)),

        ["Realm.Upgrade"] = () => Tap(Cell(Palace), Research),
        ["Realm.CancelUpgrade"] = () => Tap(After(Cell(Palace), Research), cell => Commands.Realm!.CancelUpgrade(cell, (RealmUpgrade)cell.Building!.Task!)),

        ["Units.CreateUnit"] = () => Tap(Cell(Barracks), Train),
        ["Units.CancelUnitSpawn"] = () => Tap(
            After(After(Cell(Barracks), Train), Train), cell => Units.CancelUnitSpawn(cell, (UnitSpawn)cell.Building!.Task!)),
        ["Units.GetAltarHeroes"] = () => () => Units.GetAltarHeroes(),
        ["Units.CreateHero"] = () => Tap(Cell(Altar), Hire),
        ["Units.CancelHeroSpawn"] = () => Tap(After(Cell(Altar), Hire), cell => Units.CancelHeroSpawn(cell, (HeroSpawn)cell.Building!.Task!)),
        ["Units.UpgradeUnit"] = () => Tap(Cell(Blacksmith), Forge),
        ["Units.CancelUpgradeUnit"] = () => Tap(After(Cell(Blacksmith), Forge), cell => Units.CancelUpgradeUnit(cell, (UnitUpgrade)cell.Building!.Task!)),
        ["Units.MoveToGarrison"] = () => Tap(
            Cell(Garrison), cell => Units.MoveToGarrison(cell, [], default, [], new UnitArray(new UnitTypeCountPair(Warrior, 2)))),
        ["Units.Attack"] = () => Tap(HeroArmy, Attack),
        ["Units.Move"] = () => Tap(HeroArmy, March),
        ["Units.Merge"] = () => Tap(Companions, Unite),
        ["Units.CaptureTile"] = () => Tap(HeroArmy, Units.CaptureTile),
        ["Units.Stop, a march"] = () => Tap(After(HeroArmy, March), Units.Stop),
        ["Units.Stop, a merge"] = () => Tap(After(Companions, Unite).First, Units.Stop),
        ["Units.Stop, a capture"] = () => Tap(After(HeroArmy, Units.CaptureTile), Units.Stop),
        ["Units.Stop, a battle"] = () => Tap(After(HeroArmy, Attack), Units.Stop),

        ["Boost.BoostTask, a building"] = () => Tap(After(Cell(Embassy), Tiles.UpgradeBuilding), Hurry),
        ["Boost.BoostTask, roads"] = () => Tap(After(Cell(Embassy), Tiles.CreateOrUpgradeRoads), HurryRoads),
        ["Boost.BoostTask, recruits"] = () => Tap(After(After(Cell(Barracks), Train), Train), Hurry),
        ["Boost.BoostTask, a hero"] = () => Tap(After(Cell(Altar), Hire), Hurry),
        ["Boost.BoostTask, the realm"] = () => Tap(After(Cell(Palace), Research), Hurry),
        ["Boost.BoostTask, arms"] = () => Tap(After(Cell(Blacksmith), Forge), Hurry),

        ["Messages.SendMessage"] = () => () => Commands.Messages!.SendMessage(5, "Greetings", "How is the \"bread\"?"),
        ["Messages.RemoveMessage"] = () => Tap(World.NotificationManager.Messages.First(), Commands.Messages!.RemoveMessage),
        ["Messages.RemoveMessages"] = () => Tap(
            World.NotificationManager.Messages.Select(letter => letter.Id).Take(2).ToArray(), Commands.Messages!.RemoveMessages),
        ["Messages.SendChatMessage"] = () => () => Commands.Messages!.SendChatMessage(2, "Are you there?"),
        ["Messages.SetMuteFlag"] = () => () => Commands.Messages!.SetMuteFlag(3, true),

        ["Diplomacy.OfferPeace"] = () => Tap(Ruler(Enemy), user => Commands.Diplomacy!.OfferPeace(user)),
        ["Diplomacy.OfferAlliance"] = () => Tap(Ruler(Neutral), user => Commands.Diplomacy!.OfferAlliance(user)),
        ["Diplomacy.DissolveAlliance"] = () => Tap(Ruler(Ally), user => Commands.Diplomacy!.DissolveAlliance(user)),
        ["Diplomacy.DeclareWar"] = () => Tap(Ruler(Neutral), user => Commands.Diplomacy!.DeclareWar(user)),
        ["Diplomacy.ConfirmDiplomacyOffer"] = () => Tap(Offer, Commands.Diplomacy!.ConfirmDiplomacyOffer),
        ["Diplomacy.RejectDiplomacyOffer"] = () => Tap(Offer, Commands.Diplomacy!.RejectDiplomacyOffer),
        ["Diplomacy.CancelDiplomacyOffer"] = () => Tap(Offer, offer => Commands.Diplomacy!.CancelDiplomacyOffer(offer)),
        ["Diplomacy.DeleteOffer"] = () => Tap(Offer, Commands.Diplomacy!.DeleteOffer),
        ["Diplomacy.DeleteOffers"] = () => Tap(new[] { Offer.Id }, Commands.Diplomacy!.DeleteOffers),
        ["BattleResult.DeleteBattleResult"] = () => Tap(World.NotificationManager.BattleResults.First(), Commands.BattleResult!.DeleteBattleResult),
        ["BattleResult.DeleteBattleResults"] = () => Tap(
            World.NotificationManager.BattleResults.Select(report => report.Id).Take(2).ToArray(), Commands.BattleResult!.DeleteBattleResults),

        ["Market.UseMarketOffer"] = () => Tap(World.Market.First(offer => !offer.IsUsed), offer => Commands.Market!.UseMarketOffer(offer)),
        ["Market.MakeTradeOffer"] = () => () => Commands.Market!.MakeTradeOffer(ResourceTypeId.Wood, 100, ResourceTypeId.Stone),
        ["Market.ResetOffers"] = () => () => Commands.Market!.ResetOffers(),
        ["Market.Sync"] = () => () => Commands.Market!.Sync(),
        ["DailyQuests.CollectDailyQuestReward"] = () => Tap(World.DailyQuests.First(), quest => Commands.DailyQuests!.CollectDailyQuestReward(quest)),
        ["DailyQuests.CollectDailyQuestGlobalReward"] = () =>
        {
            // ToArray fixes the list before the first reward is asked for: each pass through After
            // steps the game by 1.5 seconds, and the quests must not change under a running query.
            foreach (var quest in World.DailyQuests.Where(quest => !quest.IsCompleted).ToArray()) After(quest, Commands.DailyQuests!.CollectDailyQuestReward);
            // Only this is the tap. The single rewards above belong to the preparation, so they
            // have been asked for before the caller gets the action.
            return () => Commands.DailyQuests!.CollectDailyQuestGlobalReward();
        },
        ["DailyQuests.Sync"] = () => () => Commands.DailyQuests!.Sync(),
        ["InternalWorkerStore.BuyWorkerInternalStoreItem"] = () => Tap(
            World.InternalWorkerStore.First().Id, id => Commands.InternalWorkerStore!.BuyWorkerInternalStoreItem(id)),
        ["InternalWorkerStore.DisableSaleForInternalStore"] = () => () => Commands.InternalWorkerStore!.DisableSaleForInternalStore("Worker"),
        ["InternalWorkerStore.Sync"] = () => () => Commands.InternalWorkerStore!.Sync(),
        ["Profile.SaveUserInfo"] = () => () =>
        {
            (World.Player.Name, World.Player.AvatarId) = ("Ruler", 5);
            // The new name and avatar are set on the player of the world itself, within the tap,
            // and the same object is then handed over. Until the tap is given the player keeps the
            // old ones.
            Commands.Profile!.SaveUserInfo(World.Player);
        },

        ["Units.MoveImmediately"] = () => Tap(BeginAnew(), founders => Units.MoveImmediately(founders, TileHelpers.GetTileNeighborId(founders.Position, 1))),
        ["Realm.CreateRealm"] = () => Tap(BeginAnew(), founders => Commands.Realm!.CreateRealm(founders)),
    };

    /// <summary>
    /// These four ask the game at each use and keep no copy, so a tap prepared with BeginAnew acts
    /// on the world entered last and not on the one that was given up.
    /// </summary>
    private IGameCommands Commands => game.Commands;
    private IGameCommands_Tiles Tiles => game.Commands.Tiles!;
    private IGameCommands_Units Units => game.Commands.Units!;
    private GameInfo World => game.World;

    /// <summary>
    /// A query and not a list: each use looks through the groups of that moment, so armies that
    /// appear or vanish during a preparation are taken into account.
    /// </summary>
    private IEnumerable<UnitGroup> Armies => World.UnitManager.Groups.Where(group => group.UserId == World.Player.Id);

    /// <summary>
    /// The hero is needed along with a place at the frontier because the same army serves for
    /// marching, fighting and capturing land. First throws when no army fits, so the prepared realm
    /// must have one.
    /// </summary>
    private UnitGroup HeroArmy => Armies.First(group => group.Hero != null && World.Map.IsFrontierTile(group.Position, group.UserId));

    /// <summary>
    /// Pairs each army with each other one and takes the first pair that stands side by side
    /// without heroes. Read it once and keep the pair, as "Units.Stop, a merge" does through After:
    /// once a merge has begun, a second search might give other armies.
    /// </summary>
    private (UnitGroup First, UnitGroup Second) Companions => (
        from first in Armies
        from second in Armies
        where first.Hero == null && second.Hero == null && TileHelpers.IsNeighborTiles(first.Position, second.Position)
        select (first, second)).First();

    /// <summary>
    /// Cells with an own army on them are left out as well as those with a building. After Build
    /// the cell no longer fits, so a second reading gives another one; orders that follow up must
    /// use the cell that After returns.
    /// </summary>
    private TileInfo FreeCell => World.Map.First(cell =>
        cell.UserId == World.Player.Id && cell.Building == null && Armies.All(group => group.Position != cell.Position));

    /// <summary>
    /// Only offers made to the player count, not those the player has made. The search runs again
    /// at each use, so the entries that confirm, reject or delete take whatever offer is first at
    /// that time.
    /// </summary>
    private IDiplomacyOffer Offer => World.NotificationManager.DiplomacyOffers.First(offer => offer.RecipientUserId == World.Player.Id);

    /// <summary>Enters the world, and looks at all that only dialogs ask for.</summary>
    public void Enter()
    {
        // The world must be there before LookAround, whose requests go through the commands and
        // whose answers land in the world.
        game.EnterWorld();
        LookAround();
        // Chat questions are answered in turn: then the game's own about who is there has been, too.
        game.Get(game.Api.GetChatOnlineStatus());
    }

    /// <summary>
    /// Sends its two requests and lets the game run until both are answered, so that the market and
    /// the heroes on offer can be read at once by the entries that need them.
    /// </summary>
    public void LookAround()
    {
        // The array is built before the loop starts, so both requests are on their way before the
        // first wait. The steps are small, 0.01 each, to stop soon after the answer has come.
        foreach (var handle in new[] { Commands.Market!.Sync(), Units.GetAltarHeroes() })
        {
            while (!handle.IsCompleted) game.Step(0.01);
        }
    }

    /// <summary>
    /// The subject is an argument and thus worked out when Tap is called, while the order waits for
    /// the returned action. Whatever a lambda given as the order reads, such as
    /// cell.Building!.Task, is read only at the tap and is therefore up to date.
    /// </summary>
    private static Action Tap<T>(T subject, Action<T> order) => () => order(subject);

    /// <summary>
    /// Takes orders that return a handle and drops it, since After waits by game time and not for
    /// the answer. The braces matter: they make a lambda without a result, which fits only the
    /// Action overload. Written as a plain expression it would choose this overload again and call
    /// itself without end.
    /// </summary>
    private T After<T>(T subject, Func<T, IAsyncWaitHandle> order) => After(subject, thing => { order(thing); });

    /// <summary>Lets an order be carried out, and the figures arrive that it changed.</summary>
    private T After<T>(T subject, Action<T> order)
    {
        order(subject);
        // Separates orders that are nested. In "Units.CancelUnitSpawn" the second Train comes 1.5
        // seconds after the first, and the tap another 1.5 seconds later.
        game.Step(1.5);
        // Handing the subject back lets calls nest, as in After(After(cell, Train), Train), and
        // keeps hold of the same object where a new search would find another.
        return subject;
    }

    /// <summary>
    /// The player's id is part of the search, so a building of that type in another realm does not
    /// count. The realm must have one of the asked type, or reading Tile fails.
    /// </summary>
    private TileInfo Cell(TileBuildingId type) => World.Map.Buildings.GetBuilding(type, World.Player.Id)!.Tile;

    /// <summary>
    /// Takes the first user with that relation, so the world needs at least one enemy, one neutral
    /// and one ally for the diplomacy entries.
    /// </summary>
    private IUserInfo Ruler(UserRelationTypeId relation) => World.Users.First(user => user.Relation == relation);

    private void Build(TileInfo cell) => Tiles.CreateBuilding(cell, Barracks, 1);

    /// <summary>
    /// The level asked for is one above the present one, read when the order is given: from level 3
    /// it asks for 4. A fixed number would fit only one state of the realm.
    /// </summary>
    private void Research(TileInfo palace) =>
        Commands.Realm!.Upgrade(palace, RealmUpgradeId.Farming, World.Player.Realm.GetUpgradeLevel(RealmUpgradeId.Farming) + 1);

    /// <summary>
    /// One warrior for each call, so the entries that call this twice give two separate orders
    /// instead of one for two units.
    /// </summary>
    private void Train(TileInfo barracks) => Units.CreateUnit(barracks, Warrior, 1);

    private void Forge(TileInfo smithy) => Units.UpgradeUnit(smithy, Warrior);

    /// <summary>
    /// Heroes that are switched off or have any other status than NotSpawned are passed over.
    /// LookAround has asked for the altar's heroes before, and First throws if none of them is left
    /// to hire.
    /// </summary>
    private void Hire(TileInfo altar) =>
        Units.CreateHero(World.HeroStore.First(offer => offer is { IsEnabled: true, Status: HeroStoreItemStatusId.NotSpawned }), altar);

    private void Hurry(TileInfo cell) => Commands.Boost!.BoostTask(cell, cell.Building!.Task);

    /// <summary>
    /// Work on roads hangs on the cell itself, other work on its building. That is why this reads
    /// cell.Task where Hurry reads cell.Building!.Task; a cell may have roads under way beside a
    /// building.
    /// </summary>
    private void HurryRoads(TileInfo cell) => Commands.Boost!.BoostTask(cell, cell.Task);

    private void Unite((UnitGroup First, UnitGroup Second) companions) => Units.Merge(companions.First, companions.Second);

    /// <summary>
    /// The target is a cell and not a group: the position of the first bandits next to the army. An
    /// army without such neighbours makes First throw.
    /// </summary>
    private void Attack(UnitGroup group) => Units.Attack(
        group, World.UnitManager.Groups.First(other => other.IsBandits && TileHelpers.IsNeighborTiles(other.Position, group.Position)).Position, manual: false);

    /// <summary>
    /// The query is lazy, so paths are sought for one cell after another at distance 3 and the
    /// search ends at the first that can be reached. Cells without a path give null and are passed
    /// over.
    /// </summary>
    private void March(UnitGroup group) => Units.Move(group, World.Map
        .Where(cell => TileHelpers.GetTileDistance(cell.Position, group.Position) == 3)
        .Select(cell => Commands.Pathfinder!.GetPath(group, cell.Position, PathfinderFlags.None)).First(path => path != null)!);

    /// <summary>Gives up the realm and gives the founders of another one.</summary>
    private UnitGroup BeginAnew()
    {
        // The server has to be done with the reset before anything else: Enter would otherwise
        // load the realm that is being given up.
        game.Finish(game.Api.ResetGame());
        Commands.Reset();
        Enter();
        // Single also checks the state: a new realm has exactly one army of the player, the
        // founders, and anything else throws here.
        return Armies.Single();
    }
}
