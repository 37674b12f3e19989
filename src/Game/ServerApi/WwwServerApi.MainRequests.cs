/*
 * Asks the main server for accounts, worlds and ratings, sends feedback, and fetches the asset
 * manifest and bundles from the content server. Calls to the main server go through AskMain with a
 * path and an answer format. The others build an HTTP request themselves and start it with Send,
 * as they have addresses and answers of their own. The content server's address must be known
 * before the manifest or a bundle is asked for.
 */
using System.Globalization;
using System.Text;
using Brindlemor.Engine.Bundles;
using Brindlemor.Game.ServerApi.Requests;
using static Brindlemor.Game.ServerApi.ServerApiData;

namespace Brindlemor.Game.ServerApi;

// The main, feedback and content servers.
public sealed partial class WwwServerApi
{
    /// <summary>
    /// The device type is "macDesktop" on a Mac and "windowsDesktop" elsewhere.
    /// </summary>
    public IServerRequest<NoData> InitializePushNotifications(string pushNotificationToken) =>
        AskMain("/main/main/save-push-notification-token", Nothing,
            new JsonBody().Add("deviceType", ServerApiHelper.GetDeviceType()).Add("pushNotificationToken", pushNotificationToken));

    public IServerRequest<NoData> ClearUserNotifications() => AskMain("/main/main/clear-user-notifications", Nothing);

    public IServerRequest<DataArray<WorldInfo>> GetWorlds() => AskMain("/main/world/get-worlds", List("worlds", WorldFormats.World));

    public IServerRequest<UserBankInfo> GetUserBank() => AskMain("/main/world/get-bank", UserFormats.Bank);

    public IServerRequest<WorldFinishInfo> GetWorldFinishInfo() => AskMain("/main/world/get-finish-info", WorldFormats.Finish);

    public IServerRequest<DataArray<UserRankInfo>> GetGlobalRatingInfo(int startIndex, int count) =>
        AskMain("/main/main/get-global-rating-info", RatingRows, new JsonBody().Add("startIndex", startIndex).Add("count", count));

    public IServerRequest<UserInfoData> RegisterEmailMain(string email, string password) =>
        AskMain("/main/auth/auth-by-email", UserFormats.User, new JsonBody().Add("email", email).Add("password", password));

    public IServerRequest<UserInfoData> RegisterFacebookMain(string facebookId) =>
        AskMain("/main/auth/auth-by-fb", UserFormats.User, new JsonBody().Add("facebookId", facebookId));

    public IServerRequest<GlobalGameRulesData> GetGlobalGameRules() => AskMain("/main/main/get-global-game-rules", RuleFormats.GlobalRules);

    public IServerRequest<NoData> SendFeedback(int userId, string userName, string email, string text)
    {
        var user = new JsonBody()
            .Add("id", userId)
            .Add("name", userName)
            .Add("email", email)
            .Add("deviceId", DeviceUniqueId)
            .Add("deviceType", ServerApiHelper.GetDeviceType());
        // Made into a string once, because the hash below must be taken over the very text that is
        // sent.
        var message = new JsonBody().Add("user", user).Add("text", EscapeFeedback(text)).ToString();
        return Send(new HttpServerRequest<NoData>(
            this,
            nameof(SendFeedback),
            Settings.FeedbackServer + "/api/w1/web/feedback/send",
            [new("hash", CryptographicService.GetFeedbackHashString(message)), new("jsonData", message)],
            InEnvelope(Nothing),
            // The thread that reads answers in their turn comes with the first login, and who can't get in has the most to tell.
            readsAtOnce: true));
    }

    public IServerRequest<DataArray<IAssetBundleInfo>> LoadAssetsManifest()
    {
        // On Windows this gives the server's address followed by "/v1/windows/assets.json".
        var url = GetServerUrl(ServerId.GameResources) + ServerApiHelper.GetResourcePath("assets.json");
        // No form makes this a GET. It is read at once, so it does not depend on the background
        // reader.
        return Send(new HttpServerRequest<DataArray<IAssetBundleInfo>>(this, "GetAssetsManifest", url, null, ReadManifest, readsAtOnce: true));
    }

    public IServerRequest<ResourceBundle> LoadAssetBundle(IAssetBundleInfo bundleInfo)
    {
        var url = ServerApiHelper.GetAssetBundlePath(GetServerUrl(ServerId.GameResources), bundleInfo.Name);
        var request = Send(new BundleRequest(this, "GetBundle", url, bundleInfo));
        // Affects the log alone: the request has been sent either way, with the hash and checksum
        // that the bundle must have.
        if (Stage.Web.HasBundle(bundleInfo.Hash)) Console.Log("Asset bundle is in cache. Url='{0}', Hash='{1}'", url, bundleInfo.Hash);
        return request;
    }

    /// <summary>The feedback server wants the text as it would stand in an address.</summary>
    private static string EscapeFeedback(string text)
    {
        var result = new StringBuilder(text.Length);
        // Goes by UTF-8 bytes, not characters, so one letter can become several escapes: "a b&é"
        // turns into "a+b%26%c3%a9".
        foreach (var each in Encoding.UTF8.GetBytes(text))
        {
            // A space becomes a plus, so a real plus has to be escaped, as %2b; likewise a percent
            // sign becomes %25.
            if (each == ' ') result.Append('+');
            else if (each is < 32 or > 126 || "@&;:<>=?\"'/\\!#%+$,{}|^[]`".Contains((char)each)) result.Append(CultureInfo.InvariantCulture, $"%{each:x2}");
            else result.Append((char)each);
        }
        return result.ToString();
    }

    /// <summary>The one answer without an envelope.</summary>
    private ServerDataContext ReadManifest(ReadOnlySpan<byte> answer, ref DataArray<IAssetBundleInfo> result)
    {
        // A manifest that parses to null gives an empty list, so Objects is not null after a
        // successful load.
        result = new DataArray<IAssetBundleInfo> { Objects = WorldFormats.AssetsManifest.Parse(answer) ?? [] };
        // Read takes an answer for a success only with IsSuccess set and an empty Error. Without
        // an envelope there is no server time, so the local clock gives it, in seconds.
        return new ServerDataContext { Error = "", IsSuccess = true, Timestamp = Stage.Clock.GetUtcNow().ToUnixTimeSeconds() };
    }
}
