using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits;

/// <summary>An army on the realm map.</summary>
public sealed class UnitGroupView : QuiltarUnitView, IUnitMapView, ILateSteps
{
    private const float PositionTolerance = 0.01f;

    /// <summary>Of a figure, for who clicks at it.</summary>
    private const float HalfWidth = 0.22f;

    private UnitGroupResourceController? _figure;
    private UnitGroupFrameView? _frame;
    private SceneObject _figureRoot = null!;

    /// <summary>What the army is doing, or did last.</summary>
    private UnitTask? _lastTask;

    private float _height;
    private bool _isLocked;

    public required IGameResources GameResources { get; init; }
    public required ITileMapView MapView { get; init; }
    public required IGameUi? GameUi { get; init; }

    public override bool IsLocked => _isLocked;
    public IUiUnitGroupFrame? UiFrame => _frame?.Frame;
    public UnitAnimationStates CurrentAnimationState => _figure?.CurrentAnimationState ?? UnitAnimationStates.Idle;
    public Vector3 OnHeadWorldPosition => (_figure?.RootTransform ?? _figureRoot).WorldPosition + new Vector3(0, _height, 0);

    /// <summary>The army that this one has become a part of, while its figure is still on its way there.</summary>
    internal UnitGroup? JoinedGroup => _isLocked ? _figure?.JoinedGroup : null;

    private UnitMapViewManager Manager => (UnitMapViewManager)GetViewManager()!;

    public void SetSelection(bool value)
    {
        if (_figure == null || _figure.IsSelected == value) return;
        _figure.IsSelected = value;
        UpdateView();
    }

    /// <summary>Whether the player points at the figure: at one of a few balls from its feet to its head.</summary>
    internal bool IsHit(Ray ray)
    {
        const int Balls = 4;
        var head = OnHeadWorldPosition;
        for (var i = 0; i < Balls; i++)
        {
            var middle = head - new Vector3(0, _height * (i + 0.5f) / Balls, 0);
            if (Vector3.Cross(middle - ray.Origin, Vector3.Normalize(ray.Direction)).Length() < HalfWidth) return true;
        }
        return false;
    }

    /// <summary>What the figure does follows from what its animator has just done, so it comes last.</summary>
    public void LateStep(float seconds)
    {
        if (_figure == null) return;
        _lastTask = Model!.Task ?? _lastTask;
        _figure.Advance(seconds);
        if (_figure.RootTransform is { } root) _frame?.Advance(root);
        var wasLocked = _isLocked;
        _isLocked = _figure.DisposeLocked;
        if (!wasLocked || _isLocked) return;
        GetViewManager()?.UpdateView();
        _figure.UpdateResource(Manager.IsAwaitingOthers(Model!));
    }

    protected override void OnCreated()
    {
        _figureRoot = Host.AddChild("UnitRoot");
        _figureRoot.Position = new Vector3(0, TileInfo.TileHeight, 0);
    }

    protected override void OnReset(object? arg)
    {
        base.OnReset(arg);
        var group = Model!;
        var selectedId = Manager.SelectedGroupId;
        _figure = new UnitGroupResourceController(group, _figureRoot, GameInfo, GameResources, MapView) { IsSelected = group.Id == selectedId };
        _height = TavroUiHelper.GetGroupHeight(group, GameResources);
        if (GameUi == null) return;
        _frame = new UnitGroupFrameView(group, GameUi.MapFrames.CreateUnitGroupFrame(_figure.RootTransform ?? _figureRoot), GameInfo);
        _frame.Frame.SetGroupInfo(group.Id, _height);
    }

    protected override void OnUpdate()
    {
        var group = Model!;
        // An army that is gone ends where it did its last deed.
        if (!group.IsDisposed) PutOn(group.Position, isAnimated: _lastTask is not UnitMoveInstantly);
        _figure?.UpdateResource(Manager.IsAwaitingOthers(group));
        // Who has fallen, or gone over to others, has nothing more to tell.
        if (group.IsDisposed || group.IsEmpty) CloseFrame();
        else _frame?.Update(MapPosition, Manager.SelectedGroup);
    }

    protected override void Dispose(bool disposing)
    {
        CloseFrame();
        _figure?.Dispose();
        _figure = null;
        _lastTask = null;
        _isLocked = false;
        base.Dispose(disposing);
    }

    protected override void SetPosition(Vector3 position)
    {
        var way = position - Position;
        if (way.Length() > PositionTolerance) _figure?.ViewPositionChange(way);
        base.SetPosition(position);
    }

    private void CloseFrame()
    {
        _frame?.Dispose();
        _frame = null;
    }
}
