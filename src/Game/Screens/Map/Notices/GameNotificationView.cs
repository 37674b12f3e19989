using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

public enum NotificationIconId
{
    Info = 0,
    Chat = 1,
    Battle = 2,
}

/// <summary>A notice that slides in from the edge of the screen, by its own size.</summary>
public sealed class GameNotificationView : Component, ISteps
{
    private const float SlideTime = 0.3f;
    private const int MaxMessageText = 127;
    private const string MessageSuffix = " ...";

    /// <summary>More lines than these are written smaller.</summary>
    private const int LargeLines = 2;

    // How wide a text over the dock is: a notice there grows to the sides, not over the map.
    private const float NarrowText = 380;
    private const float WideText = 820;

    private const float LowestGap = 24;

    // From the usual height of a notice at the side.
    private const float AboveAnswers = 140;
    private const float BelowNews = -190;

    /// <summary>How far it glides to another place in the time that it takes to slide in.</summary>
    private const float GlideStep = 610;

    private const float LongestLift = 600;
    private const float LiftStep = 10;

    /// <summary>Of what lies along the upper edge.</summary>
    private const float CounterHeight = 150;

    /// <summary>What stands on a cell, from its middle.</summary>
    private static readonly Vector2 SubjectMin = new(-80, -40), SubjectMax = new(80, 170);

    private Vector2 _closedPosition;
    private float _openPart;

    /// <summary>Where it is when it has come in. When it has to be elsewhere, it glides there.</summary>
    private Vector2 _place;

    /// <summary>How far above its usual place it has to be.</summary>
    private float _lift;
    private bool _isOpen;

    public event Action<ButtonClickId>? ButtonClickEvent;

    public required NotificationScreenPositionId Position { get; init; }
    public required Label Text { get; init; }
    public required Picture IconPicture { get; init; }

    /// <summary>The notice itself, then what can be answered.</summary>
    public required Button[] Buttons { get; init; }

    /// <summary>What holds the answers.</summary>
    public required SceneObject Answers { get; init; }

    /// <summary>A click on the notice takes it away.</summary>
    public bool CanBeDismissed { get; set; } = true;

    /// <summary>
    /// Leaves the answers of a question free: one from below stays at the edge, where over the map the dock is, and one from the side
    /// comes in higher.
    /// </summary>
    public bool KeepsOffAnswers { get; set; }

    /// <summary>Leaves the upper end of the mail free, where the newest is, and where a report is opened: one from the side comes in lower.</summary>
    public bool KeepsOffNews { get; set; }

    /// <summary>How much a notice from the side leaves free between itself and the edge.</summary>
    public float RoomBeside { get; set; }

    public bool IsClosed => _openPart <= 0;

    public NotificationIconId Icon
    {
        get;
        set
        {
            field = value;
            IconPicture.Sprite = Sprites.BuiltIn[value switch { NotificationIconId.Chat => "chat", NotificationIconId.Battle => "attack", _ => "info" }];
        }
    }

    private UiRect Rect => field ??= Host.Get<UiRect>()!;

    public void AddListenerToButton(int index, Action action)
    {
        var button = GetButton(index);
        button.Clicked += action;
        button.Clicked += () => Stage.Log.Raise(ButtonClickEvent, ButtonClickId.Default, nameof(GameNotificationView));
    }

    /// <summary>Hides the answers of the last notice. Whatever is answered next, the notice closes.</summary>
    public void ResetButtons(Action close)
    {
        for (var i = 1; i < Buttons.Length; i++)
        {
            Buttons[i].ForgetListeners();
            Buttons[i].IsVisible = false;
            AddListenerToButton(i, close);
        }
        Answers.Active = false;
    }

    public void OfferButton(int index, string textId)
    {
        var button = GetButton(index);
        button.Text = textId.Localized();
        button.IsVisible = Answers.Active = true;
        // Only where there is a choice, one answer is the better one.
        var style = index > 1 ? ButtonStyle.Primary : ButtonStyle.Ordinary;
        Buttons[1].Host.Get<Picture>()!.Sprite = style.Frame;
        Buttons[1].Caption!.Color = style.Text;
    }

    public void SetText(string text)
    {
        // A hundred short lines would cover the screen.
        text = text.ReplaceLineEndings(" ");
        Text.Text = text.Length < MaxMessageText ? text : text[..(MaxMessageText - MessageSuffix.Length)] + MessageSuffix;
        Text.FontSize = Theme.Text.Size;
        // Half of it in each line, and room for a word that goes to the next one.
        if (Position == NotificationScreenPositionId.MiddleBottom) SetTextWidth(Math.Clamp(Text.PreferredWidth / LargeLines + 90, NarrowText, WideText));
        if (Text.PreferredHeight > (LargeLines + 0.5f) * Text.LineHeight * Text.FontSize) Text.FontSize = 24;
    }

    public void Open()
    {
        _isOpen = Buttons[0].IsVisible = true;
        _lift = 0;
    }

    public void Close() => _isOpen = false;

    public void CloseAtOnce()
    {
        _isOpen = Buttons[0].IsVisible = false;
        _openPart = 0;
        Rect.AnchoredPosition = _closedPosition;
    }

    /// <summary>Goes up or down as far as it must to hide none of these places of the window. Where that helps it stays.</summary>
    public void KeepOff(List<Vector2> places)
    {
        if (places.Count == 0) _lift = 0;
        if (Fits(_lift)) return;
        for (var way = 0f; way < LongestLift; way += LiftStep)
        {
            if (Fits(_lift = way)) return;
            // Below a notice over the dock are buttons.
            if (Position != NotificationScreenPositionId.MiddleBottom && Fits(_lift = -way)) return;
        }
        _lift = 0;

        bool Fits(float lift)
        {
            var canvas = Rect.Canvas!.Size;
            var notice = Buttons[0].Rect;
            var middle = notice.CenterOnCanvas - Rect.AnchoredPosition + FindPlace() + new Vector2(0, lift);
            var (min, max) = (middle - notice.Size / 2, middle + notice.Size / 2);
            if (lift != 0 && (min.Y < 0 || max.Y > canvas.Y - CounterHeight)) return false;
            foreach (var place in places)
            {
                var (low, high) = (place * canvas + SubjectMin, place * canvas + SubjectMax);
                if (low.X < max.X && high.X > min.X && low.Y < max.Y && high.Y > min.Y) return false;
            }
            return true;
        }
    }

    public void Step(float seconds)
    {
        Buttons[0].IsInteractable = CanBeDismissed && _isOpen && _openPart >= 1;
        if (_openPart == 0 && !_isOpen) return;
        var step = seconds / SlideTime;
        var (way, longest) = (FindPlace() + new Vector2(0, _lift) - _place, new Vector2(step * GlideStep));
        _place += _openPart > 0 ? Vector2.Clamp(way, -longest, longest) : way;
        _openPart = _isOpen ? MathF.Min(1, _openPart + step) : MathF.Max(0, _openPart - step);
        Rect.AnchoredPosition = Vector2.Lerp(_closedPosition, _place, _openPart);
    }

    protected override void OnCreated()
    {
        _closedPosition = Rect.AnchoredPosition;
        Buttons[0].IsVisible = false;
    }

    /// <summary>Where it is when it has come in and nothing moves it up or down.</summary>
    private Vector2 FindPlace() => _closedPosition + (Position != NotificationScreenPositionId.MiddleBottom
        ? new Vector2(-Rect.Width - RoomBeside, KeepsOffNews ? BelowNews : KeepsOffAnswers ? AboveAnswers : 0)
        : new Vector2(0, KeepsOffAnswers ? Buttons[0].Rect.Height + LowestGap : Rect.Height));

    private void SetTextWidth(float width)
    {
        Text.Host.Get<LayoutElement>()!.PreferredWidth = width;
        Text.Rect.Width = width;
    }

    private Button GetButton(int index) =>
        (uint)index < Buttons.Length ? Buttons[index] : throw new ArgumentException($"Index doesn't match range [0..{Buttons.Length - 1}]", nameof(index));
}
