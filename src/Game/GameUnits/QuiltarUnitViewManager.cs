/*
 * Keeps the views of armies on a tile map in step with the game. A derived class calls Initialize,
 * which stores the map and subscribes to the map, users, groups and tasks; nearly all their
 * changes end in UpdateView. The overrides tell the base class where views live, which armies need
 * one and which views may stay. Only a removed army takes a path of its own, through
 * OnGroupRemoved.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits;

/// <summary>The armies on a map: one on each cell that is shown, where the player sees any.</summary>
public abstract class QuiltarUnitViewManager<T> : GameViewManager<T>, IUnitViewManager<T>
    where T : class, IUnitView
{
    private readonly Subscriptions _heard = new();

    public UnitManager Model => GameInfo.UnitManager;

    protected GameInfo GameInfo { get; private set; } = null!;
    protected IGameResources GameResources { get; private set; } = null!;
    protected ITileMapView MapView { get; private set; } = null!;

    public T this[int groupId] => (T)(object)GetViewUnsafe(groupId);

    public T? GetView(int groupId) => TryGetView(groupId, out var view) ? (T)(object)view : null;

    protected void Initialize(GameInfo gameInfo, ITileMapView mapView)
    {
        (GameInfo, MapView) = (gameInfo, mapView);
        GameResources = RequireDependency<IGameResources>();
        // Comes after the properties are set, since overrides such as CreateViewsRoot read
        // MapView, and before the subscriptions, whose handlers need a manager that is ready.
        Initialize();
        _heard.Changed(mapView, UpdateView);
        _heard.Changed(gameInfo.Users, _ => UpdateView());
        _heard.Added(Model.Groups, _ => UpdateView());
        _heard.Changed(Model.Groups, _ => UpdateView());
        _heard.Removed(Model.Groups, OnGroupRemoved);
        var tasks = gameInfo.TaskManager;
        _heard.Any(tasks.Routes, _ => UpdateView());
        _heard.Any(tasks.Captures, _ => UpdateView());
        _heard.Any(tasks.Merges, _ => UpdateView());
        _heard.Any(tasks.Battles, _ => UpdateView());
        _heard.Synced(tasks, UpdateView);
    }

    /// <summary>What the player may know: the maps differ in this.</summary>
    protected virtual bool IsGroupVisibleOnTile(UnitGroup? group) => GameRules.IsGroupVisibleOnTile(GameInfo, group);

    // They move with the map.
    protected override SceneObject CreateViewsRoot() => MapView.ObjectsTransform.AddChild("Units");

    protected override SceneObject CreateViewsPool() => Host.AddChild("UnitsPool");

    protected override SceneObject CreateViewScenode() => new() { Layer = Layer.Unit };

    protected override bool UpdateViews()
    {
        foreach (var tile in MapView)
        {
            var group = Model.Groups.SelectOne(tile.Model!.Position);
            // An empty cell gives no group, so an override of the check must answer false for
            // null: the next line relies on it.
            if (IsGroupVisibleOnTile(group)) AddOrUpdateView(group!.Id, group);
        }
        return true;
    }

    /// <summary>
    /// A view stays only while it has an army, the player may see that army and its cell is among
    /// those shown.
    /// </summary>
    protected override bool IsViewVisible(GameView view) =>
        view is QuiltarUnitView { Model: { } group } && IsGroupVisibleOnTile(group) && MapView.ContainsView(group.Position);

    /// <summary>Who is still fighting, falling or joining others ends that first.</summary>
    protected virtual void OnGroupRemoved(UnitGroup group)
    {
        if (!TryGetView(group.Id, out var view)) return;
        // A locked view is only updated, so it can finish; the others go at once.
        if (view.IsLocked) view.UpdateView();
        else view.Dispose();
    }

    protected override void OnDestroyed()
    {
        // Unsubscribes before the base class takes things down, so that no event asks for views in
        // between.
        _heard.End();
        base.OnDestroyed();
    }
}
