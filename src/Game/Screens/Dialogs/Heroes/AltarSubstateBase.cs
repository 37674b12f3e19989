using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

public interface IAltarSubstate
{
    bool CanBoostHeroSpawn { get; }

    void BoostHeroSpawn();
}

/// <summary>Shows heroes that serve for hire, and hires them. What can be done about the one who is shown follows the world in every frame.</summary>
public abstract class AltarSubstateBase<T> : QuiltarSubstate<T>, IAltarSubstate, ISteps
    where T : AltarSubstateBehaviourBase
{
    private readonly Subscriptions _heard = new();
    private IGameCommands? _gameCommands;
    private TileInfo? _tile;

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
        const string complaint = "IGameResources and TileInfo are expected as substate arguments.";
        (_tile, GameResources) = (args.Need<TileInfo>(complaint), args.Need<IGameResources>(complaint));
        CompletedElements = args.OfType<HashSet<int>>().LastOrDefault() ?? [];
        _heard.Removed(GameInfo.TaskManager.HeroSpawns, spawn =>
        {
            if (spawn.Status == TaskStatusId.Complete) CompletedElements.Add(spawn.CatalogId);
        });
        _heard.Add(() => Actions.HireButton.Clicked += Hire, () => Actions.HireButton.Clicked -= Hire);
        _heard.Add(() => Actions.CancelButton.Clicked += Cancel, () => Actions.CancelButton.Clicked -= Cancel);
        _heard.Add(() => SubstateBehaviour.BackButton.Clicked += OnBackButtonClicked, () => SubstateBehaviour.BackButton.Clicked -= OnBackButtonClicked);
    }

    protected override void OnPop()
    {
        _heard.End();
        base.OnPop();
    }

    protected abstract void OnBackButtonClicked();

    /// <summary>Another hero is shown.</summary>
    protected virtual void UpdateHeroInfo()
    {
        SubstateBehaviour.SetHeroInfo(MessageHelpers.GetHeroLocalizedDescription(HeroItem.Type).Name, HeroItem.Level);
        SubstateBehaviour.SetCharacteristics(GameResources, HeroItem.Stats);
        UpdateButtons();
    }

    private void UpdateButtons()
    {
        Actions.Host.Active = Tile.HasBuilding;
        if (Tile.Building is not { } altar) return;
        var hero = HeroItem;
        var isCompleted = CompletedElements.Contains(hero.Id);
        var spawn = altar.Task as HeroSpawn;
        var isOnHisWay = !isCompleted && spawn?.HeroType == hero.Type;
        var isAway = !isCompleted && !isOnHisWay && hero.Status != HeroStoreItemStatusId.Alive;
        var neededLevel = GameInfo.Rules.GetHeroMinAltarLevel(hero.Type);
        var isAltarGoodEnough = altar.Level >= neededLevel;

        Actions.ProgressPanel.Active = isOnHisWay;
        if (isOnHisWay)
        {
            // What the server hasn't confirmed yet has all its time before it.
            Actions.ShowProgress(spawn!.Progress, spawn.IsInitialized ? spawn.EstimatedTime - spawn.ElapsedTime : hero.CreateTime);
            Actions.CancelButton.IsInteractable = Actions.BoostButton.IsInteractable = spawn.IsInitialized && !Tile.IsSuspended && !altar.IsSuspended;
        }

        var obstacle = !isAway || !isAltarGoodEnough ? "" : FindObstacle(altar);
        Actions.HireButton.IsVisible = isAway && isAltarGoodEnough;
        Actions.PricePanel.Active = isAway && isAltarGoodEnough && obstacle.Length == 0;
        Actions.ShowConstraint(isAway && !isAltarGoodEnough ? "hero_spawn.upgrade_altar".Localized().Fill(neededLevel) : obstacle.Localized());
        ShowPrice(hero, canBeHired: obstacle.Length == 0);
    }

    /// <summary>The id of the text that says why nobody can be hired now.</summary>
    private string FindObstacle(ITileBuilding altar)
    {
        foreach (var group in GameInfo.UnitManager.Groups.Select(Tile.Position))
        {
            if (group.Hero != null) return "upgrades.another_hero_on_tile";
        }
        return altar.Task is { IsFinished: false } ? "upgrades.another_task_in_progress_message" : "";
    }

    private void ShowPrice(HeroStoreItem hero, bool canBeHired)
    {
        var (stats, limit) = (GameInfo.RealmStats, GameInfo.Rules.GetHeroLimit(hero.Type));
        var (hasProvisions, isEnough) = (stats.Limit >= stats.Count + limit, stats.Resources.IsGreater(hero.Price));
        Actions.ShowPrice(hero, limit, BoostPrice, stats);
        Actions.HireButton.Text = (hero.Status == HeroStoreItemStatusId.Wounded ? "buttons.respawn" : "buttons.hire").Localized();
        Actions.HireButton.IsInteractable = canBeHired && hasProvisions && isEnough;
        Actions.HireButtonTooltip.DisableLocalizedTextId =
            !canBeHired ? "" : hasProvisions ? "upgrades.upgrade_resource_message" : "upgrades.upgrade_food_limit_message";
    }

    private void Hire()
    {
        _gameCommands!.Units?.CreateHero(HeroItem, Tile);
        UpdateButtons();
    }

    private void Cancel()
    {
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
