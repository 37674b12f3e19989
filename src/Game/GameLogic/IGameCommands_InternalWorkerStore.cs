namespace Brindlemor.Game.GameLogic;

/// <summary>Additional workers for a limited time. Each handle completes when the server has answered, whatever it said.</summary>
public interface IGameCommands_InternalWorkerStore
{
    IAsyncWaitHandle BuyWorkerInternalStoreItem(string itemId);

    /// <summary>Tells that the player has seen a special offer, which is then over.</summary>
    IAsyncWaitHandle DisableSaleForInternalStore(string saleType);
    IAsyncWaitHandle Sync();
}
