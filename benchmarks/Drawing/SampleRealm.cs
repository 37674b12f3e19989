/*
 * Builds a fixed piece of hexagonal land with buildings, walls, water and two armies from the
 * model library. Build sets up the camera and the sun, then walks over the letter map and lets
 * AddCell choose the models for each cell from its letter, its neighbours and a number made from
 * its position. Put creates each object and keeps its model for reuse. Nothing is random, so each
 * run measures the same scene.
 */
using System.Numerics;
using Brindlemor.Content.Models;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Benchmarks.Drawing;

/// <summary>A piece of the realm map, put together much as the game does it: for pictures and measurements of the engine alone.</summary>
public sealed class SampleRealm
{
    // One letter a cell, capitals are the player's own; the far end comes first, odd rows are shifted to the right.
    private static readonly string[] Map =
    [
        "mmmhhwwwwffhmmhhjjjj",
        "mmhhwwmmwwffhmmhhjjj",
        "mmmhwwmmhwwfwhhmmhjj",
        "hmmmwwwmhwffffwhhhjj",
        "wwmmhwwwwwffff..hhdd",
        "wwwmhhwwwFFFF...hddd",
        "swwwhwwwwFFF.....ddd",
        "sswwwwwFFFFFF.....dd",
        "ssswwwfFFFFFF.......",
        "sswwwwffFFFFF.......",
        "swwwwwffffffff......",
        "wwwwwfffffff........",
    ];

    /// <summary>
    /// Keys are column and row in the letter map. A scale above 1 also tells AddCell to keep the
    /// patches round the building; at scale 1 they are left out.
    /// </summary>
    private static readonly Dictionary<(int Column, int Row), (string Model, float Scale)> Buildings = new()
    {
        [(10, 7)] = ("building_palace_8", 1), [(10, 8)] = ("building_market_5", 1.5f), [(11, 7)] = ("building_barracks_6", 1.5f),
        [(9, 7)] = ("building_blacksmith_4", 1.5f), [(12, 8)] = ("building_farm_9", 1), [(9, 5)] = ("building_sawmill_5", 1),
        [(11, 6)] = ("building_mine_6", 1), [(9, 6)] = ("building_storage_3", 1), [(8, 8)] = ("building_altar_6", 1), [(11, 5)] = ("building_watchtower_4", 1),
    };

    private static readonly Color Own = Color.Parse("#3FA7D6");
    private static readonly AnimationStates Standing = new AnimationStates().Loop("idle");

    /// <summary>
    /// Models by name, filled by Put, so a recipe is turned into a model once however often it is
    /// placed.
    /// </summary>
    private readonly Dictionary<string, Model> _models = [];

    private SampleRealm(Stage stage)
    {
        Stage = stage;
        Root = stage.Scenes.Active.Add("map");
        Root.IsDrawingRoot = true;
    }

    public Stage Stage { get; }

    /// <summary>Everything hangs below it: moving it scrolls the map.</summary>
    public SceneObject Root { get; }

    public required Light Sun { get; init; }
    public required Camera Camera { get; init; }

    public static SampleRealm Build(Stage stage)
    {
        var eye = stage.Scenes.Active.Add("camera");
        eye.Rotation = Turn.Euler(30, 0, 0);
        // Stands 8 back from the palace's cell, against the direction of sight, so that cell is in
        // the middle of the picture.
        eye.Position = Middle(10, 7) - 8 * Vector3.Transform(Vector3.UnitZ, eye.Rotation);
        var sun = stage.Scenes.Active.Add("sun");
        sun.Rotation = Turn.Look(new Vector3(0.62f, -0.74f, 0.36f));
        var realm = new SampleRealm(stage)
        {
            Sun = sun.Add<Light>(),
            Camera = eye.Add(
                new Camera { FieldOfView = 32, Near = 2, Far = 60, Sky = Color.Parse("#F7E6C6"), Haze = Color.Parse("#C3D9BC"), FogDensity = 0.115f }),
        };
        for (var row = 0; row < Map.Length; row++)
        {
            for (var column = 0; column < Map[row].Length; column++) realm.AddCell(column, row);
        }
        // Thirty pieces, 10 apart, with middles from -5 to 45 across and from -25 to 15 in depth.
        // They lie 0.07 below the land and show where a cell is left empty.
        for (var x = -1; x < 5; x++)
        {
            for (var z = -3; z < 2; z++) realm.Put("water", realm.Root, new Vector3(x * 10 + 5, -0.07f, z * 10 + 5));
        }
        realm.AddArmy("figure_general", 11, 8, 150);
        realm.AddArmy("figure_archer_4", 9, 8, 210);
        return realm;
    }

    /// <summary>
    /// Hexagons with a side of 1: columns are the square root of 3 apart, rows 1.5, and odd rows
    /// are shifted by half a column. Column 10 in row 7 is at 10.5 * 1.732 = 18.19 across and -10.5
    /// in depth.
    /// </summary>
    private static Vector3 Middle(int column, int row) => new((column + (row & 1) * 0.5f) * 1.7320508f, 0, -1.5f * row);

    /// <summary>
    /// Gives a space outside the map. That is neither sea nor the player's own, so the map's edge
    /// gets no coast, but own land there would get a wall.
    /// </summary>
    private static char LandAt(int column, int row) =>
        row >= 0 && row < Map.Length && column >= 0 && column < Map[row].Length ? Map[row][column] : ' ';

    /// <summary>The land across a side: 0 is far right, then clockwise.</summary>
    private static char Next(int column, int row, int side)
    {
        // The shift of odd rows changes which columns touch. Across side 0, the cell at column 10
        // in row 7 meets column 11 in row 6, while column 10 in row 8 meets column 10 in row 7.
        var odd = row & 1;
        return side switch
        {
            0 => LandAt(column + odd, row - 1),
            1 => LandAt(column + 1, row),
            2 => LandAt(column + odd, row + 1),
            3 => LandAt(column + odd - 1, row + 1),
            4 => LandAt(column - 1, row),
            _ => LandAt(column + odd - 1, row - 1),
        };
    }

    private void AddCell(int column, int row)
    {
        var letter = LandAt(column, row);
        // A dot is sea: the cell stays empty, and its neighbours put up the coast.
        if (letter == '.') return;
        var land = char.ToLowerInvariant(letter) switch
        {
            'f' => "farming_land", 'w' => "forest", 'j' => "jungle", 'h' => "hills", 'm' => "mountains", 's' => "swamp", _ => "desert",
        };
        // Spreads the variants without chance. Column 10 in row 7 gives 70 + 91 + 70 = 231, so the
        // seed is 31 and the turn 31 % 6 * 60 = 60 degrees. Steps of 60 keep a hexagon on its own
        // outline.
        int seed = (column * 7 + row * 13 + column * row) % 100, turn = seed % 6 * 60;
        var cell = Root.AddChild("cell");
        cell.Position = Middle(column, row);
        // Puts side 0 at the far right, so that a part turned by i * 60 faces the neighbour that
        // Next gives for side i.
        cell.Rotation = Turn.Yaw(30);

        Put($"ground_{land}_{1 + seed % 3}", cell);
        var variants = ModelLibrary.Names($"patch_{land}_0").Count;
        for (var i = 0; i < 6; i++)
        {
            if (Next(column, row, i) == '.') Put($"coast_{1 + seed % 4}", cell, turn: i * 60);
            // With seed 31 and four variants the sides get 1, 4, 3, 2, 1 and 4. Side 0 has variant
            // 1 in each cell, and a land without variants would end in a division by zero.
            if (!Buildings.TryGetValue((column, row), out var here) || here.Scale > 1) Put($"patch_{land}_0_{1 + seed * i % variants}", cell, turn: i * 60);
            // Walls stand where own land meets land that isn't the player's; a side towards the
            // sea gets a coast instead.
            if (char.IsUpper(letter) && !char.IsUpper(Next(column, row, i)) && Next(column, row, i) != '.') Put("wall_7", cell, turn: i * 60 + 60, tint: Own);
        }
        if (Buildings.TryGetValue((column, row), out var building))
        {
            Put($"foundation_{land}_1", cell, turn: turn);
            Put(building.Model, cell, turn: building.Model.Contains("palace", StringComparison.Ordinal) ? 0 : 2 * turn, scale: building.Scale, tint: Own);
        }
        else
        {
            Put(char.IsUpper(letter) ? $"plot_{land}_{1 + seed % 2}" : $"wild_{land}", cell, turn: turn);
        }
    }

    private void AddArmy(string model, int column, int row, float turn)
    {
        // Put has to come first, because it stores the model that the animator looks up below. The
        // unit layer makes the bare program draw the army among its figures.
        var army = Put(model, Root, Middle(column, row), turn, tint: Own);
        army.SetLayerOfTree(Layer.Unit);
        army.Add(new Animator(Standing, _models[model]));
    }

    private SceneObject Put(string name, SceneObject parent, Vector3 at = default, float turn = 0, float scale = 1, Color? tint = null)
    {
        // An unknown name throws here, since First finds no recipe.
        if (!_models.TryGetValue(name, out var model)) model = _models[name] = ModelLibrary.All.First(recipe => recipe.Name == name).ToModel();
        var made = model.Build();
        made.Position = at;
        made.Rotation = Turn.Yaw(turn);
        made.Scale = new Vector3(scale);
        // Without a tint of its own a thing takes the colour of its parent's place, so the parts
        // of a cell match. The parent therefore has to be in position before Put is called.
        foreach (var part in made.GetAllInChildren<MeshPart>()) part.Tint = tint ?? Leaves(parent.Position);
        made.Parent = parent;
        return made;
    }

    /// <summary>Woods drift from warm to cool over the map.</summary>
    private static Color Leaves(Vector3 at)
    {
        // The two waves add at most 0.3 and 0.2 to either side of 0.5, so the result stays between
        // 0 and 1.
        var drift = 0.5f + 0.3f * MathF.Sin(at.X * 0.41f + at.Z * 0.13f) + 0.2f * MathF.Sin(at.Z * 0.73f - at.X * 0.29f + 2);
        return Color.FromVector(Vector4.Lerp(Color.Parse("#FFF3B4").ToVector(), Color.Parse("#C2ECD6").ToVector(), drift));
    }
}
