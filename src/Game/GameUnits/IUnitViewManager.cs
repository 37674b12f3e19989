using System.Numerics;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Game.GameUnits;

/// <summary>An army wherever it is shown: on a map or in a list.</summary>
public interface IUnitView : IGameView<UnitGroup>
{
    /// <summary>The cell on which it is shown.</summary>
    TileId MapPosition { get; }
}

public interface IUnitViewManager : IMvcView<UnitManager>;

public interface IUnitViewManager<T> : IUnitViewManager
    where T : class, IUnitView
{
    /// <exception cref="KeyNotFoundException">The army is not shown.</exception>
    T this[int groupId] { get; }

    T? GetView(int groupId);

    /// <summary>The armies that are shown. None may come or go while somebody walks through them.</summary>
    GameViewEnumerator<T> GetEnumerator();
}

/// <summary>The token of an army on the map of the world.</summary>
public interface IWorldUnitView : IUnitView;

public interface IWorldUnitViewManager : IUnitViewManager<IWorldUnitView>;

/// <summary>The figure of an army on the realm map.</summary>
public interface IUnitMapView : IUnitView
{
    /// <summary>A point of the world just over its head.</summary>
    Vector3 OnHeadWorldPosition { get; }

    /// <summary>None where there is no surface to show it on.</summary>
    IUiUnitGroupFrame? UiFrame { get; }

    UnitAnimationStates CurrentAnimationState { get; }
}

public interface IUnitMapViewManager : IUnitViewManager<IUnitMapView>, IGameViewManagerEvents<IUnitMapView>
{
    IUnitRouteView RouteView { get; }

    /// <summary>0 for none.</summary>
    int SelectedGroupId { get; set; }

    /// <summary>The army whose figure is on its way from cell to cell just where the player points.</summary>
    UnitGroup? FindMarching(Ray ray);
}

public enum UnitAnimationStates
{
    Idle = 0,
    Walk = 1,
    Run = 2,
    Fight = 3,
    Capture = 4,
    Die = 5,
    Win = 6,
    Rear = 7,
    Marge = 8,
}
