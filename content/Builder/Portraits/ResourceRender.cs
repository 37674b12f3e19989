using System.Numerics;
using Brindlemor.Content.Models;
using Brindlemor.Content.Models.Buildings;
using Brindlemor.Content.Models.Glb;
using Brindlemor.Content.Models.Land;
using Brindlemor.Content.Models.Shapes;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Content.Portraits;

/// <summary>
/// Makes the portraits anew from the models that the game shows: buildings, soldiers and heroes at each of their levels, and what else
/// windows speak of. The pictures are sources, so no build has to wait for them.
/// </summary>
public sealed partial class ResourceRender(ContentSources sources)
{
    private const int Levels = 10;

    /// <summary>The level whose armour stands for all of them where pictures are small.</summary>
    private const int UsualLevel = 5;

    private static readonly Color Own = Color.Parse("#3FA7D6"), Foe = Color.Parse("#E0523E"), Plants = Color.Parse("#F4F4D0");

    private readonly Dictionary<string, string> _files = sources.Files("Models", ".glb").ToDictionary(file => file.Name, file => file.Path);

    /// <summary>All pictures whose names contain this: their files below "Pictures", and how each is taken.</summary>
    public IReadOnlyList<(string File, Func<byte[]> Take)> Find(string name) =>
        [.. ((IEnumerable<Picture>)[.. Buildings(), .. People(), .. Upgrades(), .. Finds()])
            .Where(picture => picture.Name.Contains(name, StringComparison.Ordinal)).Select(picture => ($"Pictures/{picture.Name}.png", picture.Take))];

    /// <summary>A building grows on its piece of land; small beginnings are seen a little nearer.</summary>
    private IEnumerable<Picture> Buildings() => BuildingKind.All.SelectMany(kind =>
    {
        var room = new Lazy<float>(() => Enumerable.Range(1, Levels).Max(level => RoomFor(Building(kind, level))));
        return Enumerable.Range(1, Levels).Select(level => new Picture(
            $"Portraits/{Hyphens(kind.Name)}-{level}", () => OnLand(Building(kind, level), (RoomFor(Building(kind, level)) + room.Value) / 2)));
    });

    private IEnumerable<Picture> People()
    {
        const string soldier = "soldier_";
        foreach (var person in ModelLibrary.All.Where(model => model.Name.StartsWith(soldier, StringComparison.Ordinal))
            .Select(model => model.Name.Split('_')[1]).Distinct())
        {
            var ranks = ModelLibrary.Names(soldier + person);
            // A plume makes nobody smaller.
            var height = new Lazy<float>(() => ranks.Max(model => new Photo(Person(model, Own), Down).Bounds.Max.Y));
            foreach (var model in ranks)
            {
                var name = Hyphens(model[soldier.Length..]);
                yield return new($"Portraits/{name}", () => OnLand(Person(model, Own), height: height.Value));
                yield return new($"Portraits/icon-{name}", () => Write(Bust(Person(model, Own), 0.42f, 0.84f, 1.2f, Size)));
            }
            var usual = ranks[Math.Min(UsualLevel, ranks.Count) - 1];
            yield return new($"Heads/{person}", () => Head(Person(usual, Own)));
            yield return new($"Heads/{person}-foe", () => Head(Person(usual, Foe)));
        }
    }

    private IEnumerable<Picture> Upgrades() => Enumerable.Range(1, Levels).SelectMany(level => (IEnumerable<Picture>)
        [new($"Portraits/road-{level}", () => OnLand(Roads(level), 1)), new($"Portraits/wall-{level}", () => OnLand(Walled(level), 1))]);

    private IEnumerable<Picture> Finds() =>
    [
        new("Portraits/chest", () => OnLand(Stand("bonus_chest", Own, 180))),
        .. Lands.All.Select(land => new Picture($"Portraits/land-{Hyphens(land.Name)}", () => OnLand(Wild(land), 1, 0, land.Ground))),
        new("Portraits/land-ridge", () => OnLand(Stand("ridge_1", Plants), ground: Lands.Ridge.Ground)),
        new("Portraits/land-water",
            () => OnLand(new ModelRecipe("rocks", () => new Shape().Add(Rocks.Skerry(1), 0, 0.06f, 0, 0, 1.4f)).ToModel().Build(), 1, 0, "#52A7B2")),
    ];

    private static string Hyphens(string name) => name.Replace('_', '-');

    /// <summary>A whole cell that belongs to nobody.</summary>
    private SceneObject Wild(LandKind land)
    {
        var cell = Stand($"wild_{land.Name}", Plants);
        var patches = ModelLibrary.Names($"patch_{land.Name}_0");
        for (int i = 0; i < 6; i++) Stand(patches[(7 * i + 1) % patches.Count], Plants, 60 * i).Parent = cell;
        return cell;
    }

    private SceneObject Building(BuildingKind kind, int level) => Stand($"building_{kind.Name}_{level}", Own, kind.Turn, kind.Shown);

    /// <summary>Heroes are larger than soldiers, but not in a picture of their own.</summary>
    private SceneObject Person(string model, Color side)
    {
        var person = Stand(model, side);
        person.Scale /= person.Find("body")!.Scale;
        return person;
    }

    /// <summary>Three ways that meet.</summary>
    private SceneObject Roads(int level)
    {
        var land = new SceneObject();
        var roads = Stand($"road_{level}", Own);
        foreach (var side in (ReadOnlySpan<string>)["road_side_01", "road_side_03", "road_side_05"]) roads.Find(side)!.Active = false;
        roads.Parent = land;
        return land;
    }

    /// <summary>A palace within its walls.</summary>
    private SceneObject Walled(int level)
    {
        var land = new SceneObject();
        Hang(Building(BuildingKind.All.First(kind => kind.Name == "palace"), level), 0.8f);
        for (int side = 0; side < 6; side++)
        {
            Hang(Stand($"wall_{level}", Own, 60 * side));
            if (level >= 3) Hang(Stand($"tower_{level}", Own)).Position = Ground.Corner(side, 0.97f);
        }
        return land;

        SceneObject Hang(SceneObject part, float scale = 1)
        {
            (part.Scale, part.Parent) = (part.Scale * scale, land);
            return part;
        }
    }

    /// <param name="turn">Degrees by which it is turned away from the front.</param>
    private SceneObject Stand(string name, Color tint, float turn = 0, float scale = 1)
    {
        var model = _files.TryGetValue(name, out var path)
            ? ContentSources.Read(path, path => GlbReader.Read(name, File.ReadAllBytes(path)))
            : ModelLibrary.All.First(model => model.Name == name).ToModel();
        var made = model.Build();
        foreach (var part in made.GetAllInChildren<MeshPart>(true)) part.Tint = tint;
        (made.Rotation, made.Scale) = (Turn.Yaw(turn), new Vector3(scale));
        return made;
    }

    private sealed record Picture(string Name, Func<byte[]> Take);
}
