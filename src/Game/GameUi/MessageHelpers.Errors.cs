/*
 * Lists the error ids of binding by email and by Facebook, one method for each way. The ids are
 * plain keys that have to match letter for letter what they are compared with, so spellings such
 * as device_dublication have to stay. Each call builds a new array, which its caller may change
 * without touching another's.
 */
namespace Brindlemor.Game.GameUi;

/// <summary>The ids of what can go wrong when an account is bound. The server's answer holds one of them.</summary>
public static partial class MessageHelpers
{
    /// <summary>
    /// Some ids begin others, as bound_by_email_failed does
    /// bound_by_email_failed_email_already_used, so telling them apart takes the whole id.
    /// </summary>
    public static string[] GetLoginEmailErrors() =>
    [
        "login_email.absent_udid_for_credential_token",
        "login_email.absent_udid_for_current_token",
        "login_email.bound_by_email_failed",
        "login_email.bound_by_email_failed_email_already_used",
        "login_email.bound_password_empty",
        "login_email.bound_token_incorrect",
        "login_email.credentials_incorrect",
        "login_email.device_dublication",
        "login_email.device_dublication_another_server",
        "login_email.empty_email_or_password",
        "login_email.invalid_email_format",
        "login_email.invalid_password_format",
        "login_email.switching_current_user_device_failed",
        "login_email.switching_email_user_device_failed",
        "login_email.switching_user_failed",
        "login_email.switching_user_for_token_failed",
        "login_email.token_incorrect",
    ];

    /// <summary>
    /// Not the email list with another prefix: there are no ids for formats here, and some name the
    /// fbid.
    /// </summary>
    public static string[] GetLoginFacebookErrors() =>
    [
        "login_facebook.absent_udid_for_credential_token",
        "login_facebook.absent_udid_for_current_token",
        "login_facebook.bound_auth_problem",
        "login_facebook.bound_by_email_failed_fbid_already_used",
        "login_facebook.bound_by_fbid_failed",
        "login_facebook.bound_token_incorrect",
        "login_facebook.credentials_incorrect",
        "login_facebook.device_dublication",
        "login_facebook.device_dublication_another_server",
        "login_facebook.empty_token_or_fbid",
        "login_facebook.switching_current_user_device_failed",
        "login_facebook.switching_fbid_user_device_failed",
        "login_facebook.switching_user_for_token_failed",
        "login_facebook.token_incorrect",
    ];
}
