using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameControllers;

/// <summary>Moves the view over a map.</summary>
public interface IMapNavigationTools
{
    Routine MoveCameraOnTile(TileId tileId, float animationTime);

    /// <summary>Brings the army into view and selects it; none lets go of the one that is selected.</summary>
    Routine FocusOnGroup(UnitGroup? group, float animationTime);

    /// <summary>Where the middle of a cell is seen, from the corner at the lower left (0, 0) to the one at the upper right (1, 1) of the window.</summary>
    Vector2? FindInWindow(TileId tileId);
}

/// <summary>What a map screen opens for whoever asks. A screen that has this is a map screen, and no other.</summary>
public interface IGameAppTools
{
    IMapNavigationTools MapNavigationTools { get; }

    void OpenUserInfoDialog(IUserInfo userInfo);

    /// <summary>Says where crystals come from.</summary>
    void OpenStore();

    void OpenStrongholdDiplomacyDialog(IUserInfo userInfo);

    void OpenAutoBattleView(UnitBattle unitBattle);

    void OpenDestroyBuildingDialog(TileInfo tile);

    void OpenCancelRoadDialog(TileInfo tile);

    /// <param name="isInfoOnly">Otherwise the building can be upgraded there.</param>
    void OpenBuildingInfoDialog(TileInfo tile, TileBuildingId buildingId, bool isInfoOnly);

    void OpenCreateNewBuildingDialog(TileInfo tile);

    void OpenChooseResourceDialog(TileInfo tile);

    void OpenTrainUnitDialog(TileInfo tile);

    void OpenHeroRespawnDialog(TileInfo tile);

    void OpenUpgradeRoadsDialog(TileInfo tile);

    void OpenRealmUpgradeDialog(TileInfo tile);

    void OpenMarketDialog(TileInfo tile);

    void OpenTileInfoDialog(TileInfo tile);

    void OpenGarrisonDialog(TileInfo tile);

    void OpenStorageDialog(TileInfo tile);

    void OpenBlacksmithDialog(TileInfo tile);

    void OpenPrivateChat(int userId);

    void OpenMapSignsDialog(TileInfo tile);

    void OpenDiplomacyDialog(TileInfo tile);

    void ShowArmyManagementDialog(UnitGroup unitGroup);

    void OpenMailbox(int tabToOpen, IBattleResultInfo? reportToOpen = null);

    /// <summary>Asks the player whether to attack, where there is something to lose; without a question it is confirmed at once.</summary>
    void AskForAttack(UnitGroup group, TileId targetPosition, Action onConfirmed);
}
