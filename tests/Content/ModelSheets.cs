/*
 * Draws models into pictures for somebody to look at; nothing is asserted about how they look. The
 * constructor sets up a sun and a camera without perspective. Each test then hands Draw rows of
 * names and a function that builds the object for a name, mostly through Stand. Draw sets them out
 * in a grid, renders, saves the picture and clears the grid away. Tests may change the camera
 * freely, since xUnit makes a new instance for every case.
 */
using System.Numerics;
using Brindlemor.Content.Models;
using Brindlemor.Content.Models.Buildings;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Scenes;
using Brindlemor.Tests.Engine.Platform;
using Xunit;

namespace Brindlemor.Tests.Content;

/// <summary>Sheets to look at: families side by side, seen as on the map and at the size they have there, people twice as large.</summary>
[Trait("Kind", Pictures.Kind)]
public sealed class ModelSheets : WindowFixture
{
    private const int Width = 1900, Height = 1000;

    /// <summary>Pixels for the width of a unit on the map.</summary>
    private const float Scale = 157;

    private static readonly string[] Lands = ["farming_land", "forest", "jungle", "hills", "mountains", "swamp", "desert"];

    /// <summary>
    /// Filled by Stand, by name, so that a model shown many times is made from its recipe once.
    /// </summary>
    private readonly Dictionary<string, Model> _models = [];
    private readonly Camera _camera;

    public ModelSheets() : base(width: Width, height: Height, takesPictures: true)
    {
        Stage.Scenes.Active.Add("sun").Add<Light>().Host.Rotation = Turn.Look(new(0.62f, -0.74f, 0.36f));
        var eye = Stage.Scenes.Active.Add("eye");
        eye.Rotation = Turn.Euler(32, 0, 0);
        // Moves the eye 40 back along its own line of sight, so that it looks at the origin.
        // Without perspective the distance doesn't change sizes, but it has to lie between Near
        // and Far.
        eye.Position = Vector3.Transform(new Vector3(0, 0, -40), eye.Rotation);
        // Half the picture's height in units: 500 / 157 is about 3.18, which makes a unit 157
        // pixels.
        _camera = eye.Add(new Camera { Orthographic = true, OrthographicSize = Height / 2 / Scale, Near = 1, Far = 100, Sky = Color.Parse("#A9C468") });
    }

    [Theory]
    [InlineData(1, "palace", "farm", "sawmill", "mine")]
    [InlineData(2, "storage", "market", "barracks", "blacksmith")]
    [InlineData(3, "embassy", "altar", "garrison", "watchtower")]
    [InlineData(4, "neutral_camp")]
    public void Buildings_grow_by_level(int sheet, params string[] kinds) =>
        Draw($"buildings-{sheet}", 1.2f, 2.2f, [.. kinds.Select(kind => Row($"building_{kind}"))], name =>
    {
        // The underscore at the end keeps a kind from matching another whose name merely begins
        // with the same letters.
        var kind = BuildingKind.All.First(kind => name.StartsWith($"building_{kind.Name}_", StringComparison.Ordinal));
        return Stand(name, kind.Turn == 0 ? 200 : 30, kind.Shown);
    });

    [Fact]
    public void Soldiers_are_told_by_kind_and_level_and_heroes_by_their_outline()
    {
        // Half the height in view makes everybody twice as large.
        _camera.OrthographicSize /= 2;
        string[] others = [.. "spy_1 bandit_1 barbarian general assassin defender hunter engineer alchemist".Split(' ').Select(name => $"figure_{name}")];
        Draw("people", 0.6f, 1, [Row("figure_warrior"), Row("figure_archer"), Row("figure_wizard"), Row("figure_cavalry"), others], name => Stand(name, 200));
    }

    /// <summary>A row a motion, a picture every 0.1 s: feet that slide and weapons that stick to an arm show only here.</summary>
    [Theory]
    [InlineData("warrior_1", "archer_1", "wizard_1", "cavalry_1")]
    [InlineData("spy_1", "general", "hunter", "barbarian")]
    public void People_move(params string[] people)
    {
        _camera.OrthographicSize = 1.5f;
        foreach (var name in people.SelectMany(person => (string[])[$"figure_{person}", $"soldier_{person}"]))
        {
            // Stands the model up only to get it into _models, and removes it before it can show
            // in a picture.
            Stand(name, 0).Destroy();
            var model = _models[name];
            var scale = name.StartsWith("soldier", StringComparison.Ordinal) ? 0.3f / 0.13f : 1;
            // Each name is a clip, a space and one hexadecimal digit, so 16 moments fit in a
            // single character and the last two characters can be cut off to get the clip.
            string[][] names = [.. model.Clips.Select(clip => Enumerable.Range(0, 16).Select(moment => $"{clip.Name} {moment:x}").ToArray())];
            Draw($"moves-{name}", 0.33f, 0.62f, names, picture =>
            {
                var clip = picture[..^2];
                var made = Stage.Scenes.Active.Add(Stand(name, 125, scale));
                var seconds = Convert.ToInt32(picture[^1..], 16) * 0.1f;
                // Play is given a share of the clip, and the remainder starts short clips over: at
                // digit a, 1.0 s into a clip of 0.8 s is 1.25, which becomes 0.25.
                made.Add(new Animator(new AnimationStates().Loop(clip), model)).Play(clip, seconds / model.FindClip(clip)!.Length % 1);
                return made;
            });
        }
    }

    [Fact]
    public void Every_land_has_its_own_face_wild_and_in_use() =>
        Draw("lands", 1.7f, 2.1f, [.. Enumerable.Range(0, 4).Select(group => Lands.Select(land => $"{land} {group}").ToArray())], name =>
    {
        // "forest 2" is split into the land and the group; group 0 is the wild land, the others
        // are in use.
        var (land, group) = (name[..^2], name[^1..]);
        var cell = Stand($"ground_{land}_1", 30);
        var patches = ModelLibrary.Names($"patch_{land}_{group}");
        // Six patches, 60 degrees apart, go round the cell, and a family with fewer starts again:
        // of four, the first two come twice. The family must not be empty, or the remainder would
        // fail.
        for (var i = 0; i < 6; i++) Stand(patches[i % patches.Count], i * 60).Parent = cell;
        Stand(group == "0" ? $"wild_{land}" : $"plot_{land}_1", 0).Parent = cell;
        return cell;
    });

    private static string[] Row(string family) => [.. ModelLibrary.Names(family)];

    private SceneObject Stand(string name, float turn, float scale = 1)
    {
        // A name without a recipe throws here, so a misspelled one fails the test instead of
        // leaving a gap.
        if (!_models.TryGetValue(name, out var model)) model = _models[name] = ModelLibrary.All.First(recipe => recipe.Name == name).ToModel();
        var made = model.Build();
        made.Rotation = Turn.Yaw(turn);
        made.Scale = new(scale);
        bool isLand = name.StartsWith("patch", StringComparison.Ordinal) || name.StartsWith("wild", StringComparison.Ordinal);
        foreach (var part in made.GetAllInChildren<MeshPart>(true)) part.Tint = Color.Parse(isLand ? "#E4F0C2" : "#3FA7D6");
        return made;
    }

    private void Draw(string sheet, float wide, float deep, string[][] rows, Func<string, SceneObject> build)
    {
        var root = Stage.Scenes.Active.Add(sheet);
        for (var row = 0; row < rows.Length; row++)
            for (var column = 0; column < rows[row].Length; column++)
            {
                var made = build(rows[row][column]);
                made.Parent = root;
                // Each row is centred by its own length: four columns 1.2 wide stand at -1.8,
                // -0.6, 0.6 and 1.8. The first row lies farthest from the eye and so at the top of
                // the picture.
                made.Position = new((column - (rows[row].Length - 1) / 2f) * wide, 0, ((rows.Length - 1) / 2f - row) * deep - 0.4f);
            }
        Window.Frame(0.1f);

        SavePicture(sheet);
        // Takes everything on the sheet along, as it all hangs below the root. Sun and eye stand
        // outside it and remain for the next sheet of the same test.
        root.Destroy();
    }
}
