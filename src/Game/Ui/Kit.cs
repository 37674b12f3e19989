using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Ui;

/// <summary>
/// Builds one scene of the screen: its canvas with a camera of its own, and on it areas, windows and whole pages in the style of the
/// game. Rows and other templates are built with the same kit later on.
/// </summary>
public sealed partial class Kit
{
    private readonly SceneObject _root;

    /// <param name="sprites">The pictures that scenes may name.</param>
    public Kit(Sprites? sprites = null)
        : this(CreateRoot(), sprites ?? Sprites.BuiltIn)
    {
    }

    private Kit(SceneObject root, Sprites sprites) => (_root, Sprites) = (root, sprites);

    public Sprites Sprites { get; }

    /// <summary>The whole window, whatever its shape.</summary>
    public Area Screen => In(_root);

    /// <summary>
    /// 1920 x 1080 units that hang at a side or corner of the window. In a window of another shape, what is placed on them keeps its
    /// distance from there.
    /// </summary>
    /// <param name="layer">Where it lies, if not on the canvas itself.</param>
    public Area Pinned(Alignment alignment, SceneObject? layer = null)
    {
        var area = Child(layer ?? _root, Canvas.ReferenceSize.X, Canvas.ReferenceSize.Y);
        area.Rect.Pin(alignment);
        return area;
    }

    /// <summary>A layer over the whole window that can be switched as one.</summary>
    public Area Layer(string name)
    {
        var area = Child(_root, 0, 0);
        area.Host.Name = name;
        area.Rect.Fill();
        return area;
    }

    /// <summary>The speech bubble in which everything on this canvas explains itself. No notice covers it.</summary>
    public GameUiTooltipBehaviour Tooltip()
    {
        var canvas = Child(_root, 0, 0);
        canvas.Rect.Pin(Alignment.MiddleCenter);
        canvas.Add(new Canvas { IsTopmost = true });
        var area = Child(canvas.Host, 300, 200);
        area.Host.Active = false;
        var bubble = area.Part(0, 0, 0, 0);
        bubble.Rect.Fill();
        bubble.Add(new Picture { Sprite = Sprites["frames/tooltip"] });
        var label = area.Part(0, 0, 100, 100).Add(Area.LabelOf(Theme.Text.Of(24).In(Theme.Ink), Alignment.MiddleLeft));
        label.Rect.Pin(Alignment.MiddleCenter);
        (label.Wraps, label.MinFontSize) = (true, 0);
        var tooltip = area.Add(new GameUiTooltipBehaviour { Label = label, Bubble = bubble.Rect });
        _root.Add(new GameCanvasSharedUiData { Tooltip = tooltip });
        return tooltip;
    }

    /// <summary>Builds a part of the scene that is shown and hidden as one, with its windows and their veil.</summary>
    public Kit Part(string name) => new(Layer(name), Sprites);

    /// <summary>A picture of 1920 x 1080 over the whole window. Where that has another shape, it reaches over the sides.</summary>
    public void Backdrop(string picture)
    {
        var area = Pinned(Alignment.MiddleCenter);
        // Until the picture is read, what lies below must not look through.
        area.Add(new ColorRect { Color = Theme.Deep });
        area.Add(new Picture { Sprite = Sprites[picture] });
        area.Add(new Backdrop());
    }

    /// <summary>Ends the scene: gives it the component that shows it.</summary>
    public SceneObject Scene(Component view)
    {
        _root.Add(view);
        return _root;
    }

    /// <summary>What lies on an object, or on the object of a widget.</summary>
    public Area In(SceneObject host) => new(this, host);

    public Area In(Component widget) => new(this, widget.Host);

    /// <summary>A new object of this size, as rows and other templates begin.</summary>
    public Area Child(SceneObject parent, float width, float height)
    {
        var host = parent.AddChild();
        host.Layer = Engine.Scenes.Layer.UI;
        host.Add(new UiRect()).Place(0, 0, width, height);
        return In(host);
    }

    /// <summary>A card in a list, as most rows begin.</summary>
    public Area Card(SceneObject parent, float width, float height) => Row(parent, "card", width, height);

    /// <summary>A row with another frame.</summary>
    public Area Row(SceneObject parent, string frame, float width, float height)
    {
        var row = Child(parent, width, height);
        row.Add(new Picture { Sprite = Sprites["frames/" + frame], CatchesPointers = true });
        return row;
    }

    /// <summary>Gives a component an object of its own that covers the upper one.</summary>
    public T Add<T>(SceneObject parent, T component)
        where T : Component
    {
        var area = Child(parent, 0, 0);
        area.Rect.Fill();
        return area.Add(component);
    }

    private static SceneObject CreateRoot()
    {
        var root = new SceneObject("canvas") { Layer = Engine.Scenes.Layer.UI };
        root.Add(new UiRect { SizeDelta = Canvas.ReferenceSize });
        var camera = root.Add(new Camera { Clear = Clear.Depth, Depth = -1, Layers = 1 << (int)Engine.Scenes.Layer.UI });
        root.Add(new Canvas { Camera = camera });
        root.Add(new ClickedRaycaster());
        return root;
    }
}
