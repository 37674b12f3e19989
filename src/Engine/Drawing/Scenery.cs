namespace Brindlemor.Engine.Drawing;

/// <summary>All that can be seen in space, and what lights it.</summary>
internal sealed class Scenery
{
    private readonly List<Drawable> _drawables = [];

    public IReadOnlyList<Drawable> Drawables => _drawables;

    public List<Light> Lights { get; } = [];

    /// <summary>Changes whenever anything looks different.</summary>
    public int Stamp { get; private set; }

    public void Add(Drawable drawable)
    {
        drawable.Index = _drawables.Count;
        _drawables.Add(drawable);
        Stamp++;
    }

    public void Remove(Drawable drawable)
    {
        var last = _drawables[^1];
        _drawables[drawable.Index] = last;
        last.Index = drawable.Index;
        _drawables.RemoveAt(_drawables.Count - 1);
        Stamp++;
    }

    /// <summary>Finds out, once a frame, what has moved.</summary>
    public void Follow()
    {
        var hasChanged = false;
        foreach (var drawable in _drawables) hasChanged |= drawable.Follow();
        if (hasChanged) Stamp++;
    }
}
