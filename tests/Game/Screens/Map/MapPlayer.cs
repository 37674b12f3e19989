using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameMap;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.GameViewCommon;
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Map;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>A player over his realm, with a mouse.</summary>
internal sealed class MapPlayer
{
    private readonly TestGame _game;

    /// <param name="game">Still before the login.</param>
    public MapPlayer(TestGame game)
    {
        _game = game;
        game.EnterWorld();
        game.LoadContent();
        TavroAppRoot.AppTools!.StateManager.PushState<GameMapState>();
        Controller = game.Await<GameMapController>();
        Ui = game.View<GameUiController>();
        game.Step();
    }

    public GameMapController Controller { get; }
    public GameUiController Ui { get; }
    public IQuiltarMapView Map => Controller.View;

    private Camera Eye => Ui.MainCamera!;
    private PlayerInput Input => _game.Stage.Input;

    /// <summary>Where the player sees the middle of a cell.</summary>
    public Vector2 PixelOf(TileInfo tile)
    {
        var place = Map.ObjectsTransform.TransformPoint(TavroTileHelpers.CalcTileBasementPosition3d(tile));
        var seen = Eye.WorldToViewport(place);
        return new Vector2(seen.X * _game.Stage.Screen.Width, seen.Y * _game.Stage.Screen.Height);
    }

    /// <summary>Whether the cell is seen where nothing lies over the map.</summary>
    public bool IsInMiddle(TileInfo tile)
    {
        var (pixel, screen) = (PixelOf(tile), _game.Stage.Screen);
        return MathF.Abs(pixel.X / screen.Width - 0.5f) < 0.3f && MathF.Abs(pixel.Y / screen.Height - 0.5f) < 0.25f;
    }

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

    public bool Offers(SubtileButtonId id) => Button(id).Host.ActiveInTree;

    public Button Button(SubtileButtonId id) => Ui.SubtileView.GetButton(id)!;
}
