/*
 * Buys workers in the internal store and loads what the store holds. Sync creates the store from
 * the answer, whereas a purchase and CatchUp sync the store with theirs.
 */
using System.Globalization;

namespace Brindlemor.Game.GameLogic.Commands;

internal sealed class InternalWorkerStoreCommands : CommandFamily, IGameCommands_InternalWorkerStore
{
    public IAsyncWaitHandle BuyWorkerInternalStoreItem(string itemId)
    {
        // A null id becomes product 0. Text that is no whole number throws here, before anything
        // is sent.
        var productId = int.Parse(itemId ?? "0", CultureInfo.InvariantCulture);
        return Ask(
            () => Server.BuyWorker(productId),
            Model.InternalWorkerStore.Sync,
            once: nameof(BuyWorkerInternalStoreItem));
    }

    public IAsyncWaitHandle DisableSaleForInternalStore(string saleType) => Ask(() => Server.DisableSales(saleType), once: saleType, refusal: Silence);

    public IAsyncWaitHandle Sync() => Ask(Server.GetWorkers, Model.InternalWorkerStore.Create, once: nameof(Sync), refusal: Silence);

    protected override void CatchUp()
    {
        base.CatchUp();
        Ask(Server.GetWorkers, Model.InternalWorkerStore.Sync, refusal: Silence);
    }
}
