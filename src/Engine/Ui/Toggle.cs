using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Ui;

/// <summary>On or off.</summary>
public sealed class Toggle : Control, IPointerClick
{
    private bool _isOn;

    /// <summary>Tells whether it is on now.</summary>
    public event Action<bool>? Changed;

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (!SetSilently(value)) return;
            Group?.Follow(this);
            Tell(Changed, _isOn);
        }
    }

    public override bool IsChosen { get => _isOn; set => IsOn = value; }

    /// <summary>Of its toggles only one is on.</summary>
    public ToggleGroup? Group
    {
        get;
        set
        {
            if (field == value) return;
            field?.Toggles.Remove(this);
            field = value;
            field?.Toggles.Add(this);
        }
    }

    /// <summary>Shown while it is on.</summary>
    public SceneObject? OnMark { get; set => Show(field = value, _isOn); }

    /// <summary>Shown while it is off.</summary>
    public SceneObject? OffMark { get; set => Show(field = value, !_isOn); }

    /// <summary>Tells nobody; false when it was so already.</summary>
    public bool SetSilently(bool isOn)
    {
        if (_isOn == isOn) return false;
        _isOn = isOn;
        Show(OnMark, isOn);
        Show(OffMark, !isOn);
        return true;
    }

    public void OnPointerClick(PointerPress press)
    {
        if (IsInteractable && !(_isOn && Group != null)) IsOn = !_isOn;
    }

    protected override void OnDestroyed() => Group = null;

    private static void Show(SceneObject? mark, bool isShown)
    {
        if (mark != null) mark.Active = isShown;
    }
}

/// <summary>Keeps one of its toggles on.</summary>
public class ToggleGroup : Component
{
    internal List<Toggle> Toggles { get; } = [];

    internal void Follow(Toggle changed)
    {
        if (!changed.IsOn) return;
        foreach (var toggle in Toggles.ToArray())
        {
            if (toggle != changed) toggle.IsOn = false;
        }
    }
}
