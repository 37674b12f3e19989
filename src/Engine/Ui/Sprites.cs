using System.Numerics;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Engine.Ui;

/// <summary>Sprites by name.</summary>
/// <param name="others">Where to look for what is not here.</param>
public sealed class Sprites(Sprites? others = null)
{
    private static readonly Lazy<Sprites> BuiltInSprites = new(ReadBuiltIn);

    private readonly Dictionary<string, Sprite> _sprites = [];

    /// <summary>What lies beside the program. These files never change, so all games of a process share them.</summary>
    public static Sprites BuiltIn => BuiltInSprites.Value;

    /// <summary>The first page of the widgets' atlas.</summary>
    internal PictureFile? Page { get; private set; }

    /// <exception cref="KeyNotFoundException">There is none of that name.</exception>
    public Sprite this[string name] => Find(name) ?? throw new KeyNotFoundException($"There is no picture '{name}'");

    public Sprite? Find(string name) => _sprites.TryGetValue(name, out var sprite) ? sprite : others?.Find(name);

    /// <summary>Adds the sprites of an atlas; its pages are read when they are needed.</summary>
    public void AddAtlas(AtlasFile atlas, Func<string, byte[]> read) =>
        AddAtlas(atlas, [.. atlas.Pages.Select(page => new PictureFile(page, () => read(page)))]);

    private void AddAtlas(AtlasFile atlas, List<PictureFile> pages)
    {
        foreach (var entry in atlas.Sprites)
        {
            _sprites[entry.Name] = new Sprite(entry.Name, pages[entry.Page])
            {
                Part = new Bounds(new Vector2(entry.X, entry.Y), new Vector2(entry.X + entry.Width, entry.Y + entry.Height)),
                Size = new Vector2(entry.CanvasWidth, entry.CanvasHeight),
                Slice = entry.Slice,
                Center = entry.Center is { } center ? Color.Parse(center) : null,
            };
        }
    }

    /// <summary>Adds a picture that has a file of its own.</summary>
    public void Add(string name, Func<byte[]> read) => _sprites[name] = new Sprite(name, new PictureFile(name, read));

    private static Sprites ReadBuiltIn()
    {
        var sprites = new Sprites();
        var folder = Path.Combine(AppContext.BaseDirectory, "resources", "pictures");
        var atlas = Path.Combine(folder, "ui.json");
        var widgets = AtlasFile.Read(atlas, File.ReadAllBytes(atlas));
        var pages = widgets.Pages.Select((page, i) => new PictureFile(page, () => File.ReadAllBytes(Path.Combine(folder, page))) { IsOnSheet = i == 0 })
            .ToList();
        sprites.AddAtlas(widgets, pages);
        sprites.Page = pages[0];
        foreach (var part in new[] { "large", "backgrounds" })
        {
            foreach (var file in Directory.EnumerateFiles(Path.Combine(folder, part), "*.png"))
                sprites.Add($"{part}/{Path.GetFileNameWithoutExtension(file)}", () => File.ReadAllBytes(file));
        }
        return sprites;
    }
}
