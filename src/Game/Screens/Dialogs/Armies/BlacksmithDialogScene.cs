/*
 * Builds the blacksmith's window on the common upgrade page and returns it as a scene. The view
 * gets a factory for its cards, because which kinds can be upgraded is only known from the rules.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class BlacksmithDialogScene
{
    private const float CardWidth = 432;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var page = UpgradePage.Build(ui);
        var view = new BlacksmithDialogBehaviour
        {
            Page = page,
            Progress = page.WorkArea.Add(new BlackSmithProgressBehaviour { Parts = page.Work }),
            CreateUpgrade = (parent, type) =>
            {
                // Runs once for each kind, when the view asks for its cards, and each call adds
                // another card to the same row.
                var card = OfferCard.Build(ui, page.Cards, CardWidth, portrait: 360, top: 476, line: 50, picture: 50, size: 30);
                return card.Host.Add(new BlacksmithContentElementBehaviour
                {
                    Parent = parent,
                    UnitType = type,
                    Card = card,
                    LevelText = ui.In(card).Level(CardWidth / 2, 428, 84),
                });
            },
        };
        page.Page.Back.Clicked += view.OnClose;
        return ui.Scene(view);
    }
}
