using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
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

    /// <summary>Takes the place of bar and time.</summary>
    public required Label WaitingText { get; init; }
    public required Button CancelButton { get; init; }
    public required Button BoostButton { get; init; }

    /// <summary>Stands in the place of the price.</summary>
    public required Label ConstraintMessageText { get; init; }

    public void ShowPrice(HeroStoreItem hero, int limit, bool hasProvisions, int boostPrice, RealmStatistics stats)
    {
        Prices.Show(hero.Price, stats.Resources, _resources ??= RequireDependency<IGameResources>());
        Limit.SetValue(limit, hasProvisions);
        Time.Write(MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(hero.CreateTime)));
        BoostButton.Caption!.Write(boostPrice);
    }

    /// <param name="seconds">Until he is there.</param>
    /// <param name="obstacle">The id of the text that says what holds him up at the end.</param>
    public void ShowProgress(float progress, int seconds, string obstacle)
    {
        TaskProgress.IsVisible = TimeLeftText.IsVisible = obstacle.Length == 0;
        WaitingText.Text = obstacle.Localized();
        TaskProgress.Value = progress;
        if (seconds == _shownTime) return;
        _shownTime = seconds;
        TimeLeftText.Text = "date_time.time_left".Localized().Fill(MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(seconds)).ToString());
    }

    /// <param name="constraint">The id of the text that says why he can't be hired.</param>
    public void ShowOffer(bool isOffered, string constraint, int neededLevel)
    {
        HireButton.IsVisible = isOffered;
        PricePanel.Active = isOffered && constraint.Length == 0;
        ConstraintMessageText.IsVisible = constraint.Length > 0;
        ConstraintMessageText.Write(constraint.Localized(), neededLevel);
    }

    protected override void OnCreated() => CancelButton.Text = "buttons.cancel".Localized();
}
