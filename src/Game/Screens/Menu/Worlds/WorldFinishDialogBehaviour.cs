/*
 * Opens a chest at a click and shows its rewards one by one. AddReward gathers them beforehand;
 * OnOpenClicked plays the opening and then calls OnRewardClicked, which hides the current reward
 * and creates the next, until none is left and the parent state ends the dialog.
 * WorldFinishContentBehaviour runs the coming and going of a single reward and reports when it can
 * be clicked.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Menu;

public sealed class WorldFinishDialogBehaviour : QuiltarBehaviour<WorldFinishDialogState>
{
    private readonly List<RewardData> _rewards = [];
    private WorldFinishContentBehaviour? _currentReward;
    /// <summary>
    /// Raised before it is used, so -1 makes the first call take reward 0.
    /// </summary>
    private int _index = -1;

    public required Label Header { get; init; }
    public required Picture Chest { get; init; }

    /// <summary>Whoever clicks a closed chest wants it open, and at an open one the next reward.</summary>
    public required Button Lid { get; init; }

    /// <summary>Closed and open.</summary>
    public required IReadOnlyList<Sprite> ChestSprites { get; init; }

    /// <summary>Together they make room for the rewards.</summary>
    public required IReadOnlyList<UiAnimation> OpenChestAnimations { get; init; }
    public required Label RemainingCount { get; init; }
    public required Func<WorldFinishContentBehaviour> CreateReward { get; init; }
    public required Button Open { get; init; }
    public required Label Help { get; init; }

    public void Initialize(string caption)
    {
        Header.Text = caption;
        Chest.Sprite = ChestSprites[0];
        RemainingCount.IsVisible = false;
    }

    public void AddReward(Sprite image, string amount, bool isFramed) => _rewards.Add(new RewardData(image, amount, isFramed));

    /// <summary>
    /// Runs after each click for the next reward, and once without a click when the chest has
    /// opened.
    /// </summary>
    public void OnRewardClicked()
    {
        _index++;
        _currentReward?.Hide();
        _currentReward = null;
        Lid.IsInteractable = false;
        // The second half of a double click would take the next reward away.
        Lid.Subject = new object();
        // Of 3 rewards, the first leaves 3 - 0 - 1 = 2. The last call gives -1, which hides the
        // number.
        ShowRemaining(_rewards.Count - _index - 1);
        if (_index >= _rewards.Count)
        {
            // The wait lets the last reward fade before the state goes on. Without any rewards the
            // first call already ends here.
            StartRoutine(After(WorldFinishContentBehaviour.CloseDuration, () => ParentState?.ResetWorld()));
            return;
        }
        _currentReward = CreateReward();
        _currentReward.Initialize(_rewards[_index]);
        _currentReward.Appeared += () => Lid.IsInteractable = true;
        _currentReward.Button.Clicked += OnButtonClick;
        _currentReward.Button.Clicked += OnRewardClicked;
    }

    protected internal override void OnStart()
    {
        Open.Text = "buttons.open".Localized();
        Help.Text = "world_finish.down_help_text".Localized();
        foreach (var button in new[] { Open, Lid })
        {
            button.Clicked += OnButtonClick;
            button.Clicked += OnOpenClicked;
        }
    }

    private static IEnumerator After(float seconds, Action then)
    {
        yield return Wait.Seconds(seconds);
        then();
    }

    private void OnOpenClicked()
    {
        // Told before the animations, so the chest counts as opened even if the rewards are not
        // all looked at.
        ParentState?.OnChestOpened();
        Open.IsVisible = Lid.IsInteractable = false;
        // From here on the lid asks for the next reward; with the old handler left on it, each
        // click would open the chest again.
        Lid.Clicked -= OnOpenClicked;
        Lid.Clicked += OnRewardClicked;
        Chest.Sprite = ChestSprites[1];
        foreach (var animation in OpenChestAnimations) animation.Play();
        // The first reward is on its way and no longer counted.
        ShowRemaining(_rewards.Count - 1);
        // Only the first animation sets the time, however long the others take.
        StartRoutine(After(OpenChestAnimations[0].Duration, OnRewardClicked));
    }

    private void ShowRemaining(int count)
    {
        RemainingCount.IsVisible = count > 0;
        RemainingCount.Write(Math.Max(0, count));
    }

    /// <param name="IsFramed">For faces.</param>
    public readonly record struct RewardData(Sprite Image, string AmountText, bool IsFramed);
}

/// <summary>A reward out of the chest. A click on it, or on the chest, asks for the next one, once it has fully appeared.</summary>
public sealed class WorldFinishContentBehaviour : Component
{
    /// <summary>
    /// The fade that the scene builds uses this too, so a reward is destroyed when it has faded.
    /// </summary>
    public const float CloseDuration = 0.15f;

    public event Action? Appeared;

    public required Picture Icon { get; init; }
    public required SceneObject Frame { get; init; }
    public required Label Amount { get; init; }
    public required UiAnimation OpenAnimation { get; init; }
    public required UiAnimation HideAnimation { get; init; }
    public required Button Button { get; init; }

    public void Initialize(WorldFinishDialogBehaviour.RewardData reward)
    {
        // What has a drawing for this size is not blown up.
        Icon.Sprite = Sprites.BuiltIn.Find($"large/{reward.Image.Name}") ?? reward.Image;
        Frame.Active = reward.IsFramed;
        Amount.Text = reward.AmountText;
        Amount.IsVisible = reward.AmountText.Length > 0;
    }

    public void Hide()
    {
        OpenAnimation.Stop();
        // Appear may still be waiting. It reads IsEnabled afterwards and then neither unlocks the
        // button nor raises Appeared.
        OpenAnimation.IsEnabled = Button.IsInteractable = false;
        HideAnimation.Play();
        StartRoutine(Leave());
    }

    protected override void OnCreated()
    {
        Button.IsInteractable = false;
        OpenAnimation.Play();
        StartRoutine(Appear());
    }

    private IEnumerator Appear()
    {
        // The wait also gives OnRewardClicked time to subscribe to Appeared, which it does after
        // the reward is created.
        yield return Wait.Seconds(OpenAnimation.Duration);
        if (!OpenAnimation.IsEnabled) yield break;
        Button.IsInteractable = true;
        Appeared?.Invoke();
    }

    private IEnumerator Leave()
    {
        yield return Wait.Seconds(CloseDuration);
        Host.Destroy();
    }
}
