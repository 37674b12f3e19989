/*
 * Gathers the battle and its result from the arguments of the push, and hands them to the
 * GameAutoBattleResultBehaviour in its content. OnPush only collects; PlayPushAnimation fills the
 * view and returns the animation that reveals it, and OnPop lets go of all references.
 */
using System.Collections;
using Brindlemor.Game.Screens.Map;

namespace Brindlemor.Game.Screens.Battle;

/// <summary>What came of the battle, over the field on which it was fought.</summary>
public sealed class GameAutoBattleResultSubstate : TavroAppSubstate
{
    private UnitBattle? _unitBattle;
    private BattleResult? _result;
    private GameInfo? _gameInfo;
    private IGameResources? _gameResources;
    private GameAutoBattleResultBehaviour? _substateBehaviour;

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _unitBattle = args.OfType<UnitBattle>().LastOrDefault();
        // Arguments are found by type, so their order is free. A result given by itself goes
        // before the battle's own; if both are missing, nothing will be shown.
        _result = args.OfType<BattleResult>().LastOrDefault() ?? _unitBattle?.Result;
        _gameInfo = args.OfType<GameInfo>().LastOrDefault();
        _gameResources = args.OfType<IGameResources>().LastOrDefault();
        if (_unitBattle == null || _gameInfo == null)
            throw new ArgumentException("IGameResources, GameInfo and UnitBattle are expected as substate arguments");
        // Searched among inactive objects too, because the view may still be hidden.
        _substateBehaviour = ContentManager.GetComponentRecursive<GameAutoBattleResultBehaviour>(includeInactive: true);
    }

    protected override void OnPop()
    {
        base.OnPop();
        (_unitBattle, _result, _gameInfo, _gameResources, _substateBehaviour) = (null, null, null, null, null);
    }

    /// <summary>Whoever only looks on sees it with the attacker's eyes.</summary>
    protected internal override IEnumerator? PlayPushAnimation(PdaStackOperationId op)
    {
        if (_substateBehaviour is not { } view || _unitBattle is not { } battle || _result is not { } result) return null;
        var isInBattle = GameHelpers.IsPlayerInBattle(battle);
        // For an onlooker this is true, so hasWon then means that the attacker won.
        var isAttacker = !isInBattle || GameHelpers.GetAttackerUserId(battle) == _gameInfo!.Player.Id;
        var hasWon = GameHelpers.HasWon(result, isAttacker);
        // Must be done before the animation runs, which shows whatever the view holds.
        view.Initialize(_gameResources!, result, hasWon, isAttacker, isInBattle);
        if (isInBattle) ClassClicks.Raise<GameNotificationManager, GameNotificationId>(hasWon ? GameNotificationId.BattleWin : GameNotificationId.BattleLose);
        return view.PlayResultAnimation(hasWon, isInBattle);
    }
}
