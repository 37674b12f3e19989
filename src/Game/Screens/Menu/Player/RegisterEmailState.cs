/*
 * Sends an e-mail address and a password to the server for one player and closes the popup once
 * the answer is accepted. OnPush has to store the player's id first, since AccountBinding.Finish
 * needs it after the request.
 */
using System.Collections;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>Binds the account to an address, so that it can be played from anywhere.</summary>
public sealed class RegisterEmailState : QuiltarState
{
    private readonly GameInfo? _gameInfo = GameInfo.Instance;
    private int _playerId;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    public void Register(string email, string password) => StartRoutine(RegisterInternal(email, password));

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        // Exactly one argument, an int, is accepted; an empty list or a second argument throws.
        _playerId = args is [int id] ? id : throw new ArgumentException("Player id is expected as state argument", nameof(args));
    }

    private IServerRequest<UserInfoData> CreateRegisterEmailRequest(string email, string password)
    {
        var server = RequireDependency<IServerApi>();
        // Without a GameInfo when this state was created, the request goes through
        // RegisterEmailMain.
        return _gameInfo != null ? server.RegisterEmail(email, password) : server.RegisterEmailMain(email, password);
    }

    private IEnumerator RegisterInternal(string email, string password)
    {
        var request = CreateRegisterEmailRequest(email, password);
        // The wait box is disposed when the routine resumes, before the result is handled. If
        // Finish returns false, the popup stays open for another try.
        using (AppTools!.WaitBox(null)) yield return request;
        if (AccountBinding.Finish(this, request, _playerId, MessageHelpers.GetLoginEmailErrors())) Exit();
    }
}
