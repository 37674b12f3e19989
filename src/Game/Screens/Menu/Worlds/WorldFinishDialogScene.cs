/*
 * Lays out the stage with the chest and prepares the animations that WorldFinishDialogBehaviour
 * plays. The chest carries a button of its own, and on opening it moves down and shrinks to make
 * room for the rewards. Each of these gets a fresh panel from CreateReward.
 */
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Menu;

internal static class WorldFinishDialogScene
{
    private const float Middle = 960;
    private const float ChestSize = 430;

    // How far the chest goes down, and what is left of its size.
    private const float ChestWay = 292;
    private const float ChestPart = 0.77f;
    private const float OpenTime = 0.35f;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var stage = ui.Reward(440);
        // The stage starts unseen, and the show animation fades it in.
        var alpha = stage.Add(new AlphaGroup { Alpha = 0 });
        var chest = stage.Picture(Middle, 480, ChestSize);
        chest.CatchesPointers = true;
        // The way is subtracted because positions grow upwards: from y 0 the chest would go to
        // -292.
        var start = chest.Rect.AnchoredPosition;
        var down = chest.Host.Add(new MoveUIAnimation { StartPosition = start, FinishPosition = start - new Vector2(0, ChestWay), Duration = OpenTime });
        var smaller = chest.Host.Add(new ScaleUiAnimation { FinishScale = ChestPart, Duration = OpenTime, Curve = Curve.Overshoot });
        // A click on the number is one on the chest. It keeps its size when that grows smaller.
        var count = ui.In(chest).Frame("badge", ChestSize - 35, 69, 72, 62);
        // 1 / 0.77 is about 1.3, and within the shrunken chest 1.3 * 0.77 comes back to 1.
        count.Rect.Scale = new Vector2(1 / ChestPart);
        // Centred on the stage: from 960 - 200 = 760 to 1160.
        var rewards = stage.Part(Middle - 200, 210, 400, 390);
        // The order in both lists counts: the view takes sprite 0 as closed and 1 as open, and
        // waits for the duration of the first animation.
        return ui.Scene(new WorldFinishDialogBehaviour
        {
            Header = stage.Banner(Middle, 130),
            Chest = chest,
            Lid = chest.Host.Add(new Button()),
            ChestSprites = [ui.Sprites["large/chest"], ui.Sprites["large/chest_open"]],
            OpenChestAnimations = [down, smaller],
            RemainingCount = count.Add(Area.LabelOf(Theme.Number.Of(36), Alignment.MiddleCenter)),
            CreateReward = () => Reward(ui.In(rewards).Part(0, 0, 400, 390)),
            Open = stage.Button(Middle - 220, 770, 440, 112, ButtonStyle.Primary, 36),
            Help = stage.Plate("plate", Middle, 960, 72, Theme.Text.Of(28), TextAlign.Center, 80),
            ShowAnimation = stage.Add(new FadeUiAnimation { CanvasGroup = alpha, Duration = 0.2f }),
            HideAnimation = stage.Add(new FadeUiAnimation { CanvasGroup = alpha, StartAlpha = 1, FinishAlpha = 0, Duration = 0.12f }),
        });
    }

    private static WorldFinishContentBehaviour Reward(Area area)
    {
        const float middle = 200;
        // Given no sprite, it catches the pointer over the area for the button added below.
        area.Add(new Picture { CatchesPointers = true });
        var icon = area.Picture(middle, 156, 240);
        // Shares its centre with the icon: 68 to 332 across has its middle at 200, 24 to 288 down
        // at 156.
        var frame = area.Frame("portrait", middle - 132, 24, 264, 264);
        var alpha = area.Add(new AlphaGroup());
        return area.Add(new WorldFinishContentBehaviour
        {
            Icon = icon,
            Frame = frame,
            Amount = area.Plate("plate", middle, 330, 96, Theme.Number.Of(54), TextAlign.Center, 36),
            OpenAnimation = area.Add(new ScaleUiAnimation { StartScale = 0.5f, Duration = 0.3f, Curve = Curve.Overshoot }),
            HideAnimation = area.Add(
                new FadeUiAnimation { CanvasGroup = alpha, StartAlpha = 1, FinishAlpha = 0, Duration = WorldFinishContentBehaviour.CloseDuration }),
            Button = area.Add(new Button()),
        });
    }
}
