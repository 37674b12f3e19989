/*
 * Builds the two kinds of frames that accompany things on the world map: a plate with coat and
 * name for a capital, and a bare icon for an army. Each Build lays out its parts on a new frame in
 * the given layer and adds the component that holds them. OnUpdateFrame then places the part at
 * the world position of its anchor, so the frames must be updated whenever the map or the camera
 * has moved.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>The coat and the name of a ruler, before the gate of his capital.</summary>
public sealed class WorldMapCapitalFrame : TavroUiFrame, IUiCapitalFrame
{
    // Before the towers, as the slanted view shows them.
    private static readonly Vector3 Gate = new(0, 0, -0.72f);

    public required SceneObject Plate { get; init; }
    public required Picture UserIcon { get; init; }
    public required Label UserName { get; init; }

    public static WorldMapCapitalFrame Build(Kit ui, SceneObject layer)
    {
        var frame = ui.NewFrame(layer);
        // The width of 0 is only a start: the fitter takes it from the layout, so the plate grows
        // with the name.
        var plate = frame.Part(0, 0, 0, 44);
        plate.Add(new Picture { Sprite = ui.Sprites["frames/plate"] });
        plate.Add(new ContentFitter { FitsWidth = true });
        plate.Add(new HorizontalLayout { ChildAlignment = Alignment.MiddleCenter, Padding = new Padding(8, 0, 16, 0), Spacing = 6 });
        return frame.Add(new WorldMapCapitalFrame
        {
            Plate = plate.Hang(0.5f),
            UserIcon = plate.Picture(0, 0, 46),
            UserName = plate.Part(0, 0, 0, 44).Add(Area.NameOf(Theme.Text.Of(24).In(Theme.White) with { Weight = FontWeight.Bold })),
        });
    }

    public void SetUserIcon(Sprite? icon) => UserIcon.Sprite = icon;

    public void SetUserName(string name) => UserName.Text = name;

    /// <summary>
    /// The offset is added in world units, so it grows and shrinks on the screen with the zoom.
    /// </summary>
    protected override void OnUpdateFrame(SceneObject anchor) => SetAnchorPosition(Plate, anchor.WorldPosition + Gate);
}

/// <summary>A picture that hangs over an army on the map of the world.</summary>
public sealed class WorldMapUnitFrame : TavroUiFrame, IUiUnitFrame
{
    public required Picture UserIcon { get; init; }

    /// <summary>
    /// The direction is kept in the sign of the scale alone. From 1.5, true gives -1.5 and true
    /// again still -1.5; false leads back to 1.5, so the size is never lost.
    /// </summary>
    public bool FlipX
    {
        get => UserIcon.Rect.Scale.X < 0;
        set => UserIcon.Rect.Scale = UserIcon.Rect.Scale with { X = MathF.CopySign(UserIcon.Rect.Scale.X, value ? -1 : 1) };
    }

    /// <summary>
    /// Works as FlipX does, on the other axis; each leaves the other's sign alone.
    /// </summary>
    public bool FlipY
    {
        get => UserIcon.Rect.Scale.Y < 0;
        set => UserIcon.Rect.Scale = UserIcon.Rect.Scale with { Y = MathF.CopySign(UserIcon.Rect.Scale.Y, value ? -1 : 1) };
    }

    public static WorldMapUnitFrame Build(Kit ui, SceneObject layer)
    {
        var frame = ui.NewFrame(layer);
        var icon = frame.Picture(0, 0, 64);
        // Both anchors lie on one point, so the icon keeps its own size whatever the size of the
        // layer.
        icon.Rect.AnchorMin = icon.Rect.AnchorMax = Vector2.Zero;
        return frame.Add(new WorldMapUnitFrame { UserIcon = icon });
    }

    public void SetUserIcon(Sprite? icon) => UserIcon.Sprite = icon;

    /// <summary>
    /// Without an offset, unlike the plate of a capital: the icon lies right at the anchor.
    /// </summary>
    protected override void OnUpdateFrame(SceneObject anchor) => SetAnchorPosition(UserIcon.Host, anchor.WorldPosition);
}
