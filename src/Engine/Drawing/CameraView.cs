using System.Numerics;
using System.Runtime.InteropServices;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Drawing;

/// <summary>
/// What one camera sees, or the sun, sorted into batches. They stay as they are until something changes, and then only the placements
/// that differ travel to the graphics card.
/// </summary>
internal sealed class CameraView(ISight sight)
{
    private readonly List<Viewpoint> _viewpoints = [];
    private readonly Dictionary<(MeshSurface, Pass, Viewpoint, Gleam?), Batch> _batches = [];
    private readonly List<Batch>[] _passes = [.. Enumerable.Range(0, Passes.Count).Select(_ => new List<Batch>())];
    private float[] _distances = new float[64];
    private (Drawable Drawable, Viewpoint From)[] _seen = new (Drawable, Viewpoint)[64];
    private int _stamp = -1;
    private int _layers;

    /// <summary>The batches of one pass in the order in which they are best drawn: what is high hides much of the ground behind it.</summary>
    public ReadOnlySpan<Batch> this[Pass pass] => CollectionsMarshal.AsSpan(_passes[(int)pass]);

    public IEnumerable<Batch> Batches => _batches.Values;
    public bool IsEmpty { get; private set; } = true;

    public bool SeesFiguresOrEffects
    {
        get
        {
            for (var pass = (int)Pass.Figures; pass < _passes.Length; pass++)
            {
                foreach (var batch in _passes[pass])
                {
                    if (batch.Count > 0) return true;
                }
            }
            return false;
        }
    }

    /// <summary>Looks at the scenery as it stands now.</summary>
    public void Update()
    {
        var scenery = sight.Scenery;
        var hasChanged = _stamp != scenery.Stamp || _layers != sight.Layers;
        (_stamp, _layers) = (scenery.Stamp, sight.Layers);
        foreach (var viewpoint in _viewpoints) hasChanged |= viewpoint.Update();
        if (!hasChanged) return;

        foreach (var batch in _batches.Values) batch.Clear();
        var count = FindSeen(scenery.Drawables);
        IsEmpty = count == 0;
        // Near things first: they hide others, which then cost little.
        Array.Sort(_distances, _seen, 0, count);
        for (var i = 0; i < count; i++) _seen[i].Drawable.Show(this, _seen[i].From);
    }

    public void Add(Viewpoint from, Mesh mesh, Layer layer, in Matrix4x4 place, Vector4 tint, Gleam? gleam = null)
    {
        foreach (var surface in mesh.Surfaces)
        {
            var key = (surface, Passes.Of(surface.Surface, layer, tint.W < 1), from, surface.Surface == Surface.Soft ? null : gleam);
            if (!_batches.TryGetValue(key, out var batch)) batch = AddBatch(key);
            batch.Add(place, tint);
        }
    }

    private int FindSeen(IReadOnlyList<Drawable> drawables)
    {
        if (_seen.Length < drawables.Count)
        {
            _distances = new float[drawables.Count * 2];
            _seen = new (Drawable, Viewpoint)[drawables.Count * 2];
        }
        var count = 0;
        Viewpoint? from = null;
        for (var i = 0; i < drawables.Count; i++)
        {
            var drawable = drawables[i];
            if (!drawable.IsShown || (_layers & (1 << (int)drawable.Host.Layer)) == 0) continue;
            if (from == null || from.Root != drawable.Host.DrawingRoot) from = ViewpointOf(drawable.Host.DrawingRoot);
            if (!from.Sees(drawable.Middle, drawable.Reach)) continue;
            _distances[count] = Vector3.DistanceSquared(drawable.Middle, from.Eye);
            _seen[count++] = (drawable, from);
        }
        return count;
    }

    /// <summary>How what stands below a drawing root is seen from here.</summary>
    public Viewpoint ViewpointOf(SceneObject? root)
    {
        foreach (var known in _viewpoints)
        {
            if (known.Root == root) return known;
        }
        var viewpoint = new Viewpoint(sight, root, _viewpoints.Count);
        viewpoint.Update();
        _viewpoints.Add(viewpoint);
        return viewpoint;
    }

    private Batch AddBatch((MeshSurface Surface, Pass Pass, Viewpoint From, Gleam? Gleam) key)
    {
        var batch = _batches[key] = new Batch(key.Surface, key.From, key.Gleam);
        var pass = _passes[(int)key.Pass];
        pass.Add(batch);
        pass.Sort(static (a, b) => a.From == b.From ? b.Surface.Height.CompareTo(a.Surface.Height) : a.From.Number - b.From.Number);
        return batch;
    }
}
