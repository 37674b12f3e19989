using System.Numerics;

namespace Brindlemor.Game.GameMap;

/// <summary>What the realm map and the world map hand to each other: the place that the player looks at.</summary>
public sealed class MapAttributes(Vector2 offset)
{
    private Vector2 _offset = offset;
    private TileId _tileId = TileId.Invalid;

    public Vector2 Offset
    {
        get => _offset;
        set
        {
            _offset = value;
            IsChanged = true;
        }
    }

    public TileId SelectedTileId
    {
        get => _tileId;
        set
        {
            _tileId = value;
            IsChanged = true;
        }
    }

    public bool IsChanged { get; set; }
}
