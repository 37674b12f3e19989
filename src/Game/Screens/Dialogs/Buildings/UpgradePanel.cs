using System.Globalization;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>The lower end of a window in which something can be improved: what that costs, or why it can't be done, and the button for it.</summary>
public sealed class UpgradePanel : Component
{
    private const float Height = 112;
    private const float Gap = 24;

    public required Costs Costs { get; init; }
    public required PriceCells Prices { get; init; }
    public required Label WarningMessageText { get; init; }
    public required Button ConfirmButton { get; init; }

    /// <summary>Tells how much is missing, which a window without the stock shows nowhere else.</summary>
    public required ButtonTooltipController Missing { get; init; }

    /// <summary>Puts it on the lower end of a window.</summary>
    public static UpgradePanel Build(Area bottom, float buttonWidth)
    {
        var width = bottom.Width - buttonWidth - Gap;
        var warning = bottom.Frame("well", 0, 0, width, Height).Paragraph(Theme.Text.In(Theme.Peach), 26, 8, width - 52, Height - 16);
        warning.Alignment = Alignment.MiddleLeft;
        var costs = bottom.Costs(0, 0, width, Height);
        var confirm = bottom.Button(width + Gap, 0, buttonWidth, Height, ButtonStyle.Primary, 36);
        return bottom.Add(new UpgradePanel
        {
            Costs = costs,
            Prices = PriceCells.Build(costs.Prices),
            WarningMessageText = warning,
            ConfirmButton = confirm,
            Missing = confirm.Host.Add(new ButtonTooltipController()),
        });
    }

    /// <summary>Shows what something costs, or else why it can't be done now.</summary>
    /// <param name="neededPalaceLevel">None when the palace is good enough.</param>
    public void SetCosts(UpgradeCosts costs, RealmStatistics stats, IGameResources resources, int? neededPalaceLevel) => SetCosts(
        costs,
        stats,
        resources,
        neededPalaceLevel != null ? "upgrades.upgrade_limit_message".Localized().Fill(neededPalaceLevel)
        : stats.AvailableBuilders < 1 ? "upgrades.upgrade_builders_limit_message".Localized()
        : "");

    /// <inheritdoc cref="SetCosts(UpgradeCosts, RealmStatistics, IGameResources, int?)"/>
    /// <param name="obstacle">Why it can't be done now, if something is in the way.</param>
    public void SetCosts(UpgradeCosts costs, RealmStatistics stats, IGameResources resources, string obstacle)
    {
        var stock = stats.Resources;
        if (obstacle.Length > 0) SetWarningMessage(obstacle);
        else SetPrice(costs.Price.BasePrice, stock, resources);
        SetUpgradeTime(costs.UpgradeTime);
        ConfirmButton.IsInteractable = obstacle.Length == 0 && stock.IsGreater(costs.Price.BasePrice);
        Missing.DisableLocalizedTextId = obstacle.Length > 0 ? "" : DescribeMissing(costs.Price.BasePrice, stats);
    }

    /// <summary>In place of the costs.</summary>
    public void SetWarningMessage(string text)
    {
        WarningMessageText.Text = text;
        ShowWarning(true);
    }

    public void SetPrice(ResourceArray price, ResourceArray stock, IGameResources resources)
    {
        ShowWarning(false);
        Prices.Show(price, stock, resources);
    }

    public void SetUpgradeTime(int seconds) => Costs.Time.Write(MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(seconds)));

    // A notice may have been closed over it, or a card chosen where it lies now.
    protected override void OnCreated() => ConfirmButton.IsCostly = true;

    private static string DescribeMissing(ResourceArray price, RealmStatistics stats)
    {
        var missing = price
            .Where(entry => stats.Resources[entry.Type] < entry.Value)
            .Select(entry =>
                $"{MessageHelpers.GetLocalizedResourceTypeName(entry.Type).ToLower(CultureInfo.CurrentCulture)} {entry.Value - stats.Resources[entry.Type]}");
        // Whoever only saves would find the storehouses full before he has enough.
        var textId = price.SumOfStorageResources > stats.TotalStorageCapacity ? "upgrades.missing_and_room" : "upgrades.missing";
        return textId.Localized().Fill(string.Join(", ", missing));
    }

    private void ShowWarning(bool isShown)
    {
        WarningMessageText.Host.Parent!.Active = isShown;
        Costs.Area.Host.Active = !isShown;
    }
}
