/*
 * Lays out the widgets shared by the screens in which a building improves something, and keeps
 * them in one record for a behaviour to drive. Build makes the page, Name sets what depends on the
 * building, Appear starts the entrance, and Refresh brings the counters and the lower panel up to
 * date. The stock and the running work share that panel, so isWorking decides whether the stock is
 * seen.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>A screen in which a building improves something: a row of cards, and below it the running upgrade, or else the stock.</summary>
/// <param name="Builders">Where they are needed.</param>
public sealed record UpgradePage(
    Page Page,
    SceneObject Cards,
    FallDownDialogAnimation AppearAnimation,
    UiHudAnimation Hud,
    Counter Builders,
    StockPanel Stock,
    WorkParts Work,
    Area WorkArea)
{
    public const float PanelHeight = 232;

    public static UpgradePage Build(Kit ui)
    {
        var page = ui.Page();
        var coins = page.NextCounter("coins");
        var crystals = page.NextCounter("crystal", canBuy: true);
        var builders = page.NextCounter("builders", canBuy: true);
        var (_, cards) = page.CardRow();
        var panel = page.Panel(PanelHeight);
        var stock = StockPanel.Build(panel);
        // Covers the whole panel, the same ground the stock is built on, so the two mustn't be
        // seen together.
        var workArea = panel.Part(0, 0, panel.Width, PanelHeight);
        var work = WorkParts.Build(workArea);
        ui.Tooltip();

        var hud = page.Add(new UiHudAnimation { QuilcoinsText = coins.Text, BoosterText = crystals.Text });
        ui.Screen.Add(new BoostButtonHolderBehaviour
        {
            Hud = hud,
            QuilnitesPivot = crystals.Area,
            BuyQuilniteButton = crystals.Buy,
            BuyBuildersButton = builders.Buy,
            BoostButton = work.Boost,
        });
        var appear = page.Add(new FallDownDialogAnimation { ContentPanel = cards.Get<UiRect>()! });
        return new UpgradePage(page, cards, appear, hud, builders, stock, work, workArea);
    }

    public void Name(TileBuildingId building)
    {
        Page.Title.Text = MessageHelpers.GetLocalizedBuildingName(building, 0);
        // The counter of builders stays for the Palace; with another building its host is switched
        // off, though Refresh goes on writing to it.
        Builders.Area.Host.Active = building == TileBuildingId.Palace;
        Page.Back.Text = "buttons.back".Localized();
    }

    public void Appear()
    {
        Hud.Settle();
        AppearAnimation.Play();
    }

    public void Refresh(RealmStatistics stats, bool isWorking)
    {
        Hud.SetResource(stats.Resources);
        // With 1 of 3 available it reads "1/3" in white; with none it reads "0/3" in the bad
        // colour.
        Builders.Text.Write($"{stats.AvailableBuilders}/{stats.TotalBuilders}");
        Builders.Text.Color = stats.AvailableBuilders > 0 ? Theme.White : Theme.Bad;
        Stock.Host.Active = !isWorking;
        if (!isWorking) Stock.Show(stats.Resources);
    }
}
