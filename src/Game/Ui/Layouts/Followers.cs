using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Layouts;

/// <summary>Keeps its rectangle as large as another one, plus a margin.</summary>
public sealed class UiBackgroundResizer : Component, ILateSteps
{
    public required UiRect Content { get; init; }
    public bool CallOnUpdate { get; set; } = true;
    public bool ResizeWidth { get; set; } = true;
    public bool ResizeHeight { get; set; } = true;
    public Padding Padding { get; set; }

    public void LateStep(float seconds)
    {
        if (!CallOnUpdate || Host.Get<UiRect>() is not { } rect) return;
        var element = Host.Get<LayoutElement>();
        if (ResizeWidth)
        {
            rect.Width = Content.Width + Padding.Left + Padding.Right;
            element?.PreferredWidth = rect.Width;
        }
        if (ResizeHeight)
        {
            rect.Height = Content.Height + Padding.Top + Padding.Bottom;
            element?.PreferredHeight = rect.Height;
        }
    }
}

/// <summary>Makes the label on its object, and what that lies on, as high as the text needs.</summary>
public sealed class FitterText : Component
{
    private const float Margin = 100;

    public string Text
    {
        get => Label.Text;
        set
        {
            Label.Text = value;
            Label.Rect.Height = Label.PreferredHeight;
            if (Host.Parent?.Get<UiRect>() is { } ground) ground.Height = Label.Rect.Height + Margin;
        }
    }

    private Label Label => field ??= Host.Get<Label>() ?? throw new InvalidOperationException($"'{Host.Name}' has no text to fit");
}

/// <summary>Shows something in place of content while its object has no children.</summary>
public sealed class NoContentBehaviour : Component, ISteps
{
    public required SceneObject NoContentHolder { get; init; }

    public void Step(float seconds) => NoContentHolder.Active = Host.Children.Count == 0;
}

/// <summary>Tints pictures and texts that belong to a button without lying on it.</summary>
public sealed class InteractableChildButtonElementsBehavior : Component, ISteps
{
    private bool? _wasInteractable;

    public required IReadOnlyList<Graphic> ChildElements { get; init; }

    /// <summary>The button on its object, unless the scene says otherwise.</summary>
    public Button? RootButton { get; set; }

    public void Step(float seconds)
    {
        if ((RootButton ??= Host.Get<Button>()) is not { } button || button.IsInteractable == _wasInteractable) return;
        _wasInteractable = button.IsInteractable;
        var color = button.IsInteractable ? button.Look.Normal : button.Look.Disabled;
        foreach (var element in ChildElements) element.Color = color;
    }
}
