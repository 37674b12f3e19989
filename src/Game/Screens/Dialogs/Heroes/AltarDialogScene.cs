using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class AltarDialogScene
{
    private const float Middle = UpgradePage.PanelHeight / 2 + 2;

    /// <summary>A hero in the middle of the stage.</summary>
    private static readonly Vector2 HeroSize = new(640, 620);

    /// <summary>Where they stand, from right to left, and how large they are seen.</summary>
    private static readonly (float X, float Y, float Scale)[] Places =
        [(1768, 484, 0.37f), (1462, 468, 0.56f), (960, 432, 1), (458, 468, 0.56f), (152, 484, 0.37f)];

    public static SceneObject Build()
    {
        var ui = new Kit();
        var page = ui.Page();
        var coins = page.NextCounter("coins");
        var crystals = page.NextCounter("crystal", canBuy: true);
        var food = page.NextCounter("food");
        var panel = page.Panel(UpgradePage.PanelHeight);
        var actions = Actions(panel);
        ui.Tooltip();

        var hud = page.Add(new UiHudAnimation { QuilcoinsText = coins.Text, BoosterText = crystals.Text });
        ui.Screen.Add(new BoostButtonHolderBehaviour
        {
            Hud = hud,
            QuilnitesPivot = crystals.Area,
            BuyQuilniteButton = crystals.Buy,
            BoostButton = actions.BoostButton,
        });
        var view = new AltarDialogBehaviour { Page = page, Hud = hud, LimitHud = food.Text };
        page.Back.Clicked += view.OnClose;
        var scene = ui.Scene(view);
        var store = Store(ui, page, panel, actions);
        store.RootGo.Active = false;
        scene.Add(store);
        return scene;
    }

    private static HeroStoreSubstateBehaviour Store(Kit ui, Page page, Area panel, HeroActions actions)
    {
        var root = page.Part(0, 0, 1920, 1080);
        var stage = root.Part(0, 96, 1920, 748);
        stage.Add(new Picture { CatchesPointers = true });
        var heroes = Array.ConvertAll(Places, place => Hero(stage, place.X, place.Y - 96, place.Scale));
        var below = panel.Part(0, 0, panel.Width, panel.Height);
        var story = below.Paragraph(Theme.Text, 56, Middle - 76, 620, 152);
        story.IsVisible = false;
        var swipe = stage.Add(new UiSwipe());
        return new HeroStoreSubstateBehaviour
        {
            RootGo = root,
            BackButton = page.Back,
            HeroItemsPanel = stage.Add(new LinkedAnimationList { Nodes = heroes }),
            RespawnContentSwipe = swipe,
            Nameplate = root.Nameplate(960, 776, 36),
            Description = story,
            CharacteristicsRoot = Characteristics(below, out var createCharacteristic),
            CreateCharacteristic = createCharacteristic,
            HistoryButton = below.Button(696, Middle - 42, 200, 84, size: 26),
            Actions = actions,
        };
    }

    private static LinkedAnimationNode Hero(Area stage, float cx, float cy, float scale)
    {
        var node = stage.Part(cx - HeroSize.X / 2, cy - HeroSize.Y / 2, HeroSize.X, HeroSize.Y);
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
        rows.Add(new GridLayout { CellSize = new Vector2(306, 72), Spacing = new Vector2(8, 8), Limit = GridLimit.Columns, LimitCount = 2 });
        create = () => rows.Characteristic(0, 0, 306, 72, hasGains: false);
        return rows;
    }

    private static HeroActions Actions(Area panel)
    {
        var area = panel.Part(910, 0, 1010, panel.Height);
        var price = area.Part(0, 0, 600, panel.Height);
        var amounts = price.AmountLine(0, Middle - 42, 600, alignment: Alignment.MiddleRight);
        var rest = price.AmountLine(0, Middle + 38, 600, alignment: Alignment.MiddleRight);
        var limit = rest.NextAmount(name: "food");
        var time = rest.NextAmount(name: "time");

        var progress = area.Part(0, 0, 1010, panel.Height);
        var hire = area.Button(626, Middle - 56, 344, 112, ButtonStyle.Primary, 36);
        var constraint = area.Paragraph(Theme.Text.Of(28).In(Theme.Peach), 0, Middle - 56, 600, 112);
        constraint.Alignment = Alignment.MiddleRight;
        return area.Add(new HeroActions
        {
            PricePanel = price,
            Prices = PriceCells.Build(amounts),
            Limit = limit.Area.Add(new ResourceValueBehaviour { Amount = limit }),
            Time = time.Text,
            HireButton = hire,
            HireButtonTooltip = hire.Host.Add(new ButtonTooltipController()),
            ProgressPanel = progress,
            TaskProgress = progress.Bar(-6, Middle + 4, 340, 40),
            TimeLeftText = progress.Text(Theme.Number.Of(28).Ticking, 334, Middle - 20, 340, TextAlign.Right),
            CancelButton = progress.Button(374, Middle - 56, 270, 112, size: 30),
            BoostButton = progress.Boost(670, Middle - 56, 300, 112),
            ConstraintMessageText = constraint,
        });
    }
}
