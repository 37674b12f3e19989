using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.GameBattle;

namespace Brindlemor.Game.Screens.Battle;

/// <summary>Shows a battle while the server fights it, and in the end what came of it.</summary>
public class GameAutoBattleState : QuiltarState
{
    /// <summary>Seconds in which the player sees how it ended before he reads it.</summary>
    private const float ResultDelay = 3;

    /// <summary>After this many seconds nobody believes any more that a result will come.</summary>
    private const float LongestWait = 10;

    private GameInfo? _gameInfo;
    private UnitBattle? _unitBattle;
    private GameAutoBattleBehaviour? _stateBehaviour;
    private IAutoBattleView? _battleView;
    private BattleResult? _result;

    private IEnumerable<TavroAppStateBase> ScreensBelow => ((TavroAppStateManagerBase)StateManager).States.TakeWhile(screen => screen != this);

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    public override string GetLevelName() => "GameAutoBattle";

    /// <summary>Whether a report is about this battle.</summary>
    public bool Shows(IBattleResultInfo report) =>
        _unitBattle is { } battle
            && (battle.UserId, battle.TargetUserId, battle.TargetPosition) == (report.AttackerUserId, report.DefenderUserId, report.Position);

    /// <summary>The player has read how it ended, or is about to.</summary>
    public bool IsResultShown { get; private set; }

    public void ShowBattleResult(UnitBattle battle) => ShowResult(battle.Result);

    /// <summary>Both the battle and its report tell of the end, and either may get lost; once is enough.</summary>
    public void ShowResult(BattleResult? result)
    {
        if (_result != null || result == null) return;
        _result = result;
        StartRoutine(PushResultState());
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        OnButtonClick(ButtonClickId.WindowWarOpen);
        _unitBattle = args.OfType<UnitBattle>().LastOrDefault();
        _gameInfo = args.OfType<GameInfo>().LastOrDefault();
        if (_unitBattle == null || _gameInfo == null || !args.OfType<IGameCommands>().Any())
            throw new ArgumentException("GameInfo, IGameCommands and UnitBattle are expected as state arguments");
        // Beside the map, so that neither is seen in the other.
        Host.Position += new Vector3(100, 0, 0);
    }

    protected override void OnInitMainCamera(Camera camera)
    {
        base.OnInitMainCamera(camera);
        // The field covers the map, which need not be drawn below it.
        camera.Clear = Clear.Sky;
        camera.Shadows = ScreensBelow.Select(screen => screen.MainCamera).OfType<Camera>().LastOrDefault()?.Shadows ?? 1;
        // Without a graphics card they would take three times as long as all the rest.
        camera.Host.Parent!.GetInChildren<Light>()!.CastsShadows = Stage.Device.Quality > 0;
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _stateBehaviour = ContentManager.GetComponent<GameAutoBattleBehaviour>()!;
        _stateBehaviour.Prepare(_unitBattle!, _gameInfo!, GameResources, MainCamera!);
        _battleView = GameBattleRoot.InitializeAutoBattle(_stateBehaviour.MapPlane, _unitBattle!, _gameInfo!, GameResources, _stateBehaviour);
        StartRoutine(LetOutWithoutResult());
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        SetLandsBelowActive(false);
    }

    protected override void OnPop()
    {
        SetLandsBelowActive(true);
        // First, so that all models find back to the pool.
        _battleView?.Dispose();
        _battleView = null;
        base.OnPop();
        OnButtonClick(ButtonClickId.WindowWarClose);
    }

    /// <summary>Nobody sees the map below the field, so nothing on it needs to move. Its screen goes on.</summary>
    private void SetLandsBelowActive(bool isActive)
    {
        foreach (var screen in ScreensBelow)
        {
            if (screen.MainCamera?.Host is not { IsDestroyed: false } root) continue;
            while (root.Parent != null) root = root.Parent;
            root.Active = isActive;
        }
    }

    private IEnumerator PushResultState()
    {
        OnButtonClick(ButtonClickId.WindowWarClose);
        yield return Wait.Seconds(ResultDelay);
        SubstateManager.PushState<GameAutoBattleResultSubstate>(_gameInfo, GameResources, _unitBattle, _result);
        IsResultShown = true;
        _stateBehaviour!.EnableCloseButton(true);
    }

    /// <summary>A battle may vanish, or its end may never be told; neither must hold the player.</summary>
    private IEnumerator LetOutWithoutResult()
    {
        var overdue = 0f;
        while (!_unitBattle!.IsDisposed && overdue < LongestWait)
        {
            if (_result != null) yield break;
            yield return null;
            if (_unitBattle is { IsFinished: true } or { Status: TaskStatusId.Suspended, PreparationEnded: true }) overdue += Stage.Time.Delta;
        }
        if (_result == null) _stateBehaviour!.EnableCloseButton(true);
    }
}
