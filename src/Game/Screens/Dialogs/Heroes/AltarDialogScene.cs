/*
 * Builds the altar scene: a page with counters, a panel with the actions, and two layers that
 * start inactive, one for the hero store and one for a single hero. Each layer has its own stage,
 * nameplate and characteristics, but both use the page's back button and the one HeroActions,
 * which is therefore built first. Positions are given for a screen of 1920 by 1080, with y growing
 * downwards.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class AltarDialogScene
{
    /// <summary>
    /// The line on which the panel's content is centred: a box 112 high starts at Middle - 56 and
    /// ends at Middle + 56.
    /// </summary>
    private const float Middle = UpgradePage.PanelHeight / 2 + 2;

    /// <summary>A hero in the middle of the stage.</summary>
    private static readonly Vector2 HeroSize = new(640, 620);

    /// <summary>Where they stand on it, from right to left, and how large they are seen.</summary>
    private static readonly (float X, float Y, float Scale)[] Places =
        [(1768, 388, 0.37f), (1462, 372, 0.56f), (960, 336, 1), (458, 372, 0.56f), (152, 388, 0.37f)];

    public static SceneObject Build()
    {
        var ui = new Kit();
        var page = ui.Page();
        var coins = page.NextCounter("coins");
        var crystals = page.NextCounter("crystal", canBuy: true);
        var food = page.NextCounter("food");
        var panel = page.Panel(UpgradePage.PanelHeight);
        var actions = Actions(panel);
        // Both views hold the same buttons. Each substate hooks its handlers on push and unhooks
        // them on pop, or one click would be handled twice.
        var (store, hero) = (Store(ui, page, actions), One(ui, page, actions));
        ui.Tooltip();

        var hud = page.Add(new UiHudAnimation { QuilcoinsText = coins.Text, BoosterText = crystals.Text });
        ui.Screen.Add(new BoostButtonHolderBehaviour
        {
            Hud = hud,
            QuilnitesPivot = crystals.Area,
            BuyQuilniteButton = crystals.Buy,
            BoostButton = actions.BoostButton,
        });
        // The food counter isn't given to the HUD animation, because this view writes it itself as
        // count and limit.
        var view = new AltarDialogBehaviour { Page = page, Hud = hud, LimitHud = food.Text };
        page.Back.Clicked += view.OnClose;
        var scene = ui.Scene(view);
        scene.Add(store);
        scene.Add(hero);
        return scene;
    }

    private static HeroStoreSubstateBehaviour Store(Kit ui, Page page, HeroActions actions)
    {
        var (layer, stage, below) = Layer(ui, "heroes");
        // The nodes keep the order of Places, so index 2 of the five is the hero in the middle at
        // full size. His neighbours are seen at 0.56, about 358 wide instead of 640.
        var heroes = Array.ConvertAll(Places, place => Hero(stage, place.X, place.Y, place.Scale));
        var story = below.Paragraph(Theme.Text, 56, Middle - 76, 620, 152);
        // The story fills the same rectangle as the characteristics, so only one of them should be
        // visible at a time.
        story.IsVisible = false;
        var swipe = stage.Add(new UiSwipe());
        return new HeroStoreSubstateBehaviour
        {
            RootGo = layer,
            BackButton = page.Back,
            HeroItemsPanel = stage.Add(new LinkedAnimationList { Nodes = heroes }),
            RespawnContentSwipe = swipe,
            Nameplate = stage.Nameplate(960, 680, 36),
            Description = story,
            CharacteristicsRoot = Characteristics(below, out var createCharacteristic),
            CreateCharacteristic = createCharacteristic,
            HistoryButton = below.Button(696, Middle - 42, 200, 84, size: 26),
            Actions = actions,
        };
    }

    /// <summary>
    /// Puts the hero and his nameplate exactly where the store has its middle one, so he keeps his
    /// place when one layer gives way to the other.
    /// </summary>
    private static HeroInfoSubstateBehaviour One(Kit ui, Page page, HeroActions actions)
    {
        var (layer, stage, below) = Layer(ui, "hero");
        return new HeroInfoSubstateBehaviour
        {
            RootGo = layer,
            BackButton = page.Back,
            PreviewImage = Hero(stage, 960, 336, 1).Image,
            Nameplate = stage.Nameplate(960, 680, 36),
            CharacteristicsRoot = Characteristics(below, out var createCharacteristic),
            CreateCharacteristic = createCharacteristic,
            Actions = actions,
        };
    }

    /// <summary>A stage, and the part of the panel below it that belongs to a hero. Both wait until there is one.</summary>
    private static (Area Layer, Area Stage, Area Below) Layer(Kit ui, string name)
    {
        var layer = ui.Layer(name);
        layer.Host.Active = false;
        var stage = ui.Pinned(Alignment.UpperCenter, layer).Part(0, 96, 1920, 748);
        // No sprite is set; the picture lets the whole stage catch pointers, also where no hero
        // stands.
        stage.Add(new Picture { CatchesPointers = true });
        // Lies at the bottom of the screen with the height of the page's panel, so the same
        // offsets from Middle work in both.
        var below = ui.Pinned(Alignment.LowerCenter, layer).Part(0, 1080 - UpgradePage.PanelHeight, 1920, UpgradePage.PanelHeight);
        return (layer, stage, below);
    }

    private static LinkedAnimationNode Hero(Area stage, float cx, float cy, float scale)
    {
        // The place is given as a centre and Part takes a corner: the middle hero at 960, 336
        // starts at 960 - 320 = 640 and 336 - 310 = 26.
        var node = stage.Part(cx - HeroSize.X / 2, cy - HeroSize.Y / 2, HeroSize.X, HeroSize.Y);
        // The scale acts on the whole node, so halo and image below are placed in full-size
        // coordinates for near and far heroes alike.
        node.Rect.Scale = new Vector2(scale);
        var halo = node.Halo(HeroSize.X / 2, HeroSize.Y / 2, 318);
        var image = node.Picture(HeroSize.X / 2, HeroSize.Y / 2 - 13, 604);
        node.Add(new HeroPicture { Image = image, Halo = halo });
        return node.Add(new LinkedAnimationNode { Image = image });
    }

    /// <summary>Two lines of two.</summary>
    private static SceneObject Characteristics(Area panel, out Func<CharacteristicUiData> create)
    {
        var rows = panel.Part(56, Middle - 76, 620, 152);
        // Two cells of 306 and a gap of 8 make the width of 620, and two of 72 with a gap of 8
        // make the height of 152. The four stats of SetCharacteristics fill this exactly; a fifth
        // would fall outside.
        rows.Add(new GridLayout { CellSize = new Vector2(306, 72), Spacing = new Vector2(8, 8), Limit = GridLimit.Columns, LimitCount = 2 });
        rows.Add(new FadeUiAnimation { CanvasGroup = rows.Add(new AlphaGroup { Alpha = 0 }), Duration = 0.2f, Mode = UiAnimationStartId.Imidiatly });
        // The grid places each row, so the position 0, 0 has no effect. The delegate spares the
        // view from knowing where rows go or how large they are.
        create = () => rows.Characteristic(0, 0, 306, 72, hasGains: false);
        return rows;
    }

    private static HeroActions Actions(Area panel)
    {
        // Reaches from 910 to the right edge at 1920. Price, offer and progress overlap in it, and
        // HeroActions and the substate decide which of them are seen.
        var area = panel.Part(910, 0, 1010, panel.Height);
        var price = area.Part(0, 0, 600, panel.Height);
        var amounts = price.AmountLine(0, Middle - 42, 600, alignment: Alignment.MiddleRight);
        var rest = price.AmountLine(0, Middle + 38, 600, alignment: Alignment.MiddleRight);
        var limit = rest.NextAmount(name: "food");
        var time = rest.NextAmount(name: "time");

        var progress = area.Part(0, 0, 1010, panel.Height);
        // Without the button the reason moves to the edge.
        var offer = area.Part(0, Middle - 56, 970, 112);
        offer.Add(new HorizontalLayout { Spacing = 26, ChildAlignment = Alignment.MiddleRight });
        var constraint = offer.Paragraph(Theme.Text.Of(28).In(Theme.Peach), 0, 0, 600, 112);
        constraint.Alignment = Alignment.MiddleRight;
        constraint.Host.Add(new LayoutElement { PreferredWidth = 600 });
        // The reason's 600, the spacing of 26 and the button's 344 add up to the 970 of the row,
        // so a change to one needs a change to the others.
        var hire = offer.Button(626, 0, 344, 112, ButtonStyle.Primary, 36);
        // Whoever goes on clicking where he has hired somebody meets nothing that costs.
        var waiting = progress.Paragraph(Theme.Label, 630, Middle - 56, 340, 112);
        waiting.Alignment = Alignment.MiddleRight;
        // Stays hidden until a substate's UpdateButtons turns it on, which it does while the tile
        // has a building.
        area.Host.Active = false;
        return area.Add(new HeroActions
        {
            PricePanel = price,
            Prices = PriceCells.Build(amounts),
            Limit = limit.Area.Add(new ResourceValueBehaviour { Amount = limit }),
            Time = time.Text,
            HireButton = hire,
            HireButtonTooltip = hire.Host.Add(new ButtonTooltipController()),
            ProgressPanel = progress,
            TaskProgress = progress.Bar(630, Middle + 4, 340, 40),
            TimeLeftText = progress.Text(Theme.Number.Of(28).Ticking, 970, Middle - 20, 340, TextAlign.Right),
            WaitingText = waiting,
            CancelButton = progress.Button(56, Middle - 56, 240, 112, size: 30),
            BoostButton = progress.Boost(322, Middle - 56, 270, 112),
            ConstraintMessageText = constraint,
        });
    }
}
