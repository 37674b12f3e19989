/*
 * Builds the page on which a building is chosen: counters for crystals and builders, a grid for
 * cards, a line with the stock and a back button. Build leaves the grid empty; the view's
 * Initialize calls CreateBuildingContent for each kind on offer, and Card adds it to the grid. One
 * UiHudAnimation is shared by the HUD container and the view, so it is made before both.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class CreateBuildingDialogScene
{
    private const float CardWidth = 292;
    private const float CardHeight = 426;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var page = ui.Page();
        var crystals = page.NextCounter("crystal", canBuy: true);
        var builders = page.NextCounter("builders", canBuy: true);
        var cards = page.CardGrid();
        var stock = StockPanel.BuildLine(page.Panel(72).Part(24, 0, 1872, 72));
        ui.Tooltip();

        var hud = page.Add(new UiHudAnimation { BoosterText = crystals.Text });
        ui.Screen.Add(new ResourcesHudContainerBehaviour
        {
            Hud = hud,
            QuilnitesPivot = crystals.Area,
            BuyQuilniteButton = crystals.Buy,
            BuyBuildersButton = builders.Buy,
        });
        // The card delegate ignores the view it is given, because a card learns its parent from
        // InitializeData when it is filled.
        var view = new CreateBuildingDialogBehaviour
        {
            Title = page.Title,
            Back = page.Back,
            BuildersHud = builders.Text,
            HudAnimation = hud,
            BuildingsContentRoot = cards,
            CreateBuildingContent = _ => Card(ui, cards),
            Stock = stock,
            AppearAnimation = page.Add(new FallDownDialogAnimation { ContentPanel = cards.Rect }),
        };
        page.Back.Clicked += view.OnClose;
        return ui.Scene(view);
    }

    private static CreateBuildingContentElementBehaviour Card(Kit ui, SceneObject parent)
    {
        const float middle = CardWidth / 2;
        var card = ui.Card(parent, CardWidth, CardHeight);
        var halo = card.Halo(middle, 164, 118);
        var preview = card.Picture(middle, 160, 236);
        // With the pivot in the middle of a horizontal edge, the smaller scale that a Watchtower
        // gets shrinks the picture towards that edge and keeps it centred across the card.
        preview.Rect.Pivot = new(0.5f, 0);
        // Placed anew after the pivot has changed, in a box centred on 146 and 160: 146 - 118 = 28
        // and 160 - 118 = 42.
        preview.Rect.Place(middle - 118, 42, 236, 236);
        var name = card.Text(Theme.Text with { Weight = Engine.Text.FontWeight.Bold }, middle, 38, CardWidth - 36, TextAlign.Center);
        var info = card.Info(CardWidth - 38, 88);
        var limit = card.Count(CardWidth - 14, 242, 24);
        // Serves twice: its object is the lock for unsuitable land, and its rect anchors the
        // tooltip for every refusal.
        var locked = card.Picture(middle, 160, 92, "lock");

        // Covers the whole card, so its children keep card coordinates, and switching this one
        // object off hides price, line and time together.
        var costs = card.Part(0, 0, CardWidth, CardHeight);
        var line = costs.Fill(Theme.High, 18, 363, CardWidth - 36, 3);
        var time = costs.Amount(16, 393, 40, new TextStyle(24, Engine.Text.FontWeight.Bold, Theme.Cream), CardWidth - 80, "time");
        return card.Add(new CreateBuildingContentElementBehaviour
        {
            Button = card.Clickable(),
            Background = card.Host.Get<Picture>()!,
            InfoButton = info,
            Name = name,
            Halo = halo,
            PreviewImage = preview,
            LockObject = locked.Host,
            BuildingLimit = limit,
            NeedLevelPalaceText = card.Paragraph(Theme.Label, 20, 296, CardWidth - 40, 110, TextAlign.Center),
            Costs = costs,
            CreateTime = time.Area.Add(new ResourceValueBehaviour { Amount = time }),
            Prices = PriceCells.Build(costs.Part(2, 255, 280, 110), 46, 44, 26),
            Line = line,
            Tooltip = card.Add(new TooltipController { Anchor = locked.Rect }),
        });
    }
}
