/*
 * Plays the running game by random deeds, mostly through the pointer and the keyboard, and notes
 * each in the diary with the place where it was done. Act does one deed: it draws a number, and
 * where the guard of a case refuses, a later case takes over. The deeds rest on a few helpers,
 * Click, Strike and Press, which step the game between their inputs. FindMap is the patient
 * counterpart, which goes on until a connected map is in front. Each draw from the shared Random
 * shifts all later ones, so a change in their number or order makes a seed play a different game.
 */
using System.Globalization;
using System.Numerics;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Foundation.States;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameLogic;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;
using Brindlemor.Game.Tutorial;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.World;

namespace Brindlemor.Tests.Game.Restless;

/// <summary>Somebody presses whatever there is, without waiting for windows to open or to close, goes everywhere and leaves at once.</summary>
internal sealed class RestlessPlayer(TestGame game, Random random, Diary diary)
{
    /// <summary>
    /// Text that tends to break parsing, layout or formatting: blanks, a number too large for 32
    /// bits, placeholders and markup, characters outside the 16-bit range, 300 wide letters, a
    /// right-to-left override and a null character.
    /// </summary>
    private static readonly string[] Writings =
        ["Hello", "  ", "12", "-7", "99999999999999", "Привет, сосед!", "{0}<b>%s</b>\"", "a@b.cd", "🦉🦉", "\t", new('W', 300), "'; --", "\u202Eabc\0"];

    private PlayerInput Input => game.Stage.Input;

    /// <summary>What stands in front.</summary>
    public string Reads => string.Join(" | ", game.Stage.Ui.Canvases.Reverse().Take(3)
        .SelectMany(canvas => canvas.Host.GetAllInChildren<Label>())
        .Where(label => label is { Text.Length: > 0, Host.ActiveInTree: true })
        .Select(label => label.Text));

    private string Place
    {
        // Gives state/substate when a substate is open, the state alone when not, and "nothing"
        // when there is no state. The diary counts deeds by this text.
        get
        {
            var top = game.Screens.TopState;
            return top is TavroAppState { SubstateManager.TopState: { } sub } ? $"{top.Name}/{sub.Name}" : top?.Name ?? "nothing";
        }
    }

    /// <summary>
    /// The upper bound is exclusive, so the pixel lies within the window. The size is read anew
    /// each time because a deed may change it.
    /// </summary>
    private Vector2 AnyPixel => new(random.Next(game.Stage.Screen.Width), random.Next(game.Stage.Screen.Height));

    public void Act()
    {
        // The numbers 23 to 43 have no case of their own, so about half of all deeds press a
        // button. A refused 20, 21 or 22 ends there too.
        switch (random.Next(44))
        {
            case 0:
                Note("waits");
                game.Step(random.Next(1, 40));
                break;
            case 1:
                Scroll(AnyPixel, random.Next(-6, 7));
                break;
            case 2 or 3:
                Drag(AnyPixel, AnyPixel);
                break;
            case 4:
                // The width is 900 to 1999 and the height 560 to 1099.
                var size = (900 + random.Next(1100), 560 + random.Next(540));
                Note($"makes the window {size}");
                game.Stage.Screen.Resize(size.Item1, size.Item2);
                game.Step();
                break;
            case 5 or 6:
                Write();
                break;
            case 7:
                Note("presses keys");
                // All four keys are drawn before the first goes down, and they stay down together.
                // The cast relies on Key running from 0 without gaps.
                foreach (var key in Enumerable.Range(0, 4).Select(_ => (Key)random.Next(Enum.GetValues<Key>().Length)).ToArray())
                {
                    Input.Press(key);
                    game.Step(0.02);
                }
                // Releases each key there is, so that none stays down into the next deed.
                foreach (var key in Enum.GetValues<Key>()) Input.Release(key);
                game.Step(0.02);
                break;
            case 8:
                Note("speaks another language");
                game.Root.ResolveDependency<IGameSettings>()!.CurrentLocalization = CultureInfo.GetCultureInfo(random.Next(2) == 0 ? "ru-RU" : "en-US");
                game.Step();
                break;
            // A lesson covers its map while somebody speaks; there he has only his mouse.
            case < 15 when game.Screens.TopState is { IsActive: true } and IGameAppTools map and not TutorialMapState && GameInfo.Instance != null:
                Visit(map);
                break;
            // A lesson has no way there.
            case 15 when game.Screens.TopState is GameMapState { IsActive: true } map && map.GetType() == typeof(GameMapState) && random.Next(4) == 0:
                // The guard compares the exact type, so a state derived from GameMapState doesn't
                // get here and only clicks.
                Note("goes to the menu");
                game.Screens.PushState<MainMenuState>(new MainMenuState.PushParams());
                // Less than 1, so the next deed may come while the menu is still opening.
                game.Step(random.NextDouble());
                break;
            // Besides 16 to 19 this takes 9 to 15 when their guards refuse, such as when no map is
            // in front.
            case < 20:
                Click(AnyPixel, "clicks");
                break;
            case 20 when game.Screens.TopState is GameMapState { IsActive: true }:
                Note("begins again");
                // Each press is tried only when the one before found its part. Only one of the two
                // reset buttons needs to be visible.
                if (OpenMenu() && Press<QuiltarPauseBehaviour>(menu => menu.Reset.Host.ActiveInTree ? menu.Reset : menu.ResetOnly))
                    Press<MessageBoxBehaviour>(box => box.RedOk);
                break;
            case 21 when game.Screens.TopState is GameMapState { IsActive: true }:
                Note("goes to another world, or comes back to this one");
                // When a window on the way doesn't come, he stops where he is, and the next deed
                // goes on from there.
                if (!OpenMenu() || !Press<QuiltarPauseBehaviour>(menu => menu.Exit) || !Press<MessageBoxBehaviour>(box => box.RedOk)) break;
                // The row is drawn from all that are visible, so it may be the world he has just
                // left.
                if (Press<QuiltarStartBehaviour>(menu => menu.World) && Press<WorldListContentElementBehaviour>(row => row.ClickArea))
                    Press<MessageBoxBehaviour>(box => box.Ok);
                break;
            case 22 when game.Screens.TopState is { IsActive: true } and IGameAppTools map and not TutorialMapState
                && GameInfo.Instance?.Users.FirstOrDefault(user => !user.IsPlayer) is { } neighbor:
                Note("says something while the line breaks");
                map.OpenPrivateChat(neighbor.Id);
                // The click gives the field the focus; without the field the text would go
                // elsewhere.
                if (!Press<ChatManager>(chat => chat.MessageField)) break;
                Input.Type("Hail");
                game.Step(0.02);
                // Half the time the line is cut after the text is typed and before Enter, so the
                // message is sent into a broken connection.
                if (random.Next(2) == 0) game.CutSockets();
                Strike(Key.Enter);
                break;
            default:
                PressAny();
                break;
        }
    }

    /// <summary>Looks for a way back to a map, without haste.</summary>
    public bool FindMap()
    {
        // The bound turns a dead end into false instead of an endless search: 400 rounds of 0.7
        // are 280, besides the time that the presses take.
        for (var i = 0; i < 400; i++)
        {
            // A map in front isn't enough, as it can stand there while the connection is lost.
            if (game.Screens.TopState is GameMapState { IsActive: true } && game.Api.IsConnected) return true;
            // He turns the wheel in a quarter of the rounds, and also whenever there is no button
            // to press.
            if (random.Next(4) == 0 || !PressAny()) Scroll(new Vector2(game.Stage.Screen.Width, game.Stage.Screen.Height) / 2, -6);
            game.Step(0.7);
        }
        return false;
    }

    private bool PressAny()
    {
        // Reversed, so the front comes first, and canvases without a usable button drop out. The
        // front is chosen four times in five, otherwise any: with three canvases it gets 4/5 +
        // 1/15 = 13/15.
        var canvases = game.Stage.Ui.Canvases.Reverse()
            .Select(canvas => canvas.Host.GetAllInChildren<Button>().Where(button => button is { IsInteractable: true, Host.ActiveInTree: true }).ToList())
            .Where(buttons => buttons.Count > 0)
            .ToList();
        // Below, an index is drawn from the list, which needs at least one entry. FindMap takes
        // false as a sign to scroll.
        if (canvases.Count == 0) return false;
        // Mostly what is in front.
        var buttons = canvases[random.Next(5) > 0 ? 0 : random.Next(canvases.Count)];
        var button = buttons[random.Next(buttons.Count)];
        var rect = button.Host.Get<UiRect>()!;
        // The centre is in canvas units and becomes pixels by the scale of the canvas. The button
        // isn't called directly, so whatever lies over it may get the click.
        Click(rect.CenterOnCanvas * rect.Canvas!.PixelsPerUnit, $"presses '{button.Text}' ({button.Host.Name})");
        return true;
    }

    private void Write()
    {
        var fields = game.Stage.Ui.Canvases.SelectMany(canvas => canvas.Host.GetAllInChildren<TextField>())
            .Where(field => field is { IsInteractable: true, Host.ActiveInTree: true }).ToList();
        // Without a field the turn goes to a button, so that it isn't lost.
        if (fields.Count == 0)
        {
            PressAny();
            return;
        }
        var rect = fields[random.Next(fields.Count)].Host.Get<UiRect>()!;
        Click(rect.CenterOnCanvas * rect.Canvas!.PixelsPerUnit, "goes to a field");
        var text = Writings[random.Next(Writings.Length)];
        Note($"writes '{text}'");
        // Nothing checks that the click reached the field; the text goes to whatever has the
        // focus.
        Input.Type(text);
        game.Step(0.02);
        if (random.Next(2) == 0) Strike(Key.Enter);
    }

    /// <summary>
    /// The step between press and release lets the game see the key down before it goes up.
    /// </summary>
    private void Strike(Key key)
    {
        Input.Press(key);
        game.Step(0.02);
        Input.Release(key);
        game.Step(0.02);
    }

    private bool OpenMenu()
    {
        // Who is spoken to in a lesson can't reach the button.
        if (game.Root.ResolveDependency<IGameHintService>() is { IsLoaded: true, TapWaiter: TapWaiter { Root.IsVisible: true } }) return false;
        // Opens the settings directly instead of by their button, and with the extra buttons,
        // among which Home is then pressed. False means that the menu wasn't reached.
        game.Screens.PushState<SettingsState>(new SettingsState.PushParams(null!, hasExtraButtons: true));
        return Press<SettingsBehaviour>(settings => settings.Home);
    }

    /// <summary>Presses one of the parts of this kind when there is any and it has stopped moving, whatever may have come before it meanwhile.</summary>
    private bool Press<T>(Func<T, Component> choose)
        where T : Component
    {
        // Waits up to 30 steps for the part to appear, since the window may still be loading or
        // opening.
        for (var i = 0; i < 30; i++)
        {
            if (Find().Count > 0)
            {
                game.Step(0.5);
                // The positions from before the pause may be out of date, so they are looked up
                // again. If the part has gone meanwhile, he gives up and doesn't wait for it anew.
                if (Find() is not { Count: > 0 } pixels) return false;
                Click(pixels[random.Next(pixels.Count)], $"presses something on {typeof(T).Name}");
                return true;
            }
            game.Step();
        }
        return false;

        // Searches all loaded scenes at each call. What counts is that the chosen part is active,
        // not the component that holds it, and parts whose centre is outside the window are
        // dropped because the pointer can't reach them.
        List<Vector2> Find() => [.. game.Stage.Scenes.Loaded.SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllInChildren<T>())
            .Select(choose).Where(part => part.Host.ActiveInTree)
            .Select(part => part.Host.Get<UiRect>()!).Select(rect => rect.CenterOnCanvas * rect.Canvas!.PixelsPerUnit)
            .Where(pixel => pixel.X > 0 && pixel.Y > 0 && pixel.X < game.Stage.Screen.Width && pixel.Y < game.Stage.Screen.Height)];
    }

    private void Click(Vector2 pixel, string deed)
    {
        // One click in eight is held for long, which may mean something else to the game than a
        // short one.
        var holds = random.Next(8) == 0;
        Note($"{deed} at {pixel:0}{(holds ? " for long" : "")}");
        // The pointer has to be in place before the button goes down, or the press would land
        // where the last deed ended.
        Input.MovePointer(pixel);
        // Who is quick presses and lets go within one frame.
        if (random.Next(3) > 0) game.Step(0.02);
        Input.Press(MouseButton.Left);
        if (holds) game.Step(0.8);
        else if (random.Next(3) > 0) game.Step(0.05);
        Input.Release(MouseButton.Left);
        // One click in six is followed by a second at the same pixel, even after a long one.
        if (random.Next(6) == 0)
        {
            Note("clicks twice");
            game.Step(0.05);
            Input.Press(MouseButton.Left);
            game.Step(0.05);
            Input.Release(MouseButton.Left);
        }
        // After the shortest pause the next deed meets windows that are still opening or closing;
        // the longest mostly lets them settle.
        game.Step(random.Next(3) switch { 0 => 0.02, 1 => 0.2, _ => 0.8 });
    }

    /// <summary>
    /// Act draws from -6 to 6, so the wheel may also turn by 0.
    /// </summary>
    private void Scroll(Vector2 pixel, int notches)
    {
        Note("turns the wheel");
        Input.MovePointer(pixel);
        Input.TurnWheel(notches);
        game.Step();
    }

    private void Drag(Vector2 from, Vector2 to)
    {
        Note($"drags from {from:0} to {to:0}");
        Input.MovePointer(from);
        game.Step(0.02);
        Input.Press(MouseButton.Left);
        // Five positions, the first being the start itself. Division by 4f keeps the fractions:
        // from (0, 0) to (100, 40) the second position is (25, 10), where whole numbers would stay
        // at the start until the last step.
        for (var i = 0; i <= 4; i++)
        {
            Input.MovePointer(Vector2.Lerp(from, to, i / 4f));
            game.Step(0.02);
        }
        Input.Release(MouseButton.Left);
        game.Step(0.02);
    }

    /// <summary>Opens what the map offers for something in the world, as its menus would.</summary>
    private void Visit(IGameAppTools map)
    {
        var world = game.World;
        var own = world.Map.Buildings.Where(building => building.UserId == world.Player.Id && building.Id != 0).ToList();
        var armies = world.UnitManager.Groups.Where(group => group.UserId == world.Player.Id).ToList();
        var users = world.Users.Where(user => user.Id != world.Player.Id).ToList();
        // A building and another user are drawn below, which needs at least one of each.
        if (own.Count == 0 || users.Count == 0) return;
        var building = own[random.Next(own.Count)];
        var (tile, user) = (building.Tile, users[random.Next(users.Count)]);
        var land = world.Map.Where(cell => cell.UserId == world.Player.Id).ToList();
        var cell = land[random.Next(land.Count)];
        // Only chosen here and run after the note. Numbers without a case, and those whose army or
        // battle is missing, enter the drawn building, so that is the most frequent visit.
        Action visit = random.Next(22) switch
        {
            0 => () => map.OpenUserInfoDialog(user),
            1 => map.OpenStore,
            2 => () => map.OpenStrongholdDiplomacyDialog(user),
            3 => () => map.OpenDestroyBuildingDialog(tile),
            4 => () => map.OpenUpgradeRoadsDialog(cell),
            5 => () => map.OpenBuildingInfoDialog(tile, building.Type, random.Next(2) == 0),
            6 => () => map.OpenCreateNewBuildingDialog(cell),
            7 => () => map.OpenTileInfoDialog(cell),
            8 => () => map.OpenPrivateChat(user.Id),
            9 => () => map.OpenMapSignsDialog(cell),
            10 => () => map.OpenMailbox(random.Next(4)),
            11 when armies.Count > 0 => () => map.ShowArmyManagementDialog(armies[random.Next(armies.Count)]),
            12 or 13 or 14 when armies.Count > 0 => () => map.MapNavigationTools.FocusOnGroup(armies[random.Next(armies.Count)], 0),
            15 when world.TaskManager.Battles.FirstOrDefault() is { } battle => () => map.OpenAutoBattleView(battle),
            _ => () => Enter(map, building.Type, tile),
        };
        // Noted before the visit, so that the diary still names it when the visit throws.
        Note($"visits {building.Type} or what is near");
        visit();
        // Steps by 0, 0.4 or 0.8; with 0 the next deed comes before the dialog has had any time.
        game.Step(random.Next(3) * 0.4);
    }

    /// <summary>
    /// Opens the dialog that belongs to the kind of building; the tile tells the dialog which one
    /// is meant.
    /// </summary>
    private static void Enter(IGameAppTools map, TileBuildingId type, TileInfo tile)
    {
        switch (type)
        {
            case TileBuildingId.Barracks:
                map.OpenTrainUnitDialog(tile);
                break;
            case TileBuildingId.Blacksmith:
                map.OpenBlacksmithDialog(tile);
                break;
            case TileBuildingId.Garrison:
                map.OpenGarrisonDialog(tile);
                break;
            case TileBuildingId.Altar:
                map.OpenHeroRespawnDialog(tile);
                break;
            case TileBuildingId.Market:
                map.OpenMarketDialog(tile);
                break;
            case TileBuildingId.Embassy:
                map.OpenDiplomacyDialog(tile);
                break;
            case TileBuildingId.Storage:
                map.OpenStorageDialog(tile);
                break;
            // Buildings without a dialog of their own, whatever their type, lead to the realm
            // upgrade.
            default:
                map.OpenRealmUpgradeDialog(tile);
                break;
        }
    }

    /// <summary>
    /// The place is read at the time of the note, so a deed that changes the screen has to be noted
    /// first to be counted where it began.
    /// </summary>
    private void Note(string deed) => diary.Note(Place, deed);
}
