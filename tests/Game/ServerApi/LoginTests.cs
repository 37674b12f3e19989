/*
 * Checks how the client logs in to the main server and to a world: what it sends, which parts of
 * the answer it keeps, and which answers it refuses. The tests read the requests from the scripted
 * server's queue and the stored session from the Stage's preferences. LogIn leaves the session
 * token t1 behind, which later requests are expected to carry. The last tests call the version
 * check and the signature functions directly, without a request.
 */
using System.Globalization;
using Brindlemor.Game.ServerApi;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.ServerApi;

public sealed class LoginTests : ServerApiFixture
{
    [Fact]
    public void A_login_names_the_game_and_leads_to_the_world()
    {
        Assert.Equal("Development", Stage.Preferences.GetString("ServerApi.ServerId"));
        var time = Stage.Clock.GetLocalNow().ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
        LogIn();
        Assert.True(Server.Questions.TryDequeue(out var question));
        var token = ServerSettings.Load().InitialSessionToken;
        Assert.Equal(($"/api/v{ServerApiHelper.VersionCode}/main/main/login", token), (question.Path, question.Fields["token"]));
        // Only the start and the end of the data are compared, so the device information between
        // them may differ from one computer to another.
        Assert.StartsWith(
            $$"""{"apiAccessToken":"{{token}}","deviceId":"{{DeviceId}}","deviceType":"windowsDesktop","deviceInfo":""", question.Fields["jsonData"]);
        Assert.EndsWith($$""","localTime":"{{time}}","buildCode":{{ServerApiHelper.BuildCode}}}""", question.Fields["jsonData"]);
        Assert.Equal(("Production", "t1"), (Stage.Preferences.GetString("ServerApi.ServerId"), Stage.Preferences.GetString("ServerApi.SessionId")));
        Assert.Equal(Server.Address, Api.GetServerUrl(ServerId.GameResources));
        Assert.Equal("", Api.GetServerUrl((ServerId)9));

        // The address ends in a slash here, and the path must still come out with a single one.
        Ended(Api.LoginWorld(DeviceId, Server.Address + "/", default, null));
        Assert.True(Server.Questions.TryDequeue(out question));
        Assert.Equal(("/game/world/login", "t1"), (question.Path, question.Fields["token"]));
        // A default resource array is sent as an empty object, and null heroes as an empty list.
        Assert.Equal($$"""{"deviceId":"{{DeviceId}}","resources":{},"heroes":[]}""", question.Fields["jsonData"]);
    }

    [Fact]
    public async Task The_session_goes_on_after_a_restart_but_no_other_server_hears_of_it()
    {
        LogIn();
        Server.Questions.Clear();
        // Start destroys the running root and builds a new client on the same Stage, so the
        // preferences outlive the restart. At the same address the stored t1 is sent again.
        Ended(Start(ServerSettings.Load().At(Server.Address)).Login(ServerId.Production));
        Assert.Equal("t1", Server.Questions.Single().Fields["token"]);

        await using var other = new ScriptedServer();
        await other.Start();
        // The other server has another port and so another address, which is enough to make the
        // client fall back to the initial token.
        Ended(Start(ServerSettings.Load().At(other.Address)).Login(ServerId.Production));
        Assert.Equal(ServerSettings.Load().InitialSessionToken, other.Questions.Single().Fields["token"]);
    }

    [Fact]
    public void What_a_world_leaves_out_of_its_answer_stays_as_it_was()
    {
        LogIn();
        // This answer has neither a token nor a resourcesUrl. The sync below must still send t1,
        // and the address of the resources must remain the one from the first login.
        Server.Answer = _ => """{"success":true,"data":{"user":{"id":7,"realmInfo":{"userId":7}}}}""";
        Assert.True(Ended(Api.LoginWorld(DeviceId, Server.Address, new ResourceArray([]), null)).IsCompletedSuccessfully);
        Assert.True(Ended(Api.Sync()).IsCompletedSuccessfully);
        Assert.Equal(("/game/realm/sync", "t1"), (Server.Questions.Last().Path, Server.Questions.Last().Fields["token"]));
        Assert.Equal(Server.Address, Api.GetServerUrl(ServerId.GameResources));
    }

    /// <summary>
    /// The rows stand for an answer without data, a user without realmInfo, a demand for a newer
    /// client, and a plain refusal. The middle two bring a token t2, which must not be stored
    /// because the login fails as a whole.
    /// </summary>
    [Theory]
    [InlineData("""{"success":true}""", "tells nothing of the player")]
    [InlineData("""{"success":true,"data":{"token":"t2","user":{"id":7}}}""", "tells nothing of the player")]
    [InlineData("""{"success":true,"data":{"token":"t2","clientVersion":{"major":1,"buildNumber":1}}}""", "error.client_outdate")]
    [InlineData("""{"success":false,"message":"maintenance"}""", "maintenance")]
    public void A_login_that_leads_nowhere_fails(string answer, string reason)
    {
        Server.Answer = _ => answer;
        var login = Ended(Api.Login());
        Assert.StartsWith("LoginMain response error: ", login.StatusText);
        Assert.Contains(reason, login.StatusText);
        Assert.NotEqual("t2", Stage.Preferences.GetString("ServerApi.SessionId"));
    }

    [Fact]
    public void From_an_encrypted_server_no_address_leads_to_an_open_one()
    {
        var api = Start(ServerSettings.Load().At("https://main.invalid"));
        api.LogEnabled = true;
        // Nobody waits for these requests, since the logged URL is all that counts. The named host
        // is raised to https, while the loopback address keeps http.
        foreach (var address in new[] { "http://world.invalid/", "http://127.0.0.1:1" }) api.LoginWorld(DeviceId, address, default, null);
        Assert.Equal(
            ["https://world.invalid/game/world/login", "http://127.0.0.1:1/game/world/login"],
            Log.Where(l => l.Contains("LoginWorld request")).Select(l => l.Split('\'')[1]));

        // The loopback address lets this call reach the scripted server although the client was
        // set up for https. The map's address inside the answer must be raised as well. The text
        // ends in a comma because Login puts it before further fields.
        Server.Answer = _ => Server.Login(""" "worldMap":{"url":"http://world.invalid/map/"}, """);
        Assert.Equal("https://world.invalid/map/", Ended(api.LoginWorld(DeviceId, Server.Address, default, null)).Result.WorldMap!.Url);
    }

    /// <summary>
    /// The numbers are compared from major to build: 0.99.999 passes although its minor and build
    /// are high, while 1.0.1 fails by a single build. The largest integers must not overflow into a
    /// pass.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, true)]
    [InlineData(0, 99, 999, true)]
    [InlineData(1, 0, 1, false)]
    [InlineData(int.MaxValue, int.MaxValue, int.MaxValue, false)]
    public void A_game_as_new_as_the_server_asks_is_let_in(int major, int minor, int build, bool isCorrect) =>
        Assert.Equal(isCorrect, ServerApiHelper.IsVersionCorrect(new VersionInfo(major, minor, build)));

    [Fact]
    public void Signatures_are_those_that_the_servers_compute()
    {
        var service = new CryptographicService("key");
        Assert.Equal("a9993e364706816aba3e25717850c26c9cd0d89d", service.EncryptStringToSHA1("abc"));
        // A letter outside ASCII is hashed as a question mark, so both texts give the same
        // signature.
        Assert.Equal(service.EncryptStringToSHA1("a?c"), service.EncryptStringToSHA1("aйc"));
        Assert.Equal(service.EncryptStringToSHA1("{}|key|" + service.EncryptStringToSHA1("{}")), service.GetFeedbackHashString("{}"));
        // The signature covers the ad, the amount, the store, the token and the key, and the token
        // is put before it again in the Base64 text. Any change in order or separator changes the
        // result.
        Assert.Equal(
            service.EncryptStringToBase64("t|" + service.EncryptStringToSHA1("{ad|-5|GooglePlay|t|key}")),
            service.GetAdsHash("t", "ad", -5, StoreId.GooglePlay));
    }
}
