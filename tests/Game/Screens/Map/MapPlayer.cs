using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameMap;
using Brindlemor.Game.GameMap.Objects;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.GameUnits;
using Brindlemor.Game.GameViewCommon;
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>A player over his realm, with a mouse.</summary>
internal sealed class MapPlayer
{
    private readonly TestGame _game;

    /// <param name="game">Still before the login, unless the map is there already.</param>
    public MapPlayer(TestGame game)
    {
        _game = game;
        if (game.Screens.TopState is not GameMapState)
        {
            game.EnterWorld();
            game.LoadContent();
            TavroAppRoot.AppTools!.StateManager.PushState<GameMapState>();
        }
        Controller = game.Await<GameMapController>();
        Ui = game.View<GameUiController>();
        game.Step();
    }

    public GameMapController Controller { get; }
    public GameUiController Ui { get; }
    public IQuiltarMapView Map => Controller.View;
    public IUnitMapViewManager Armies => Controller.ResolveDependency<IUnitMapViewManager>()!;

    private Camera Eye => Ui.MainCamera!;
    private PlayerInput Input => _game.Stage.Input;

    /// <summary>Where the player sees the middle of a cell.</summary>
    public Vector2 PixelOf(TileInfo tile) => PixelOf(Map.ObjectsTransform.TransformPoint(TavroTileHelpers.CalcTileBasementPosition3d(tile)));

    public Vector2 PixelOf(Vector3 place)
    {
        var seen = Eye.WorldToViewport(place);
        return new Vector2(seen.X * _game.Stage.Screen.Width, seen.Y * _game.Stage.Screen.Height);
    }

    /// <summary>Whether the cell is seen where nothing lies over the map.</summary>
    public bool IsInMiddle(TileInfo tile)
    {
        var (pixel, screen) = (PixelOf(tile), _game.Stage.Screen);
        return MathF.Abs(pixel.X / screen.Width - 0.5f) < 0.3f && MathF.Abs(pixel.Y / screen.Height - 0.5f) < 0.25f;
    }

    /// <summary>Lets time pass until what a building has made is worth a box over it.</summary>
    public void AwaitBox(TileInfo tile)
    {
        // The smallest one takes three minutes, and then nobody knows of it yet.
        if (!HasBox(tile)) _game.Step(180);
        _game.Until(() => HasBox(tile), "a box over the building");
    }

    /// <summary>Whether a building has made enough to be collected.</summary>
    public bool HasBox(TileInfo tile) =>
        Controller.ResolveDependency<IQuiltarMapObjectManager>()!.ResourceBoxes.GetView(tile.Position) is { Interactable: true };

    public void Tap(TileInfo tile) => Tap(PixelOf(tile));

    public void Tap(Vector2 pixel)
    {
        Input.MovePointer(pixel);
        _game.Step();
        Input.Press(MouseButton.Left);
        _game.Step();
        Input.Release(MouseButton.Left);
        _game.Step(0.2);
    }

    /// <summary>Moves the pointer with the button held, in steps of one frame.</summary>
    public void Drag(Vector2 from, Vector2 to, int steps = 5, bool release = true)
    {
        Input.MovePointer(from);
        _game.Step(0.02);
        Input.Press(MouseButton.Left);
        _game.Step(0.02);
        for (var i = 1; i <= steps; i++)
        {
            Input.MovePointer(Vector2.Lerp(from, to, (float)i / steps));
            _game.Step(0.02);
        }
        if (!release) return;
        Input.Release(MouseButton.Left);
        _game.Step(0.02);
    }

    public void TurnWheel(float notches)
    {
        Input.TurnWheel(notches);
        _game.Step(1);
    }

    /// <summary>Goes so near to a cell that it is seen from close up.</summary>
    public void Enter(TileInfo tile)
    {
        Input.MovePointer(PixelOf(tile));
        for (var notch = 0; notch < 4 && _game.Screens.TopState is GameMapState { ActiveSubstate: not GameTileController }; notch++)
        {
            Input.TurnWheel(1);
            _game.Step(0.4);
        }
        Assert.Equal(tile, _game.Await<GameTileController>().Tile?.Model);
        _game.Step(1);
    }

    /// <summary>Brings a cell into the middle of the window and taps its nearer part, where nothing stands.</summary>
    public void GoToAndTap(TileInfo tile)
    {
        LookAt(tile.Position);
        var pixel = PixelOf(tile);
        Tap(pixel + new Vector2(0, -0.07f * _game.Stage.Screen.Height));
        // What was ordered is known to the servers.
        _game.Step(0.3);
    }

    public void LookAt(TileId position)
    {
        ((GameMapState)_game.Screens.TopState!).MoveCameraOnTile(position, 0.2f);
        _game.Step(1);
    }

    /// <summary>Whether this stands anywhere on the screen.</summary>
    public bool Reads(string text) =>
        _game.Stage.Ui.Canvases.Any(canvas => canvas.Host.GetAllInChildren<Label>().Any(label => label.Text == text && label.Host.ActiveInTree));

    /// <summary>What the frame over an army offers.</summary>
    public UnitGroupFrameModeId OfferOf(UnitGroup army) => Armies.GetView(army.Id)?.UiFrame?.Mode ?? UnitGroupFrameModeId.Default;

    /// <summary>Presses the button over an army.</summary>
    public void Press(UnitGroup army, UnitGroupFrameModeId offer)
    {
        _game.Until(() => OfferOf(army) == offer, $"{army} offers to {offer}");
        _game.Click(((GameUnitGroupFrame)Armies[army.Id].UiFrame!).GetButton(offer)!);
    }

    public bool Offers(SubtileButtonId id) => Button(id).Host.ActiveInTree;

    public Button Button(SubtileButtonId id) => Ui.SubtileView.GetButton(id)!;
}
