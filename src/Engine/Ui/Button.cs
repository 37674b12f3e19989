namespace Brindlemor.Engine.Ui;

public sealed class Button : Control, IPointerClick
{
    public event Action? Clicked;

    /// <summary>The first label on it, hidden ones included.</summary>
    public Label? Caption => Host.GetInChildren<Label>(includeInactive: true);

    /// <summary>Its caption, where it has one.</summary>
    public string Text
    {
        get => Caption?.Text ?? "";
        set
        {
            if (Caption is { } caption) caption.Text = value;
        }
    }

    internal bool HasListeners => Clicked != null;

    /// <summary>As if the player had clicked it, even while he can't.</summary>
    public void Click() => Tell(Clicked);

    /// <summary>Nobody is told of clicks any more.</summary>
    public void ForgetListeners() => Clicked = null;

    public void OnPointerClick(PointerPress press)
    {
        if (IsInteractable) Click();
    }
}
