/*
 * Builds the storage page: counters for coins, crystals and storage, a grid for goods, and a panel
 * with a hint and the market button. Build leaves the grid empty; StorageBehaviour calls
 * CreateResource when a type of goods first appears, and Row fills a new cell for it. The HUD
 * animation holds the texts of the three counters and is shared by the HUD container and the view.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class StorageScene
{
    private const float CellWidth = 340;
    private const float CellHeight = 386;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var page = ui.Page();
        var coins = page.NextCounter("coins");
        var crystals = page.NextCounter("crystal", canBuy: true);
        var storage = page.NextCounter("storage");
        var cells = page.CardGrid(5, CellWidth, CellHeight);
        // At a height of 136, icon and hint are centred on 68, and the button keeps 20 above and
        // below: 20 + 96 + 20.
        var panel = page.Panel(136);
        ui.Tooltip();
        panel.Picture(98, 68, 60, "info");

        var hud = page.Add(new UiHudAnimation { QuilcoinsText = coins.Text, BoosterText = crystals.Text, StorageText = storage.Text });
        ui.Screen.Add(new ResourcesHudContainerBehaviour { Hud = hud, QuilnitesPivot = crystals.Area, BuyQuilniteButton = crystals.Buy });
        var view = new StorageBehaviour
        {
            Title = page.Title,
            Back = page.Back,
            Hud = hud,
            CreateResource = () => Row(ui.Row(cells, "row", CellWidth, CellHeight)),
            AppearAnimation = page.Add(new FallDownDialogAnimation { ContentPanel = cells.Rect }),
            EmptyStorageMessage = page.Text(Theme.Text.Of(28).In(Theme.Muted), 960, 516, 1400, TextAlign.Center),
            InfoMessage = panel.Text(Theme.Text.Of(28), 146, 68, 1300),
            MarketButton = panel.Button(1490, 20, 360, 96, ButtonStyle.Primary, 36),
        };
        // One fixed text is enough, because StorageState disables the button only when there is no
        // market above level 0.
        view.MarketButton.Host.Add(new ButtonTooltipController { DisableLocalizedTextId = "storage_state.no_market" });
        page.Back.Clicked += view.OnClose;
        return ui.Scene(view);
    }

    private static StorageContentElementBehaviour Row(Area cell)
    {
        const float middle = CellWidth / 2;
        cell.Halo(middle, 150, 118);
        // Picture and number are joined in one Amount, so a single SetResource call serves both.
        // The number is 340 - 24 = 316 wide, which leaves 12 on each side.
        var amount = new Amount(cell.Picture(middle, 150, 168), cell.Text(Theme.Number.Of(42), middle, 290, CellWidth - 24, TextAlign.Center)) { Area = cell };
        return cell.Add(new StorageContentElementBehaviour
        {
            ResourceValue = cell.Add(new ResourceValueBehaviour { Amount = amount }),
            ResourceName = cell.Text(Theme.Text.In(Theme.Muted), middle, 342, CellWidth - 24, TextAlign.Center),
        });
    }
}
