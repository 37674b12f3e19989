using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>Keeps a name plate over the capital of every other ruler.</summary>
public sealed class CapitalTileMapUiFrameCollection : MapUiFrameCollection<ITavroUiFrameCapital>, ILateSteps
{
    private const float GapOverArmy = 0.5f, Epsilon = 0.01f;

    private bool _needUpdate;

    public void LateStep(float seconds)
    {
        foreach (var (cell, frame) in Frames)
        {
            if (FindRuler(cell) is not { } user || MapView.GetView(cell) is not { } capital) continue;
            // Who jumps to a capital sees the frame before the palace stands.
            var roof = capital.Building.RoofOffset;
            if (!_needUpdate && MathF.Abs(frame.RoofTopY - roof) < Epsilon) continue;
            (frame.RoofTopY, frame.AdditionalOffsetY) = (roof, GetOffsetY(user, capital));
            // The ruler may have another name or coat as well.
            frame.UpdateFrame();
        }
        _needUpdate = false;
    }

    protected override void SubscribeEvents()
    {
        Heard.Changed(GameInfo.Users, _ => _needUpdate = true);
        Heard.Any(GameInfo.UnitManager.Groups, _ => _needUpdate = true);
    }

    protected override void UpdateFrames()
    {
        foreach (var user in GameInfo.Users)
        {
            var cell = user.Realm.CapitalPosition;
            if (Contains(cell) || FindRuler(cell) != user || MapView.GetView(cell) is not { RootTransform: { } anchor } capital) continue;
            var frame = GameUi.MapFrames.CreateCapitalTileMenuFrame(user, GameResources.UserEmblems, anchor, capital.Building.RoofOffset);
            frame.AdditionalOffsetY = GetOffsetY(user, capital);
            AddFrame(cell, frame);
        }
    }

    protected override bool IsNeeded(TileId cell, ITavroUiFrameCapital frame) => FindRuler(cell) != null;

    /// <summary>Whose capital a cell is, if it still is one.</summary>
    private IUserInfo? FindRuler(TileId cell) =>
        GameInfo.Map.GetValue(cell) is { } tile && GameInfo.Users.GetValue(tile.UserId) is { } user && user.Realm.CapitalPosition == cell ? user : null;

    /// <summary>An army that helps out stands on an ally's capital; his name hangs over it.</summary>
    private float GetOffsetY(IUserInfo user, IQuiltarTileView capital)
    {
        if (user.Relation != UserRelationTypeId.Ally || GameInfo.UnitManager.Groups.SelectOne(user.Realm.CapitalPosition) is not { IsEmpty: false } group)
            return 0;
        return TavroUiHelper.GetGroupHeight(group, GameResources) + GapOverArmy - capital.Building.RoofOffset;
    }
}
