namespace Brindlemor.Game.GameLogic;

/// <summary>War, peace and alliances. Declaring war and leaving an alliance need nobody's consent.</summary>
public interface IGameCommands_Diplomacy
{
    void DeclareWar(IUserInfo userInfo);
    void OfferPeace(IUserInfo userInfo);
    void OfferAlliance(IUserInfo userInfo);
    void DissolveAlliance(IUserInfo userInfo);
    void ConfirmDiplomacyOffer(IDiplomacyOffer offer);
    void RejectDiplomacyOffer(IDiplomacyOffer offer);
    void CancelDiplomacyOffer(IDiplomacyOffer offer);
    void DeleteOffer(IDiplomacyOffer offer);
    void DeleteOffers(int[] offerIds);
}
