/*
 * Holds what the altar's substates share: showing one hero, hiring him, and cancelling or boosting
 * his arrival. OnPush takes the tile and hooks the buttons, and OnPop unhooks them. Each Step runs
 * UpdateButtons, which works out from the altar's task whether the hero is coming, here or on
 * offer, and writes that to the HeroActions. A subclass has to set HeroItem before the first Step,
 * since nearly all of this reads it, and call UpdateHeroInfo when it changes.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>
/// Lets AltarDialog reach the boost of the active substate without knowing the type of its view.
/// </summary>
public interface IAltarSubstate
{
    bool CanBoostHeroSpawn { get; }

    void BoostHeroSpawn();
}

/// <summary>Shows heroes that serve for hire, and hires them. What can be done about the one who is shown follows the world in every frame.</summary>
public abstract class AltarSubstateBase<T> : QuiltarSubstate<T>, IAltarSubstate, ISteps
    where T : AltarSubstateBehaviourBase
{
    private const string AnotherHero = "upgrades.another_hero_on_tile";

    /// <summary>
    /// Collects what OnPush hooks up, so that OnPop can undo it in one call.
    /// </summary>
    private readonly Subscriptions _heard = new();
    private IGameCommands? _gameCommands;
    private TileInfo? _tile;

    /// <summary>
    /// Having exactly the price is enough.
    /// </summary>
    public bool CanBoostHeroSpawn => GameInfo.RealmStats.Resources.Boosters >= BoostPrice;

    /// <summary>The one who is shown.</summary>
    protected HeroStoreItem HeroItem { get; set; } = null!;

    /// <summary>Who has come while the altar was open. Their offers are as old as the screen.</summary>
    protected HashSet<int> CompletedElements { get; private set; } = [];
    protected IGameResources GameResources { get; private set; } = null!;
    protected GameInfo GameInfo { get; private set; } = null!;
    protected TileInfo Tile => _tile!;

    private HeroActions Actions => SubstateBehaviour.Actions;
    private int BoostPrice => GameInfo.Rules.GetHeroSpawnBoostPrice(HeroItem.Type).Boosters;

    public void BoostHeroSpawn() => _gameCommands!.Boost?.BoostTask(Tile, Tile.Building?.Task);

    public void Step(float seconds) => UpdateButtons();

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _gameCommands = RequireDependency<IGameCommands>();
        GameInfo = GameInfo.Instance!;
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        (_tile, GameResources) = args.Need<TileInfo, IGameResources>("IGameResources and TileInfo are expected as substate arguments.");
        // Takes the last set among the arguments, so one substate can hand its set to another and
        // both add to the same one. Without such an argument it starts empty.
        CompletedElements = args.OfType<HashSet<int>>().LastOrDefault() ?? [];
        _heard.Removed(GameInfo.TaskManager.HeroSpawns, spawn =>
        {
            // A spawn that is removed in any other state than complete isn't noted, so its hero
            // doesn't count as having come.
            if (spawn.Status == TaskStatusId.Complete) CompletedElements.Add(spawn.CatalogId);
        });
        // Both lambdas name the same method, so the second removes exactly the handler that the
        // first added.
        _heard.Add(() => Actions.HireButton.Clicked += Hire, () => Actions.HireButton.Clicked -= Hire);
        _heard.Add(() => Actions.CancelButton.Clicked += Cancel, () => Actions.CancelButton.Clicked -= Cancel);
        _heard.Add(() => SubstateBehaviour.BackButton.Clicked += OnBackButtonClicked, () => SubstateBehaviour.BackButton.Clicked -= OnBackButtonClicked);
    }

    protected override void OnPop()
    {
        // The unhooking lambdas read SubstateBehaviour when they run, so they run before the base
        // class has its turn.
        _heard.End();
        base.OnPop();
    }

    protected abstract void OnBackButtonClicked();

    /// <summary>Another hero is shown.</summary>
    protected virtual void UpdateHeroInfo()
    {
        SubstateBehaviour.SetHeroInfo(MessageHelpers.GetHeroLocalizedDescription(HeroItem.Type).Name, HeroItem.Level);
        SubstateBehaviour.SetCharacteristics(GameResources, HeroItem.Stats);
        // Step repeats only this part. Name, level and stats stay as they are until UpdateHeroInfo
        // is called again.
        UpdateButtons();
    }

    private void UpdateButtons()
    {
        Actions.Host.Active = Tile.HasBuilding;
        // Without a building there is no altar to ask, and the actions have just been hidden.
        if (Tile.Building is not { } altar) return;
        var hasCome = CompletedElements.Contains(HeroItem.Id);
        // Having come wins over the task, so a hero who is noted as complete isn't shown as coming
        // even if the altar still holds his spawn. A spawn of another hero type leaves this null
        // too, and then counts only as an obstacle in ShowOffer.
        var coming = !hasCome && altar.Task is HeroSpawn spawn && spawn.HeroType == HeroItem.Type ? spawn : null;
        Actions.ProgressPanel.Active = coming != null;
        if (coming != null) ShowProgress(coming, isFree: !Tile.IsSuspended && !altar.IsSuspended);
        ShowOffer(altar, isComing: coming != null, isHere: hasCome || HeroItem.Status == HeroStoreItemStatusId.Alive);
    }

    private void ShowProgress(HeroSpawn coming, bool isFree)
    {
        // What the server hasn't confirmed yet has all its time before it.
        var seconds = coming.IsInitialized ? coming.EstimatedTime - coming.ElapsedTime : HeroItem.CreateTime;
        // He waits outside until the place is free. The altar has no news of him until then, but he can still be sent away.
        var hasToWait = HasAnotherHero();
        // With another hero on the tile, 30 seconds left still show as time; at 1 or less the
        // message takes over.
        var isHeldUp = hasToWait && seconds <= 1;
        Actions.ShowProgress(coming.Progress, seconds, isHeldUp ? AnotherHero : "");
        // An unconfirmed spawn can be neither cancelled nor boosted. A suspended tile or altar
        // blocks both, except that a hero who is held up can still be cancelled. Boosting is also
        // off while another hero stands there, even with time left.
        Actions.CancelButton.IsInteractable = coming.IsInitialized && (isFree || isHeldUp);
        Actions.BoostButton.IsInteractable = coming.IsInitialized && isFree && !hasToWait;
    }

    private void ShowOffer(ITileBuilding altar, bool isComing, bool isHere)
    {
        var neededLevel = GameInfo.Rules.GetHeroMinAltarLevel(HeroItem.Type);
        // An altar of exactly the needed level is enough.
        var isOffered = !isComing && !isHere && altar.Level >= neededLevel;
        // The first match wins. A hero on his way needs no reason, since the progress panel speaks
        // for him. isHere has to come before isOffered, which is false for him too, or a hero who
        // already serves would be answered with the advice to upgrade the altar.
        var obstacle = isComing ? ""
            : isHere ? "hero_spawn.already_serves"
            : !isOffered ? "hero_spawn.upgrade_altar"
            : HasAnotherHero() ? AnotherHero
            : altar.Task is { IsFinished: false } ? "upgrades.another_task_in_progress_message" : "";
        Actions.ShowOffer(isOffered, obstacle, neededLevel);

        var stats = GameInfo.RealmStats;
        var (hasProvisions, isEnough) = (GameInfo.Rules.CanFeedHero(stats, HeroItem), stats.Resources.IsGreater(HeroItem.Price));
        Actions.ShowPrice(HeroItem, GameInfo.Rules.GetHeroLimit(HeroItem.Type), hasProvisions, BoostPrice, stats);
        Actions.HireButton.Text = (HeroItem.Status == HeroStoreItemStatusId.Wounded ? "buttons.respawn" : "buttons.hire").Localized();
        // Missing provisions or resources disable the button but are no obstacle, so the price
        // stays in view and the tooltip gives the reason.
        Actions.HireButton.IsInteractable = obstacle.Length == 0 && hasProvisions && isEnough;
        // An obstacle comes first, then provisions. The resource message is what remains, so it is
        // also set when nothing is missing.
        Actions.HireButtonTooltip.DisableLocalizedTextId = obstacle.Length > 0 ? obstacle
            : hasProvisions ? "upgrades.upgrade_resource_message"
            : "upgrades.upgrade_food_limit_message";
    }

    private bool HasAnotherHero()
    {
        foreach (var group in GameInfo.UnitManager.Groups.Select(Tile.Position))
        {
            if (group.Hero != null) return true;
        }
        return false;
    }

    private void Hire()
    {
        OnButtonClick(ButtonClickId.Default);
        _gameCommands!.Units?.CreateHero(HeroItem, Tile);
        // Refreshes at once instead of leaving the old buttons up until the next Step.
        UpdateButtons();
    }

    private void Cancel()
    {
        OnButtonClick(ButtonClickId.Default);
        // The task is read again at the click, because it may have ended since the last Step; then
        // nothing is sent.
        if (Tile.Building?.Task is HeroSpawn spawn) _gameCommands!.Units?.CancelHeroSpawn(Tile, spawn);
        UpdateButtons();
    }
}

public abstract class AltarSubstateBehaviourBase : QuiltarSubstateBehaviour
{
    public required Button BackButton { get; init; }
    public required Nameplate Nameplate { get; init; }
    public required SceneObject CharacteristicsRoot { get; init; }
    public required Func<CharacteristicUiData> CreateCharacteristic { get; init; }
    public required HeroActions Actions { get; init; }

    public void SetHeroInfo(string? name, int level)
    {
        Nameplate.Name.Text = name ?? "";
        Nameplate.Level.Write(level);
    }

    public void SetCharacteristics(IGameResources resources, BattleStats stats)
    {
        // The old rows have to go first, or each newly shown hero would add four more.
        CharacteristicsRoot.DestroyChildren();
        foreach (var stat in (BattleStatId[])[BattleStatId.AttackStrength, BattleStatId.DefenseStrength, BattleStatId.Health, BattleStatId.Speed])
        {
            var row = CreateCharacteristic();
            row.Icon.Sprite = resources.GetUnitStatIcon(stat);
            row.DescriptionText.Text = MessageHelpers.GetLocalizedUnitStat(stat);
            row.ValueText.Write(stats[stat]);
        }
    }
}
