namespace Brindlemor.Game.GameMap;

/// <summary>Keeps a frame over every battle that is being fought, between the two cells. It stands under the cell that the attack came from.</summary>
public sealed class BattleMapUiFrameCollection : MapUiFrameCollection<ITavroUiFrame>
{
    protected override void SubscribeEvents()
    {
        var battles = GameInfo.TaskManager.Battles;
        Heard.Removed(battles, battle => ReleaseFrame(battle.InitialPosition));
        Heard.Changed(battles, battle => GetFrame(battle.InitialPosition)?.UpdateFrame());
    }

    protected override void UpdateFrames()
    {
        foreach (var battle in GameInfo.TaskManager.Battles)
        {
            if (battle is not { IsInitialized: true, PreparationEnded: true } || Contains(battle.InitialPosition)) continue;
            if (MapView.GetView(battle.InitialPosition)?.RootTransform is not { ActiveInTree: true } attacker) continue;
            if (MapView.GetView(battle.DefenderPosition)?.RootTransform is not { ActiveInTree: true } defender) continue;
            AddFrame(battle.InitialPosition, GameUi.MapFrames.CreateAutoBattleUiFrame(battle, attacker, defender));
        }
    }

    protected override bool IsNeeded(TileId cell, ITavroUiFrame frame) => true;

    // Between two cells it must not stay when either of them is gone.
    protected override void OnCellHidden(TileId cell)
    {
        base.OnCellHidden(cell);
        foreach (var battle in GameInfo.TaskManager.Battles)
        {
            if (battle.DefenderPosition == cell) ReleaseFrame(battle.InitialPosition);
        }
    }
}
