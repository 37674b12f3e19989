using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>One button of the building menu.</summary>
/// <param name="Building">The only kind of building that has it; none for those that any cell may have.</param>
public sealed record MenuButton(SubtileButtonId Id, DockButton Dock, TileBuildingId Building = TileBuildingId.None);

/// <summary>The menu of the selected cell. It is written anew in every frame.</summary>
public sealed class GameUiController_SubtileView : Component, IGameUi_Subtile
{
    public event Action<SubtileButtonId>? MenuButtonClicked;

    public required SceneObject Root { get; init; }
    public required SceneObject ButtonsRoot { get; init; }
    public required Nameplate Nameplate { get; init; }
    public required GameBuildingFrame ProgressFrame { get; init; }
    public required ResourceValueBehaviour BoostPrice { get; init; }

    /// <summary>Where several have the same id, the first one stands for it.</summary>
    public required MenuButton[] Buttons { get; init; }

    public bool Visible
    {
        get => Root.Active;
        set => Root.Active = value;
    }

    public Button? GetButton(SubtileButtonId buttonId)
    {
        foreach (var button in Buttons)
        {
            if (button.Id == buttonId) return button.Dock.Button;
        }
        return null;
    }

    public void UpdateMenu(TileInfo tile, bool isPlayerTile)
    {
        ButtonsRoot.Active = isPlayerTile;
        if (tile.Building is { } building) ShowBuilding(tile, building);
        else ShowEmptyCell(tile);
    }

    public void UpdateBoostPrice(int boostPrice, bool isEnabled)
    {
        if (GameInfo.Instance?.World.Type == WorldTypeId.Tutorial3) BoostPrice.SetValue("tutorial.scenario.third.free_boost_label".Localized(), isEnabled);
        else BoostPrice.SetValue(boostPrice, isEnabled);
        if (!isEnabled) GetButton(SubtileButtonId.Boost)?.IsInteractable = false;
    }

    protected override void OnCreated()
    {
        GetButton(SubtileButtonId.Boost)!.IsCostly = GetButton(SubtileButtonId.Cancel)!.IsCostly = true;
        foreach (var button in Buttons) button.Dock.Button.Clicked += () => Stage.Log.Raise(MenuButtonClicked, button.Id, nameof(MenuButtonClicked));
    }

    protected override void OnDestroyed()
    {
        foreach (var button in Buttons) button.Dock.Button.ForgetListeners();
    }

    private void ShowBuilding(TileInfo tile, ITileBuilding building)
    {
        var construction = building.Task as TileBuildingConstruction;
        // Of a building that is being demolished there is nothing to do.
        Visible = construction is not { BuildingType: TileBuildingId.None };

        Task? task = tile.Task ?? (Task?)building.Task;
        Task[] queue = tile.Task != null ? tile.QueuedTasks : building.QueuedTasks;
        var lastTask = queue.Length > 0 ? queue[^1] : task;
        var isBusy = task != null;
        // Work on the building itself leaves its features alone, as long as it is no construction; work on the cell closes them.
        var isUsable = !isBusy || building.Task != null && construction == null;
        var canBoost = !tile.IsSuspended && !building.IsSuspended && (!isBusy || task!.IsInitialized && lastTask!.IsInitialized);
        var type = construction != null && building.Type == TileBuildingId.None ? construction.BuildingType : building.Type;

        Nameplate.Host.Active = true;
        Nameplate.Level.IsVisible = true;
        Nameplate.Level.Write(Math.Max(1, (int)building.Level));
        Nameplate.Name.Text = type == TileBuildingId.NeutralCamp
            ? MessageHelpers.GetLocalizedNeutralCampName(building.Level)
            : MessageHelpers.GetLocalizedBuildingName(type, 0);

        foreach (var button in Buttons)
        {
            var (isShown, isInteractable) = button.Id switch
            {
                SubtileButtonId.Build => (false, false),
                SubtileButtonId.Info => (true, true),
                SubtileButtonId.Upgrade => (!isBusy && building.Level < TileInfo.MaxLevel, !isBusy),
                SubtileButtonId.Destroy => (!isBusy && !tile.IsCapital, true),
                SubtileButtonId.UpgradeRoads => (true, !isBusy),
                SubtileButtonId.Boost or SubtileButtonId.Cancel => (isBusy, canBoost),
                SubtileButtonId.Garrison => (button.Building == type, building.Level != 0),
                _ => (button.Building == type, isUsable),
            };
            button.Dock.IsVisible = isShown;
            // At rest there is no other one in whose place it could come.
            button.Dock.IsExtra = button.Id == SubtileButtonId.Boost && building.Level == TileInfo.MaxLevel
                || button.Id == SubtileButtonId.Cancel && tile.IsCapital;
            // The second half of a double click isn't meant for the work that comes next.
            if (button.Id is SubtileButtonId.Boost or SubtileButtonId.Cancel) button.Dock.Button.Subject = task;
            button.Dock.Button.IsInteractable = isInteractable;
        }
        ProgressFrame.UpdateFrame(task);
    }

    private void ShowEmptyCell(TileInfo tile)
    {
        Visible = true;
        var canBoost = !tile.IsSuspended && tile.Task is null or { IsInitialized: true };
        // Only land has a name to show; a ridge has none, whatever it covers.
        var hasName = tile.RidgeId == 0 && tile.Type is >= TileTypeId.FarmingLand and not TileTypeId.Ridge;
        Nameplate.Host.Active = hasName;
        Nameplate.Level.IsVisible = false;
        if (hasName)
            Nameplate.Name.Text = tile.BonusChest != null ? "game.tiles.bounus_chest.name".Localized() : MessageHelpers.GetLocalizedTileName(tile.Type);

        foreach (var button in Buttons)
        {
            var (isShown, isInteractable) = button.Id switch
            {
                SubtileButtonId.Build or SubtileButtonId.UpgradeRoads => (true, tile.Task == null),
                SubtileButtonId.Boost or SubtileButtonId.Cancel => (tile.Task != null, canBoost),
                _ => (false, true),
            };
            button.Dock.IsVisible = isShown;
            button.Dock.IsExtra = button.Id is SubtileButtonId.Boost or SubtileButtonId.Cancel;
            button.Dock.Button.IsInteractable = isInteractable;
        }
        ProgressFrame.UpdateFrame(tile.Task);
    }
}
