using System.Numerics;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.GameUi;

/// <summary>The surface of the realm map screen, panel by panel. Panels show and tell of clicks; what a click does is decided elsewhere.</summary>
public interface IGameUi : ITavroUiController, ISharedGameUi
{
    IGameUi_TileView TileView { get; }
    IGameUi_MapView MapView { get; }
    IGameUi_UnitView UnitView { get; }
    IGameUi_Subtile SubtileView { get; }
    ICompassControl Compass { get; }
    IGameUi_Hud Hud { get; }
    IGameUi_Frames MapFrames { get; }

    /// <inheritdoc cref="Foundation.Views.TavroUiController.Sees"/>
    bool Sees(Vector3 worldPosition, float beyond = 0);
}

/// <summary>What is clicked over the map itself. Each event names a user or a battle.</summary>
public interface IGameUi_MapView
{
    event Action<int>? CapitalTileButtonClicked;
    event Action<int>? AutoBattleButtonClicked;
    event Action<int>? CapitalChatButtonClicked;

    bool Enabled { set; }
}

public enum SubtileButtonId
{
    Build = 0,
    Upgrade = 1,
    Boost = 2,
    Cancel = 3,
    Info = 4,
    SwitchIncome = 5,
    Destroy = 6,
    TrainUnit = 7,
    TrainHero = 8,
    UpgradeRoads = 9,
    RealmUpgrade = 10,
    Market = 11,
    Garrison = 12,
    Storage = 13,
    Blacksmith = 14,
    PalaceRealmUpgrade = 15,
    Embassy = 16,
}

/// <summary>The menu of the selected cell and its building.</summary>
public interface IGameUi_Subtile
{
    event Action<SubtileButtonId>? MenuButtonClicked;

    bool Visible { get; set; }

    void UpdateMenu(TileInfo tile, bool isPlayerTile);

    void UpdateBoostPrice(int boostPrice, bool isEnabled);

    Button? GetButton(SubtileButtonId buttonId);
}

/// <summary>What can be asked about the selected cell.</summary>
public interface IGameUi_TileView
{
    event Action? TileInfoClicked;
    event Action? MapSignsClicked;

    bool Enabled { get; set; }
    bool MapSignsEnabled { set; }
}

/// <summary>The panel of the selected army.</summary>
public interface IGameUi_UnitView
{
    event Action? Stopped;
    event Action? ShowArmyManagement;
    event Action? ShowGarrisonDialog;
    event Action<GroupFrameEventArgs>? GroupFrameAction;

    Button GarrisonButton { get; }
    bool Visible { set; }
    bool EnableStopButton { set; }
    bool ShowStopButton { set; }
    bool ShowGarrisonButton { set; }
    string ArmyName { set; }
    bool ShowArmyName { set; }
    bool ShowArmyManagementButton { set; }
}

/// <summary>Counters, badges and buttons round the map.</summary>
public interface IGameUi_Hud
{
    IHudCounters HudCounters { get; }

    /// <summary>The button rests while it moves; true shows it.</summary>
    bool IsCollectAllButtonLocked { set; }
    bool IsDailyBonusAvailableMarkerVisible { set; }

    void SetPlayerInfo(IUserInfo userInfo, Sprite? avatar);

    void SetResourceStatistics(RealmStatistics stats);

    void SetUnreadNotificationsCount(int count);

    void SetDailyQuestProgress(int currentProgress, int totalProgress);

    void SetProgressOfWorld(ReadOnlySpan<char> timeToEnd);

    void SetRealmSize(int currentRealmSize, int maxRealmSize);

    void SetRealmShieldBuffInfo(RealmBuffInfo shieldInfo);

    void SetHudVisible(bool isVisible);

    Button GetCollectAllResourcesButton();
}

/// <summary>Where loot that flies to the counters lands.</summary>
public interface IHudCounters
{
    UiRect QuilcoinsCounter { get; }
    UiRect QuilniteCounter { get; }
    UiRect StorageCounter { get; }

    /// <summary>Where a gain of this kind counts.</summary>
    LootCounter Find(ResourceTypeId resourceType);
}

public interface ICompassControl
{
    void Show();

    void Hide();

    void SetRotation(float degrees);

    /// <summary>Whether it is seen at this pixel of the window. It looks like a button: whoever clicks there doesn't mean the land behind it.</summary>
    bool Covers(Vector2 pixel);
}
