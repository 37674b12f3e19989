using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.GameUi;

/// <summary>The surface of the map of the whole world.</summary>
public interface IWorldMapUi : ISharedGameUi, ITavroUiController
{
    IWorldUi_Frames WorldMapFrames { get; }

    /// <summary>Tells what a cell is, whose it is, and where.</summary>
    void ShowTileInfo(TileId tileId);
}

/// <summary>Makes the frames that hang over the map of the world. Whoever asks for one disposes it.</summary>
public interface IWorldUi_Frames
{
    IUiCapitalFrame CreateCapitalFrame(SceneObject anchor);

    IUiUnitFrame CreateUnitFrame(SceneObject anchor);
}

/// <summary>The coat and the name of a ruler at his capital.</summary>
public interface IUiCapitalFrame : ITavroUiFrame
{
    void SetUserIcon(Sprite? icon);

    void SetUserName(string name);
}
