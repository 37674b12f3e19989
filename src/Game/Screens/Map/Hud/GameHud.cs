/*
 * Feeds the counters, badges and buttons round the realm map with what the game reports. Coins,
 * crystals, storage, experience and rating pass through a LootCounter first, so that loot still
 * flying towards a counter isn't counted before it lands. SetRealmSize ends the first filling,
 * after which the resource numbers may count up. Step plays the button for collecting everything
 * in or out, one animation at a time.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Map;

/// <summary>Counters, badges and buttons round the realm map.</summary>
public sealed class GameHud : Component, IGameUi_Hud, IHudCounters, ISteps
{
    /// <summary>
    /// True until the first SetRealmSize. What is to appear without counting up has to be set
    /// before that call.
    /// </summary>
    private bool _isNew = true;
    /// <summary>
    /// Fetched in OnCreated. As long as it is null, Step does nothing.
    /// </summary>
    private ScaleUiAnimation? _collectAllAnimation;
    /// <summary>
    /// The state that the last started animation leads to, not what was last asked for.
    /// </summary>
    private bool _isCollectAllVisible;
    private string _timeToEnd = "";

    public required PlayerPanel Player { get; init; }
    public required HudUiResources Resources { get; init; }
    public required RealmBuffTimeCounter ShieldBuffTimeCounter { get; init; }
    public required Label UnreadMessageCount { get; init; }
    public required Label CompletedQuestCount { get; init; }
    public required SceneObject DailyBonusMarker { get; init; }
    public required Label RemainingTimeOfWorld { get; init; }
    public required Button CollectAllResources { get; init; }

    public required LootCounter Quilcoins { get; init; }
    public required LootCounter Quilnite { get; init; }
    public required LootCounter Storage { get; init; }
    public required LootCounter Xp { get; init; }
    public required LootCounter Rating { get; init; }

    public UiRect QuilcoinsCounter => Quilcoins.Place;
    public UiRect QuilniteCounter => Quilnite.Place;
    public UiRect StorageCounter => Storage.Place;
    public UiRect XpCounter => Xp.Place;
    public UiRect RatingCounter => Rating.Place;

    public IHudCounters HudCounters => this;

    /// <summary>
    /// Everything but coins and crystals lies in the storage and shares its counter.
    /// </summary>
    public LootCounter Find(ResourceTypeId resourceType) => resourceType switch
    {
        ResourceTypeId.Quilcoins => Quilcoins,
        ResourceTypeId.Quilnite => Quilnite,
        _ => Storage,
    };

    /// <summary>
    /// Step takes true as the wish to show the button and false as the wish to hide it. Setting it
    /// only leaves the wish; the next Step acts on it.
    /// </summary>
    public bool IsCollectAllButtonLocked { get; set; }

    public bool IsDailyBonusAvailableMarkerVisible
    {
        get => DailyBonusMarker.Active;
        set => DailyBonusMarker.Active = value;
    }

    public void SetPlayerInfo(IUserInfo userInfo, Sprite? avatar)
    {
        Player.Show(userInfo, Rating.Show(userInfo.Realm.Rating), avatar);
        // While experience is still on its way the bar keeps its old state, or it would run ahead
        // of the loot. A later call without waiting loot brings it up to date.
        if (!Xp.IsWaiting) Player.Experience.SetPlayerLevelProgress(userInfo.Level.LevelXp, userInfo.Level.Xp, userInfo.Level.Level);
    }

    public void SetResourceStatistics(RealmStatistics stats)
    {
        Resources.SetResource(FindArrived(stats.Resources));
        Resources.SetLimit(stats.Count, stats.Limit);
        Resources.SetBuildersLimit(stats.AvailableBuilders, stats.TotalBuilders);
        Resources.SetStorage(Storage.Show(stats.StorageFilling), stats.TotalStorageCapacity);
    }

    public void SetRealmSize(int currentRealmSize, int maxRealmSize)
    {
        Resources.SetRealmSize(currentRealmSize, maxRealmSize);
        // The first picture of the map shows what is there, and doesn't count up to it.
        if (_isNew) (Resources as UiHudAnimation)?.Settle();
        _isNew = false;
    }

    public void SetProgressOfWorld(ReadOnlySpan<char> timeToEnd)
    {
        // Compared as a span, so an unchanged time costs neither a new string nor a new localized
        // text.
        if (timeToEnd.SequenceEqual(_timeToEnd)) return;
        _timeToEnd = timeToEnd.ToString();
        RemainingTimeOfWorld.Text = "date_time.time_left".Localized().Fill(_timeToEnd);
    }

    public void SetUnreadNotificationsCount(int count) => ShowCount(UnreadMessageCount, count);

    public void SetDailyQuestProgress(int currentProgress, int totalProgress) => ShowCount(CompletedQuestCount, currentProgress);

    public void SetRealmShieldBuffInfo(RealmBuffInfo shieldInfo) => ShieldBuffTimeCounter.Initialize(shieldInfo);

    public void SetHudVisible(bool isVisible)
    {
        // A call may still come after the HUD was destroyed, and then the host must be left alone.
        if (!IsDestroyed) Host.Active = isVisible;
    }

    public Button GetCollectAllResourcesButton() => CollectAllResources;

    // What was asked for while the button still moved is done when it has come to rest.
    public void Step(float seconds)
    {
        // The pattern stops at a missing animation as well as at a running one. If the wish
        // changes twice during a run, it equals the state again at the end and nothing more is
        // played.
        if (IsCollectAllButtonLocked == _isCollectAllVisible || _collectAllAnimation is not { IsStarted: false }) return;
        // Noted before playing, so that the next Step doesn't start the same animation again.
        _isCollectAllVisible = IsCollectAllButtonLocked;
        // Showing scales from 0 to 1, hiding from 1 to 0.
        _collectAllAnimation.Initialize(_isCollectAllVisible ? 0 : 1, _isCollectAllVisible ? 1 : 0);
        _collectAllAnimation.Play();
    }

    protected override void OnCreated() => _collectAllAnimation = CollectAllResources.Host.Get<ScaleUiAnimation>();

    /// <summary>The stock without what is still on its way to the counters.</summary>
    private ResourceArray FindArrived(ResourceArray stock)
    {
        // Show returns what the counter may display now, and the difference is what is still
        // flying. With 500 coins in stock and 450 returned, 50 are late and the result holds 450
        // coins; other resources keep their amounts.
        int coins = stock[ResourceTypeId.Quilcoins], crystals = stock[ResourceTypeId.Quilnite];
        int lateCoins = coins - Quilcoins.Show(coins), lateCrystals = crystals - Quilnite.Show(crystals);
        if (lateCoins + lateCrystals == 0) return stock;
        return stock - new ResourceArray(new(ResourceTypeId.Quilcoins, lateCoins), new(ResourceTypeId.Quilnite, lateCrystals));
    }

    private static void ShowCount(Label badge, int count)
    {
        // At zero or below the badge goes and its old text stays unseen until there is something
        // to count again.
        badge.IsVisible = count > 0;
        if (count > 0) badge.Write(MessageHelpers.NotificationsCountToString(count));
    }
}
