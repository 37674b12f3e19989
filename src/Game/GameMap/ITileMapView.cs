using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>A cell as it stands on a map.</summary>
public interface ITileView : ITavroGameView, IMvcView<TileInfo>
{
    Box LocalBounds { get; }

    void SetSelection(bool value);
}

/// <summary>A map that is scrolled below a camera and shows the cells that the camera sees.</summary>
public interface ITileMapView : IMvcView<TileMap>, IGameViewManagerEvents<ITileView>
{
    /// <summary><see cref="TileId.Invalid"/> for none.</summary>
    TileId SelectedTileId { get; }

    /// <summary>What hangs here moves with the map.</summary>
    SceneObject ObjectsTransform { get; }

    /// <summary>The height of the level on which the map lies; rays that meet it hit the map.</summary>
    float MapPlane { get; }

    /// <summary>How far the map is scrolled. It stops at the edges of the world.</summary>
    Vector2 Offset { get; set; }

    /// <summary>The cells that the camera saw last, and one more on each side.</summary>
    TileIdRect VisibleTileRect { get; }

    /// <summary>The way over the ground to where the camera was last, one unit long.</summary>
    Vector3 TowardsViewer { get; }

    /// <summary>Moves the mark; <see cref="TileId.Invalid"/> takes it away.</summary>
    void SelectView(TileId tileId);

    bool ContainsView(TileId tileId);

    /// <summary>Shows the cells that the camera sees now. Whoever moves the map or the camera calls it.</summary>
    void UpdateView(Camera mapCamera, bool releaseInvisibleTiles);

    /// <summary>The cells that are shown. None may come or go while somebody walks through them.</summary>
    GameViewEnumerator<ITileView> GetEnumerator();
}

public interface ITileMapView<T> : ITileMapView
    where T : class, ITileView
{
    /// <exception cref="KeyNotFoundException">The cell is not shown.</exception>
    T this[TileId tileId] { get; }

    T? GetView(TileId tileId);

    bool Raycast(Ray ray, [NotNullWhen(true)] out T? tile);

    /// <inheritdoc cref="ITileMapView.GetEnumerator"/>
    new GameViewEnumerator<T> GetEnumerator();
}
