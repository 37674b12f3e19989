/*
 * Turns the game's events into colon-separated names and passes them to the stage's analytics,
 * echoing each to the console. Load starts the analytics over two frame ends and then sets
 * _isReady; until that, Tell, Gain and Spend drop what they get. The user is the exception:
 * StartGame keeps the ids, and whichever of StartGame and Load comes second reports them. Pushed
 * screens are heard from the first frame until destruction.
 */
using System.Collections;
using System.Globalization;
using Brindlemor.Engine.Platform;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.App;

/// <summary>Names what players do in the words that the statistics have for it. What happens before they are ready is not told.</summary>
public sealed class GameAnalyticServiceManager : TavroServiceManager, IGameEvents
{
    private const string Market = "market";
    private const string Offers = "offers";
    private const string Trades = "trades";

    private bool _isReady;
    /// <summary>
    /// Zero means that StartGame has not yet brought a user; Load then leaves the telling to
    /// StartGame.
    /// </summary>
    private int _userId;
    private int _testGroupId;

    private Analytics Analytics => Stage.Analytics;

    public void StartGame(int mainUserId, int testGroupId)
    {
        _userId = mainUserId;
        _testGroupId = testGroupId;
        // If the analytics aren't ready, the stored ids wait for the end of Load. Without this
        // check Tell would drop the test group.
        if (_isReady) TellUser();
    }

    /// <summary>
    /// A missing world name still gives a complete event: null or "" becomes "World:Login:none",
    /// since the substitute is lowered too.
    /// </summary>
    public void LoginWorld(string? worldName) => Tell($"World:Login:{Lower(string.IsNullOrEmpty(worldName) ? "None" : worldName)}");

    public void ExitWorld(string worldName) => Tell($"World:Exit:{Lower(worldName)}");

    public void RealmInit() => Tell("Realm:Init");

    public void RealmDestroyed() => Tell("Realm:Destroed");

    public void RealmResetClicked() => Tell("Realm:Reset");

    public void CaptureTileClicked(TileTypeId type) => Tell($"Tile:{Lower(type)}:Capture");

    public void BuildingCreatedClicked(TileBuildingId building) => Tell($"Buildings:{Lower(building)}:Create");

    public void BuildingDestroyClicked(TileBuildingId building) => Tell($"Buildings:{Lower(building)}:Destroy");

    public void RoadCreatedClicked() => Tell("Road:Create");

    public void RoadDestroyClicked() => Tell("Road:Destroy");

    public void CreateBattleClicked() => Tell("Battle:Create");

    public void StopBattleClicked() => Tell("Battle:Stop");

    public void UnitUpgradeClicked(UnitTypeId unit) => Tell($"Unit:Upgrade:{Lower(unit)}");

    public void RealmUpgradeClicked(RealmUpgradeId upgradeId) => Tell($"Realm:Upgrade:{Lower(upgradeId)}");

    public void MarketOfferBuyComplete(ResourceTypeId currency, int value) => Gain(Offers, currency, value);

    public void MarketOfferSaleComplete(ResourceTypeId currency, int value) => Spend(Offers, currency, value);

    public void MarketTradeBuyComplete(ResourceTypeId currency, int value) => Gain(Trades, currency, value);

    public void MarketTradeSaleComplete(ResourceTypeId currency, int value) => Spend(Trades, currency, value);

    protected override void OnInitialize()
    {
        base.OnInitialize();
        StartRoutine(Load());
    }

    /// <summary>
    /// AppTools must exist by the first frame. OnDestroyed takes the handler off again, but allows
    /// for tools that are already gone or were never there.
    /// </summary>
    protected override void OnFirstFrame() => AppTools!.StateManager.StatePushed += OnStatePushed;

    protected override void OnDestroyed()
    {
        if (AppTools?.StateManager is { } screens) screens.StatePushed -= OnStatePushed;
    }

    private IEnumerator Load()
    {
        yield return Wait.EndOfFrame;
        Analytics.Start();
        yield return Wait.EndOfFrame;
        // Must come before TellUser, whose last step goes through Tell and would be dropped while
        // this is false.
        _isReady = true;
        if (_userId != 0) TellUser();
    }

    private void TellUser()
    {
        Analytics.SetUser(_userId.ToString(CultureInfo.InvariantCulture));
        Console.Log(this, "Set user id {0}", _userId);
        Tell($"User:TestId:{TestIdToLetter(_testGroupId)}");
    }

    /// <summary>
    /// The name is the state's class name with its case kept, so renaming a state class changes its
    /// event: StoreState is told as "LoadScene:StoreState".
    /// </summary>
    private void OnStatePushed(object? sender, StateManagerEventArgs e) => Tell($"LoadScene:{e.State.GetType().Name}");

    /// <summary>The player's group in a test of something new, as the statistics call it.</summary>
    private static string TestIdToLetter(int testGroupId) => testGroupId switch
    {
        0 => "None",
        >= 1 and <= 26 => ((char)('A' + testGroupId - 1)).ToString(),
        _ => "Error",
    };

    /// <summary>
    /// Invariant lowering keeps event names the same on every computer; under Turkish rules "I"
    /// would become a dotless letter.
    /// </summary>
    private static string Lower(object what) => what.ToString()!.ToLowerInvariant();

    private void Tell(string name)
    {
        if (!_isReady) return;
        Analytics.Design(name);
        Console.Log(this, "Design event {0}", name);
    }

    private void Gain(string itemType, ResourceTypeId currency, int amount)
    {
        if (!_isReady) return;
        // The currency keeps the case of its enum member, unlike the names that pass through
        // Lower. Market is the item's id and the item type tells offers from trades.
        Analytics.Gain(currency.ToString(), amount, itemType, Market);
        Console.Log(this, "Bay resource event {0}:{1} currency = '{2}' amount = '{3}'", Market, itemType, currency, amount);
    }

    private void Spend(string itemType, ResourceTypeId currency, int amount)
    {
        if (!_isReady) return;
        Analytics.Spend(currency.ToString(), amount, itemType, Market);
        Console.Log(this, "Sale resource event {0}:{1} currency = '{2}' amount = '{3}'", Market, itemType, currency, amount);
    }
}
