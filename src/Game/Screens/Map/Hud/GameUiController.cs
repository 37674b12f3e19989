using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>What the surface of the realm map needs of its screen.</summary>
public readonly record struct GameUiInitData(Camera MainCamera, IUserInfo Player, ISharedGameUi SharedUi);

public static class GameUiRoot
{
    /// <summary>Prepares the controller on the root of the surface's scene.</summary>
    public static IGameUi CreateGameUiController(SceneObject root, in GameUiInitData initData)
    {
        var controller = root.Get<GameUiController>() ?? throw new ArgumentException($"'{root.Name}' has no {nameof(GameUiController)}", nameof(root));
        controller.Initialize(initData);
        return controller;
    }
}

/// <summary>The surface of the realm map: its panels, its counters, and the frames that follow things on the map.</summary>
public sealed partial class GameUiController : BaseUiController, IGameUi, ILateSteps
{
    /// <summary>What the counters take of the canvas, with the line of news below them, and at the left the time of a shield.</summary>
    private const float CounterHeight = 150, ShieldHeight = 204, ShieldWidth = 244;

    /// <summary>Of the column of buttons at the left.</summary>
    private const float ButtonWidth = 132;

    /// <summary>So far beside a panel frames begin to make room for it: they glide past it and don't jump.</summary>
    private const float Slope = 80;

    private bool _hasMoved;
    private Vector2 _window;
    private Vector2 _dock;

    public required Kit Ui { get; init; }
    public required Dock Dock { get; init; }
    public required GameHud GameHud { get; init; }
    public required CompassControl CompassControl { get; init; }
    public required GameUiController_TileView TileViewController { get; init; }
    public required GameUiController_MapView MapViewController { get; init; }
    public required GameUiController_UnitView UnitViewController { get; init; }
    public required GameUiController_SubtileView SubtileViewController { get; init; }

    public IGameUi_TileView TileView => TileViewController;
    public IGameUi_MapView MapView => MapViewController;
    public IGameUi_UnitView UnitView => UnitViewController;
    public IGameUi_Subtile SubtileView => SubtileViewController;
    public ICompassControl Compass => CompassControl;
    public IGameUi_Hud Hud => GameHud;
    public IGameUi_Frames MapFrames => this;

    public void Initialize(in GameUiInitData initData)
    {
        Initialize(initData.MainCamera, initData.SharedUi);
        if (initData.Player.Realm.TryGetBuff(RealmBuffId.Shield, out var shield)) GameHud.SetRealmShieldBuffInfo(shield);
    }

    /// <summary>Once a frame is enough, however many steps the camera and the map take in it.</summary>
    public override void UpdateFrames() => _hasMoved = true;

    public void LateStep(float seconds)
    {
        // In a window of another size everything is seen elsewhere.
        var size = Stage.Screen.Size;
        if (!_hasMoved && _window == size && _dock == Dock.Size) return;
        (_hasMoved, _window, _dock) = (false, size, Dock.Size);
        base.UpdateFrames();
    }

    protected internal override FrameRoom? FindRoom(Vector2 canvas, float left, float right)
    {
        var besideDock = MathF.Max(left - (canvas.X + _dock.X) / 2, (canvas.X - _dock.X) / 2 - right);
        return new FrameRoom(ButtonWidth, PartOf(_dock.Y, besideDock), canvas.Y - CounterHeight - PartOf(ShieldHeight - CounterHeight, left - ShieldWidth));

        static float PartOf(float height, float distance) => height * Math.Clamp(1 - distance / Slope, 0, 1);
    }
}
