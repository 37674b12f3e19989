using System.Numerics;

namespace Brindlemor.Game.GameUnits;

/// <summary>An army on its cell of a map.</summary>
public abstract class QuiltarUnitView : GameView<UnitGroup>, IUnitView
{
    public required GameInfo GameInfo { get; init; }

    public TileId MapPosition { get; private set; } = TileId.Invalid;

    protected override void OnReset(object? arg)
    {
        base.OnReset(arg);
        PutOn(Model!.Position, isAnimated: false);
    }

    protected void PutOn(TileId tileId, bool isAnimated)
    {
        GameInfo.Map.CalcTilePosition(tileId, out var x, out var y);
        var position = TavroTileHelpers.Tile2TavroPosition(new Vector2(x, y), TavroTileHelpers.RootHeight);
        MapPosition = tileId;
        if (isAnimated) SetPosition(position);
        else Position = position;
    }

    /// <summary>Brings the view to another cell; it may take its time.</summary>
    protected virtual void SetPosition(Vector3 position) => Position = position;
}
