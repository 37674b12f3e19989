/*
 * Builds the window for choosing a face or a coat of arms, with a scrolling grid, two arrows and a
 * way back. Cells aren't made here: SelectCoatBehaviour calls CreateCell once per picture.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

internal static class SelectCoatScene
{
    private const float Size = 214;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var (window, view, cells, left, right) = ui.Picker();
        return ui.Scene(new SelectCoatBehaviour
        {
            Caption = window.Header(),
            Back = window.Back(),
            View = view,
            ContentRoot = cells,
            CreateCell = isFace =>
            {
                var card = ui.Card(cells, Size, Size);
                // A face leaves a margin of 11 and is 192 wide; a coat is 160 wide around the
                // middle at 107, which leaves 27 on either side.
                var picture = isFace ? card.Avatar(11, 11, Size - 22) : card.Picture(Size / 2, Size / 2, 160);
                return (card.Clickable(), picture);
            },
            LeftButton = left,
            RightButton = right,
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        });
    }
}
