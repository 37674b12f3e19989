/*
 * Shows one building type for one tile, either as plain information or with the price of building
 * or upgrading it. OnPush checks and keeps the parameters, OnLevelLoaded fetches the view and
 * subscribes, and UpdateView fills the view from Params. A change of the realm's stats refreshes
 * the price alone, while a completed task on the same tile replaces Params and redraws the whole
 * dialog. Whether the tile has a building decides between the two commands that a confirmation can
 * send.
 */
namespace Brindlemor.Game.Screens.Dialogs;

public enum UpgradeDialogViewModeId
{
    Info = 0,

    /// <summary>Also asks whether to build or to upgrade.</summary>
    Upgrade = 1,
}

/// <summary>What a building is, and what a new one or a better one costs and brings.</summary>
public class BuildingInfoDialog : QuiltarState
{
    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    protected BuildingInfoDialogBehaviour View { get; private set; } = null!;

    private PushParams Params { get; set; } = null!;
    private GameInfo GameInfo { get; set; } = null!;
    private bool IsInfoOnly => Params.ViewMode == UpgradeDialogViewModeId.Info;
    /// <summary>
    /// Asks the tile on each use, so the price, the button's text and the command follow when a
    /// building appears there while the dialog is open.
    /// </summary>
    private bool HasBuilding => Params.Tile.HasBuilding;

    /// <summary>That a confirmation leads to.</summary>
    private int TargetLevel => HasBuilding ? Params.Level + 1 : Params.Level;

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        Params = args.NeedOnly<PushParams>("BuildingInfoDialog.PushParams is expected as state argument");
        // Both checks run before the view is fetched, so bad parameters fail at the push and not
        // halfway through drawing.
        if (Params.BuildingType == TileBuildingId.None) throw new ArgumentException("TileBuildingId.None is not valid for info");
        if (Params.Tile == null) throw new NullReferenceException("BuildingInfoDialog.PushParams.Tile cannot be null");
        GameInfo = GameInfo.Instance!;
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        View = ContentManager.GetComponent<BuildingInfoDialogBehaviour>()!;
        View.ConfirmButtonClicked += OnConfirmed;
        // UpdatePrice writes to View, so the view has to be fetched before this subscription.
        Heard.Synced(GameInfo.RealmStats, UpdatePrice);
        Heard.Removed(GameInfo.TaskManager.TileBuildingTasks, OnTaskRemoved);
        this.CloseWith(Params.Tile, GameInfo);
        UpdateView();
    }

    private void OnConfirmed()
    {
        // Whoever clicks once more while the window goes means the same.
        View.ConfirmButtonClicked -= OnConfirmed;
        var commands = RequireDependency<IGameCommands>().Tiles;
        // An upgrade is told by the tile alone; a new building also needs its type and the level
        // at which it begins.
        if (HasBuilding) commands?.UpgradeBuilding(Params.Tile);
        else commands?.CreateBuilding(Params.Tile, Params.BuildingType, Params.Level);
        Exit();
    }

    private void OnTaskRemoved(TileBuildingConstruction task)
    {
        // The list holds tasks of other tiles as well, and a task can leave it without being
        // complete; neither may change what is shown here.
        if (task.Status != TaskStatusId.Complete || task.BuildingType == TileBuildingId.None || task.Position != Params.Tile.Position) return;
        // The record is replaced by a copy with the finished type and level: after a task for
        // level 4, the next target is 5.
        Params = Params with { BuildingType = task.BuildingType, Level = task.Level };
        UpdateView();
    }

    private void UpdateView()
    {
        var (type, level) = (Params.BuildingType, Clamp(Params.Level));
        // An upgrade is captioned with the level it leads to, so a building of level 3 shows 4;
        // otherwise the name and the present level stand there.
        if (!IsInfoOnly && HasBuilding) View.Caption.Initialize(level + 1);
        else View.Caption.Initialize(MessageHelpers.GetLocalizedBuildingName(type, 0), level);
        View.SetDescription(MessageHelpers.GetLocalizedBuildingDescription(type));
        // The clamp lets a building of the top level show its own picture, as there is none beyond
        // it.
        View.SetPreviewImage(GameResources.GetBuildingPreviewImage(type, IsInfoOnly ? level : Clamp(Params.Level + 1)));
        View.SetMode(Params.ViewMode);
        UpdatePrice();
        UpdateCharacteristics();
        // Has to come after SetDescription, which hides the grid of unlocked buildings that this
        // may show in place of the text.
        if (!IsInfoOnly && type == TileBuildingId.Palace) ShowUnlockedBuildings();
    }

    private void UpdatePrice()
    {
        // The stats subscription calls this directly, in either mode, so the mode has to be
        // checked here.
        if (IsInfoOnly) return;
        var (rules, stats) = (GameInfo.Rules, GameInfo.RealmStats);
        var costs = rules.GetBuildingCosts(GameInfo.Player.Realm, Params.BuildingType, TargetLevel, HasBuilding);
        // Nothing outgrows the palace.
        var isAllowed = !HasBuilding || Params.BuildingType == TileBuildingId.Palace || Params.Level < GameInfo.Map.CapitalTile?.Building?.Level;
        // Null says that the palace sets no limit; otherwise the target level is passed. A level 5
        // building beside a level 5 palace fails 5 < 5 and passes 6, clamped to the top level. If
        // there is no capital building, the comparison with null is false, so that upgrade counts
        // as not allowed either.
        View.UpgradePanel.SetCosts(costs, stats, GameResources, isAllowed ? null : Clamp(TargetLevel));
        View.ConfirmButton.Text = (HasBuilding ? "buttons.upgrade" : "buttons.build").Localized();
    }

    private void UpdateCharacteristics()
    {
        var rows = BuildingCharacteristics.Get(GameInfo, Params.Tile, Params.BuildingType, Params.Level, !IsInfoOnly);
        // Must precede the rows, since each is built with or without a gains column according to
        // this flag. A stat of 100 now and 130 at the next level has a gain of 30 in upgrade mode,
        // but 0 in info mode.
        View.ClearCharacteristics(hasGains: rows.Exists(row => row.NextLevelValue > 0));
        foreach (var row in rows)
        {
            // Incomes have a row per resource and take its icon; GetStatIcon has no entry for them
            // and would throw.
            var icon = row.StatId == TileBuildingStatId.Income
                ? GameResources.GetResourceIcon(row.ResourceType)
                : BuildingInfoDialogBehaviour.GetStatIcon(row.StatId);
            View.AddCharacteristic(MessageHelpers.GetBuildingStatNameLocalized(row.StatId, row.ResourceType), icon, row.Value, row.NextLevelValue);
        }
    }

    /// <summary>A better palace allows more buildings: that says more than its description.</summary>
    private void ShowUnlockedBuildings()
    {
        // Compares how many of each type the palace allows now and one level higher: 2 now and 3
        // then gives a count of 1, and types without an increase drop out. At the top level both
        // numbers are the same, so the list is empty and the description stays.
        var unlocked = Kinds.Buildings
            .Where(type => type != TileBuildingId.Palace)
            .Select(type => (Type: type, Count: CountAt(type, Clamp(Params.Level + 1)) - CountAt(type, Params.Level)))
            .Where(more => more.Count > 0)
            .ToList();
        if (unlocked.Count == 0) return;
        View.ShowUnlockedObjects(unlocked.Count);
        foreach (var (type, count) in unlocked) View.AddUnlockedObject(GameResources.GetBuildingPreviewImage(type, 1), count);

        int CountAt(TileBuildingId type, int palaceLevel) => GameInfo.Rules.GetMaxBuildingNumber(type, palaceLevel);
    }

    private static int Clamp(int level) => Math.Clamp(level, 1, TileInfo.MaxLevel);

    /// <param name="Level">The building's present level, or the one at which a new building begins.</param>
    public sealed record PushParams(TileInfo Tile, TileBuildingId BuildingType, int Level, UpgradeDialogViewModeId ViewMode);
}
