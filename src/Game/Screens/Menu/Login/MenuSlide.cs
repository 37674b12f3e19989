using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>Lets the buttons of a menu move sideways, one after the other.</summary>
internal static class MenuSlide
{
    /// <summary>Where all buttons of a menu column come to rest.</summary>
    public const float RestingPlace = -980;

    /// <summary>Moves them from where the layout has put them to their places.</summary>
    /// <param name="gap">The part of its way after which the next one follows.</param>
    public static IEnumerator In(LayoutGroup column, float gap)
    {
        column.IsEnabled = true;
        column.LayoutNow();
        // From here on it must leave them alone.
        column.IsEnabled = false;
        return To(column, RestingPlace, gap);
    }

    public static IEnumerator To(LayoutGroup column, float x, float gap)
    {
        foreach (var button in column.Host.Children)
        {
            if (!button.Active) continue;
            var move = button.Get<MoveUIAnimation>()!;
            var start = button.Get<UiRect>()!.AnchoredPosition;
            move.Initialize(start, start with { X = x });
            move.Play();
            yield return Wait.Seconds(move.Duration * gap);
        }
    }
}
