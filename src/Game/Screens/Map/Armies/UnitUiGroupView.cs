/*
 * Shows one army as a row that can be clicked. Build makes the widgets, OnUpdate writes what comes
 * from the model, such as name, count and picture, and LateStep keeps the task's icon and time
 * current between those updates. A click asks UnitUiGroupViewManager to move the camera and is
 * then raised for the whole class of rows.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>An army in the list: who leads it, how many they are, and what they are doing. A click leads to it.</summary>
public sealed class UnitUiGroupView : GameView<UnitGroup>, IUnitView, ILateSteps
{
    /// <summary>
    /// ArmyPanelScene sizes its panel by this, with a gap of 12 above and below: 215 + 24 = 239.
    /// </summary>
    public const float Height = 215;

    /// <summary>Clicks on any row, so that they are heard.</summary>
    public static event Action<ButtonClickId>? ButtonClickEvent
    {
        // Subscriptions belong to the class and not to a row, so they also cover rows built later,
        // and a listener has to remove its own.
        add => ClassClicks.Subscribe<UnitUiGroupView>(value);
        remove => ClassClicks.Unsubscribe<UnitUiGroupView>(value);
    }

    public required GameInfo GameInfo { get; init; }
    public required IGameResources GameResources { get; init; }

    public required Button Row { get; init; }
    public required Picture GroupImage { get; init; }
    public required Label ArmyName { get; init; }
    public required Label ArmyCount { get; init; }
    public required Picture TaskIcon { get; init; }
    public required Label TaskTime { get; init; }
    public required Label IdleText { get; init; }
    public required Picture GarrisonIcon { get; init; }

    public TileId MapPosition => Model?.Position ?? TileId.Invalid;

    public static UnitUiGroupView Build(Area row, GameInfo gameInfo, IGameResources gameResources)
    {
        // Catches the pointer for the whole row; the portrait's frame further down is told not to,
        // so that it doesn't take clicks meant for the button.
        row.Add(new Picture { Sprite = Sprites.BuiltIn["frames/card"], CatchesPointers = true });
        var image = row.Bust(18, 24, 140);
        row.Frame("portrait", 18, 24, 140, 140).Host.Get<Picture>()!.CatchesPointers = false;
        // Lies on the same spot as TaskTime. LateStep shows this without a task and the time with
        // an initialized one, so they don't overlap.
        var idle = row.Text(Theme.Small.In(Theme.Muted), 234, 114, 152);
        idle.Text = "map_menu.awaits_orders".Localized();
        return row.Add(new UnitUiGroupView
        {
            GameInfo = gameInfo,
            GameResources = gameResources,
            Row = row.Add(new Button { Look = ButtonStyle.Card.Look }),
            GroupImage = image,
            ArmyCount = row.Plate(88, 172, 26),
            ArmyName = row.Text(Theme.Name.Of(28), 178, 58, 214),
            TaskIcon = row.Picture(200, 114, 52),
            TaskTime = row.Text(Theme.Number.Ticking, 234, 114, 152),
            IdleText = idle,
            GarrisonIcon = row.Picture(200, 172, 46, "garrison"),
        });
    }

    public void LateStep(float seconds)
    {
        if (Model is not { } group) return;
        var task = group.Task;
        IdleText.IsVisible = task == null;
        // A task that isn't initialized yet has its icon but no time.
        TaskTime.IsVisible = task is { IsInitialized: true };
        // Any task that isn't a merge, a battle or a capture is shown as a move.
        TaskIcon.Sprite = Sprites.BuiltIn[task switch
        {
            null => "idle",
            UnitMerge => "merge",
            UnitBattle => "attack",
            UnitCapture => "capture",
            _ => "move",
        }];
        // What is left, in seconds: 90 estimated and 30 elapsed give 60.
        if (task != null) TaskTime.Write(MessageHelpers.GetFormattedTimeSpan(TimeSpan.FromSeconds(task.EstimatedTime - task.ElapsedTime)));
    }

    protected override void OnCreated() => Row.Clicked += OnClick;

    protected override void OnUpdate()
    {
        var group = Model!;
        Row.Subject = group;
        ArmyName.Text = MessageHelpers.GetLocalizedArmyName(group);
        ArmyCount.Write(group.Count);
        GarrisonIcon.IsVisible = group.IsInGarrison;
        // If no icon is found, the picture stays as it was.
        if (FindIcon(group) is { } icon) GroupImage.Sprite = icon;
    }

    /// <summary>
    /// A hero stands for the army. Without one it is the unit that the rules rank as coolest, drawn
    /// at the level the player's realm has for it; Undefined gives null.
    /// </summary>
    private Sprite? FindIcon(UnitGroup group)
    {
        if (group.Hero is { } hero) return GameResources.GetHeroIcon(hero.Type);
        var realm = GameInfo.Player.Realm;
        var coolest = GameRules.GetTheCoolestUnitInGroup(realm, group);
        return coolest == UnitTypeId.Undefined ? null : GameResources.GetUnitIcon(coolest, realm.GetUnitTypeLevel(coolest));
    }

    /// <summary>
    /// The click is raised even if there is no model or the manager is of another type; then just
    /// the camera stays where it is.
    /// </summary>
    private void OnClick()
    {
        if (Model is { } group) (GetViewManager() as UnitUiGroupViewManager)?.MoveCameraToGroup(group);
        ClassClicks.Raise<UnitUiGroupView>(ButtonClickId.Default);
    }
}
