using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>A price: as many amounts as it has. What the stock doesn't cover is red.</summary>
public sealed class PriceCells : Component
{
    /// <summary>Prices of more than two lines are drawn smaller.</summary>
    private const float Lines = 2;

    private readonly List<ResourceValueBehaviour> _cells = [];

    public required Func<Amount> CreateAmount { get; init; }

    /// <summary>Two amounts in a line, for cards.</summary>
    /// <param name="lineHeight">What two lines of it have room for.</param>
    public static PriceCells Build(Area well, float lineHeight, float picture, float size)
    {
        var half = (well.Width - 12) / 2;
        var area = well.Part(0, 0, 0, 0);
        area.Rect.Pivot = Vector2.UnitY;
        area.Rect.Place(12, 0.25f * lineHeight, 2 * half, Lines * lineHeight);
        area.Add(new GridLayout { CellSize = new Vector2(half, lineHeight), Limit = GridLimit.Columns, LimitCount = 2 });
        return area.Add(new PriceCells
        {
            CreateAmount = () => area.Part(0, 0, half, lineHeight).Amount(0, lineHeight / 2, picture, Theme.Number.Of(size), half - picture - 8),
        });
    }

    /// <summary>Side by side.</summary>
    public static PriceCells Build(Area line) => line.Add(new PriceCells { CreateAmount = () => line.NextAmount() });

    public void Show(ResourceArray price, ResourceArray stock, IGameResources resources)
    {
        if (price.Count != _cells.Count) MakeCells(price.Count);
        for (var i = 0; i < price.Count; i++)
        {
            var (type, amount) = price[i];
            _cells[i].SetResource(resources, type, amount, stock[type] >= amount);
        }
    }

    private void MakeCells(int count)
    {
        Host.DestroyChildren();
        _cells.Clear();
        for (var i = 0; i < count; i++)
        {
            var amount = CreateAmount();
            _cells.Add(amount.Area.Add(new ResourceValueBehaviour { Amount = amount }));
        }
        if (Host.Get<GridLayout>() != null) Host.Get<UiRect>()!.Scale = new Vector2(MathF.Min(1, Lines / ((count + 1) / 2)));
    }
}
