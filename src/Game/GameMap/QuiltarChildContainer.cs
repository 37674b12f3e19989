using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>
/// The further views of a cell. Those that want to know are told of its ground, of how the map is shown, and whether the cell is the
/// active one.
/// </summary>
public sealed class QuiltarChildContainer : TavroScenelet, IQuiltarChildViewContainer, ITileNotificationTarget
{
    private readonly List<ITavroGameView> _children = new(8);

    public required QuiltarMap Map { get; init; }
    public required Quiltar Tile { get; init; }

    public int Count => _children.Count;
    public bool IsReadOnly => false;

    public ITavroGameView this[int index] => _children[index];

    /// <summary>For a view that knows already how its cell is.</summary>
    public void AddNoReset(ITavroGameView item)
    {
        item.ParentTransform = Host;
        _children.Add(item);
    }

    public void Add(ITavroGameView item)
    {
        AddNoReset(item);
        if (item is not ITileNotificationTarget target) return;
        target.ResetPivot(Tile.BasementPivot);
        target.ResetDisplayMode(Map.DisplayMode);
        target.ResetActive(Tile.IsActiveTile);
    }

    public bool Remove(ITavroGameView item)
    {
        if (!_children.Remove(item)) return false;
        Detach(item);
        return true;
    }

    public void Clear()
    {
        foreach (var child in _children) Detach(child);
        _children.Clear();
    }

    /// <summary>Hands all of them back to where they came from.</summary>
    public void Release()
    {
        foreach (var child in _children) child.Dispose();
        _children.Clear();
    }

    public bool Contains(ITavroGameView item) => _children.Contains(item);

    public void CopyTo(ITavroGameView[] array, int arrayIndex) => _children.CopyTo(array, arrayIndex);

    public IEnumerator<ITavroGameView> GetEnumerator() => _children.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void ResetPivot(SceneObject? pivot)
    {
        foreach (var child in _children) (child as ITileNotificationTarget)?.ResetPivot(pivot);
    }

    public void ResetDisplayMode(GameViewModeId displayMode)
    {
        foreach (var child in _children) (child as ITileNotificationTarget)?.ResetDisplayMode(displayMode);
    }

    public void ResetActive(bool active)
    {
        foreach (var child in _children) (child as ITileNotificationTarget)?.ResetActive(active);
    }

    private static void Detach(ITavroGameView child)
    {
        (child as ITileNotificationTarget)?.ResetPivot(null);
        child.ParentTransform = null;
    }
}
