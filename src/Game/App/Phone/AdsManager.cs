/*
 * Runs a rewarded film from order to reward. Show refuses at once or starts OrderAndShow, which
 * gets an order id from the server and plays the film; a finished film leads to Claim, which has
 * the server validate the reward. Once a film is under way its outcomes meet in End, which frees
 * the manager and raises Success or Fail.
 */
using System.Collections;
using Brindlemor.Engine.Platform;

namespace Brindlemor.Game.App.Phone;

/// <summary>Shows films that are watched for a reward.</summary>
public interface IAdsManager
{
    /// <summary>The film was watched and the reward granted.</summary>
    event Action? Success;

    /// <summary>There is no reward, and this is why.</summary>
    event Action<string>? Fail;

    bool IsReady { get; }

    /// <summary>Ends in exactly one of the two events.</summary>
    void Show(string productId);
}

public sealed class AdsManager : TavroServiceManager, IAdsManager
{
    private const string RewardedVideo = "rewardedVideo";

    private IServerApi _serverApi = null!;
    private ICryptographicService _cryptoService = null!;
    private StoreId _storeId;
    /// <summary>
    /// Set when OrderAndShow begins and cleared in End, so it spans order, film and claim. A path
    /// that skipped End would block later films.
    /// </summary>
    private bool _isBusy;

    public event Action? Success;
    public event Action<string>? Fail;

    public override string Name => "AdsManager";

    public bool IsReady => Adverts.IsReady(RewardedVideo);

    internal RewardedAdverts Adverts { get; } = new(TavroUtility.RunOnMainThread);

    public void Show(string productId)
    {
        // The order decides which reason the player reads: a film under way is named before the
        // question whether another is loaded.
        if (!Adverts.IsSupported) RaiseFail("advertising.not_supported".Localized());
        else if (_isBusy) RaiseFail("advertising.another_in_progress".Localized());
        else if (!IsReady) RaiseFail("advertising.not_available".Localized());
        else StartRoutine(OrderAndShow(productId));
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        var settings = RequireDependency<ServerSettings>();
        // The store of phones that are none of Apple's serves every other computer too.
        _storeId = StoreId.GooglePlay;
        // The adverts are set up once; if they already are, the game id isn't handed over again.
        if (!Adverts.IsInitialized) Adverts.Initialize(settings.AdvertGameId);
        _serverApi = RequireDependency<IServerApi>();
        _cryptoService = RequireDependency<ICryptographicService>();
    }

    private IEnumerator OrderAndShow(string productId)
    {
        _isBusy = true;
        var order = _serverApi.GetStoreOrderId(_storeId, productId);
        yield return order;
        if (!order.IsCompletedSuccessfully)
        {
            End("advertising.not_available".Localized());
            yield break;
        }

        // Held while the film covers the game and released first thing in the callback, whatever
        // the result, so a failed film can't leave it locked.
        AppRoot.LockReloadOnPause(true);
        Adverts.Show(RewardedVideo, result =>
        {
            AppRoot.LockReloadOnPause(false);
            if (result == AdvertResult.Finished) StartRoutine(Claim(productId, order.Result.Result));
            else End("advertising.fail".Localized());
        });
    }

    private IEnumerator Claim(string productId, string transactionId)
    {
        // The player of the current game goes first, then the global one; with neither, the id is
        // 0. It enters the hash that serves as the receipt.
        var userId = (GameInfo.Instance?.Player ?? GameInfo.GlobalPlayer)?.Id ?? 0;
        var claim = new ValidatePurchaseAsyncOperation(new()
        {
            ProductId = productId,
            TransactionId = transactionId,
            Receipt = _cryptoService.GetAdsHash(transactionId, productId, userId, _storeId),
            StoreId = _storeId,
            ServerApi = _serverApi,
            DefaultErrorMessage = "advertising.not_available".Localized(),
            IsInitialized = true,
        });
        claim.Start(this);
        yield return claim;
        if (!claim.IsCompletedSuccessfully) End(claim.StatusText);
        else if (claim.Result?.Result != StoreErrorId.None) End("advertising.fail".Localized());
        else End(null);
    }

    // Whoever hears of the end may show the next film at once.
    private void End(string? failure)
    {
        _isBusy = false;
        if (failure != null)
        {
            RaiseFail(failure);
            return;
        }
        Console.Log(this, "Advertising successfully viewed");
        Stage.Log.Raise(Success, nameof(Success));
    }

    private void RaiseFail(string text)
    {
        Console.Log(this, "Advertising failed: {0}", text);
        Stage.Log.Raise(Fail, text, nameof(Fail));
    }
}
