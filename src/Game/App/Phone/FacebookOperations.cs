/*
 * Two operations that wrap the social network's callbacks so that callers can wait for them. Each
 * sends its request from Execute and then idles frame by frame until a callback has called Success
 * or Fail. A callback branch that did neither would leave the routine waiting for ever. Both use
 * the controller's Network, and the first also leaves the address in its Email.
 */
using System.Collections;
using Brindlemor.Engine.Platform;

namespace Brindlemor.Game.App.Phone;

/// <summary>Asks the network for the player's e-mail address.</summary>
internal sealed class FacebookGetUserEmailOperation(FacebookController owner) : TavroAsyncOperation("FacebookGetUserEmail"), IAsyncOperation<string>
{
    public string? Result { get; private set; }

    protected override IEnumerator Execute()
    {
        if (!owner.Network.IsSupported)
        {
            Fail("Facebook isn't supported");
            yield break;
        }
        if (!owner.IsLogined)
        {
            Fail("Facebook user isn't logged in");
            yield break;
        }

        owner.Network.Ask("/me?fields=email", new Dictionary<string, string>(), answer =>
        {
            if (answer.Error != "") Fail(answer.Error);
            else if (!answer.Entries.TryGetValue("email", out var email)) Fail("Facebook tells no e-mail address");
            else
            {
                // Stored before Success, so that whoever sees the operation completed finds the
                // address in both places.
                owner.Email = Result = email;
                Success();
            }
        });
        while (!IsCompleted) yield return null;
    }
}

/// <summary>Posts a text where the player's friends read it.</summary>
internal sealed class FacebookSharingOperation(FacebookController owner, ServerSettings settings, string text) : TavroAsyncOperation("FacebookSharing")
{
    private const string PublishPermissions = "publish_actions";

    protected override IEnumerator Execute()
    {
        owner.RaiseActivation(true);
        var network = owner.Network;
        if (!network.IsSupported) Fail("Facebook isn't supported");
        else if (network.AccessToken?.Permissions.Contains(PublishPermissions) == true) Post();
        else network.LogIn([PublishPermissions], answer =>
        {
            if (!HasFailed(answer)) Post();
        });
        while (!IsCompleted) yield return null;
        // Reached on each path, the unsupported one too, because Fail completes the operation and
        // ends the loop. This closes the activity opened above.
        owner.RaiseActivation(false);
    }

    private void Post() => owner.Network.Ask(
        "/feed?",
        new Dictionary<string, string>
        {
            ["link"] = settings.SharedLink,
            ["picture"] = settings.SharedPicture,
            ["caption"] = "Brindlemor",
            ["description"] = text,
        },
        answer =>
        {
            if (!HasFailed(answer)) Success();
        });

    private bool HasFailed(SocialAnswer answer)
    {
        if (answer.IsCancelled) Fail("Cancel bay user");
        else if (answer.Error != "") Fail(answer.Error);
        // Relies on Fail completing the operation: true means that one of the branches above has
        // just failed it, false that the caller may go on.
        return IsCompleted;
    }
}
