/*
 * Shows how much of each resource but Quilnite the player has, in one line or in rows of five. The
 * Build methods differ in the CreateAmount they set; OnCreated calls it once for each resource and
 * starts the amounts at 0. Show only writes new values into these cells, so it changes nothing
 * before OnCreated has run.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>All that the player has, but crystals.</summary>
public sealed class StockPanel : TavroScenelet
{
    private const int InLine = 5;

    /// <summary>What ten amounts in one line leave each other.</summary>
    private const float LongestInLine = 112;

    private readonly List<ResourceValueBehaviour> _amounts = [];

    public required Func<int, ResourceValueBehaviour> CreateAmount { get; init; }

    /// <summary>In one line, as long as the area.</summary>
    public static StockPanel BuildLine(Area line)
    {
        line.Add(new HorizontalLayout { Shares = true, Stretches = true });
        return line.Add(new StockPanel
        {
            CreateAmount = _ =>
            {
                var cell = line.Part(0, 0, 100, 72);
                // Has no sprite: it is there to catch the pointer for the tooltip over the whole
                // cell, not just over icon and number.
                cell.Add(new Picture { CatchesPointers = true });
                cell.Add(new HorizontalLayout { ChildAlignment = Alignment.MiddleCenter });
                cell.Add(new TooltipController());
                var amount = cell.NextAmount(54, Theme.Number.Of(28));
                amount.Text.MaxWidth = LongestInLine;
                return cell.Add(new ResourceValueBehaviour { Amount = amount });
            },
        });
    }

    /// <summary>Below a row of cards.</summary>
    public static StockPanel Build(Area panel)
    {
        var area = panel.Part(0, 0, panel.Width, panel.Height);
        return area.Add(new StockPanel
        {
            CreateAmount = place =>
            {
                // Place 7 is the third cell of the second row: 76 + 2 * 380 = 836 across and 16 +
                // 104 = 120 down.
                var cell = area.Part(76 + place % InLine * 380, 16 + place / InLine * 104, 306, 96);
                cell.Add(new Picture { CatchesPointers = true });
                var amount = cell.Amount(20, 48, 78, Theme.Number.Of(36), 200);
                cell.Add(new TooltipController { Anchor = amount.Icon.Rect });
                return cell.Add(new ResourceValueBehaviour { Amount = amount });
            },
        });
    }

    public void Show(ResourceArray stock)
    {
        // Each cell finds its value by the type it got in OnCreated, so the order of the cells
        // doesn't matter here.
        foreach (var amount in _amounts) amount.SetValue(stock[amount.ResourceType], true);
    }

    protected override void OnCreated()
    {
        var resources = RequireDependency<IGameResources>();
        foreach (var type in Enum.GetValues<ResourceTypeId>())
        {
            if (type == ResourceTypeId.Quilnite) continue;
            // The count so far is the next free place; counting the enum's values instead would
            // leave a gap where one is skipped.
            var amount = CreateAmount(_amounts.Count);
            amount.SetResource(resources, type, 0);
            // CreateAmount must put a TooltipController on the same host as the amount, or this
            // throws.
            amount.Host.Get<TooltipController>()!.LocalizeTextId = MessageHelpers.GetTooltipContentIdFromResourceType(type);
            _amounts.Add(amount);
        }
    }
}
