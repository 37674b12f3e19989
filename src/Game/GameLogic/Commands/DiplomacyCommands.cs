namespace Brindlemor.Game.GameLogic.Commands;

internal sealed class DiplomacyCommands
{
    /// <summary>An offer that was accepted changes how the player and the other one stand to each other.</summary>
    public static void UpdateRelation(DiplomacyOfferData data, IUserInfoCollection users)
    {
        if (data.Status != OfferStatusId.Accepted) return;
        var other = data.SenderUserId == users.Player.Id ? data.RecipientUserId : data.SenderUserId;
        if (users.GetValue(other) is { } user) user.Relation = data.Type;
    }
}
