namespace Brindlemor.Game.Screens.Menu;

/// <summary>A world has ended: the player's place, and a chest with what it is worth.</summary>
public sealed class WorldFinishDialogState : QuiltarState
{
    private PushParams _pushParams = null!;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    /// <summary>Whoever leaves the chest closed finds it again at the next login.</summary>
    public void OnChestOpened()
    {
        RequireDependency<IServerApi>().ClearUserNotifications();
        if (GameInfo.Instance is { } world) new OpenedChest(world, AppTools!.UserSettings).Remember();
    }

    /// <summary>All rewards have been seen.</summary>
    public void ResetWorld()
    {
        if (!_pushParams.ReloadGameAfterRewardsCollected)
        {
            Exit();
            return;
        }
        StateManager.PopAll();
        StateManager.PushState<MainMenuState>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _pushParams = args.Need<PushParams>("WorldFinishDialogState.PushParams is expected as state argument");
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        var view = ContentManager.GetComponent<WorldFinishDialogBehaviour>()!;
        foreach (var part in RewardPart.AllOf(_pushParams.Rewards, GameResources))
            view.AddReward(part.Icon, part.IsEarned ? $"+{part.Amount}" : $"{part.Amount}", isFramed: false);
        if (_pushParams.UnlockedHero is var hero and not HeroTypeId.Undefined)
            view.AddReward(GameResources.GetHeroPreviewImage(hero), MessageHelpers.GetHeroLocalizedDescription(hero).Name ?? "", isFramed: true);
        view.Initialize(_pushParams.Caption);
    }

    public sealed class PushParams
    {
        /// <param name="rank">The place that the player's realm has reached.</param>
        /// <param name="reloadGameAfterRewardsCollected">Otherwise the dialog only closes.</param>
        public PushParams(int rank, RewardInfo rewards, bool reloadGameAfterRewardsCollected) =>
            (Caption, Rewards, ReloadGameAfterRewardsCollected) = ("world_finish.main_header".Localized().Fill(rank), rewards, reloadGameAfterRewardsCollected);

        /// <summary>For a lesson, which everybody wins.</summary>
        public PushParams(RewardInfo rewards, HeroTypeId unlockedHero) =>
            (Caption, Rewards, ReloadGameAfterRewardsCollected, UnlockedHero) = ("world_finish.you_win".Localized(), rewards, true, unlockedHero);

        public string Caption { get; }
        public RewardInfo Rewards { get; }
        public bool ReloadGameAfterRewardsCollected { get; }
        public HeroTypeId UnlockedHero { get; }
    }
}
