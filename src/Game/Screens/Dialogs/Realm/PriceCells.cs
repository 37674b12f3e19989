using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>A price: as many amounts as it has. What the stock doesn't cover is red.</summary>
public sealed class PriceCells : Component
{
    /// <summary>More stand closer together.</summary>
    private const int MostAtEase = 4;

    private readonly List<ResourceValueBehaviour> _cells = [];

    /// <summary>Makes the next one, smaller where there are many.</summary>
    public required Func<bool, Amount> CreateAmount { get; init; }

    /// <summary>Two amounts in a line, for cards.</summary>
    public static PriceCells Build(Area well, float lineHeight, float picture, float size)
    {
        var half = (well.Width - 12) / 2;
        var area = well.Part(12, 0.25f * lineHeight, 2 * half, 2 * lineHeight);
        var grid = area.Add(new GridLayout { Limit = GridLimit.Columns, LimitCount = 2 });
        return area.Add(new PriceCells { CreateAmount = isCrowded => isCrowded ? Create(lineHeight * 2 / 3, 32, 22) : Create(lineHeight, picture, size) });

        Amount Create(float height, float picture, float size)
        {
            grid.CellSize = new Vector2(half, height);
            return area.Part(0, 0, half, height).Amount(0, height / 2, picture, Theme.Number.Of(size), half - picture - 8);
        }
    }

    /// <summary>Side by side.</summary>
    public static PriceCells Build(Area line) =>
        line.Add(new PriceCells { CreateAmount = isCrowded => isCrowded ? line.NextAmount(42, Theme.Number.Of(24)) : line.NextAmount() });

    public void Show(ResourceArray price, ResourceArray stock, IGameResources resources)
    {
        if (price.Count != _cells.Count) MakeCells(price.Count);
        var isLong = false;
        for (var i = 0; i < price.Count; i++)
        {
            var (type, amount) = price[i];
            isLong |= amount >= 1000;
            _cells[i].SetResource(resources, type, amount, stock[type] >= amount);
        }
        // The time stands in the same line.
        if (Host.Get<HorizontalLayout>() is { } line) line.Spacing = isLong ? 10 : 26;
    }

    private void MakeCells(int count)
    {
        Host.DestroyChildren();
        _cells.Clear();
        for (var i = 0; i < count; i++)
        {
            var amount = CreateAmount(count > MostAtEase);
            _cells.Add(amount.Area.Add(new ResourceValueBehaviour { Amount = amount }));
        }
    }
}
