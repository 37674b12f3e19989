using Brindlemor.LocalServer.Main;
using Brindlemor.LocalServer.Store;
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Http;

/// <summary>What is asked outside of the worlds: who the player is, and which worlds there are.</summary>
internal static class MainRequests
{
    public static void AddTo(RequestTable table, MainServer main, DataFolder folder)
    {
        table.Add("/main/main/login", WorldFormats.Login, _ => main.LogIn());
        table.Add("/main/main/clear-user-notifications", _ => { });
        table.Add("/main/world/get-worlds", WorldFormats.World.List().In("worlds"), _ => [.. main.Worlds.Select(site => site.Describe())]);
        table.Add("/main/world/get-bank", UserFormats.Bank, _ => main.Player.Bank);
        table.Add("/main/main/get-global-rating-info", UserFormats.Rank.List(), arguments =>
            (main.Current ?? main.Worlds[0]).World.Users.GetRating(arguments.Read("startIndex", Int), arguments.Read("count", Int)));
        table.Add("/main/auth/auth-by-email", UserFormats.User, arguments => main.Bind(arguments.Read("email", PlainText)));
        table.Add("/web/feedback/send", arguments => folder.KeepFeedback(arguments.Read("text", PlainText)));
    }
}
