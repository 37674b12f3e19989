using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Map.Frames;

namespace Brindlemor.Game.Screens.Map;

public sealed partial class GameUiController : IGameUi_Frames
{
    bool IGameUi_Frames.Enabled
    {
        set => EnableLayer(UiLayerId.Frames, value);
    }

    /// <summary>Battles have no frames yet.</summary>
    public Button? FirstBattleFrameButton => null;

    public ITavroUiFrameCapital CreateCapitalTileMenuFrame(IUserInfo user, IReadOnlyList<Sprite> emblems, SceneObject anchor, float buildingRoofOffsetY) =>
        Open(GameStrongholdTileFrame.Build(Ui, FramesLayerRoot, user, emblems, MainCamera, MapViewController, buildingRoofOffsetY), anchor);

    public IUiSimpleTextFrame CreateSimpleTextFrame(SceneObject anchor, Vector3 offset) => throw new NotSupportedException();

    public IUiUnitGroupFrame CreateUnitGroupFrame(SceneObject anchor) => throw new NotSupportedException();

    public void CreateLootToHud(SceneObject anchor, IGameResources gameResources, RewardInfo rewards)
    {
        // The counters change without it.
    }

    public void ShowDisappearTextFrame(SceneObject anchor, string text, Color color)
    {
        foreach (var frame in FramesLayerRoot.Children)
        {
            if (frame.Get<GameDisappearTextFrame>() is { IsNew: true } shown && shown.Anchor == anchor) return;
        }
        GameDisappearTextFrame.Build(Ui, FramesLayerRoot).Initialize(this, FramesLayerRoot, anchor, text, color);
    }

    public IUiBuildingFrame CreateBuildingTaskProgressFrame(SceneObject anchor, float offsetY) =>
        Open(GameBuildingFrame.Build(Ui, FramesLayerRoot, offsetY), anchor);

    public ITavroUiFrame CreateAutoBattleUiFrame(UnitBattle unitBattle, SceneObject anchor, SceneObject secondAnchor) => throw new NotSupportedException();

    public IUiRealmBuffFrame CreateRealmBuffFrame(RealmBuffInfo buffInfo, SceneObject anchor) => throw new NotSupportedException();

    private T Open<T>(T frame, SceneObject anchor)
        where T : TavroUiFrame
    {
        frame.Initialize(this, FramesLayerRoot, anchor);
        return frame;
    }
}
