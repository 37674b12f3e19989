/*
 * Builds the battle screen in code: a field in space with camera, sun and buildings, and above it
 * flat layers with frames, bars and buttons. Build makes a builder for one scene, whose kit, field
 * and two layers are shared by all steps. BuildAll runs BuildSide once for each player, and both
 * calls add to one list of place frames. The pieces then go into a GameAutoBattleBehaviour, which
 * has to exist before the close buttons can be tied to it.
 */
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Battle;

/// <summary>A meadow seen from above, with one player's side at the left and the other's at the right.</summary>
internal sealed class GameAutoBattleScene
{
    private const float Wide = 6;
    private const float Deep = 4.76f;
    /// <summary>
    /// The field is divided into as many cells across as in depth, so a cell is 6 / 20 = 0.3 wide
    /// and 4.76 / 20 = 0.238 deep.
    /// </summary>
    private const int Cells = 20;

    private static readonly Vector3 SunLight = new(0.62f, -0.74f, 0.36f);

    private readonly Kit _ui = new();
    private readonly SceneObject _field = new("Battlefield");
    /// <summary>
    /// Holds the frames that belong to places on the field, while the other layer holds what is
    /// pinned to the edges of the screen.
    /// </summary>
    private readonly Area _frames;
    private readonly Area _hud;

    private GameAutoBattleScene()
    {
        _frames = _ui.Layer("frames");
        _hud = _ui.Layer("hud");
    }

    public static SceneObject Build() => new GameAutoBattleScene().BuildAll();

    private SceneObject BuildAll()
    {
        BuildEyeAndSun();
        // Upright like a picture on a wall, and as wide as it is high: laid down and stretched it becomes the field.
        var plane = _field.AddChild("Plane");
        plane.Rotation = Turn.About(Vector3.UnitX, 90);
        // Units and effects hang below the plane and so inherit its turn and stretch. The
        // buildings hang directly on the field and keep their own proportions.
        plane.Scale = new Vector3(Wide, Deep, 1);

        var places = new List<BattlePlaceFrame>();
        var left = BuildSide(isLeft: true, places, out var leftPlaces);
        var right = BuildSide(isLeft: false, places, out var rightPlaces);
        var (wallRoot, wallBar) = BuildWallBar();
        var close = _ui.Pinned(Alignment.LowerCenter, _hud).Button(850, 978, 220, 84);

        var result = BattleResultScene.BuildWindow(_ui, out var closeResult);

        var root = _ui.Screen;
        root.Add(result);
        // The unit frames are not built here: the manager gets a function that makes one for
        // either side on demand, in the same layer as the place frames. The camera is taken from
        // the screen's host, which must have one.
        var view = new GameAutoBattleBehaviour
        {
            LeftPlayerInfo = left,
            RightPlayerInfo = right,
            Scenery = _field.Add(new BattleScenery { Left = leftPlaces, Right = rightPlaces }),
            WallHpRoot = wallRoot,
            WallHpBar = wallBar,
            UiFrameManager = root.Add(new AutoBattleUiFrameManager
            {
                FramesLayerRoot = _frames,
                HudLayerRoot = _hud,
                MenuLayerRoot = _hud,
                UiCamera = root.Host.Get<Camera>()!,
                UnitFrame = isLeft => AutoBattleUnitFrame.Build(_ui, _frames, isLeft),
            }),
            PlaceFrames = places,
            MapPlane = _field,
            UnitsRoot = plane.AddChild("Units"),
            EffectsRoot = plane.AddChild("Effects"),
            CloseButton = close,
            CloseResultButton = closeResult,
        };
        close.Clicked += view.OnClose;
        closeResult.Clicked += view.OnClose;
        // Puts the field below the screen, so that the one object returned carries both.
        _field.Parent = root;
        return _ui.Scene(view);
    }

    private void BuildEyeAndSun()
    {
        var eye = _field.AddChild("Camera");
        eye.Tag = "MainCamera";
        eye.Rotation = Turn.Euler(43, 0, 0);
        // Steps back 12.9 from a point slightly beyond the middle, against the direction of view;
        // that gives about 8.8 up and 9 back. It reads the rotation, which must be set before.
        // Another angle would still aim at the same point.
        eye.Position = new Vector3(0, 0, 0.4f) - (12.9f * Vector3.Transform(Vector3.UnitZ, eye.Rotation));
        eye.Add(new Camera { Near = 2, Far = 60, Sky = Color.Parse("#F7E6C6"), Haze = Color.Parse("#C3D9BC") });
        eye.Add<WholeField>();
        // GameAutoBattleState looks for the light below the camera's parent, so sun and camera
        // must stay under the same object.
        var sun = _field.AddChild("Sun");
        sun.Rotation = Turn.Look(SunLight);
        sun.Add(new Light { ShadowReach = 18 });
    }

    /// <summary>Sees both ends of the field in narrow windows, too.</summary>
    private sealed class WholeField : Component, ISteps
    {
        /// <summary>
        /// The full vertical angle in degrees, for windows at least as wide in proportion as the
        /// reference.
        /// </summary>
        private const float FieldOfView = 20;

        public void Step(float seconds)
        {
            // A window half as wide in proportion gives 2, a wider one stays at 1. The tangent is
            // scaled and not the angle, since the visible width grows with the tangent: 2 turns 20
            // degrees into about 38.9, not 40.
            var narrowness = MathF.Max(1, Canvas.ReferenceSize.X / Canvas.ReferenceSize.Y / Stage.Screen.Aspect);
            Host.Get<Camera>()!.FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(narrowness * MathF.Tan(float.DegreesToRadians(FieldOfView / 2))));
        }
    }

    private (SceneObject Root, Slider Bar) BuildWallBar()
    {
        var wall = _ui.Pinned(Alignment.UpperCenter, _hud).Frame("counter", 826, 30, 278, 58);
        wall.Picture(6, 28, 66, "garrison");
        // Starts hidden, so whoever fills the bar must also switch on the returned root.
        wall.Host.Active = false;
        return (wall, wall.Bar(46, 12, 218, 34, Theme.Damage));
    }

    /// <summary>
    /// All positions are written for the left side and mirrored for the right. Each call adds four
    /// frames to the list: palace, watchtower, garrison and the side's own building.
    /// </summary>
    private PlayerBattleInfoBehaviour BuildSide(bool isLeft, List<BattlePlaceFrame> frames, out BattleSideScenery scenery)
    {
        var panel = _ui.Pinned(isLeft ? Alignment.UpperLeft : Alignment.UpperRight, _hud);
        panel.Frame("counter", X(90, 590), 24, 590, 104);
        var avatar = panel.Avatar(X(20, 120), 16, 120);

        // The towers' arrows come from here.
        var palace = BuildHelper(19, 18.2f, 0.52f);
        var watchtower = BuildHelper(16.9f, 18.6f, 0.66f);
        var garrison = BuildHelper(14.4f, 18.9f, 0.5f);
        // Column 20.5 lies just outside the field, at 3.15 from the middle where the edge is at 3.
        // The angles are 20 degrees to either side of 180, so the two buildings mirror each other.
        var own = PlaceOf(20.5f, 10, 0.74f, isLeft ? 160 : 200);
        var health = FrameOver(own).Bar(-80, 60, 160, 24, isLeft ? Theme.Work : Theme.Damage, !isLeft);
        // Stays hidden like the building itself until UpdateInfo is told of health above zero.
        health.IsVisible = false;
        scenery = new BattleSideScenery(
            [
                (TileBuildingId.Palace, palace.BuildingRoot), (TileBuildingId.Watchtower, watchtower.BuildingRoot),
                (TileBuildingId.Garrison, garrison.BuildingRoot),
            ],
            own);
        return panel.Add(new PlayerBattleInfoBehaviour
        {
            AttackerIcon = _ui.Sprites["attack"],
            DefenderIcon = _ui.Sprites["defense_strength"],
            Avatar = avatar,
            Level = panel.Level(X(134, 0), 118, 66),
            Name = panel.Text(Theme.Name, X(172, 0), 52, 420, isLeft ? TextAlign.Left : TextAlign.Right),
            BattleRoleIcon = panel.Picture(X(640, 0), 54, 58),
            BattleProgressBar = panel.Bar(X(168, 496), 82, 496, 34, isLeft ? Theme.Work : Theme.Damage, !isLeft),
            Palace = palace,
            Watchtower = watchtower,
            Garrison = garrison,
            TileBuilding = panel.Add(new GameAutoBattleTileBuildingBehaviour { BuildingRoot = own, HealthBar = health }),
        });

        // Mirrors a left edge: 90 with a width of 590 becomes the reference width less 680. Things
        // placed by a point instead of an edge pass a width of 0.
        float X(float x, float width) => isLeft ? x : Canvas.ReferenceSize.X - x - width;

        GameAutoBattleBuildingBehaviour BuildHelper(float x, float y, float size)
        {
            var place = PlaceOf(x, y, size, 180);
            var count = FrameOver(place).Count(96, 36);
            count.IsVisible = false;
            return panel.Add(new GameAutoBattleBuildingBehaviour { BuildingRoot = place, BuildingCountText = count });
        }

        // Turns cells into field coordinates around the middle. Column 19 and row 18.2 give x =
        // -2.7 at the left, 2.7 at the right, and z = -1.95, towards the camera. Half of the cells
        // is an integer division, exact only while their number is even. Places start inactive,
        // until their count or health is known.
        SceneObject PlaceOf(float x, float y, float size, float turn)
        {
            var place = _field.AddChild();
            place.Position = new Vector3(((isLeft ? Cells - x : x) - (Cells / 2)) * Wide / Cells, 0, ((Cells / 2) - y) * Deep / Cells);
            place.Scale = new Vector3(size);
            place.Rotation = Turn.Yaw(turn);
            place.Active = false;
            return place;
        }

        // With both anchors in one corner the frame does not stretch with its layer. It joins the
        // shared list here, so each place with a frame reaches the view.
        Area FrameOver(SceneObject place)
        {
            var frame = _ui.Child(_frames, 0, 0);
            frame.Rect.AnchorMin = frame.Rect.AnchorMax = Vector2.Zero;
            frames.Add(frame.Add(new BattlePlaceFrame { Place = place }));
            return frame;
        }
    }
}
