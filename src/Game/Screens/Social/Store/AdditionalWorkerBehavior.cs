/*
 * Shows the popup that offers a builder at a special price. AdditionalWorkerScene builds the
 * window with its labels and creates the behaviour; Initialize then fills in price, discount and
 * working time of one worker. A click on the buy button hands that same worker to
 * AdditionalWorkerState, which decides what becomes of it.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Social;

public sealed class AdditionalWorkerBehavior : QuiltarBehaviour<AdditionalWorkerState>
{
    private InternalStoreWorkerInfo? _currentRulesWorkerItem;

    public required Label CaptionText { get; init; }
    public required Label Description { get; init; }
    public required Label ItemActiveTimeText { get; init; }
    public required Button BuyButton { get; init; }
    public required Label BuyPrice { get; init; }
    public required Label DiscountText { get; init; }

    public void Initialize(InternalStoreWorkerInfo worker)
    {
        _currentRulesWorkerItem = worker;
        int price = worker.Price.Boosters, sale = worker.SalePrice.Boosters;
        // The price stands behind its picture.
        BuyButton.Text = "store_internal.buy_text_pattern".Localized().Fill("").Trim();
        BuyPrice.Write(sale);
        // The label's parent is the tag around it, so both vanish when the sale price is no lower.
        DiscountText.Host.Parent!.Active = price > sale;
        // 200 cut to 150 gives -25%. The division drops fractions, so the discount is rounded up:
        // 3 cut to 2 gives 100 - 66 = 34. A price of 0 is left out, as nothing can be divided by
        // it.
        if (price > 0) DiscountText.Write($"-{100 - sale * 100 / price}%");
        ItemActiveTimeText.Text = InternalStoreItemBehaviour.DescribeTime(worker);
    }

    protected internal override void OnStart()
    {
        CaptionText.Text = "store_internal.special_price_text".Localized();
        Description.Text = "store_internal.special_price_description".Localized();
        BuyButton.Clicked += OnButtonClick;
        BuyButton.Clicked += () =>
        {
            // Nothing is ordered before Initialize has named a worker.
            if (_currentRulesWorkerItem != null) ParentState?.OnSpecialWorkerPurchaseClicked(_currentRulesWorkerItem);
        };
    }
}

internal static class AdditionalWorkerScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var window = ui.Window(940, 640);
        var title = window.Header();
        window.Frame("scene", Window.Side, Window.Top, 360, 300).Picture(180, 154, 230, "large/builders");
        var tag = window.Frame("tag", 310, 136, 162, 84);
        var (buy, price) = window.PriceButton(Window.Side, 476, window.Inside, 112, ButtonStyle.Primary, 36);
        var view = new AdditionalWorkerBehavior
        {
            CaptionText = title,
            Description = window.Paragraph(Theme.Text.Of(28), 460, 304, 420, 148),
            ItemActiveTimeText = window.Text(Theme.Number.Of(54), 460, 262, 420),
            BuyButton = buy,
            BuyPrice = price,
            DiscountText = tag.Text(Theme.Number.Of(42), 81, 42, 130, TextAlign.Center),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnClose;
        return ui.Scene(view);
    }
}
