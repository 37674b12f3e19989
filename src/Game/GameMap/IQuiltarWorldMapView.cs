namespace Brindlemor.Game.GameMap;

/// <summary>The map of the whole world, seen small.</summary>
public interface IQuiltarWorldMapView : ITileMapView<IQuiltarWorldTileView>;

public interface IQuiltarWorldTileView : ITileView;
