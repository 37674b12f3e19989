/*
 * Lays out the popup in which a resource is chosen: a header, a row for cards and a close button.
 * Build leaves the row empty; the view calls its CreateContent delegate later, and Card then adds
 * one card to the row. The delegate captures the Kit and the row, so both stay in use after Build
 * has returned.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class ChooseResourceScene
{
    private const float CardWidth = 332;
    private const float CardHeight = 596;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var window = ui.Window(1140, 800);
        var cards = window.Part(Window.Side, Window.Top, window.Inside, CardHeight);
        // The layout places the cards, so Card gives no position. Two cards need 332 + 20 + 332 =
        // 684 of the width.
        cards.Add(new HorizontalLayout { Spacing = 20, ChildAlignment = Alignment.UpperCenter });
        ui.Tooltip();
        var view = new ChooseResourceDialogBehaviour
        {
            CaptionText = window.Header(),
            CreateContent = parent => Card(ui, cards, parent),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnClose;
        return ui.Scene(view);
    }

    private static ChooseResourceContentBehaviour Card(Kit ui, SceneObject parent, ChooseResourceDialogBehaviour view)
    {
        // Name, halo, icon and lock share this axis, 332 / 2 = 166, and follow when CardWidth
        // changes.
        const float middle = CardWidth / 2;
        var card = ui.Card(parent, CardWidth, CardHeight);
        var halo = card.Halo(middle, 180, 116);
        var name = card.Text(Theme.Name, middle, 42, CardWidth - 36, TextAlign.Center);
        var icon = card.Picture(middle, 180, 150);
        var well = card.Frame("well", 18, 318, CardWidth - 36, 76);
        // Shares its rectangle with ChooseButtonSmall, from 596 - 130 = 466 downwards, and
        // LockText starts at 474 in the same place. Whoever shows one of the three has to hide the
        // others.
        var collect = card.Button(18, CardHeight - 130, CardWidth - 36, 112, ButtonStyle.Primary, 30);
        return card.Add(new ChooseResourceContentBehaviour
        {
            Parent = view,
            Background = card.Host.Get<Picture>()!,
            Halo = halo,
            CaptionText = name,
            ResourceIcon = icon,
            ResourceCount = card.Count(CardWidth - 20, 270, 30),
            LockMessage = card.Picture(middle, 180, 92, "lock").Host,
            LockText = card.Paragraph(
                Theme.Text.In(Theme.Peach) with { Weight = Engine.Text.FontWeight.SemiBold }, 40, CardHeight - 122, CardWidth - 80, 96, TextAlign.Center),
            IncomeText = well.Text(Theme.Text, 24, 38, 150),
            IncomeValue = well.Text(Theme.Number, well.Width - 24, 38, 120, TextAlign.Right),
            CollectButton = collect,
            CollectButtonTooltip = collect.Host.Add(new ButtonTooltipController()),
            ChooseButtonSmall = card.Button(18, CardHeight - 130, CardWidth - 36, 112, size: 30),
            ChooseButton = card.Clickable(),
        });
    }
}
