using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Files;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;
using Display = Brindlemor.Engine.Platform.Display;
using Window = Brindlemor.Engine.Platform.Window;

// The capital at the coast in the evening. One letter a cell, the far end comes first, odd rows are shifted to the right.
string[] map =
[
    "mmmmmwwwmmmmhmmmmm",
    "mmwwwwwwwhmmmhwwmm",
    "wwwwwhhwwwwhhwwwww",
    "hwwwwwwffffhwwwwwh",
    "wwwwwffffffffwwwhh",
    " wwwffffffffffwhh ",
    "  wfffffPffffhw   ",
    "    fffffffff     ",
    "      fff         ",
];
(string Model, int Column, int Row, float Turn)[] people =
[
    ("building_farm_6", 6, 5, 150), ("building_market_5", 10, 6, 30), ("building_sawmill_4", 5, 4, 60), ("building_watchtower_5", 11, 7, 0),
    ("building_blacksmith_5", 6, 6, 30), ("building_mine_5", 11, 5, 0), ("building_altar_5", 6, 7, 0), ("building_barracks_5", 9, 5, 150),
    ("figure_general", 8, 7, 200), ("figure_archer_4", 7, 7, 170), ("figure_cavalry_5", 9, 7, 220),
];

if (!Display.IsThere)
{
    Console.Error.WriteLine("Brindlemor opens a window, and there is no display here: start it from a desktop.");
    return 1;
}

using var stage = new Stage(TimeProvider.System, new Random(1), Folders.Of("Brindlemor"));
stage.Log.Written += (_, text) => Console.Error.WriteLine(text);
using var window = new Window(stage, "Brindlemor");
using var bundle = new ResourceBundle("main", File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "server/v1/windows/assetbundles/main")));
var models = new Dictionary<string, Model>();

var land = stage.Scenes.Active.Add("map");
land.IsDrawingRoot = true;
for (var row = 0; row < map.Length; row++)
{
    for (var column = 0; column < map[row].Length; column++) AddCell(map[row][column], column, row);
}
foreach (var (model, column, row, turn) in people) Put(model, Middle(column, row), turn, Theme.OwnSide);
for (var i = 0; i < 24; i++) Put("water", new Vector3(i % 6 * 10 - 10, -0.07f, i / 6 * 10 - 25));

stage.Scenes.Active.Add("sun").Add<Light>().Host.Rotation = Turn.Look(new Vector3(0.9f, -0.42f, 0.35f));
var eye = stage.Scenes.Active.Add("eye");
eye.Rotation = Turn.Euler(17, 0, 0);
eye.Position = Middle(8, 6) + new Vector3(0, 1.1f, 0) - 11 * Vector3.Transform(Vector3.UnitZ, eye.Rotation);
eye.Add(new Camera { Depth = -2, FieldOfView = 34, Near = 2, Far = 60, Sky = Color.Parse("#F7B36B"), Haze = Color.Parse("#D98A6A"), FogDensity = 0.095f });

var kit = new Kit();
kit.Screen.Text(Theme.Banner with { Size = 150, Color = Theme.Ribbon }, 960, 160, 1700, TextAlign.Center).Text = "Brindlemor";
stage.Scenes.Active.Add(kit.Screen.Host);
window.Run();
return 0;

void AddCell(char letter, int column, int row)
{
    if (letter == ' ') return;
    var kind = letter switch { 'm' => "mountains", 'h' => "hills", 'w' => "forest", _ => "farming_land" };
    var (place, seed) = (Middle(column, row), column * 7 + row * 13 + column * row);
    Put($"ground_{kind}_{1 + seed % 3}", place, 30);
    for (var side = 0; side < 6; side++)
    {
        if (At(column, row, side) == ' ') Put($"coast_{1 + (seed + side) % 4}", place, 30 + side * 60);
        if (letter != 'P' && (letter != 'f' || (seed + side) % 5 == 0)) Put($"patch_{kind}_0_{1 + (seed + side) % 3}", place, 30 + side * 60);
    }
    if (letter == 'P') Put("building_palace_8", place, 30, Theme.OwnSide);
    else if (letter != 'f') Put($"wild_{kind}", place, 30 + seed % 6 * 60);
}

// What lies across a side: 0 is far right, then clockwise.
char At(int column, int row, int side)
{
    column += side switch { 1 => 1, 4 => -1, 0 or 2 => row & 1, _ => (row & 1) - 1 };
    row += side switch { 0 or 5 => -1, 2 or 3 => 1, _ => 0 };
    return row >= 0 && row < map.Length && column >= 0 && column < map[row].Length ? map[row][column] : row < 5 ? 'm' : ' ';
}

void Put(string name, Vector3 place, float turn = 0, Color? tint = null)
{
    if (!models.TryGetValue(name, out var model)) model = models[name] = Model.Read(name, bundle.Read($"{ResourceBundle.ModelsFolder}{name}.glb"));
    var made = model.Build();
    made.Position = place;
    made.Rotation = Turn.Yaw(turn);
    foreach (var part in made.GetAllInChildren<MeshPart>()) part.Tint = tint ?? Color.Parse("#FFE9B0");
    made.Parent = land;
}

static Vector3 Middle(int column, int row) => new((column + (row & 1) * 0.5f) * 1.7320508f, 0, -1.5f * row);
