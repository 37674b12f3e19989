namespace Brindlemor.GameCommon.Users;

/// <summary>Owners and senders that are no users; the ids of users are above 0.</summary>
public static class UserIds
{
    /// <summary>Owns neutral ground and sends what the system has to say.</summary>
    public const int Nobody = 0;

    public const int Bandits = -1;
}
