/*
 * Shows a shield picture over an anchor while a realm's shield buff runs. Build makes the plate
 * and lets it be seen only for that type of buff. Frame updates keep it 0.7 units over the anchor,
 * while Step watches the time left and puts the plate away at the end.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>Warns that a realm on the way is protected, for as long as it is.</summary>
public sealed class GameRealmBuffFrame : TavroUiFrame, IUiRealmBuffFrame, ISteps
{
    private static readonly Vector3 Offset = new(0, 0.7f, 0);

    public required SceneObject RealmShield { get; init; }
    public required RealmBuffInfo BuffInfo { get; init; }

    public static GameRealmBuffFrame Build(Kit ui, SceneObject layer, RealmBuffInfo buffInfo)
    {
        var frame = ui.NewFrame(layer);
        var plate = frame.Part(0, 0, 64, 60);
        plate.Add(new Engine.Ui.Picture { Sprite = ui.Sprites["frames/plate"] });
        plate.Picture(32, 30, 46, "shield");
        // A buff of another type gets a frame too, but its plate starts hidden.
        plate.Host.Active = buffInfo.Type == RealmBuffId.Shield;
        return frame.Add(new GameRealmBuffFrame { RealmShield = plate.Hang(0.5f), BuffInfo = buffInfo });
    }

    public void Step(float seconds)
    {
        // Zero left already counts as ended.
        if (GameHelpers.GetTimeToEndOfRealmBuff(BuffInfo) > 0) return;
        RealmShield.Active = false;
        IsEnabled = false;
    }

    protected override void OnUpdateFrame(SceneObject anchor) => SetAnchorPosition(RealmShield, anchor.WorldPosition + Offset);
}
