namespace Brindlemor.GameCommon.Units;

// Begin... refuses an order, or shows at once what it will do; End... takes that back when the server said no.
public sealed partial class UnitGroup
{
    private bool TakesOrders => Task == null && !IsLocked;

    public UnitRoute? BeginRoute(TileId[] path) => TakesOrders ? BeginOrder(new UnitRoute(this, path)) : null;

    public bool EndRoute(bool success) => EndOrder(success, keepTask: success);

    public UnitMoveInstantly? BeginMoveImmediately(TileId targetTile) =>
        TakesOrders ? BeginOrder(new UnitMoveInstantly(this, targetTile)) : null;

    /// <summary>The army stands elsewhere only after the records of the answer have been merged.</summary>
    public bool EndMoveImmediately(bool success) => EndOrder(success, keepTask: false);

    public UnitMerge? BeginMerge(UnitGroup other) =>
        TakesOrders && other.Task == null && other.UserId == UserId ? BeginOrder(new UnitMerge(this, other)) : null;

    public bool EndMerge(bool success) => EndOrder(success, keepTask: success);

    public UnitCapture? BeginCapture() => TakesOrders && Hero != null ? BeginOrder(new UnitCapture(this)) : null;

    public bool EndCapture(bool success) => EndOrder(success, keepTask: success);

    public UnitBattle? BeginBattle(UnitGroup targetGroup, bool manual) =>
        TakesOrders && targetGroup.UserId != UserId && !targetGroup.IsInBattle
            ? BeginOrder(new UnitBattle(this, targetGroup, manual))
            : null;

    public UnitBattle? BeginBattle(TileId targetPosition, bool manual) =>
        TakesOrders ? BeginOrder(new UnitBattle(this, targetPosition, manual)) : null;

    public bool EndBattle(bool success) => EndOrder(success, keepTask: success);

    public bool BeginStop() => Task != null && TryLock(Task);

    public bool EndStop(bool success) => EndOrder(success, keepTask: !success);
}
