using System.Numerics;

namespace Brindlemor.Game.Tutorial;

/// <summary>What a lesson's map does for its scenarios.</summary>
public interface ITutorialHelpTools : IGameAppTools
{
    IQuiltarMapView MapView { get; }
    IUnitMapViewManager GroupViewManager { get; }
    IGameUi GameUi { get; }
    IQuiltarMapObjectManager MapObjectsManager { get; }

    /// <summary>No other screen lies over the map.</summary>
    bool IsActive { get; }

    /// <summary>What the arrow points at, as long as it does.</summary>
    TileId ShownCell { get; set; }

    void LockMapMovement();

    void UnlockMapMovement();

    void SelectTile(TileId tileId);

    void DeselectTile();

    void EnableUnitMapGroupViewManager(bool isEnabled);

    /// <summary>Shows another place at once.</summary>
    void JumpTo(TileId tileId);

    /// <summary>Where the player sees a point of the world, as a part of the window.</summary>
    Vector3 FindInWindow(Vector3 worldPosition);
}
