using Brindlemor.LocalServer.World;
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Http;

/// <summary>Logging in, the world as a whole, and what the player sees of it.</summary>
internal static class SessionRequests
{
    public static void AddTo(RequestTable table, GameWorld world, LoginDesk desk)
    {
        table.Add("/main/main/login", WorldFormats.Login, _ => desk.LogIn());
        table.Add("/game/world/login", WorldFormats.Login, _ => desk.LogIn());
        table.Add("/game/world/get-info", WorldFormats.World, _ => world.Describe());
        table.Add("/game/realm/get-game-rules", RuleFormats.Rules, _ => world.Tables);

        table.Add("/game/map/set-tile-view-rect", TaskFormats.Sync, arguments => world.View.Show(arguments.Read("viewRect", CellRect)));
        table.Add("/game/realm/sync", TaskFormats.Sync, _ => world.View.Describe());
        table.Add("/game/map/get-tile-rect", MapFormats.TileMap, arguments => world.View.Explore(arguments.Read("tiles", CellRect.Array()) ?? []));

        table.Add("/game/realm/get-statistics", EconomyFormats.Statistics, _ => world.Realm.GetStatistics());
        table.Add("/game/user/contacts", UserFormats.User.List().In("users"), _ => [.. world.State.Users]);
        table.Add("/game/message/get", SocialFormats.Message.List().In("messages"), _ => []);
        table.Add("/game/battle-result/get", SocialFormats.BattleReport.List().In("battles"), _ => []);
        table.Add("/game/war-peace/get-diplomacy-offers", SocialFormats.DiplomacyOffer.List().In("diplomacyOffers"), _ => []);
        table.Add("/game/daily-quests/get", EconomyFormats.Quests, _ => new DailyQuestsInfo());
        table.Add("/game/internal-store/products", EconomyFormats.Workers, _ => new WorkerStoreInfo());
        table.Add("/game/chat/online", UserFormats.OnlineStatus.List().In("users"), _ => []);
    }
}
