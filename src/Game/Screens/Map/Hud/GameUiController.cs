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
    private bool _hasMoved;
    private Vector2 _window;

    public required Kit Ui { get; init; }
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
        var size = new Vector2(Stage.Screen.Width, Stage.Screen.Height);
        if (!_hasMoved && _window == size) return;
        (_hasMoved, _window) = (false, size);
        base.UpdateFrames();
    }
}
