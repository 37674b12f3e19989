using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Controls;

/// <summary>A choice between the toggles below it, counted in their order. It tells of clicks, not of what code changes.</summary>
public sealed class ToggleTab : ToggleGroup
{
    private readonly List<Toggle> _toggles = [];
    private Action<bool, int>? _onToggleClicked;
    private int _currentIndex;
    private bool _isLocked;

    public IReadOnlyList<Toggle> Toggles => _toggles;

    public SceneObject[] ToggleScenodes => [.. _toggles.Select(toggle => toggle.Host)];

    /// <summary>Switches on this toggle alone.</summary>
    public void ResetTab(int enabledIndex)
    {
        for (var i = 0; i < _toggles.Count; i++) _toggles[i].SetSilently(i == enabledIndex);
        _currentIndex = enabledIndex;
    }

    /// <inheritdoc cref="ResetTab"/>
    public void SetToggleIndex(int index) => ResetTab(index);

    /// <summary>There is one listener: the first. It is told whether the click changes anything, and which toggle it was.</summary>
    public void SubscribeOnToggleClick(Action<bool, int> callback) => _onToggleClicked ??= callback;

    public void LockToggleTab(bool enableLock)
    {
        _isLocked = enableLock;
        foreach (var toggle in _toggles) toggle.IsInteractable = !enableLock;
    }

    protected override void OnCreated()
    {
        foreach (var toggle in Host.GetAllInChildren<Toggle>().ToList())
        {
            var index = _toggles.Count;
            _toggles.Add(toggle);
            toggle.Group = this;
            var trigger = toggle.Host.Get<PointerTrigger>() ?? toggle.Host.Add(new PointerTrigger());
            trigger.Clicked += _ => OnToggleClicked(index);
        }
        ResetTab(0);
    }

    private void OnToggleClicked(int index)
    {
        if (_isLocked || _onToggleClicked == null || !_toggles[index].IsInteractable) return;
        var isOther = index != _currentIndex;
        _currentIndex = index;
        _onToggleClicked(isOther, index);
    }
}
