/*
 * Keeps two parts in place over a capital: a menu with two buttons above the roof, and a plate
 * with the owner's emblem, name and shield at one side of the cell. Build makes both, and
 * OnCreated ties the buttons to the map view, which gets the owner's id. Each frame update hides
 * or places the two together and reads name and emblem again, while Step alone decides about the
 * shield picture.
 */
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>Tells whose capital this is: his name at the gate, and over the roof the ways to learn more of him and to talk to him.</summary>
public sealed class GameStrongholdTileFrame : TavroUiFrameBase, ITavroUiFrameCapital, ISteps
{
    private const float Gap = 0.2f;

    // From the anchor, which lies below the ground.
    private static readonly Vector3 Ground = new(0, TileInfo.TileHeight, 0);
    /// <summary>
    /// One unit from the middle of the cell along each ground axis. The first entry is also the
    /// answer when there is no camera or the distances tie.
    /// </summary>
    private static readonly Vector3[] Gates = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ];

    public required SceneObject MenuFrame { get; init; }
    public required Button UserInfoButton { get; init; }
    public required Button ChatButton { get; init; }
    public required SceneObject UserInfoFrame { get; init; }
    public required Picture UserEmblem { get; init; }
    public required Label UserName { get; init; }
    public required SceneObject RealmShieldIcon { get; init; }

    public required IUserInfo User { get; init; }
    public required IReadOnlyList<Sprite> UserEmblems { get; init; }
    public required Camera? MainCamera { get; init; }

    /// <summary>Where the clicks go.</summary>
    public required GameUiController_MapView Clicks { get; init; }

    /// <summary>
    /// Measured from the ground, not from the anchor. It is read at each frame update, so a new
    /// value moves the menu at the next one.
    /// </summary>
    public required float RoofTopY { get; set; }
    public float AdditionalOffsetY { get; set; }

    public static GameStrongholdTileFrame Build(
        Kit ui, SceneObject layer, IUserInfo user, IReadOnlyList<Sprite> emblems, Camera? camera, GameUiController_MapView clicks, float roofTopY)
    {
        var frame = ui.NewFrame(layer);
        var menu = frame.Part(0, 0, 172, 76);
        var plate = frame.Part(0, 0, 0, 48);
        plate.Add(new Picture { Sprite = ui.Sprites["frames/plate"] });
        plate.Add(new ContentFitter { FitsWidth = true });
        plate.Add(new HorizontalLayout { ChildAlignment = Alignment.MiddleCenter, Padding = new Padding(10, 0, 18, 0), Spacing = 6 });
        var nameStyle = Theme.Text.Of(24).In(Theme.White) with { Weight = Engine.Text.FontWeight.Bold };
        // The initializers run from top to bottom, so the plate receives emblem, name and shield
        // in that order, and the row shows them so.
        return frame.Add(new GameStrongholdTileFrame
        {
            User = user,
            UserEmblems = emblems,
            MainCamera = camera,
            Clicks = clicks,
            RoofTopY = roofTopY,
            MenuFrame = menu.Hang(),
            UserInfoButton = menu.Hex(40, 35, "info", 80),
            ChatButton = menu.Hex(132, 35, "chat", 80),
            UserInfoFrame = plate.Hang(0.5f),
            UserEmblem = plate.Picture(0, 0, 50),
            UserName = plate.Part(0, 0, 0, 48).Add(Area.NameOf(nameStyle)),
            RealmShieldIcon = plate.Picture(0, 0, 40, "shield").Host,
        });
    }

    /// <summary>A shield ends by itself, and nothing else tells of it.</summary>
    public void Step(float seconds) =>
        RealmShieldIcon.Active = User.Realm.TryGetBuff(RealmBuffId.Shield, out var shield) && GameHelpers.GetTimeToEndOfRealmBuff(shield) > 0;

    protected override void OnCreated()
    {
        UserInfoButton.Clicked += () => Click(Clicks.OnCapitalTileButtonClicked);
        ChatButton.Clicked += () => Click(Clicks.OnCapitalChatButtonClicked);
    }

    /// <summary>Held beside the panel that hides the capital, the name would be read as that of the next house.</summary>
    protected override void OnUpdateFrame(SceneObject anchor)
    {
        var middle = anchor.WorldPosition + Ground;
        // One test at the ground decides for both parts, so neither is left without the other.
        MenuFrame.Active = UserInfoFrame.Active = !IsCovered(middle);
        // With a roof at 1.5 and no additional offset, the menu hangs 1.7 above the ground.
        SetAnchorPosition(MenuFrame, middle + new Vector3(0, RoofTopY + AdditionalOffsetY + Gap, 0));
        SetAnchorPosition(UserInfoFrame, middle + FindGate(middle));
        UserName.Text = User.Name;
        UserEmblem.Sprite = UserEmblems.PictureOf(User.EmblemId);
    }

    private void Click(Action<int> tell)
    {
        tell(User.Id);
        OnButtonClick();
    }

    /// <summary>The side of the cell that is nearest to the player.</summary>
    private Vector3 FindGate(Vector3 middle)
    {
        var nearest = Gates[0];
        if (MainCamera?.Host.WorldPosition is not { } eye) return nearest;
        foreach (var gate in Gates)
        {
            // With the middle at the origin and the eye at (0, 5, -10), +X and -X tie at about
            // 11.2, +Z is 12.1 away and -Z 10.3, so -Z wins.
            if (Vector3.Distance(eye, middle + gate) < Vector3.Distance(eye, middle + nearest)) nearest = gate;
        }
        return nearest;
    }
}
