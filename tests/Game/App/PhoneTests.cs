/*
 * Runs the advertising, social network and push services against a staged phone and the test
 * server. Services registers what these managers need and returns the object they are created on,
 * so it comes before any of them. A test then sets Staged to what the phone shall do, calls the
 * service and runs frames with Until. Events are gathered in _heard, where their number and order
 * can be compared.
 */
using Brindlemor.Engine.Platform;
using Brindlemor.Game.App.Phone;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Game.ServerApi;
using Brindlemor.Tests.Game.ServerApi;
using Xunit;

namespace Brindlemor.Tests.Game.App;

/// <summary>Services that only a phone really has, with phones that do as they are told.</summary>
public sealed class PhoneTests : ServerApiFixture
{
    private readonly List<string> _heard = [];

    private TavroIocContainer Scope => (TavroIocContainer)TavroAppRoot.RootDependencyResolver!;

    /// <summary>
    /// Success needs both a film seen to its end and a server that accepts the claim. Null stands
    /// for a phone without adverts, and a claim already used counts as a failure.
    /// </summary>
    [Theory]
    [InlineData(null, "None", "advertising.not_supported")]
    [InlineData(AdvertResult.Skipped, "None", "advertising.fail")]
    [InlineData(AdvertResult.Finished, "DuplicateTransaction", "advertising.fail")]
    [InlineData(AdvertResult.Finished, "None", "Success")]
    public void A_film_that_was_watched_ends_in_exactly_one_event(AdvertResult? result, string claim, string expected)
    {
        var adverts = Adverts(result);
        // One answer serves both requests: a path with "rder", which fits Order and order, gets
        // the order o1, any other the result of the claim.
        Server.Answer = path => $$"""{"success":true,"data":{"result":"{{(path.Contains("rder") ? "o1" : claim)}}"} }""";
        adverts.Show("crystals");
        Until(() => _heard.Count > 0, "the film ends");
        Assert.Equal([expected], _heard);
    }

    [Fact]
    public void Only_one_film_runs_at_a_time_and_a_refused_order_shows_none()
    {
        var adverts = Adverts(AdvertResult.Finished);
        Server.Answer = _ => """{"success":false}""";
        adverts.Show("crystals");
        // The first call still waits for its order, so the second is turned away at once and is
        // heard first. The refused order follows.
        adverts.Show("crystals");
        Until(() => _heard.Count == 2, "both are answered");
        Assert.Equal(["advertising.another_in_progress", "advertising.not_available"], _heard);
    }

    [Fact]
    public void Whatever_the_network_answers_nobody_waits_for_ever()
    {
        var network = Services().CreateServiceManager<FacebookController>();
        network.FacebookActivation += isActive => _heard.Add(isActive ? "+" : "-");
        Assert.Equal("Facebook isn't supported", Shared());
        Assert.Null(network.CurrentAccessToken);
        var login = network.Login()!;
        // While a login runs, a second call returns null, so only the first gives something to
        // wait for.
        Assert.Null(network.Login());
        Until(() => login.IsDone, "the login ends");
        Assert.False(network.IsLogined);

        // Only the post to the feed is cancelled and other questions succeed. Sharing while logged
        // out therefore logs in first, which is why the player is logged in although the sharing
        // failed.
        network.Network.Staged = path => path == "/feed?" ? new SocialAnswer { IsCancelled = true } : new SocialAnswer();
        Assert.Equal("Cancel bay user", Shared());
        Assert.True(network.IsLogined);
        // The answer still staged has no entry for an email, and that must give an error text, not
        // an endless wait.
        Assert.NotEqual("", Email());
        network.Network.Staged = _ => new SocialAnswer { Entries = new Dictionary<string, string> { ["email"] = "a@b.c" } };
        // The values are worked out from left to right, so Email() has fetched the address before
        // network.Email is read.
        Assert.Equal(("", "a@b.c", ""), (Email(), network.Email, Shared()));
        var logout = network.Logout();
        Until(() => logout.IsDone, "the logout ends");
        // Each "+" must be followed by its "-" before the next begins. An odd count fails too, as
        // the halved number rounds down and the expected text comes out shorter.
        Assert.Equal(string.Concat(Enumerable.Repeat("+-", _heard.Count / 2)), string.Concat(_heard));

        string Shared()
        {
            var sharing = network.ShareText("Look!");
            Until(() => sharing.IsCompleted, "the sharing ends");
            Stage.Frame(0);
            return sharing.StatusText;
        }

        string Email()
        {
            var asking = network.GetUserEmail();
            Until(() => asking.IsCompleted, "the question is answered");
            return asking.StatusText;
        }
    }

    [Fact]
    public void The_server_learns_where_to_reach_a_phone_and_the_log_does_not()
    {
        var service = Services().CreateServiceManager<PushNotificationServiceManager>();
        service.RegistrationForPushNotification();
        service.Notifications.Staged = "";
        // Neither a phone with nothing staged nor one with an empty token may lead to a question
        // to the server.
        service.RegistrationForPushNotification();
        Until(() => Log.Any(line => line.Contains("remote notifications")), "the refusal is logged");
        Assert.Empty(Server.Questions);

        service.Notifications.Staged = "token-of-this-phone";
        service.RegistrationForPushNotification();
        Until(() => !Server.Questions.IsEmpty, "the token is sent");
        Assert.Contains("token-of-this-phone", Server.Questions.Single().Fields["jsonData"]);
        // The token lets others reach this phone, so it belongs in the request but not in a log
        // line.
        Assert.DoesNotContain(Log, line => line.Contains("token-of-this-phone"));
    }

    private AdsManager Adverts(AdvertResult? result)
    {
        LogIn();
        var adverts = Services().CreateServiceManager<AdsManager>();
        adverts.Adverts.Staged = result;
        // Success and failures go into the same list, so a film that ended in both would be seen.
        adverts.Success += () => _heard.Add("Success");
        adverts.Fail += _heard.Add;
        return adverts;
    }

    private Brindlemor.Engine.Scenes.SceneObject Services()
    {
        var settings = ServerSettings.Load();
        Scope.Register(settings);
        Scope.Register<IServerApi>(Api);
        Scope.Register<ICryptographicService>(new CryptographicService(settings.ToolsSecretKey));
        return Api.Host.Parent!;
    }
}
