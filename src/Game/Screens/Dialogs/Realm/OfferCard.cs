using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>
/// A card in a row of them that offers something: its portrait, and below that what it costs and how long it takes, or else why it can't
/// be had.
/// </summary>
public sealed class OfferCard : TavroScenelet
{
    private const float Height = Page.CardHeight;

    private IGameResources? _resources;
    private UpgradeCosts? _costs;

    public required Button Button { get; init; }
    public required Picture Background { get; init; }
    public required Label NameText { get; init; }
    public required Halo Halo { get; init; }
    public required Picture Preview { get; init; }

    /// <summary>Lies over the portrait of what can't be had.</summary>
    public required Picture Cover { get; init; }
    public required Label Reason { get; init; }

    /// <summary>The well with price and time.</summary>
    public required Area Costs { get; init; }
    public required PriceCells Prices { get; init; }
    public required Label Time { get; init; }

    public IGameResources Resources => _resources ??= RequireDependency<IGameResources>();

    /// <summary>Not all that is lit can be chosen, and some cards in the dark still tell more.</summary>
    public bool IsLit
    {
        set
        {
            Background.Sprite = Sprites.BuiltIn[value ? "frames/card" : "frames/card_disabled"];
            Halo.IsDark = !value;
            Preview.Color = value ? Theme.White : Theme.Shade;
            NameText.Color = value ? Theme.Cream : Theme.OffName;
        }
    }

    /// <param name="portrait">How large the portrait is.</param>
    /// <param name="top">Where the well begins.</param>
    /// <param name="line">How high a line of the price is.</param>
    public static OfferCard Build(Kit ui, SceneObject parent, float width, float portrait, float top, float line, float picture, float size)
    {
        var (middle, heart) = (width / 2, 90 + portrait / 2);
        var card = ui.Card(parent, width, Height);
        var halo = card.Halo(middle, heart, MathF.Min(0.45f * width, 0.5f * portrait));
        var preview = card.Picture(middle, heart, portrait);
        var name = card.Text(Theme.Name, middle, 46, width - 40, TextAlign.Center);
        var cover = card.Picture(middle, heart, 92, "lock");
        var well = card.Frame("well", 18, top, width - 36, 2 * line + 96);
        well.Host.Get<Picture>()!.CatchesPointers = false;
        well.Fill(Theme.Raised, 16, 2 * line + 20, well.Width - 32, 3);
        return card.Add(new OfferCard
        {
            Button = card.Clickable(),
            Background = card.Host.Get<Picture>()!,
            NameText = name,
            Halo = halo,
            Preview = preview,
            Cover = cover,
            Reason = card.Paragraph(Theme.Text.Of(28).In(Theme.Peach) with { Weight = FontWeight.SemiBold }, 28, top + 24, width - 56, 160, TextAlign.Center),
            Costs = well,
            Prices = PriceCells.Build(well, line, picture, size),
            Time = well.Amount(16, 2 * line + 59, 46, new TextStyle(26, FontWeight.Bold, Theme.Cream), well.Width - 86, "time").Text,
        });
    }

    public void ShowCosts(UpgradeCosts costs, ResourceArray stock)
    {
        ShowReason("", null);
        Prices.Show(costs.Price.BasePrice, stock, Resources);
        if (costs == _costs) return;
        _costs = costs;
        Time.Write(MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(costs.UpgradeTime)));
    }

    /// <summary>Takes the place of price and time.</summary>
    /// <param name="picture">Lies over the portrait; none leaves it as it is.</param>
    public void ShowReason(string text, string? picture)
    {
        Reason.Text = text;
        Reason.IsVisible = text.Length > 0;
        Costs.Host.Active = text.Length == 0;
        Cover.IsVisible = picture != null;
        if (picture != null) Cover.Sprite = Sprites.BuiltIn[picture];
    }
}
