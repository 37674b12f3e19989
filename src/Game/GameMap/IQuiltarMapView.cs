using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

public enum GameViewModeId
{
    /// <summary>One cell from close up.</summary>
    TileView = 0,

    MapView = 1,
}

/// <summary>The map of the realm and the land around it.</summary>
public interface IQuiltarMapView : ITileMapView<IQuiltarTileView>
{
    GameViewModeId DisplayMode { get; set; }

    /// <summary>The cell that is shown from close up.</summary>
    IQuiltarTileView? ActiveView { get; set; }
}

public interface IQuiltarTileView : ITileView
{
    /// <summary>The ground model; none for water.</summary>
    SceneObject? BasementPivot { get; }

    bool IsSelected { get; }
    IQuiltarSubtileView Building { get; }

    /// <summary>Further views that belong to this cell.</summary>
    IQuiltarChildViewContainer Children { get; }
}

/// <summary>The building of a cell, or the place where one could stand.</summary>
public interface IQuiltarSubtileView
{
    /// <summary>How high above the ground frames and labels hang.</summary>
    float RoofOffset { get; }
}

/// <summary>A view below a cell that is told when the cell changes.</summary>
public interface ITileNotificationTarget
{
    /// <param name="pivot">The ground model; none when there is no longer one.</param>
    void ResetPivot(SceneObject? pivot);

    void ResetDisplayMode(GameViewModeId displayMode);

    void ResetActive(bool active);
}

public interface IQuiltarChildViewContainer : ICollection<ITavroGameView>;
