using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What can be done about a hero: hire or heal him, or hurry or give up the one who is on his way.</summary>
public sealed class HeroActions : TavroScenelet
{
    private IGameResources? _resources;
    private int _shownTime = -1;

    public required SceneObject PricePanel { get; init; }
    public required PriceCells Prices { get; init; }

    /// <summary>The provisions that he takes.</summary>
    public required ResourceValueBehaviour Limit { get; init; }
    public required Label Time { get; init; }
    public required Button HireButton { get; init; }
    public required ButtonTooltipController HireButtonTooltip { get; init; }

    /// <summary>All about the one who is on his way.</summary>
    public required SceneObject ProgressPanel { get; init; }
    public required Slider TaskProgress { get; init; }
    public required Label TimeLeftText { get; init; }
    public required Button CancelButton { get; init; }
    public required Button BoostButton { get; init; }

    /// <summary>Stands in the place of the price.</summary>
    public required Label ConstraintMessageText { get; init; }

    public void ShowPrice(HeroStoreItem hero, int limit, int boostPrice, RealmStatistics stats)
    {
        Prices.Show(hero.Price, stats.Resources, _resources ??= RequireDependency<IGameResources>());
        Limit.SetValue(limit, stats.Limit >= stats.Count + limit);
        Time.Write(MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(hero.CreateTime)));
        BoostButton.Caption!.Write(boostPrice);
    }

    /// <param name="seconds">Until he is there.</param>
    public void ShowProgress(float progress, int seconds)
    {
        TaskProgress.Value = progress;
        if (seconds == _shownTime) return;
        _shownTime = seconds;
        TimeLeftText.Text = "date_time.time_left".Localized().Fill(MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(seconds)).ToString());
    }

    public void ShowConstraint(string text)
    {
        ConstraintMessageText.Text = text;
        ConstraintMessageText.IsVisible = text.Length > 0;
    }

    protected override void OnCreated() => CancelButton.Text = "buttons.cancel".Localized();
}
