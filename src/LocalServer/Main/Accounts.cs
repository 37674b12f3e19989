using Brindlemor.LocalServer.World;

namespace Brindlemor.LocalServer.Main;

/// <summary>Binds the player's account to addresses. The refusals are keys of the game's texts.</summary>
internal sealed class Accounts(MainServer main)
{
    private Credentials[] All => main.Player.Credentials ?? [];

    public UserInfoData BindEmail(string email, string password)
    {
        email = email.Trim();
        if (email.Length == 0 || password.Length == 0) throw new Refusal("login_email.empty_email_or_password");
        if (email.IndexOf('@') is var at && (at < 1 || at == email.Length - 1 || email.Contains(' '))) throw new Refusal("login_email.invalid_email_format");
        if (password.Length < Credentials.ShortestPassword) throw new Refusal("login_email.invalid_password_format");

        var known = Array.Find(All, other => other.Email.Equals(email, StringComparison.OrdinalIgnoreCase));
        if (known?.Accepts(password) == false) throw new Refusal("login_email.bound_by_email_failed_email_already_used");
        main.Player.Credentials = [.. All.Where(other => other != known), known ?? Credentials.Create(email, password)];
        return Change(account => account.Email = email);
    }

    public UserInfoData BindFacebook(string id) =>
        id.Length > 0 ? Change(account => account.FacebookId = id) : throw new Refusal("login_facebook.empty_token_or_fbid");

    /// <summary>Changes the account, also where the world knows it.</summary>
    private UserInfoData Change(Action<UserInfoData> change)
    {
        var user = main.Current?.World.Player;
        if (user != null) main.Player.Learn(user);
        change(main.Player.Account);
        // The game takes over only what is newer than what it knows.
        main.Player.Account.Version++;
        if (user != null) main.Player.Introduce(user);
        return user ?? main.Player.Account;
    }
}
