/*
 * Puts frames over the capitals and units of the world map, and fills the plate with the name and
 * coordinates of a cell. Initialize passes the camera and shared interface to the base class and
 * leaves a prompt on the plate, which stands until ShowTileInfo finds a tile. Both Create methods
 * go through Open, so a frame is initialized and updated before its caller gets it.
 */
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>What lies over the map of the world: the names of rulers, and a plate that tells of the chosen cell.</summary>
public sealed class WorldMapUi : BaseUiController, IWorldMapUi, IWorldUi_Frames
{
    public required Kit Ui { get; init; }

    /// <summary>Shows its end as "..." where it is too long.</summary>
    public required Label DescriptionTileText { get; init; }
    public required Label CoordinatesTileText { get; init; }

    public IWorldUi_Frames WorldMapFrames => this;

    public void Initialize(Camera mainCamera, IUserInfo player, ISharedGameUi sharedUi)
    {
        base.Initialize(mainCamera, sharedUi);
        SetDisplayMode(player.State == UserStateId.WorldDefault ? UiDisplayMode.RealmCreated : UiDisplayMode.RealmNotCreated);
        DescriptionTileText.Text = "world_map.coordinates_text".Localized();
    }

    public IUiCapitalFrame CreateCapitalFrame(SceneObject anchor) => Open(WorldMapCapitalFrame.Build(Ui, FramesLayerRoot), anchor);

    public IUiUnitFrame CreateUnitFrame(SceneObject anchor) => Open(WorldMapUnitFrame.Build(Ui, FramesLayerRoot), anchor);

    public void ShowTileInfo(TileId tileId)
    {
        if (GameInfo.Instance is not { } game || game.Map.GetValue(tileId) is not { } tile) return;
        CoordinatesTileText.Text = $"({tileId.X},{tileId.Y})";
        // The cutting works on the name and not on the label, whose text ends in dots after the
        // first round: "Ridge" becomes "Ridg...", then "Rid...". One letter stays at the least, so
        // the loop ends however narrow the label is.
        var name = DescriptionTileText.Text = FindName(game, tile);
        while (DescriptionTileText.PreferredWidth > DescriptionTileText.Rect.Width && name.Length > 1)
        {
            name = name[..^1];
            DescriptionTileText.Text = name.TrimEnd() + "...";
        }
    }

    /// <summary>The plate that tells of the chosen cell lies in the middle.</summary>
    protected internal override FrameRoom? FindRoom(Vector2 canvas, float left, float right)
    {
        var plate = DescriptionTileText.Rect.Parent!;
        // Twice the distance between the two middles is held against the sum of both widths. With
        // a canvas of 1920 and a plate of 512, a span from 600 to 800 gives 520 < 712 and meets
        // the plate; one from 100 to 300 gives 1520 and gets 0.
        return new FrameRoom(0, MathF.Abs(left + right - canvas.X) < plate.Width + right - left ? plate.Height : 0, canvas.Y);
    }

    private static string FindName(GameInfo game, TileInfo tile)
    {
        var land = MessageHelpers.GetLocalizedTileName(tile.Type);
        if (!tile.IsEnabled) return "game.tiles.ridge.name".Localized();
        // A new camp comes before its building.
        if (tile is { IsNeutralCamp: true, Building: { } camp }) return MessageHelpers.GetLocalizedNeutralCampName(camp.Level);
        if (tile.BonusChest != null) return "game.tiles.bounus_chest.name".Localized();
        // A cell without an owner takes that of the group standing on it, if there is one.
        var owner = tile.UserId != UserIds.Nobody ? tile.UserId : game.UnitManager.Groups.SelectOne(tile.Position)?.UserId ?? UserIds.Nobody;
        if (owner == UserIds.Bandits) return "users.bandits".Localized();
        return game.Users.Find(owner)?.Name ?? land;
    }

    private T Open<T>(T frame, SceneObject anchor)
        where T : TavroUiFrame
    {
        frame.Initialize(this, FramesLayerRoot, anchor);
        frame.UpdateFrame();
        return frame;
    }
}
