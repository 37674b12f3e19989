namespace Brindlemor.Engine.Scenes;

/// <summary>What an object belongs to when it is drawn and picked.</summary>
public enum Layer
{
    Default,
    TransparentFX,
    UI,
    Tile,
    Subtile,
    Unit,
    MapObject,
}
