/*
 * Opens one catalogue of a bundle and hands out its entries by field name, as templates, sprites,
 * colours, materials or clips. Sounds are read in the constructor, while models wait behind a Lazy
 * that all templates of the same model share. Missing entries end in an InvalidDataException that
 * names the catalogue or the bundle.
 */
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Sound;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.App.Resources;

/// <summary>A catalogue and all that it refers to.</summary>
public sealed class HolderContent
{
    private readonly Dictionary<string, Lazy<Model>> _models;
    private readonly Dictionary<string, Clip> _clips = [];
    private readonly Catalogue _catalogue;
    private readonly Sprites _pictures;

    /// <summary>Reads everything but the models: each of those is read when somebody needs it.</summary>
    /// <exception cref="InvalidDataException">Something is missing or damaged.</exception>
    public HolderContent(ResourceBundle bundle, string name, Sprites pictures)
    {
        _pictures = pictures;
        _catalogue = bundle.ReadCatalogue(name);
        // Several fields may name the same clip; Distinct reads it once.
        foreach (var clip in _catalogue.Sounds.Values.Distinct()) _clips[clip] = new Clip(clip, bundle.Read($"{ResourceBundle.SoundsFolder}{clip}.ogg"));
        // Find checks here that each model's file exists, but damage inside it shows only when the
        // model is read.
        _models = _catalogue.Templates.Values.SelectMany(entries => entries)
            .Select(entry => entry.Model).Distinct()
            .ToDictionary(model => model, model => Find(bundle, model));
    }

    /// <summary>
    /// Each call makes new templates, yet those of one model share its Lazy, so the file is read
    /// once.
    /// </summary>
    public IReadOnlyList<ObjectTemplate> Templates(string field) =>
        [.. _catalogue.TemplatesOf(field).Select(entry => new ObjectTemplate(entry, _models[entry.Model]))];

    public ObjectTemplate Template(string field) => Single(Templates(field), field);

    public IReadOnlyList<Sprite> Pictures(string field) => [.. _catalogue.PicturesOf(field).Select(FindPicture)];

    public Sprite Picture(string field) => Single(Pictures(field), field);

    public IReadOnlyList<Color> Colours(string field) => [.. _catalogue.ColoursOf(field).Select(Color.Parse)];

    /// <summary>A look in the one colour of this field.</summary>
    public Material Material(string field) => new(field, Single(Colours(field), field));

    public Clip Sound(string field) => _clips[_catalogue.SoundOf(field)];

    /// <summary>
    /// The read needs the bundle, so it must happen before GameResources disposes of it; ReadModels
    /// therefore reads all registered templates first. Lazy lets one thread read while others wait,
    /// and keeps an exception as it keeps a value.
    /// </summary>
    private static Lazy<Model> Find(ResourceBundle bundle, string model)
    {
        var path = ResourceBundle.PathOfModel(model);
        return bundle.Contains(path)
            ? new Lazy<Model>(() => Model.Read(model, bundle.Read(path)))
            : throw new InvalidDataException($"Resource bundle \"{bundle.Name}\" has no \"{path}\"");
    }

    private Sprite FindPicture(string name) => _pictures.Find(name)
        ?? throw new InvalidDataException($"Catalogue {_catalogue.Name} asks for the picture \"{name}\", which doesn't exist");

    /// <summary>
    /// Takes the first entry and ignores further ones.
    /// </summary>
    private T Single<T>(IReadOnlyList<T> entries, string field) => entries.Count > 0
        ? entries[0]
        : throw new InvalidDataException($"Catalogue {_catalogue.Name} has nothing for \"{field}\"");
}
