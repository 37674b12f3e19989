/*
 * Holds the game's one connection to the social network and turns its callbacks into routines and
 * operations that callers can wait for. Login and Logout share _loginInProcess; e-mail and sharing
 * run as operations of their own that reach back to Network, Email and RaiseActivation. Activity
 * is announced in pairs, true before the network is used and false when it has answered.
 */
using System.Collections;
using Brindlemor.Engine.Platform;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.App.Phone;

/// <summary>Binds the player's account to that in a social network, and lets him tell his friends there.</summary>
public sealed class FacebookController : TavroServiceManager
{
    private static readonly string[] FbPermissions = ["email"];

    private bool _loginInProcess;

    /// <summary>True when the game begins to speak with the network, false when it has ended.</summary>
    public event Action<bool>? FacebookActivation;

    public override string Name => "FacebookController";

    public bool IsLogined => Network.IsLoggedIn;

    /// <summary>Empty until <see cref="GetUserEmail"/> has succeeded.</summary>
    public string Email { get; internal set; } = "";

    public bool IsEmailAvailable => Email != "";

    public SocialToken? CurrentAccessToken
    {
        get
        {
            // Elsewhere than on a supported device this warns and gives null, so callers must
            // allow for no token.
            if (Network.IsSupported) return Network.AccessToken;
            Stage.Log.Warn("AccessToken available only on iOs and Android");
            return null;
        }
    }

    internal SocialNetwork Network { get; } = new(TavroUtility.RunOnMainThread);

    /// <summary>Returns what the caller can wait for; none while another login or logout is under way.</summary>
    public Routine? Login() => _loginInProcess ? null : StartRoutine(LogIn());

    public Routine Logout() => StartRoutine(LogOut());

    public IAsyncOperation<string> GetUserEmail()
    {
        var operation = new FacebookGetUserEmailOperation(this);
        operation.Start(this);
        return operation;
    }

    public IAsyncOperation ShareText(string text)
    {
        var operation = new FacebookSharingOperation(this, RequireDependency<ServerSettings>(), text);
        operation.Start(this);
        return operation;
    }

    internal void RaiseActivation(bool isActive) => Stage.Log.Raise(FacebookActivation, isActive, nameof(FacebookActivation));

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (!Network.IsSupported) return;
        RaiseActivation(true);
        // A network that is already initialized only needs activating, and the activity ends at
        // once. Otherwise it ends when initialization calls back.
        if (Network.IsInitialized)
        {
            Network.ActivateApp();
            RaiseActivation(false);
        }
        else
        {
            Network.Initialize(() => RaiseActivation(false));
        }
    }

    protected override void OnDestroyed() => FacebookActivation = null;

    private IEnumerator LogIn()
    {
        if (Network.IsLoggedIn) yield break;
        // Set before LogIn is called: a callback that came at once would otherwise clear the flag
        // too early, and the loop below would wait for ever.
        _loginInProcess = true;
        RaiseActivation(true);
        // The answer isn't looked at, so the routine ends alike after success, failure or
        // cancelling. Callers learn the outcome from IsLogined.
        Network.LogIn(FbPermissions, _ =>
        {
            _loginInProcess = false;
            RaiseActivation(false);
        });
        while (_loginInProcess) yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
    }

    private IEnumerator LogOut()
    {
        if (!Network.IsLoggedIn) yield break;
        // Makes Login return null until the logout has ended a frame later.
        _loginInProcess = true;
        RaiseActivation(true);
        Network.LogOut();
        yield return null;
        _loginInProcess = false;
        RaiseActivation(false);
    }
}
