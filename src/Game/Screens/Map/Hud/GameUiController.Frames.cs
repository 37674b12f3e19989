/*
 * Creates the frames that follow things on the map and finds some of them again. Most creating
 * methods build a frame under FramesLayerRoot and hand it to Open, which ties it to its anchor and
 * puts the order of the layer right. That order of siblings decides what covers what, and it is
 * shared by all frames here. Texts that disappear are initialized on their own, without Open.
 */
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Map;

public sealed partial class GameUiController : IGameUi_Frames
{
    /// <summary>
    /// The frame made by the latest CreateSimpleTextFrame. It may have been destroyed since, so
    /// IsDestroyed has to be asked before it is used.
    /// </summary>
    private GameSimpleTextFrame? _time;

    bool IGameUi_Frames.Enabled
    {
        get => IsLayerEnabled(UiLayerId.Frames);
        set => EnableLayer(UiLayerId.Frames, value);
    }

    public Button? FirstBattleFrameButton
    {
        get
        {
            // First means first in the order of siblings. Children that are no battle frames are
            // passed over, and without a battle the result is null.
            foreach (var frame in FramesLayerRoot.Children)
            {
                if (frame.Get<GameAutoBattleFrame>() is { } battle) return battle.BattleButton;
            }
            return null;
        }
    }

    public UiRect? FindCapitalButtons(TileId capital)
    {
        foreach (var frame in FramesLayerRoot.Children)
        {
            // A plate counts only while its menu can be seen, so a capital whose menu is closed
            // gives null just like one that has no plate.
            if (frame.Get<GameStrongholdTileFrame>() is { MenuFrame.ActiveInTree: true } plate && plate.User.Realm.CapitalPosition == capital)
                return plate.MenuFrame.Get<UiRect>();
        }
        return null;
    }

    public ITavroUiFrameCapital CreateCapitalTileMenuFrame(IUserInfo user, IReadOnlyList<Sprite> emblems, SceneObject anchor, float buildingRoofOffsetY) =>
        Open(GameStrongholdTileFrame.Build(Ui, FramesLayerRoot, user, emblems, MainCamera, MapViewController, buildingRoofOffsetY), anchor);

    /// <summary>It lies over all frames, also those that come later: a way often ends where there are buttons.</summary>
    public IUiSimpleTextFrame CreateSimpleTextFrame(SceneObject anchor, Vector3 offset) =>
        _time = Open(GameSimpleTextFrame.Build(Ui, FramesLayerRoot, offset), anchor);

    /// <summary>Numbers and names of armies lie below everything else that is told.</summary>
    public IUiUnitGroupFrame CreateUnitGroupFrame(SceneObject anchor)
    {
        // Moving it to index 0 comes after Open and pushes the others up by one: groups A and then
        // B end in the order B, A, then the rest. The simple text therefore keeps its place at the
        // end.
        var frame = Open(GameUnitGroupFrame.Build(Ui, FramesLayerRoot, UnitViewController), anchor);
        frame.Host.SiblingIndex = 0;
        return frame;
    }

    /// <summary>As <see cref="CreateDisappearTextFrame"/>, unless the last one at the same place has only just appeared.</summary>
    public void ShowDisappearTextFrame(SceneObject anchor, string text, Color color)
    {
        // A refused text is dropped, not shown later.
        if (GameDisappearTextFrame.CanShowFrame(FramesLayerRoot, anchor)) CreateDisappearTextFrame(anchor, text, color);
    }

    public IUiSimpleTextFrame CreateDisappearTextFrame(SceneObject anchor, string text, Color color)
    {
        // This Initialize also takes the text and its color, which Open doesn't know, so the order
        // of siblings stays as Build leaves it.
        var frame = GameDisappearTextFrame.Build(Ui, FramesLayerRoot);
        frame.Initialize(this, FramesLayerRoot, anchor, text, color);
        return frame;
    }

    public IUiBuildingFrame CreateBuildingTaskProgressFrame(SceneObject anchor, float offsetY) =>
        Open(GameBuildingFrame.Build(Ui, FramesLayerRoot, offsetY), anchor);

    public ITavroUiFrame CreateAutoBattleUiFrame(UnitBattle unitBattle, SceneObject anchor, SceneObject secondAnchor) =>
        Open(GameAutoBattleFrame.Build(Ui, FramesLayerRoot, unitBattle, secondAnchor, MapViewController), anchor);

    public IUiRealmBuffFrame CreateRealmBuffFrame(RealmBuffInfo buffInfo, SceneObject anchor) =>
        Open(GameRealmBuffFrame.Build(Ui, FramesLayerRoot, buffInfo), anchor);

    private T Open<T>(T frame, SceneObject anchor)
        where T : TavroUiFrame
    {
        frame.Initialize(this, FramesLayerRoot, anchor);
        // Each newly opened frame could cover the simple text, so that one is sent to the end
        // again. The largest index stands for the last place.
        if (_time is { IsDestroyed: false }) _time.Host.SiblingIndex = int.MaxValue;
        return frame;
    }
}
