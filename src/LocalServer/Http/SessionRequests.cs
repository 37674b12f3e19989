/*
 * Connects the addresses for entering, leaving and viewing a world. What touches the player's
 * place among the worlds goes to the main server, such as Enter, Leave and Restart, while the rest
 * asks the site or its world. Both kinds run under the gate of the clock that RequestTable holds.
 */
using Brindlemor.LocalServer.Main;
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Http;

/// <summary>Coming to a world and leaving it, the world as a whole, and what the player sees of it.</summary>
internal static class SessionRequests
{
    public static void AddTo(RequestTable table, WorldSite site, MainServer main)
    {
        // Looked up once, while the table is filled: the handlers that use it keep this same
        // object from then on.
        var world = site.World;
        // Unlike the login of the main server, this one is refused without the token. A missing
        // list of heroes counts as an empty one.
        table.Add("/game/world/login", WorldFormats.Login, arguments => main.Enter(site, arguments.Read("heroes", Int.Array()) ?? []));
        table.Add("/game/world/get-info", WorldFormats.World, _ => site.Describe());
        table.Add("/game/world/exit", UserFormats.User, _ => main.Leave());
        table.Add("/game/user/game-reset", _ => main.Restart(site));
        table.Add("/game/user/save-user-info", arguments => world.Account.Rename(
            arguments.Read("name", PlainText), arguments.Read("avatarId", Int), arguments.Read("emblemId", Int)));
        // The spread builds a new collection for the format at each request.
        table.Add("/game/user/contacts", UserFormats.User.List().In("users"), _ => [.. world.State.Users]);
        // Binds through the same Accounts as the main server does, so a change there shows in both
        // places.
        table.Add("/game/auth/auth-by-email", UserFormats.User, arguments =>
            main.Accounts.BindEmail(arguments.Read("email", PlainText), arguments.Read("password", PlainText)));
        table.Add("/game/auth/auth-by-fb", UserFormats.User, arguments => main.Accounts.BindFacebook(arguments.Read("facebookId", PlainText)));
        table.Add("/game/realm/collect-daily-bonus", UserFormats.User, _ => world.Account.CollectGift());
        table.Add("/game/realm/get-rating-info", UserFormats.Rank.List(), arguments =>
            world.Users.GetRating(arguments.Read("startIndex", Int), arguments.Read("count", Int)));

        // This goes through UpdateRules, so it is not a mere look at stored rules.
        table.Add("/game/realm/get-game-rules", RuleFormats.Rules, _ => world.Altar.UpdateRules());
        table.Add("/game/realm/get-statistics", EconomyFormats.Statistics, _ => world.Treasury.GetStatistics());
        table.Add("/game/realm/sync", TaskFormats.Sync, _ => world.View.Describe());
        table.Add("/game/map/set-tile-view-rect", TaskFormats.Sync, arguments => world.View.Show(arguments.Read("viewRect", CellRect)));
        // Takes several rectangles at once, where the view above takes one; a missing list becomes
        // an empty one.
        table.Add("/game/map/get-tile-rect", MapFormats.TileMap, arguments => world.View.Explore(arguments.Read("tiles", CellRect.Array()) ?? []));
    }
}
