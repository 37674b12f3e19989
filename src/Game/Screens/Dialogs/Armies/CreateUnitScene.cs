/*
 * Builds the training screen: counters at the top, a row of cards, and a panel below that holds
 * either the stock or the queue with its boost button. Build makes the common parts and hands the
 * view a factory for cards, while Queue gives the holder a factory for places, so both grow on
 * demand. The window for choosing an amount is a second behaviour in the same scene.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class CreateUnitScene
{
    private const float CardWidth = 346;

    // A place in the queue, with room for the cross at its corner.
    private const float PlaceWidth = 164;
    private const float PlaceHeight = 184;

    /// <summary>
    /// Nearly everything in the queue's panel is placed from this height, so a change here moves
    /// the whole row together.
    /// </summary>
    private const float Middle = UpgradePage.PanelHeight / 2 + 2;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var page = ui.Page();
        var coins = page.NextCounter("coins");
        var crystals = page.NextCounter("crystal", canBuy: true);
        var food = page.NextCounter("food");
        var (_, cards) = page.CardRow();
        var panel = page.Panel(UpgradePage.PanelHeight);
        var stock = StockPanel.Build(panel);
        // Covers the same panel as the stock, since only one of the two is shown at a time.
        var work = panel.Part(0, 0, panel.Width, UpgradePage.PanelHeight);
        var boost = work.Boost(1590, Middle - 56, 290, 112);
        ui.Tooltip();

        var hud = page.Add(new UiHudAnimation { QuilcoinsText = coins.Text, BoosterText = crystals.Text });
        ui.Screen.Add(new BoostButtonHolderBehaviour { Hud = hud, QuilnitesPivot = crystals.Area, BuyQuilniteButton = crystals.Buy, BoostButton = boost });
        // Declared before it is built because the queue's cancel handler refers to it. The handler
        // reads the variable on a click, when the view is there.
        CreateUnitBehaviour view = null!;
        view = new CreateUnitBehaviour
        {
            Page = page,
            LimitHud = food.Text,
            Hud = hud,
            CreateUnitContent = (parent, type) => Card(ui, cards, parent, type),
            AppearAnimation = page.Add(new FallDownDialogAnimation { ContentPanel = cards.Get<UiRect>()! }),
            QueueHolder = Queue(ui, work, spawn => view.OnCancelClicked(spawn)),
            Stock = stock,
            BoostButton = boost,
        };
        page.Back.Clicked += view.OnClose;
        var scene = ui.Scene(view);
        // The amount window is built in a part of its own, so that it can be hidden and shown
        // apart from the main screen.
        scene.Add(Amount(ui.Part("amount")));
        return scene;
    }

    private static CreateUnitAmountBehaviour Amount(Kit ui)
    {
        var question = ui.AmountWindow();
        // Hidden until it is called for. RootGo below is this same screen.
        ui.Screen.Host.Active = false;
        return new CreateUnitAmountBehaviour
        {
            RootGo = ui.Screen,
            Popup = question.Window.Add(new SliderPopupBehaviour
            {
                Slider = question.Slider,
                AmountText = question.Amount,
                Icon = question.Portrait,
                Caption = question.Window.Header(),
                ConfirmButton = question.Confirm,
                CloseButton = question.Cancel,
            }),
        };
    }

    private static CreateUnitContentElementBehaviour Card(Kit ui, SceneObject cards, CreateUnitBehaviour parent, UnitTypeId type)
    {
        var offer = OfferCard.Build(ui, cards, CardWidth, portrait: 322, top: 446, line: 65, picture: 54, size: 30);
        var card = ui.In(offer);
        // The provisions stand near the right edge of the costs, counted back from their width,
        // apart from the prices that the offer card shows itself.
        var limit = offer.Costs.Amount(offer.Costs.Width - 82, 189, 46, Theme.Number, 40, "food");
        return offer.Host.Add(new CreateUnitContentElementBehaviour
        {
            Parent = parent,
            UnitType = type,
            Card = offer,
            InfoButton = card.Info(CardWidth - 44, 112, 56),
            RequiredLimit = limit.Area.Add(new ResourceValueBehaviour { Amount = limit }),
            Tooltip = card.Add(new TooltipController { Anchor = offer.Cover.Rect }),
        });
    }

    private static CreateUnitQueueHolder Queue(Kit ui, Area work, Action<UnitSpawn> onCancel)
    {
        var length = work.Amount(54, Middle - 42, 76, Theme.Number.Of(42), 140, "train_unit").Text;
        // Four places of 164 make a strip 656 wide, from 340 to 996, which ends just before the
        // arrow at 1036. The 4 must agree with ElementsOnScreen in the holder, which allows
        // scrolling only beyond that number.
        var (view, places) = work.Strip(340, Middle - 104, 4 * PlaceWidth, PlaceHeight, 0);
        // The content is never narrower than the strip, so with one or two places the alignment to
        // the right has room to work and the next soldiers stand beside the arrow.
        places.Get<ContentFitter>()!.MinSize = new(4 * PlaceWidth, 0);
        places.Get<HorizontalLayout>()!.ChildAlignment = Alignment.UpperRight;
        work.Picture(1036, Middle, 44, "arrow_right");
        var active = Element(work.Part(1072, Middle - 92, 184, 184), 184, 0, onCancel, isActive: true);
        return work.Add(new CreateUnitQueueHolder
        {
            ScrollRect = view,
            ActiveElement = active,
            CreateElement = () =>
            {
                // A waiting portrait is smaller but centred on the same line as the active one:
                // the strip starts 104 above Middle, and 30 + 148 / 2 is 104 again. For the active
                // one, 184 / 2 is the 92 it starts above.
                var element = Element(ui.Child(places, PlaceWidth, PlaceHeight), 148, 30, onCancel);
                // The holder counts its places from right to left, so a new one has to go in front
                // of all the others in the layout.
                element.Host.SiblingIndex = 0;
                return element;
            },
            TaskProgress = work.Bar(1284, Middle + 4, 266, 40),
            ProgressText = work.Text(Theme.Number.Of(28).Ticking, 1550, Middle - 20, 266, TextAlign.Right),
            QueueLength = length,
            TotalTimeText = work.Text(Theme.Label, 56, Middle + 20, 270),
            TotalTimeValueText = work.Text(Theme.Number.Of(28).Ticking, 56, Middle + 58, 270),
        });
    }

    /// <summary>
    /// The cross and the count are placed from the portrait's size and top, so they keep to its
    /// corners in both sizes. At size 148 and top 30 the cross is at 140, 38 and the count at 142,
    /// 154.
    /// </summary>
    private static CreateUnitQueueElement Element(Area place, float size, float top, Action<UnitSpawn> onCancel, bool isActive = false)
    {
        var preview = place.Bust(0, top, size);
        // The frame reaches 4 beyond the portrait on every side, hence 8 more in width and height:
        // 192 around a portrait of 184.
        if (isActive) place.Frame("outline", -4, top - 4, size + 8, size + 8, Theme.Gold);
        return place.Add(new CreateUnitQueueElement
        {
            PreviewImage = preview,
            CountText = place.Count(size - 6, top + size - 24),
            CancelButton = place.Hex(size - 8, top + 8, "close", 52, part: 0.46f),
            OnCancel = onCancel,
        });
    }
}
