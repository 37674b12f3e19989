/*
 * Fills the table of the main server, which answers when a request's path belongs to no world.
 * Each entry pairs a path with a handler, and with a format if data goes back. A Refusal thrown in
 * a handler reaches the game as a failed answer with its message.
 */
using Brindlemor.LocalServer.Main;
using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.Store;
using Brindlemor.LocalServer.World;
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Http;

/// <summary>What is asked outside of the worlds: who the player is, and which worlds there are.</summary>
internal static class MainRequests
{
    public static void AddTo(RequestTable table, MainServer main, DataFolder folder, Func<string, bool> isPlayer)
    {
        // Login passes without a token, so the device id is checked here before LogIn hands one
        // out.
        table.Add(RequestTable.Login, WorldFormats.Login, arguments =>
            isPlayer(arguments.Read("deviceId", PlainText)) ? main.LogIn() : throw new Refusal("Somebody else plays here"));
        table.Add("/main/main/clear-user-notifications", _ => main.Player.Account.Notifications = null);
        // Nobody sends notices from here to a computer that is asleep.
        table.Add("/main/main/save-push-notification-token", _ => { });
        table.Add("/main/world/get-worlds", WorldFormats.World.List().In("worlds"), _ => main.GetWorlds());
        // Finish may be null, and then the game gets a refusal instead of empty data.
        table.Add("/main/world/get-finish-info", WorldFormats.Finish, _ => main.Player.Finish ?? throw new Refusal("No world has ended yet"));
        table.Add("/main/world/get-bank", UserFormats.Bank, _ => main.Player.Bank);
        table.Add("/main/main/get-global-rating-info", UserFormats.Rank.List(), arguments =>
            Ranking.GetPage(main.Rulers, main.Clock.Now, arguments.Read("startIndex", Int), arguments.Read("count", Int)));
        table.Add("/main/auth/auth-by-email", UserFormats.User, arguments =>
            main.Accounts.BindEmail(arguments.Read("email", PlainText), arguments.Read("password", PlainText)));
        table.Add("/main/auth/auth-by-fb", UserFormats.User, arguments => main.Accounts.BindFacebook(arguments.Read("facebookId", PlainText)));
        // Feedback is the other path that needs no token, so its text can come from a game that
        // has not logged in.
        table.Add(RequestTable.Feedback, arguments => folder.KeepFeedback(arguments.Read("text", PlainText)));
    }
}
