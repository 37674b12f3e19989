/*
 * Shows the day's quests as rows, with the progress of the whole day below.
 * DailyQuestDialogBehaviour.UpdateView is the way in: it drops the rows of quests that are gone,
 * makes rows for new ones, then passes each quest to its DailyQuestView and the totals to
 * DailyQuestTotalProgressView. Rows are kept between updates, so their buttons are wired once.
 * Clicks go to the parent dialog, which takes the reward and calls UpdateView again.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Social;

/// <summary>A row for each quest, and below them how many of the day are done.</summary>
public sealed class DailyQuestDialogBehaviour : QuiltarBehaviour<DailyQuestDialog>
{
    /// <summary>
    /// Rows by quest id; a row lives until its id is missing from the collection.
    /// </summary>
    private readonly Dictionary<int, DailyQuestView> _views = [];

    public required Label Caption { get; init; }
    public required Func<DailyQuestView> DailyQuestViewBlueprint { get; init; }
    public required Label NoQuestsText { get; init; }
    public required DailyQuestTotalProgressView TotalProgressView { get; init; }
    public required Func<RewardFlight> CreateFlight { get; init; }

    public IReadOnlyCollection<DailyQuestView> Views => _views.Values;

    public void UpdateView(DailyQuestInstanceCollection quests, IGameResources resources)
    {
        // At midnight others take their place.
        foreach (var (id, gone) in _views.Where(pair => quests.GetValue(pair.Key) == null).ToArray())
        {
            // The matches were copied to an array first, because the dictionary is changed inside
            // this loop.
            gone.Host.Destroy();
            _views.Remove(id);
        }
        var hasMain = false;
        // A quest is ready when it isn't completed, has a target above 0 and has reached it: 5 of
        // 5 is ready, 4 of 5 and 0 of 0 are not.
        foreach (var quest in quests)
        {
            if (!_views.TryGetValue(quest.Id, out var view))
            {
                _views.Add(quest.Id, view = DailyQuestViewBlueprint());
                // Wired only when the row is made. Doing it at each update would pile up handlers,
                // and one click would run them several times.
                view.TakeButton.Clicked += OnButtonClick;
                view.TakeButton.Clicked += () => ParentState?.OnTakeRewardForQuestClicked(quest, view.TakeButton.Rect);
            }
            // The first reward that is ready is what the player came for; the others wait their turn.
            var isReady = quest is { IsCompleted: false, TargetProgress: > 0 } && quest.CurrentProgress >= quest.TargetProgress;
            // For the first ready quest hasMain is still false. If the second and third of three
            // are ready, the second gets the primary button and the third an ordinary one.
            view.UpdateView(quest, GetQuestIcon(quest, resources), resources, isReady, isMain: isReady && !hasMain);
            hasMain |= isReady;
        }
        NoQuestsText.IsVisible = quests.Count == 0;
        TotalProgressView.Host.Active = quests.Count > 0;
        TotalProgressView.UpdateView(resources, quests.Rewards[ResourceTypeId.Quilcoins], quests.CompletedQuests, quests.Count);
    }

    protected internal override void OnStart()
    {
        Caption.Text = "daily_quests.caption".Localized();
        NoQuestsText.Text = "daily_quests.no_quests".Localized();
        TotalProgressView.TakeButton.Clicked += OnButtonClick;
        TotalProgressView.TakeButton.Clicked += () => ParentState?.OnTakeRewardForAllQuestsClicked(TotalProgressView.TakeButton.Rect);
    }

    /// <summary>
    /// An unknown type gives null, and DailyQuestView then leaves the description blank too.
    /// </summary>
    private Sprite? GetQuestIcon(IDailyQuestInstance quest, IGameResources resources) => quest.Type switch
    {
        DailyQuestTypeId.DefeatBandits => Sprites.BuiltIn["attack"],
        DailyQuestTypeId.CollectResources => GetResourceIcon(quest.QuestArgument, resources),
        DailyQuestTypeId.CollectBonuses => Sprites.BuiltIn["chest"],
        DailyQuestTypeId.BuildUnits => Sprites.BuiltIn["train_unit"],
        DailyQuestTypeId.MoveArmy => Sprites.BuiltIn["move"],
        DailyQuestTypeId.AttackEnemy => Sprites.BuiltIn["laurel"],
        DailyQuestTypeId.Diplomacy => Sprites.BuiltIn["alliance"],
        _ => null,
    };

    private Sprite GetResourceIcon(string argument, IGameResources resources)
    {
        // TryParse also accepts numbers that belong to no member, so IsDefined is needed as well.
        // An argument that fails either test is logged and shown with the Quilcoins icon.
        if (Enum.TryParse<ResourceTypeId>(argument, out var type) && Enum.IsDefined(type)) return resources.GetResourceIcon(type);
        Stage.Log.Warn($"Unknown quest argument:{argument}");
        return resources.GetResourceIcon(ResourceTypeId.Quilcoins);
    }
}

/// <summary>A task: how far it is, and what it brings.</summary>
public sealed class DailyQuestView : Component
{
    private readonly List<ResourceValueBehaviour> _rewards = [];

    public required Picture Background { get; init; }
    public required Picture Outline { get; init; }
    public required Picture Icon { get; init; }
    public required Label Description { get; init; }
    public required Slider Progress { get; init; }
    public required Picture ProgressFill { get; init; }
    public required Label ProgressText { get; init; }
    public required Func<ResourceValueBehaviour> CreateReward { get; init; }
    public required Button TakeButton { get; init; }

    // What is seen until the reward has been taken, and afterwards.
    public required SceneObject RewardsRoot { get; init; }
    public required SceneObject Complete { get; init; }
    public required Label CompleteText { get; init; }

    /// <param name="isMain">Of all rewards that are ready, the one to take first.</param>
    public void UpdateView(IDailyQuestInstance quest, Sprite? icon, IGameResources resources, bool isReady, bool isMain)
    {
        Icon.Sprite = icon;
        Icon.Color = quest.IsCompleted ? Theme.Shade : Theme.White;
        Description.Text = $"dailyquesttype.{quest.Type.ToString().ToLowerInvariant()}".Localized().Fill(quest.TargetProgress);
        if (icon == null) Description.Text = "";
        Description.Color = quest.IsCompleted ? Theme.Off : Theme.Cream;
        // A completed quest has no bar below the text, so the line moves to the middle of the row:
        // 44 + 36 / 2 = 62, half of the row's 124.
        Description.Rect.Place(138, quest.IsCompleted ? 44 : 24, Description.Rect.Width, 36);
        Background.Sprite = Sprites.BuiltIn[quest.IsCompleted ? "frames/card_disabled" : "frames/card"];
        Outline.IsVisible = isReady;

        // The cast keeps the fraction: 3 of 4 gives 0.75, where integer division would give 0. A
        // target of 0 gives an empty bar.
        Progress.SetSilently(quest.TargetProgress > 0 ? (float)quest.CurrentProgress / quest.TargetProgress : 0);
        ProgressFill.Color = isReady ? Theme.Gold : Theme.Work;
        ProgressText.Write(
            (isReady ? "daily_quests.quest_progress_complete" : "daily_quests.quest_progress").Localized(), quest.CurrentProgress, quest.TargetProgress);
        RewardsRoot.Active = !quest.IsCompleted;
        Complete.Active = quest.IsCompleted;
        CompleteText.Text = "daily_quests.complete".Localized();
        TakeButton.Text = "buttons.take".Localized();
        TakeButton.IsInteractable = isReady;
        (isMain ? ButtonStyle.Primary : ButtonStyle.Ordinary).Dress(TakeButton);

        // The reward entries are made anew at each update. They are cleared before the return
        // below, so a completed quest keeps none.
        foreach (var earlier in _rewards) earlier.Root.Destroy();
        _rewards.Clear();
        if (quest.IsCompleted) return;
        foreach (var (type, amount) in quest.Rewards)
        {
            _rewards.Add(CreateReward());
            _rewards[^1].SetResource(resources, type, amount);
        }
    }
}

/// <summary>How many quests of the day are done, and what all of them bring together.</summary>
public sealed class DailyQuestTotalProgressView : Component
{
    /// <summary>
    /// False until the first UpdateView, which sets the bar at once; later calls let it slide.
    /// </summary>
    private bool _isInitialized;

    public required Label RewardText { get; init; }
    public required Slider ProgressSlider { get; init; }
    public required Ui.Tweens.SliderUiAnimation SliderAnimation { get; init; }
    public required Label ProgressText { get; init; }
    public required ResourceValueBehaviour Reward { get; init; }
    public required Button TakeButton { get; init; }
    public required Label CompleteText { get; init; }

    public void UpdateView(IGameResources resources, int amount, int completed, int total)
    {
        RewardText.Text = "daily_quests.global_reward_description".Localized();
        TakeButton.Text = "buttons.take".Localized();
        CompleteText.Text = "daily_quests.complete".Localized();
        // The reward of the day needs the whole set: with 4 of 5 completed the button is seen but
        // locked.
        TakeButton.IsInteractable = amount > 0 && completed == total;
        (TakeButton.IsInteractable ? ButtonStyle.Primary : ButtonStyle.Ordinary).Dress(TakeButton);
        // An amount of 0 while there are quests counts as already taken: button and reward vanish
        // and the completed text appears. Without quests and reward, none of the three is seen.
        TakeButton.IsVisible = Reward.Root.Active = amount > 0;
        CompleteText.IsVisible = amount == 0 && total > 0;
        ProgressText.Write($"{completed}/{total}");
        Reward.SetResource(resources, ResourceTypeId.Quilcoins, amount);

        var progress = total > 0 ? (float)completed / total : 0;
        if (_isInitialized)
        {
            // Starts from where the bar stands now, so a new target doesn't make it jump back.
            SliderAnimation.Initialize(ProgressSlider.Value, progress);
            SliderAnimation.Play();
        }
        else
        {
            ProgressSlider.SetSilently(progress);
        }
        _isInitialized = true;
    }
}
