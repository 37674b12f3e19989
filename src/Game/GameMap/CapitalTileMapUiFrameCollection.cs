using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>Keeps a name plate over the capital of every other ruler, as long as it is shown on the map.</summary>
public sealed class CapitalTileMapUiFrameCollection : TavroScenelet, ISteps
{
    private const float GapOverArmy = 0.5f;
    private const float OffsetTolerance = 0.01f;

    /// <summary>By user.</summary>
    private readonly Dictionary<int, ITavroUiFrameCapital> _uiFrames = [];
    private GameInfo _gameInfo = null!;
    private IQuiltarMapView _mapView = null!;
    private IGameResources _gameResources = null!;
    private IGameUi? _gameUi;
    private bool _needUpdate;

    public void Initialize(GameInfo gameInfo, IQuiltarMapView mapView)
    {
        _gameInfo = gameInfo;
        _mapView = mapView;
        _gameResources = RequireDependency<IGameResources>();
        _gameUi = ResolveDependency<IGameUi>();
        mapView.ViewRemoved += OnViewRemoved;
        gameInfo.Users.ObjectChanged += OnArmyOrUserChanged;
        gameInfo.UnitManager.Groups.ObjectAdded += OnArmyOrUserChanged;
        gameInfo.UnitManager.Groups.ObjectChanged += OnArmyOrUserChanged;
        gameInfo.UnitManager.Groups.ObjectRemoved += OnArmyOrUserChanged;
    }

    public void Step(float seconds)
    {
        foreach (var userId in _uiFrames.Keys)
        {
            if (_gameInfo.Users.GetValue(userId) is not { } user || FindCapital(user) == null) ReleaseFrame(userId);
        }
        foreach (var user in _gameInfo.Users)
        {
            if (!_uiFrames.ContainsKey(user.Id) && FindCapital(user) is { } capital) ShowFrame(user, capital);
        }
        if (_needUpdate) LiftOverArmies();
        _needUpdate = false;
    }

    protected override void OnDestroyed()
    {
        if (_mapView == null) return;
        _mapView.ViewRemoved -= OnViewRemoved;
        _gameInfo.Users.ObjectChanged -= OnArmyOrUserChanged;
        _gameInfo.UnitManager.Groups.ObjectAdded -= OnArmyOrUserChanged;
        _gameInfo.UnitManager.Groups.ObjectChanged -= OnArmyOrUserChanged;
        _gameInfo.UnitManager.Groups.ObjectRemoved -= OnArmyOrUserChanged;
    }

    // The view may be another cell's in a moment.
    private void OnViewRemoved(object? sender, GameViewEventArgs<ITileView> args)
    {
        if (args.View.Model is { IsStronghold: true } tile) ReleaseFrame(tile.UserId);
    }

    private void OnArmyOrUserChanged(object? sender, EventArgs args) => _needUpdate = true;

    /// <summary>The user's capital, if it is still his and shown among others.</summary>
    private IQuiltarTileView? FindCapital(IUserInfo user) =>
        _mapView.ActiveView == null && _mapView.GetView(user.Realm.CapitalPosition) is { } view && view.Model?.UserId == user.Id ? view : null;

    private void ShowFrame(IUserInfo user, IQuiltarTileView capital)
    {
        if (_gameUi == null || capital.RootTransform is not { } anchor) return;
        var frame = _gameUi.MapFrames.CreateCapitalTileMenuFrame(user, _gameResources.UserEmblems, anchor, capital.Building.RoofOffset);
        frame.AdditionalOffsetY = GetOffsetY(user, capital);
        _uiFrames.Add(user.Id, frame);
        frame.UpdateFrame();
    }

    private void ReleaseFrame(int userId)
    {
        if (_uiFrames.Remove(userId, out var frame)) frame.Dispose();
    }

    private void LiftOverArmies()
    {
        foreach (var (userId, frame) in _uiFrames)
        {
            var user = _gameInfo.Users[userId];
            var offset = GetOffsetY(user, FindCapital(user)!);
            if (MathF.Abs(frame.AdditionalOffsetY - offset) <= OffsetTolerance) continue;
            frame.AdditionalOffsetY = offset;
            frame.UpdateFrame();
        }
    }

    /// <summary>An army that helps out stands on an ally's capital; his name hangs over it.</summary>
    private float GetOffsetY(IUserInfo user, IQuiltarTileView capital)
    {
        if (user.Relation != UserRelationTypeId.Ally || _gameInfo.UnitManager.Groups.SelectOne(user.Realm.CapitalPosition) is not { IsEmpty: false } group)
            return 0;
        return TavroUiHelper.GetGroupHeight(group, _gameResources) + GapOverArmy - capital.Building.RoofOffset;
    }
}
