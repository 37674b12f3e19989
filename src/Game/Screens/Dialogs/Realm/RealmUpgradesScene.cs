/*
 * Builds the page of realm upgrades and wires its back button, work area and cards to a
 * RealmUpgradesBehaviour. The cards come later, through CreateUpgrade, when the view knows the
 * building and so how many there are.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class RealmUpgradesScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var page = UpgradePage.Build(ui);
        var view = new RealmUpgradesBehaviour
        {
            Page = page,
            Progress = page.WorkArea.Add(new RealmUpgradeProgressBehaviour { Parts = page.Work }),
            CreateUpgrade = (parent, upgrade, count) => Card(ui, page.Cards, parent, upgrade, count),
        };
        page.Page.Back.Clicked += view.OnClose;
        return ui.Scene(view);
    }

    private static RealmUpgradeContentElementBehaviour Card(Kit ui, SceneObject cards, RealmUpgradesBehaviour parent, RealmUpgradeId upgrade, int count)
    {
        // Keeps full rows about equally long: four cards take 1728, five take 1730 and six take
        // 1752, gaps not counted.
        var width = count > 5 ? 292 : count == 5 ? 346 : 432;
        var card = OfferCard.Build(ui, cards, width, portrait: 264, top: 438, line: 60, picture: 44, size: 26);
        return card.Host.Add(new RealmUpgradeContentElementBehaviour
        {
            Parent = parent,
            UpgradeId = upgrade,
            Card = card,
            LevelText = ui.In(card).Level(width / 2, 376, 84),
        });
    }
}
