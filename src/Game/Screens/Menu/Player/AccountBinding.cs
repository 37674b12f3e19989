namespace Brindlemor.Game.Screens.Menu;

/// <summary>What becomes of an account that was bound to an address, or to a social network.</summary>
internal static class AccountBinding
{
    private const string AnotherServer = "device_dublication_another_server";

    /// <summary>
    /// Takes over what the server now knows of the player. False when that is another one: the address was bound to an account already,
    /// and it is the one that this device plays with from now on.
    /// </summary>
    public static bool TryKeep(IServerRequest<UserInfoData> answer, int playerId)
    {
        var user = answer.Result;
        if (user.Id != playerId) return false;
        if (GameInfo.Instance is { } world)
        {
            user.Relation = UserRelationTypeId.Player;
            world.Users.AddOrUpdate(user, answer.Timestamp);
        }
        else
        {
            GameInfo.GlobalPlayer?.Sync(user, answer.Timestamp);
        }
        return true;
    }

    /// <summary>Shows how a binding has ended. Another account begins with a new login.</summary>
    /// <param name="screen">Where the player has asked for it.</param>
    /// <param name="reasons">The ids of what can go wrong.</param>
    /// <returns>Whether the player is still the same.</returns>
    public static bool Finish(TavroScenelet screen, IServerRequest<UserInfoData> answer, int playerId, IReadOnlyList<string> reasons)
    {
        var tools = TavroAppRoot.AppTools!;
        if (!answer.IsCompletedSuccessfully)
        {
            tools.MessageBox(Explain(answer.StatusText, reasons), "login_email.login_fail_header", PopupMessageTypeId.Error);
            return false;
        }
        screen.ResolveDependency<INotificationService>()?.Tell("login_email.login_success");
        if (TryKeep(answer, playerId)) return true;
        tools.StateManager.PopAll();
        tools.StateManager.PushState<MainMenuState>();
        return false;
    }

    /// <summary>Some ids are the beginning of others: the longest that the server names is meant.</summary>
    internal static string Explain(string answer, IReadOnlyList<string> reasons)
    {
        var reason = reasons.Where(reason => answer.Contains(reason, StringComparison.Ordinal)).MaxBy(reason => reason.Length);
        if (reason == null) return "errors.sapi_common_failure".Localized();
        var text = reason.Localized();
        // The name of the server follows after a comma.
        return reason.EndsWith(AnotherServer, StringComparison.Ordinal) ? text.Fill(answer.Split(',').ElementAtOrDefault(1) ?? "") : text;
    }
}
