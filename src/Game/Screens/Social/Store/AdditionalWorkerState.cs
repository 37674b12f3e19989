/*
 * Opens as a popup, asks the rules for the worker to offer and closes again if there is none. A
 * click leads to the store if crystals are short, and otherwise to a purchase, one at a time. The
 * popup closes after a purchase that the game's data confirm, and OnPop ends the sale whether or
 * not anything was bought.
 */
using System.Collections;

namespace Brindlemor.Game.Screens.Social;

/// <summary>Offers one more builder to a player who begins anew, for a price that is never seen again.</summary>
public class AdditionalWorkerState : QuiltarState
{
    private IGameCommands? _gameCommands;
    private IGameAppTools? _gameAppTools;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    private Errand Errand => field ??= new Errand(Heard);

    public void OnSpecialWorkerPurchaseClicked(InternalStoreWorkerInfo worker)
    {
        // The sale price counts here, as it is the one that the popup shows on its button.
        if (GameInfo.Instance!.RealmStats.Resources.Boosters < worker.SalePrice.Boosters) _gameAppTools?.OpenStore();
        else if (!Errand.IsUnderWay) StartRoutine(InternalStorePurchase(worker.Id));
    }

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _gameCommands = RequireDependency<IGameCommands>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _gameAppTools = args.OfType<IGameAppTools>().LastOrDefault();
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        if (GameInfo.Instance!.Rules.GetInternalWorkerStoreItemWithMaxActiveTime() is { } worker)
            ContentManager.GetComponent<AdditionalWorkerBehavior>()!.Initialize(worker);
        else Exit();
    }

    protected override void OnPop()
    {
        _gameCommands?.InternalWorkerStore?.DisableSaleForInternalStore("Worker");
        base.OnPop();
    }

    /// <summary>The offer stays when the servers have refused.</summary>
    private IEnumerator InternalStorePurchase(string itemId)
    {
        yield return Errand.Run(() => _gameCommands!.InternalWorkerStore!.BuyWorkerInternalStoreItem(itemId));
        // Asks who is hired now instead of looking at the reply; another id, or none, keeps the
        // popup open.
        if (GameInfo.Instance?.InternalWorkerStore.GetPurchasedWorkerId() == itemId) Exit();
    }
}
