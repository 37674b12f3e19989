/*
 * Lays out the store window with two tabs, one with three sources of crystals and one with three
 * builder cards, and hands every control that changes later to a StoreBehaviour. Build makes the
 * window and both tab areas, then calls Source and Builder once for each column. The scene it
 * returns carries that behaviour, which StoreState fetches once the level is loaded.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Social;

internal static class StoreScene
{
    private const float Gap = 24;
    private const float Margin = 28;
    private const float BuilderHeight = 432;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var (window, tabs, page) = ui.TabWindow(2);
        // Both areas cover the whole page and lie over each other; each is paired with its own tab
        // in Menus.
        Area crystals = page.Part(0, 0, page.Width, page.Height), builders = page.Part(0, 0, page.Width, page.Height);
        var middle = page.Width / 2;
        // Three columns and two gaps fill the page between the margins: a page 1004 wide gives
        // (1004 - 56 - 48) / 3 = 300, with columns starting at 28, 352 and 676.
        var width = (page.Width - 2 * Margin - 2 * Gap) / 3;
        var text = Theme.Text.Of(28);
        var footer = Theme.Text.In(Theme.Muted);
        // The length must stay three, since the width above is divided by three.
        string[] sources = ["daily_bonus", "quests", "rating"];
        var workers = builders.Part(Margin, 80, page.Width - 2 * Margin, BuilderHeight);
        workers.Add(new HorizontalLayout { Spacing = Gap, ChildAlignment = Alignment.UpperCenter });
        var view = new StoreBehaviour
        {
            Title = window.Header(),
            Menus = [new MenuUI(tabs[0], crystals), new MenuUI(tabs[1], builders)],
            Crystals = window.Counter(window.Width - Window.Side - 210, 143, 210, "crystal").Text,
            CrystalsText = crystals.Text(text, middle, 42, page.Width - 80, TextAlign.Center),
            Sources = [.. sources.Select(
                (picture, i) => Source(crystals.Frame("well", Margin + i * (width + Gap), 84, width, page.Height - 84 - Margin), picture))],
            CaptionInternalStoreText = builders.Text(text, middle, 42, page.Width - 80, TextAlign.Center),
            InternalStoreItems = [.. sources.Select((_, i) => Builder(workers.Frame("card", i * (width + Gap), 0, width, BuilderHeight)))],
            FooterInternalStoreText1 = builders.Text(footer, middle, page.Height - 92, page.Width - 80, TextAlign.Center),
            FooterInternalStoreText2 = builders.Text(footer, middle, page.Height - 54, page.Width - 80, TextAlign.Center),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnClose;
        return ui.Scene(view);
    }

    private static (Label Name, Label Description) Source(Area well, string picture)
    {
        var middle = well.Width / 2;
        well.Picture(middle, 146, 200, "large/" + picture);
        well.Picture(middle + 92, 226, 92, "crystal");
        return (well.Text(Theme.Large.In(Theme.White), middle, 310, well.Width - 40, TextAlign.Center),
            well.Paragraph(Theme.Text.In(Theme.Muted), 28, 350, well.Width - 56, 150, TextAlign.Center));
    }

    private static InternalStoreItemBehaviour Builder(Area card)
    {
        var middle = card.Width / 2;
        var outline = card.Part(0, 0, card.Width, card.Height).Add(new Picture { Sprite = Sprites.BuiltIn["frames/outline"], Color = Theme.Gold });
        card.Picture(middle, 128, 180, "large/builders");
        // Shares its rectangle with PurchaseButtonSmall, so countdown and button take the same
        // place on the card.
        var timer = card.Frame("well", 32, card.Height - 116, card.Width - 64, 88);
        timer.Add(new HorizontalLayout { ChildAlignment = Alignment.MiddleCenter });
        var time = timer.NextAmount(58, Theme.Large.In(Theme.White).Ticking, "time");
        // At a card height of 432 this is 360, the middle of the button that spans 316 to 404, so
        // the price belongs to the button.
        var line = card.AmountLine(32, card.Height - 72, card.Width - 64, 0, Alignment.MiddleCenter);
        var price = line.NextAmount(58, Theme.Large.In(Theme.Off), "crystal");
        return card.Add(new InternalStoreItemBehaviour
        {
            Background = card.Host.Get<Picture>()!,
            Outline = outline,
            PurchaseButtonBig = card.Clickable(),
            PurchaseButtonSmall = card.Button(32, card.Height - 116, card.Width - 64, 88, size: 36, picture: "crystal"),
            Amount = card.Text(Theme.Number.Of(42), middle, 258, card.Width - 40, TextAlign.Center),
            Price = price,
            CheckMark = card.Picture(card.Width - 54, 52, 76, "check"),
            CountdownTimer = timer,
            CountdownTimerText = time.Text,
        });
    }
}
