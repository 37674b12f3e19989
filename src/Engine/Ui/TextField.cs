using Brindlemor.Engine.Input;
using Brindlemor.Engine.Text;

namespace Brindlemor.Engine.Ui;

public enum TextKind
{
    Plain,
    Email,
    Password,

    /// <summary>Digits, with a minus before them.</summary>
    Number,
}

/// <summary>Takes what the player types, once it has the focus.</summary>
public sealed class TextField : Control, IDrag, IPointerClick
{
    private readonly TextEditor _editor = new();

    /// <summary>Tells the new text.</summary>
    public event Action<string>? Changed;

    /// <summary>The player has pressed Enter, which ends the line.</summary>
    public event Action? Entered;

    /// <summary>The player has pressed Enter, or gone elsewhere.</summary>
    public event Action<string>? EditEnded;
    public event Action? FocusWon;

    public string Text
    {
        get => _editor.Text;
        set
        {
            value ??= "";
            if (value == _editor.Text) return;
            _editor.Reset(value);
            Show();
            Tell(Changed, _editor.Text);
        }
    }

    /// <summary>In 16-bit units; 0: none.</summary>
    public int CharacterLimit { get => _editor.Limit; set => _editor.Limit = value; }

    public TextKind Kind { get; set; }

    /// <summary>Enter begins a new line.</summary>
    public bool HasLines { get; set; }

    /// <summary>Shows what was typed. It moves inside the rectangle above it when it is longer.</summary>
    public required Label Label { get; init; }

    /// <summary>Seen while nothing has been typed.</summary>
    public Label? Placeholder { get; init; }

    public bool HasFocus => Stage.Ui.Focus == this;
    public bool TakesDrag => IsInteractable;

    internal TextEditor Editor => _editor;

    /// <summary>When the player did something with it last; the caret blinks from there on.</summary>
    internal double LastEdit { get; private set; }

    public void Focus()
    {
        if (IsInteractable && IsActive) Stage.Ui.Focus = this;
    }

    public void SelectAll()
    {
        _editor.SelectAll();
        Touch();
    }

    public override void OnPointerDown(PointerPress press)
    {
        base.OnPointerDown(press);
        if (!IsInteractable) return;
        Focus();
        var place = PlaceOf(press);
        if (press.IsSecond && place == _editor.Caret)
        {
            _editor.SelectWordAt(place);
        }
        else
        {
            _editor.MoveTo(place, Stage.Input.IsHeld(Key.Shift));
        }
        Touch();
    }

    public void OnPointerClick(PointerPress press)
    {
    }

    public void OnDragBegan(PointerPress press)
    {
    }

    public void OnDragged(PointerPress press)
    {
        _editor.MoveTo(PlaceOf(press), selects: true);
        Touch();
    }

    public void OnDragEnded(PointerPress press)
    {
    }

    internal void OnFocusWon()
    {
        Touch();
        Tell(FocusWon);
    }

    internal void OnFocusLost()
    {
        _editor.MoveTo(_editor.Caret, selects: false);
        Label.Rect.AnchoredPosition = default;
        Tell(EditEnded, _editor.Text);
    }

    internal void EndLine()
    {
        Stage.Ui.Focus = null;
        Tell(Entered);
    }

    internal void Read(in KeyStroke stroke)
    {
        if (!IsInteractable)
        {
            Stage.Ui.Focus = null;
            return;
        }
        var before = _editor.Text;
        if (TextKeys.Apply(this, stroke)) Touch();
        if (before == _editor.Text) return;
        Show();
        Tell(Changed, _editor.Text);
    }

    /// <summary>Puts a text at the caret, without what the field doesn't take. Words that stood on lines or in columns stay apart.</summary>
    internal void Insert(string text)
    {
        text = text.ReplaceLineEndings("\n").Replace('\t', ' ');
        if (!HasLines) text = text.Trim('\n').Replace('\n', ' ');
        var taken = string.Concat(text.Where((_, i) => Takes(text, i)));
        if (taken.Length > 0) _editor.Insert(taken);
    }

    protected override void OnCreated()
    {
        Show();
        var marks = new Scenes.SceneObject("caret", Label.Host.Parent!) { SiblingIndex = 0 };
        marks.Add(new UiRect()).Fill();
        marks.Add(new TextCaret(this));
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (HasFocus) Stage.Ui.Focus = null;
    }

    private int PlaceOf(PointerPress press) => Label.PlaceNear(Label.Rect.FromScreen(press.Position));

    private bool Takes(string text, int index) => text[index] switch
    {
        '\n' => true,
        var c when char.IsControl(c) => false,
        var c when Kind == TextKind.Number =>
            char.IsAsciiDigit(c) || c == '-' && index == 0 && _editor.Start == 0 && !_editor.Text.AsSpan(_editor.End).Contains('-'),
        var c when Kind == TextKind.Email => !char.IsWhiteSpace(c)
            && (c != '@' || !string.Concat(_editor.Text.AsSpan(0, _editor.Start), _editor.Text.AsSpan(_editor.End), text.AsSpan(0, index)).Contains('@')),
        _ => true,
    };

    private void Show()
    {
        Label.Text = Kind == TextKind.Password ? new string('\u2022', _editor.Text.Length) : _editor.Text;
        if (Placeholder != null) Placeholder.IsVisible = _editor.Text.Length == 0;
    }

    private void Touch() => LastEdit = Stage.Time.Now;
}
