/*
 * Builds the scene of the building dialog from the kit's building window, a grid for unlocked
 * buildings and the upgrade panel, and hands them to the behaviour. The two Create delegates run
 * later, whenever the behaviour needs a row or a cell, and add it to the containers made here.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class BuildingInfoDialogScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var (window, portrait, rows, description, bottom) = ui.BuildingWindow();
        // The column count and the cell size are left to ShowUnlockedObjects, which chooses them
        // to suit this area.
        var unlocked = window.Part(Window.Side, 604, 560, 280)
            .Add(new GridLayout { Spacing = new(10, 12), Limit = GridLimit.Columns, ChildAlignment = Alignment.UpperCenter });

        var view = new BuildingInfoDialogBehaviour
        {
            Window = window,
            Caption = window.Add(new UpgradeDialogHeaderBehaviour { Window = window }),
            PreviewImage = portrait,
            Description = description,
            CharacteristicsRoot = rows,
            CreateCharacteristic = hasGains => CharacteristicView.Build(rows, hasGains),
            UnlockedObjects = unlocked,
            CreateUnlockedObject = size => Unlocked(ui.Child(unlocked.Host, size, size)),
            UpgradePanel = UpgradePanel.Build(bottom, 380),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnClose;
        ui.Tooltip();
        return ui.Scene(view);
    }

    /// <summary>
    /// Name and Value stay null, which CharacteristicView allows, so a cell consists of the picture
    /// and the added count.
    /// </summary>
    private static CharacteristicView Unlocked(Area cell)
    {
        var preview = cell.Portrait(0, 0, cell.Width, cell.Height, cell.Width - 14);
        var count = cell.Count(cell.Width - 4, cell.Height - 20, 24);
        count.Color = Theme.Good;
        return cell.Add(new CharacteristicView { Icon = preview, NextValue = count });
    }
}
