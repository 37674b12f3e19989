using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits;

/// <summary>What the frame over an army tells, and the one thing that its button does.</summary>
internal sealed class UnitGroupFrameView(UnitGroup group, IUiUnitGroupFrame frame, GameInfo gameInfo) : IDisposable
{
    private Vector3 _place;
    private bool _isFighting;

    public IUiUnitGroupFrame Frame => frame;

    private bool IsOwn => group.UserId == gameInfo.Player.Id;

    /// <summary>The one thing that the player can do about an army now.</summary>
    /// <param name="position">Where it is seen to stand.</param>
    public static UnitGroupFrameModeId FindMode(GameInfo gameInfo, UnitGroup group, TileId position, UnitGroup? selected)
    {
        var (player, isOwn) = (gameInfo.Player, group.UserId == gameInfo.Player.Id);
        if (isOwn && group.IsTaskAssigned) return UnitGroupFrameModeId.Default;

        var owner = gameInfo.Users.GetValue(group.UserId);
        var isAttackable = gameInfo.Users.CanAttack(group.UserId) && gameInfo.Users.GetRelation(group.UserId) != UserRelationTypeId.Undefined;
        var isShielded = owner is { Realm.IsUnderShieldProtection: true };
        var mode = isAttackable && isShielded ? UnitGroupFrameModeId.UnderShieldProtection : UnitGroupFrameModeId.Default;
        if (group != selected)
        {
            if (selected is not { IsTaskAssigned: false, IsEmpty: false } || selected.UserId != player.Id) return mode;
            if (!TileHelpers.IsNeighborTiles(position, selected.Position)) return mode;
            if (isOwn && (group.Hero == null || selected.Hero == null)) return UnitGroupFrameModeId.Merge;
            return isAttackable && !isShielded && !group.IsInBattle ? UnitGroupFrameModeId.Attack : mode;
        }
        if (!isOwn)
        {
            // A palace has a frame of its own, with the same button.
            if (owner == null) return mode;
            var isAtHome = gameInfo.Map.Buildings.GetBuilding(TileBuildingId.Palace, group.UserId)?.Position == group.Position;
            return isAtHome ? UnitGroupFrameModeId.Default : UnitGroupFrameModeId.Chat;
        }
        return player.State switch
        {
            UserStateId.WorldInitRealmLocation when group.Hero != null && GameRules.IsEmptyRealmLocation(gameInfo, position, player.Id) =>
                UnitGroupFrameModeId.ChoosingRealmLocation,
            UserStateId.WorldDefault when CanAskForLand(gameInfo, group, position) => UnitGroupFrameModeId.CaptureTile,
            _ => mode,
        };
    }

    /// <summary>Where the realm has no room for more land, the answer says so. A lesson offers only what can be done.</summary>
    private static bool CanAskForLand(GameInfo gameInfo, UnitGroup group, TileId position) =>
        gameInfo.World.IsLesson
            ? gameInfo.Rules.CanTileBeCapturedByGroup(group, position, gameInfo.Map, gameInfo.RealmStats)
            : GameRules.IsReadyToCapture(group, position, gameInfo.Map);

    /// <summary>Looks at the army anew.</summary>
    public void Update(TileId position, UnitGroup? selected)
    {
        var task = IsOwn ? group.Task : null;
        frame.SetUnitCount(CountUnits());
        frame.SetUserName(group.IsBandits ? "units.bandit.name".Localized() : FindOwnerName());
        frame.SetInBattle(group.IsInBattle);
        // How the fight goes is told by the battle's own frame, which hangs in the same place.
        _isFighting = task is UnitBattle { PreparationEnded: true };
        frame.SetUnitTask(_isFighting ? UnitTaskTypeId.Idle : task?.Type ?? UnitTaskTypeId.Idle);
        if (task == null) frame.SetProgress(0);
        frame.Mode = FindMode(gameInfo, group, position, selected);
        frame.UpdateFrame();
    }

    /// <summary>Follows the figure, and tells how far its army is with what it does.</summary>
    public void Advance(SceneObject figure)
    {
        if (IsOwn && group.Task is { IsInitialized: true } task)
        {
            frame.SetProgress(task.Progress);
            frame.SetProgressTime(TimeSpan.FromSeconds(task.EstimatedTime - task.ElapsedTime));
            if (!_isFighting && task is UnitBattle { PreparationEnded: true })
            {
                _isFighting = true;
                frame.SetUnitTask(UnitTaskTypeId.Idle);
            }
        }
        if (frame.Anchor == figure && _place == figure.WorldPosition) return;
        frame.Anchor = figure;
        _place = figure.WorldPosition;
        frame.UpdateFrame();
    }

    public void Dispose() => frame.Dispose();

    /// <summary>Others are counted only by a spy beside them; 0 when nobody knows.</summary>
    private int CountUnits()
    {
        if (!IsOwn && !GameRules.IsUserUnitNear(group.Position, gameInfo.Player.Id, UnitTypeId.Spy, gameInfo.UnitManager.Groups)) return 0;
        if (group.Task is not UnitBattle { IsInitialized: true } battle) return group.Count;
        return group.UserId == battle.UserId ? battle.UnitCount : battle.TargetUnitCount;
    }

    private string FindOwnerName() => gameInfo.Users.Find(group.UserId)?.Name ?? "";
}
