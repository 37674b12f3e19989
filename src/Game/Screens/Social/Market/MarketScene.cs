/*
 * Builds the scene of the market and ties its controls to the behaviours that run it. Build lays
 * out the page, its two tabs and the two areas that share one space, then hands everything to
 * MarketStateBehaviour. Exchange fills the first area, with Choice for the resource buttons of a
 * side and Side for its amount; Offers fills the second with cards that Offer makes on demand.
 * Confirm has to run before Offers, which takes its dialog. Coordinates count from the corner of
 * the area they are given to, so they start again at zero within a frame.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Social;

internal static class MarketScene
{
    /// <summary>
    /// The horizontal centre of the page, which is 1920 wide; both sides of the exchange mirror
    /// around it.
    /// </summary>
    private const float Middle = 960;
    private const float OfferWidth = 336;
    private const float OfferHeight = 352;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var page = ui.Page();
        var crystals = page.NextCounter("crystal", canBuy: true);
        var storage = page.NextCounter("storage");
        var tabs = page.Tabs(40, 116, 2);
        page.Frame("row", 34, 185, 1852, 800);
        var (reset, resetPrice) = page.PriceButton(1586, 112, 300, 68, picture: "reset");
        // Stays hidden on the first page; MarketStateBehaviour shows it when the tab of the offers
        // is chosen.
        reset.IsVisible = false;
        Area exchange = page.Part(0, 0, 1920, 1008), offers = page.Part(0, 0, 1920, 1008);
        var stock = StockPanel.BuildLine(page.Panel(72).Part(24, 0, 1872, 72));
        var confirm = Confirm(ui);
        ui.Tooltip();

        var hud = ui.Screen.Add(new BoostButtonHolderBehaviour
        {
            Hud = page.Add(new UiHudAnimation { BoosterText = crystals.Text, StorageText = storage.Text }),
            QuilnitesPivot = crystals.Area,
            BuyQuilniteButton = crystals.Buy,
            BoostButton = reset,
        });
        // The order of Menus counts: OnTabIndexChanged takes index 1 for the offers. The exchange
        // starts with an alpha of 0 and stays unseen until the first RefreshContent plays
        // AppearAnimation.
        var view = new MarketStateBehaviour
        {
            Title = page.Title,
            BackButton = page.Back,
            Menus = [new MenuUI(tabs[0], exchange), new MenuUI(tabs[1], offers)],
            ResetOffersButton = reset,
            ResetPriceButtonText = resetPrice,
            HudContainer = hud,
            MarketBehaviour = Exchange(ui, exchange),
            OffersBehaviour = Offers(ui, offers, confirm),
            Stock = stock,
            AppearAnimation = exchange.Add(new FadeUiAnimation { CanvasGroup = exchange.Add(new AlphaGroup { Alpha = 0 }), Duration = 0.15f }),
        };
        page.Back.Clicked += view.OnClose;
        return ui.Scene(view);
    }

    private static MarketDialogExchangeBehaviour Exchange(Kit ui, Area area)
    {
        // The two blocks of buttons mirror each other: 110 + 278 is 388, and 1532 is 1920 - 388.
        // The headings at 249 and 1671 stand over their centres, 139 to the right of each left
        // edge.
        Area given = Choice(area, 110), wanted = Choice(area, 1532);
        var heading = Theme.Name.Of(28).In(Theme.Peach);
        area.Picture(Middle, 374, 84, "arrow_right");
        var slider = area.Slider(624, 662, 672);
        slider.WholeNumbers = true;
        // Declared first because CreateResourceButton hands the panel to each button, and the
        // function is written while the panel is still being made. It may run only after the
        // assignment, as it does from RefreshContent.
        MarketDialogExchangeBehaviour? panel = null;
        // The rate and the warning share the gap of 280 between the two wells, which end at 820
        // and begin at 1100. That works because ShowSlider shows only one of them at a time.
        return panel = area.Add(new MarketDialogExchangeBehaviour
        {
            Description = area.Text(Theme.Text.In(Theme.Muted), Middle, 222, 920, TextAlign.Center),
            MyResourcesText = area.Text(heading, 249, 222, 380, TextAlign.Center),
            TargetResourcesText = area.Text(heading, 1671, 222, 380, TextAlign.Center),
            ExchangeRates = area.Text(Theme.Large.In(Theme.Peach), Middle, 502, 280, TextAlign.Center),
            WarningText = area.Paragraph(Theme.Name.In(Theme.Peach), Middle - 135, 456, 270, 92, TextAlign.Center),
            MyResource = Side(area, 660),
            TargetResource = Side(area, 1260),
            Slider = slider,
            MinusButton = area.Hex(548, 664, "minus", 96),
            PlusButton = area.Hex(1372, 664, "plus", 96),
            TradeButton = area.Button(720, 800, 480, 112, ButtonStyle.Primary, 36),
            CreateResourceButton = isTarget =>
            {
                var cell = (isTarget ? wanted : given).Button(0, 0, 132, 132);
                return cell.Host.Add(new MarketDialogResourceClickableBehaviour
                {
                    Parent = panel!,
                    ResourceButton = cell,
                    ResourceImage = ui.In(cell).Picture(66, 62, 92),
                });
            },
        });
    }

    private static Area Choice(Area area, float x)
    {
        // Two columns of 132 with 14 between them make 278, and five rows make 5 * 132 + 4 * 14 =
        // 716, so ten buttons fit. An eleventh would start a row below the area.
        var cells = area.Part(x, 254, 278, 716);
        cells.Add(new GridLayout { CellSize = new(132), Spacing = new(14), Limit = GridLimit.Columns, LimitCount = 2 });
        return cells;
    }

    private static ResourceValueBehaviour Side(Area area, float middle)
    {
        var well = area.Frame("well", middle - 160, 262, 320, 290);
        var amount = new Amount(well.Picture(160, 112, 176), well.Text(Theme.Number.Of(54), 160, 240, 300, TextAlign.Center)) { Area = well };
        return well.Add(new ResourceValueBehaviour { Amount = amount });
    }

    private static MarketDialogDropdownBehaviour Offers(Kit ui, Area area, MarketConfirmDialogBehaviour confirm)
    {
        // Five cards and the four gaps between them: 5 * 336 + 4 * 20 = 1760. It must agree with
        // the grid's LimitCount and Spacing below.
        const float width = 5 * OfferWidth + 4 * 20;
        var list = area.List(76, 206, width, 760);
        var holder = ui.In(list.Content).Part(0, 0, width, 760);
        var cards = holder.Part(0, 0, width, 760);
        cards.Rect.Fill();
        var grid = cards.Add(new GridLayout
        {
            CellSize = new(OfferWidth, OfferHeight),
            Spacing = new(20),
            Padding = new(0, 4, 0, 0),
            Limit = GridLimit.Columns,
            LimitCount = 5,
        });
        // Needed by CreateOffer as in Exchange: each card gets the panel, which exists only after
        // the assignment.
        MarketDialogDropdownBehaviour? panel = null;
        return panel = area.Add(new MarketDialogDropdownBehaviour
        {
            OffersContentRoot = grid,
            CreateOffer = () => Offer(ui.Card(cards, OfferWidth, OfferHeight), panel!),
            ConfirmDialog = confirm,
            AppearAnimation = area.Add(new FallDownDialogAnimation { ContentPanel = cards.Rect }),
        });
    }

    private static MarketDialogContentBehaviour Offer(Area card, MarketDialogDropdownBehaviour panel)
    {
        const float middle = OfferWidth / 2;
        var caption = card.Text(Theme.Name.Of(28), middle, 38, OfferWidth - 32, TextAlign.Center);
        var goods = new Amount(card.Picture(middle, 134, 128), card.Text(Theme.Number.Of(42), middle, 232, OfferWidth - 32, TextAlign.Center)) { Area = card };
        var well = card.Frame("well", 16, OfferHeight - 92, OfferWidth - 32, 76);
        var price = well.AmountLine(0, 38, OfferWidth - 32, 14, Alignment.MiddleCenter);
        var buyFor = price.Part(0, 0, 0, 76).Add(Area.LabelOf(Theme.Small.In(Theme.Peach) with { IsCapitals = true }, Alignment.MiddleLeft));
        // Lies over the same well as the price, so the two are not meant to be read together.
        var noRoom = well.Part(0, 0, OfferWidth - 32, 76);
        noRoom.Picture(40, 38, 48, "storage");
        // The price's Area is widened to the whole line, so that it covers the words beside the
        // number as well.
        return card.Add(new MarketDialogContentBehaviour
        {
            Parent = panel,
            Button = card.Clickable(),
            Background = card.Host.Get<Picture>()!,
            Caption = caption,
            PurchaseResource = goods,
            SoldIcon = card.Picture(OfferWidth - 56, 84, 76, "check"),
            BuyForText = buyFor,
            SellResource = price.Add(new ResourceValueBehaviour { Amount = price.NextAmount(48) with { Area = price } }),
            LockStoragePanel = noRoom,
            WarningMessage = noRoom.Text(Theme.Small.In(Theme.Peach), 72, 38, OfferWidth - 120),
            Tooltip = card.Add(new TooltipController()),
        });
    }

    private static MarketConfirmDialogBehaviour Confirm(Kit ui)
    {
        var part = ui.Part("confirm");
        var window = part.Window(940, 550);
        // Two equal halves with 100 between them, where the arrow of 66 stands; the second one
        // starts at half + 100 for that reason.
        var half = (window.Inside - 100) / 2;
        window.Picture(470, 262, 66, "arrow_right");
        var (priceText, price) = Half(Window.Side);
        var (offerText, goods) = Half(Window.Side + half + 100);
        var root = part.Screen;
        var dialog = ui.Screen.Add(new MarketConfirmDialogBehaviour
        {
            Root = root,
            Caption = window.Header(),
            CloseButton = window.Close(),
            PriceText = priceText,
            SellResource = price,
            OfferText = offerText,
            PurchaseResource = goods,
            BuyButton = window.Button(Window.Side, 402, window.Inside, 96, ButtonStyle.Primary, 36),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        });
        // The dialog sits on ui.Screen and not on root, so switching root off hides the window
        // without switching off the dialog that has to show it.
        root.Host.Active = false;
        return dialog;

        (Label Heading, ResourceValueBehaviour Amount) Half(float x)
        {
            var well = window.Frame("well", x, Window.Top, half, 220);
            var amount =
                new Amount(well.Picture(half / 2, 104, 104), well.Text(Theme.Number.Of(36), half / 2, 186, half - 30, TextAlign.Center)) { Area = well };
            return (well.Text(Theme.Label, half / 2, 32, half - 30, TextAlign.Center), well.Add(new ResourceValueBehaviour { Amount = amount }));
        }
    }
}
