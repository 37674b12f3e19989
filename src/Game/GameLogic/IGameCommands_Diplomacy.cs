namespace Brindlemor.Game.GameLogic;

/// <summary>
/// War, peace and alliances. Declaring war and leaving an alliance need nobody's consent. The handles complete with the request,
/// whatever became of it.
/// </summary>
public interface IGameCommands_Diplomacy
{
    IAsyncWaitHandle DeclareWar(IUserInfo userInfo);
    IAsyncWaitHandle OfferPeace(IUserInfo userInfo);
    IAsyncWaitHandle OfferAlliance(IUserInfo userInfo);
    IAsyncWaitHandle DissolveAlliance(IUserInfo userInfo);
    void ConfirmDiplomacyOffer(IDiplomacyOffer offer);
    void RejectDiplomacyOffer(IDiplomacyOffer offer);
    IAsyncWaitHandle CancelDiplomacyOffer(IDiplomacyOffer offer);
    void DeleteOffer(IDiplomacyOffer offer);
    void DeleteOffers(int[] offerIds);
}
