using System.Globalization;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>The header of a window that shows something at its level, or asks whether to improve it.</summary>
public sealed class UpgradeDialogHeaderBehaviour : Component
{
    public required Window Window { get; init; }

    public void Initialize(string name, int level)
    {
        Initialize(name);
        Window.Level().Text = level.ToString(CultureInfo.InvariantCulture);
        Window.ShowLevel(true);
    }

    public void Initialize(int targetLevel) => Initialize("upgrades.upgrade_to_level_caption".Localized().Fill(targetLevel));

    public void Initialize(string text)
    {
        Window.Header().Text = text;
        Window.ShowLevel(false);
    }
}
