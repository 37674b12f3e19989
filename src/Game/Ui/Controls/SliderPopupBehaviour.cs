/*
 * Lets the player pick a whole number on a slider and reports it through events. SetMinMaxAmount
 * sets the range, each change of the slider rewrites the text, and the confirm button passes on
 * the amount shown. Icon, caption and both buttons may be missing.
 */
using System.Globalization;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Controls;

/// <summary>Asks for a number of things. Whoever opened it closes it.</summary>
public sealed class SliderPopupBehaviour : Component
{
    public event Action<int>? ConfirmedClicked;
    public event Action? CloseClicked;

    public required Slider Slider { get; init; }
    public required Label AmountText { get; init; }
    public Picture? Icon { get; init; }
    public Label? Caption { get; init; }
    public Button? ConfirmButton { get; init; }
    public Button? CloseButton { get; init; }

    private int Amount => (int)MathF.Round(Slider.Value);

    /// <summary>Begins at the least.</summary>
    public void SetMinMaxAmount(int minAmount, int maxAmount)
    {
        Slider.WholeNumbers = true;
        (Slider.Min, Slider.Max) = (minAmount, maxAmount);
        Slider.Value = minAmount;
        // Written directly, so the text is right even where setting the value raises no change.
        ShowAmount(minAmount);
    }

    public void SetIcon(Sprite? sprite) => Icon?.Sprite = sprite;

    public void SetCaption(string text) => Caption?.Text = text;

    protected override void OnCreated()
    {
        ConfirmButton?.Text = "buttons.ok".Localized().ToUpper(CultureInfo.CurrentCulture);
        CloseButton?.Text = "buttons.cancel".Localized().ToUpper(CultureInfo.CurrentCulture);
        // The event is read at the click, so handlers added after creation are called too.
        ConfirmButton?.Clicked += () => Stage.Log.Raise(ConfirmedClicked, Amount, nameof(ConfirmedClicked));
        CloseButton?.Clicked += () => Stage.Log.Raise(CloseClicked, nameof(CloseClicked));
        Slider.Changed += ShowAmount;
    }

    protected override void OnDestroyed()
    {
        ConfirmedClicked = null;
        CloseClicked = null;
    }

    /// <summary>
    /// Reads the slider and not its argument, so the slider's value has to be set before this is
    /// called.
    /// </summary>
    private void ShowAmount(float value) => AmountText.Write(Amount);
}
