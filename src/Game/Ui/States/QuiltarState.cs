using System.Collections;

namespace Brindlemor.Game.Ui.States;

/// <summary>
/// The base of every screen. Its scene has the name of its class without "State"; the view in that scene moves the screen in and out
/// and tells of clicks.
/// </summary>
public abstract class QuiltarState : TavroAppState
{
    private TavroSceneBehaviour? _stateBehaviour;

    /// <summary>Windows that open and close, and clicks on them, of all screens.</summary>
    public static event Action<ButtonClickId>? ButtonClickEvent
    {
        add => ClassClicks.Subscribe<QuiltarState>(value);
        remove => ClassClicks.Unsubscribe<QuiltarState>(value);
    }

    public override string Name
    {
        get
        {
            var name = GetType().Name;
            return name.LastIndexOf("State", StringComparison.Ordinal) is > 0 and var end ? name[..end] : name;
        }
    }

    public IAppState? ActiveSubstate => SubstateManager.ActiveState;

    /// <summary>What the screen listens to until it goes.</summary>
    protected internal Subscriptions Heard { get; } = new();

    protected IGameResources GameResources => field ??= RequireDependency<IGameResources>();

    public static void OnButtonClick(ButtonClickId click) => ClassClicks.Raise<QuiltarState>(click);

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        OnButtonClick(ButtonClickId.WindowOpen);
    }

    protected override void OnPop()
    {
        Heard.End();
        base.OnPop();
        OnButtonClick(ButtonClickId.WindowClose);
        Follow(null);
    }

    protected override void OnSceneLoaded(ITavroScene scene)
    {
        base.OnSceneLoaded(scene);
        Follow(ContentManager.GetComponent<TavroSceneBehaviour>());
    }

    protected internal override IEnumerator? PlayPushAnimation(PdaStackOperationId op) =>
        (_stateBehaviour as IAnimationTransitionBehaviour)?.PlayShowAnimation();

    protected internal override IEnumerator? PlayPopAnimation(PdaStackOperationId op)
    {
        foreach (var veil in ContentManager.Content.SelectMany(content => content.GetAllInChildren<Veil>()))
        {
            veil.IsFollowed = op == PdaStackOperationId.Set;
            veil.Leave();
        }
        return (_stateBehaviour as IAnimationTransitionBehaviour)?.PlayHideAnimation();
    }

    // A screen of several scenes finds its view after each of them; its clicks are heard once.
    private void Follow(TavroSceneBehaviour? view)
    {
        (_stateBehaviour as IButtonClickEvent)?.ButtonClickEvent -= OnButtonClick;
        _stateBehaviour = view;
        (_stateBehaviour as IButtonClickEvent)?.ButtonClickEvent += OnButtonClick;
    }
}
