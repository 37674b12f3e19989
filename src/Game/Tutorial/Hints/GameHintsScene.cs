/*
 * Builds, in code, the scene that holds the tutorial's hints, and gathers its parts in one
 * GameHints component. Build makes the mask, the tap waiter, the character and the arrow in turn,
 * each under the same root, and the private helpers set up positions and anchors that the
 * components rely on later. HintMask, HintArrow and HintCharacter move these objects at run time,
 * so a change to an anchor or a starting position here changes their arithmetic as well.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Tutorial;

/// <summary>All that a lesson shows over the other screens.</summary>
public sealed class GameHints : Component
{
    public required HintArrow Arrow { get; init; }
    public required HintCharacter Character { get; init; }
    public required TapWaiter TapWaiter { get; init; }
    public required HintMask Mask { get; init; }
    public required HintGuide Guide { get; init; }

    /// <summary>
    /// The arrow is hidden through HideSliderAnimation, because its plain Hide would leave the
    /// sweep switched on for the next target.
    /// </summary>
    public void Hide()
    {
        Arrow.HideSliderAnimation();
        Character.Hide();
        Mask.Hide();
        TapWaiter.Hide();
    }
}

internal static class GameHintsScene
{
    // The bubble of whoever speaks.
    private const float Left = 420;
    private const float Top = 736;
    private const float Width = 1340;
    private const float Height = 296;

    /// <summary>What reaches below the edge of the window, so that nothing of the map's buttons looks out under it.</summary>
    private const float Foot = 80;

    /// <summary>
    /// The guide comes last, as it has to get the very arrow and mask that GameHints exposes.
    /// </summary>
    public static SceneObject Build()
    {
        var ui = new Kit();
        var root = ui.Screen;
        // Without a camera the canvas lies over those of all screens.
        root.Host.Get<Canvas>()!.Camera = null;
        var mask = BuildMask(ui, root);
        var waiter = root.Add(new TapWaiter { Root = Cover(ui.Layer("tap waiter")) });
        waiter.Root.TakesEveryClick = true;
        var character = BuildCharacter(ui, root);
        var arrow = BuildArrow(ui, root);
        return ui.Scene(new GameHints
        {
            Arrow = arrow,
            Character = character,
            TapWaiter = waiter,
            Mask = mask,
            Guide = root.Add(new HintGuide { Arrow = arrow, Mask = mask }),
        });
    }

    private static HintMask BuildMask(Kit ui, Area root)
    {
        var layer = ui.Layer("mask");
        var veil = layer.Add(new HoleInVeil { CatchesPointers = true });
        // Anchors and pivot all lie in the lower left corner, so HintMask.Place can write the
        // hole's lower left corner straight into AnchoredPosition and its extent into SizeDelta.
        var hole = ui.Child(layer, 0, 0);
        (hole.Rect.AnchorMin, hole.Rect.AnchorMax, hole.Rect.Pivot) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
        // The veil sits on this layer, so the layer is the object whose hit must be dropped for a
        // pointer to get through the hole. It starts disabled, since only one of the two
        // raycasters is to be on at a time.
        var raycaster = new TutorialRaycaster { RaycastSender = layer, ClickedAreaRectTransform = hole.Rect, IsEnabled = false };
        return root.Add(new HintMask
        {
            Root = veil,
            ClickableObject = Cover(hole),
            PlainRaycaster = root.Host.Get<CanvasRaycaster>()!,
            TutorialRaycaster = root.Add(raycaster),
        });
    }

    /// <summary>An invisible button.</summary>
    private static Button Cover(Area area)
    {
        // The colour can't be seen, but the rectangle still catches pointers, which gives the
        // button an area to be clicked.
        area.Add(new ColorRect { Color = Engine.Drawing.Color.Clear, CatchesPointers = true });
        return area.Add(new Button());
    }

    private static HintCharacter BuildCharacter(Kit ui, Area root)
    {
        var veil = ui.Layer("speech");
        veil.Add(new ColorRect { Color = Theme.Night.WithAlpha(Theme.VeilAlpha) });
        // The position it gets here is its hidden one: HintCharacter remembers it on creation,
        // slides from there to zero, and returns to it on Hide.
        var panel = ui.Pinned(Alignment.LowerCenter);
        // Below the edge of the window.
        panel.Rect.AnchoredPosition = new Vector2(0, -540);
        // With Foot the frame is 296 + 80 = 376 high, while the texts in it are laid out against
        // Height alone and so keep clear of the lower part.
        var bubble = panel.Part(Left, Top, Width, Height + Foot);
        bubble.Add(new Picture { Sprite = ui.Sprites["frames/window"] });
        var speaker = panel.Part(96, 560, 476, 524).Add(new Picture { Sprite = ui.Sprites["large/tutorial_king"] });
        // The speaker spans 96 to 96 + 476 = 572 and the bubble begins at 420, so he covers its
        // first 152 units. The text starts at 220, to the right of him.
        var text = bubble.Paragraph(new TextStyle(34, FontWeight.Medium, Theme.Cream), 220, 38, Width - 312, 188);
        (text.Alignment, text.LineHeight, text.MinFontSize) = (Alignment.MiddleLeft, 1.42f, 28);
        var next = bubble.Text(Theme.Label, Width - 84, Height - 52, 600, TextAlign.Right);
        bubble.Picture(Width - 58, Height - 52, 28, "arrow_right");
        return root.Add(new HintCharacter
        {
            Duruz = ui.Sprites["large/tutorial_duruz"],
            King = ui.Sprites["large/tutorial_king"],
            DiploGuy = ui.Sprites["large/tutorial_diplomat"],
            Root = panel,
            Background = veil,
            CharacterImage = speaker,
            Text = text,
            TapToContinueText = next,
            MoveAnimation = panel.Add(new MoveUIAnimation { Duration = 0.3f }),
        });
    }

    private static HintArrow BuildArrow(Kit ui, Area root)
    {
        // Anchored to the lower left corner, because HintArrow sets its position as a part of the
        // window times the canvas size.
        var view = ui.Child(root, 0, 0);
        (view.Rect.AnchorMin, view.Rect.AnchorMax) = (Vector2.Zero, Vector2.Zero);
        var picture = ui.Child(view, 132, 132);
        picture.Rect.Pin(Alignment.MiddleCenter);
        picture.Add(new Picture { Sprite = ui.Sprites["hint_arrow"] });
        // Half the picture is 66, so between the offsets 88 and 72 its near edge keeps 22 to 6
        // units from the tip. The offset belongs to the picture, not to the view, and so turns
        // with the view.
        var bobbing = picture.Add(new MoveUIAnimation
        {
            StartPosition = new Vector2(0, 88),
            FinishPosition = new Vector2(0, 72),
            Duration = 0.45f,
            Mode = UiAnimationStartId.Imidiatly,
            Looped = true,
            Cycle = true,
        });
        // HintArrow.IsVisible reads this flag, so LateStep does nothing until something is shown.
        view.Host.Active = false;
        return root.Add(new HintArrow { View = view.Rect, Bobbing = bobbing });
    }
}
