/*
 * Runs the store popup: it picks the tab to open with, connects the scene's StoreBehaviour to the
 * game, and sends purchases of builders. OnPush must come before OnLevelLoaded, which passes the
 * chosen tab on, and clicks need the behaviour that is found there.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Social;

/// <summary>Hires builders, and says where crystals come from.</summary>
public sealed class StoreState : QuiltarState
{
    private IGameCommands? _gameCommands;
    private StoreBehaviour? _stateBehaviour;
    private StoreType _currentStoreType;

    public enum StoreType
    {
        /// <summary>
        /// The numbers are passed on as menu indices, so they must follow the order of Menus in
        /// StoreScene.
        /// </summary>
        Crystals = 0,
        InternalServerStore = 1,
    }

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    private Errand Errand => field ??= new Errand(Heard);

    /// <summary>Whoever has too few crystals is shown how to earn them.</summary>
    public void OnInternalStorePurchaseClicked(IInternalWorkerStoreItem item)
    {
        var game = GameInfo.Instance!;
        if (game.InternalWorkerStore.ContainsPurchasedWorker()) return;
        // An item without a rule costs 0. With a price of 250, a player with 249 is sent to the
        // crystals tab and one with 250 buys.
        var price = game.Rules.GetInternalWorkerStoreItem(item.Id)?.Price.Boosters ?? 0;
        if (game.RealmStats.Resources.Boosters < price) _stateBehaviour!.OnClickChangeMenu((int)StoreType.Crystals);
        else StartRoutine(InternalStorePurchase(item.Id));
    }

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _gameCommands = RequireDependency<IGameCommands>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        if (!args.OfType<SceneObject>().Any() || !args.OfType<Canvas>().Any())
            throw new ArgumentException("Transform and Canvas are expected as state arguments");
        // The last tab given wins; with none, the default value 0 opens Crystals.
        _currentStoreType = args.OfType<StoreType>().LastOrDefault();
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _stateBehaviour = ContentManager.GetComponent<StoreBehaviour>()!;
        _stateBehaviour.Initialize(GameInfo.Instance!, _currentStoreType);
    }

    private IEnumerator InternalStorePurchase(string itemId)
    {
        yield return Errand.Run(() => _gameCommands!.InternalWorkerStore!.BuyWorkerInternalStoreItem(itemId));
    }
}
