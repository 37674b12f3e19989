using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens;

/// <summary>An amount of something, white when there is enough of it and red when not. With a tween on its text it counts to new numbers.</summary>
public sealed class ResourceValueBehaviour : Component
{
    private IntTextUiAnimation? _animation;
    private int? _target;

    public required Amount Amount { get; init; }
    public ResourceTypeId ResourceType { get; set; }

    public SceneObject Root => Amount.Area.Host;
    public string ValueText => Amount.Text.Text;

    public Sprite? Icon
    {
        get => Amount.Icon.Sprite;
        set => Amount.Icon.Sprite = value;
    }

    /// <summary>Shows so much of a resource, with its picture.</summary>
    public void SetResource(IGameResources resources, ResourceTypeId type, int value, bool isResourceEnough = true)
    {
        ResourceType = type;
        Icon = resources.GetResourceIcon(type);
        SetValue(value, isResourceEnough);
    }

    public void SetValue(string value, bool isResourceEnough)
    {
        Show(isResourceEnough);
        _target = null;
        _animation?.Stop();
        Amount.Text.Text = value;
    }

    public void SetValue(int value, bool isResourceEnough)
    {
        Show(isResourceEnough);
        if (_target == value) return;
        // The first number has nothing to count from.
        if (_animation != null && _target != null)
        {
            _animation.Initialize(value);
            _animation.Play();
        }
        else
        {
            Amount.Text.Write(value);
        }
        _target = value;
    }

    protected override void OnCreated() => _animation = Amount.Text.Host.Get<IntTextUiAnimation>();

    private void Show(bool isResourceEnough) => Amount.Text.Color = isResourceEnough ? Theme.White : Theme.Bad;
}
