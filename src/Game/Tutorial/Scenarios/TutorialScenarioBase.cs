using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;

namespace Brindlemor.Game.Tutorial;

/// <summary>
/// A step of a lesson, told from top to bottom in <see cref="Tell"/>. It may end before its aim is reached, when something was refused or
/// has failed: then it is asked anew what comes next, and that is as a rule the same once more.
/// </summary>
public abstract class TutorialScenarioBase : TavroDisposableBehaviour, ITutorialScenario
{
    /// <summary>After this many seconds nobody believes any more that something will happen.</summary>
    private const float LongestWait = 100;

    /// <summary>Of a text over the map, as a part of the window's height.</summary>
    private const float HalfPlate = 0.024f;

    private ITutorialHelpTools? _helpTools;
    private int _initialPlayerLevel;

    public event EventHandler? Finished;

    public bool HasFailed { get; protected set; }

    protected IGameHintService Hints => field ??= RequireDependency<IGameHintService>();
    protected IGameCommands GameCommands => field ??= RequireDependency<IGameCommands>();
    protected ITutorialHelpTools HelpTools => _helpTools!;
    protected IMapNavigationTools Camera => HelpTools.MapNavigationTools;

    protected static GameInfo World => GameInfo.Instance!;
    protected static IUserInfo Player => World.Player;

    public void Initialize(ITutorialHelpTools helpTools)
    {
        _helpTools = helpTools;
        _initialPlayerLevel = Player.Level.Level;
    }

    public void Play() => StartRoutine(TellToTheEnd());

    protected abstract IEnumerator Tell();

    protected override void Dispose(bool disposing)
    {
        if (!disposing) return;
        StopAllRoutines();
        if (Hints.IsLoaded)
        {
            Hints.Arrow.HideSliderAnimation();
            Hints.CharacterHint.Hide();
            Hints.Mask.Hide();
            Hints.TapWaiter.Hide();
        }
        Finished = null;
        Host.Destroy();
    }

    /// <summary>Somebody speaks, until the player clicks.</summary>
    protected IEnumerator Say(HintCharacterId who, string text, bool withBackground = true)
    {
        if (withBackground) Hints.CharacterHint.Show(who, text);
        else Hints.CharacterHint.ShowWithoutBackground(who, text);
        var isHeard = false;
        Hints.TapWaiter.Tap += OnTap;
        Hints.TapWaiter.Show();
        try
        {
            while (!isHeard) yield return null;
        }
        finally
        {
            Hints.TapWaiter.Tap -= OnTap;
        }
        Hints.TapWaiter.Hide();
        // Whoever speaks next keeps the bubble where it is.
        Hints.CharacterHint.HideAsync();

        void OnTap(object? sender, EventArgs args) => isHeard = Hints.CharacterHint.IsSeen;
    }

    /// <summary>Shows the player what to do until it is done, whatever he does instead. Dialogs over the map show it by themselves.</summary>
    protected IEnumerator Lead(Func<bool> isDone, Action point)
    {
        while (!isDone())
        {
            if (HelpTools.IsActive) point();
            yield return null;
        }
    }

    /// <summary>The player watches until something is over.</summary>
    protected IEnumerator Watch(Func<bool> isOver)
    {
        for (var waited = 0f; !isOver() && waited < LongestWait; waited += Stage.Time.Delta)
        {
            // It would cover a dialog that has to be closed.
            if (HelpTools.IsActive) Hints.TapWaiter.Show();
            else Hints.TapWaiter.Hide();
            yield return null;
        }
        Hints.TapWaiter.Hide();
    }

    /// <summary>Waits for a dialog that was just asked for to come and to go.</summary>
    protected IEnumerator WaitForDialog()
    {
        for (var waited = 0f; HelpTools.IsActive && waited < 3; waited += Stage.Time.Delta) yield return null;
        while (!HelpTools.IsActive) yield return null;
    }

    protected void PointAt(UnitGroup group)
    {
        PointAt(group.Position);
        if (HelpTools.GroupViewManager.GetView(group.Id) is not { } figure) return;
        var head = HelpTools.FindInWindow(figure.OnHeadWorldPosition);
        Hints.Guide.PointAt(head, head);
    }

    /// <summary>Also at cells that are not in sight.</summary>
    protected void PointAt(TileId tileId)
    {
        if (World.Map.GetValue(tileId) is not { } tile) return;
        HelpTools.ShownCell = tileId;
        var map = HelpTools.MapView;
        var ground = map.ObjectsTransform.TransformPoint(TavroTileHelpers.CalcTileBasementPosition3d(tile));
        var foot = HelpTools.FindInWindow(ground);
        // The chat shows him his neighbor's land, and only in the free game can he scroll back from there.
        if (this is not IAllowAllHudTutorialScenario && foot is not { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 }) Camera.MoveCameraOnTile(tileId, 0.5f);
        // Flags and chimneys reach higher than the house.
        var height = tile.HasBuilding && map.GetView(tileId) is { } cell ? 0.7f * cell.Building.RoofOffset : 0.2f;
        var tip = HelpTools.FindInWindow(ground + new Vector3(0, height, 0));
        // The arrow touches what is told of the way there, and doesn't hide it.
        if (HelpTools.GroupViewManager.RouteView is { TimePosition: { } time, Model: { } way } && way.EndTile == tileId)
            tip.Y = MathF.Max(tip.Y, HelpTools.FindInWindow(time).Y + HalfPlate);
        // Near the upper edge of the window these are held before the house, and a click there would be theirs.
        if (HelpTools.GameUi.MapFrames.FindCapitalButtons(tileId) is { } buttons)
            tip.Y = MathF.Max(foot.Y, MathF.Min(tip.Y, buttons.CenterInViewport.Y - buttons.Height / buttons.Canvas!.Size.Y / 2));
        Hints.Guide.PointAt(tip, foot);
    }

    protected void PointAt(Button? button, float smoothingRadius, HintArrowAnchorId anchor = HintArrowAnchorId.Top)
    {
        if (button is { Host.ActiveInTree: true }) Hints.Guide.PointAt(button, smoothingRadius, anchor);
    }

    /// <summary>Points at a button of the selected cell; until it is selected, at the cell.</summary>
    protected void PointAt(TileId tileId, SubtileButtonId buttonId, float smoothingRadius)
    {
        if (World.UnitManager.Groups.GetValue(HelpTools.GroupViewManager.SelectedGroupId) is { } army)
        {
            // Whoever clicked the army in front of the cell meant the cell. Anywhere else, a click would be an order to the army.
            if (army.Position == tileId) HelpTools.SelectTile(tileId);
            else Camera.FocusOnGroup(null, 0);
        }
        if (HelpTools.MapView.SelectedTileId == tileId) PointAt(HelpTools.GameUi.SubtileView.GetButton(buttonId), smoothingRadius);
        else PointAt(tileId);
    }

    /// <summary>Points at what an army can do where it stands; until it is selected, at the army.</summary>
    protected void PointAt(UnitGroup group, UnitGroupFrameModeId order, float smoothingRadius)
    {
        var view = HelpTools.GroupViewManager.GetView(group.Id);
        if (HelpTools.GroupViewManager.SelectedGroupId != group.Id) PointAt(group);
        else if (view?.UiFrame is GameUnitGroupFrame frame && frame.Mode == order) PointAt(frame.GetButton(order), smoothingRadius);
    }

    /// <summary>Moves the view, and lets it rest there. What comes over the map meanwhile only delays that.</summary>
    protected IEnumerator LookAt(TileId tileId, float seconds)
    {
        Routine? move = null;
        while (move is not { IsDone: true })
        {
            if (!HelpTools.IsActive)
            {
                // It would cover a dialog that has to be closed first.
                Hints.TapWaiter.Hide();
            }
            else if (move is null or { IsStopped: true })
            {
                HelpTools.LockMapMovement();
                move = Camera.MoveCameraOnTile(tileId, seconds);
            }
            yield return null;
        }
    }

    /// <summary>Keeps a marching army in view.</summary>
    protected IEnumerator FollowGroup(UnitGroup group)
    {
        yield return LookAt(group.Position, 0.5f);
        // Who only watches has no orders to give.
        HelpTools.GameUi.UnitView.Visible = false;
        while (group.Task is { Type: UnitTaskTypeId.Move }) yield return LookAt(group.Position, 1);
    }

    /// <summary>Tells of a level that was reached during this step.</summary>
    protected IEnumerator ShowLevelUpDialog()
    {
        if (Player.Level.Level == _initialPlayerLevel) yield break;
        AppTools!.StateManager.PushState<UserLevelUpDialogWithTutorial>(new UserLevelUpDialog.PushParams { ReachedLevel = Player.Level.Level });
        yield return WaitForDialog();
    }

    /// <summary>The lesson is over, whatever the server says to that.</summary>
    protected IEnumerator FinishWorld(HeroTypeId unlockedHero)
    {
        using (AppTools!.WaitBox(null)) yield return GameCommands.Tutorial!.FinishWorld();
        if (World.World.Rewards is not [{ Rewards: { } rewards }, ..])
        {
            // Who has had this lesson before gets no empty chest.
            AppTools.StateManager.PopAll();
            AppTools.StateManager.PushState<MainMenuState>();
            yield break;
        }
        AppTools.StateManager.PushState<WorldFinishDialogState>(new WorldFinishDialogState.PushParams(rewards, unlockedHero));
        yield return WaitForDialog();
    }

    private IEnumerator TellToTheEnd()
    {
        // What fails in there ends it, too.
        yield return StartRoutine(Tell());
        Finish();
    }

    private void Finish() => Finished.RaiseEach(this);
}
