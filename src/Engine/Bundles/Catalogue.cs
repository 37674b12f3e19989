namespace Brindlemor.Engine.Bundles;

/// <summary>
/// What one resource holder refers to: lists by field, as plain data. Pictures are names of atlas sprites, or of
/// pictures of their own when they begin with "portraits/"; colours are written "#RRGGBB" or "#RRGGBBAA".
/// </summary>
public sealed record Catalogue
{
    public string Name { get; init; } = "";
    public IReadOnlyDictionary<string, IReadOnlyList<CatalogueEntry>> Templates { get; init; } = new Dictionary<string, IReadOnlyList<CatalogueEntry>>();
    public IReadOnlyDictionary<string, IReadOnlyList<string>> Pictures { get; init; } = new Dictionary<string, IReadOnlyList<string>>();
    public IReadOnlyDictionary<string, IReadOnlyList<string>> Colours { get; init; } = new Dictionary<string, IReadOnlyList<string>>();
    public IReadOnlyDictionary<string, string> Sounds { get; init; } = new Dictionary<string, string>();

    public static Catalogue Read(string name, ReadOnlySpan<byte> json) => BundleJson.Read(name, json, BundleJson.Default.Catalogue);

    public byte[] Write() => BundleJson.Write(this, BundleJson.Default.Catalogue);

    public IReadOnlyList<CatalogueEntry> TemplatesOf(string field) => Find(Templates, field, "templates");

    public IReadOnlyList<string> PicturesOf(string field) => Find(Pictures, field, "pictures");

    public IReadOnlyList<string> ColoursOf(string field) => Find(Colours, field, "colours");

    public string SoundOf(string field) => Find(Sounds, field, "sound");

    private T Find<T>(IReadOnlyDictionary<string, T> entries, string field, string what) =>
        entries.TryGetValue(field, out var found) ? found : throw new InvalidDataException($"Catalogue {Name} has no {what} for \"{field}\"");
}

/// <summary>A template of scene objects: which model it shows and how the game brings it to life.</summary>
public sealed record CatalogueEntry(string Model)
{
    /// <summary>What the game makes of the model; none is a plain thing to look at.</summary>
    public string? Kind { get; init; }

    /// <summary>The render layer of the template's root; none is the default layer.</summary>
    public string? Layer { get; init; }

    /// <summary>The animation state machine that plays the model's clips.</summary>
    public string? Machine { get; init; }

    /// <summary>How high the model rises above the ground, for frames over it.</summary>
    public float Height { get; init; }

    /// <summary>Light runs over it: the player shall find it at a glance.</summary>
    public bool Gleams { get; init; }
}
