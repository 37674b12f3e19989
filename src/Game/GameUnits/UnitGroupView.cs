using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits;

/// <summary>An army on the realm map.</summary>
public sealed class UnitGroupView : QuiltarUnitView, IUnitMapView, ILateSteps
{
    private const float PositionTolerance = 0.01f;

    private UnitGroupResourceController? _figure;
    private SceneObject _figureRoot = null!;

    /// <summary>What the army is doing, or did last.</summary>
    private UnitTask? _lastTask;

    private float _height;
    private bool _isLocked;

    public required IGameResources GameResources { get; init; }
    public required ITileMapView MapView { get; init; }

    public override bool IsLocked => _isLocked;
    public UnitAnimationStates CurrentAnimationState => _figure?.CurrentAnimationState ?? UnitAnimationStates.Idle;
    public Vector3 OnHeadWorldPosition => (_figure?.RootTransform ?? _figureRoot).WorldPosition + new Vector3(0, _height, 0);

    public void SetSelection(bool value)
    {
        if (_figure == null || _figure.IsSelected == value) return;
        _figure.IsSelected = value;
        UpdateView();
    }

    /// <summary>What the figure does follows from what its animator has just done, so it comes last.</summary>
    public void LateStep(float seconds)
    {
        if (_figure == null) return;
        _lastTask = Model!.Task ?? _lastTask;
        _figure.Advance(seconds);
        var wasLocked = _isLocked;
        _isLocked = _figure.DisposeLocked;
        if (!wasLocked || _isLocked) return;
        GetViewManager()?.UpdateView();
        _figure.UpdateResource();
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
        var selectedId = ((UnitMapViewManager)GetViewManager()!).SelectedGroupId;
        _figure = new UnitGroupResourceController(group, _figureRoot, GameInfo, GameResources, MapView) { IsSelected = group.Id == selectedId };
        _height = TavroUiHelper.GetGroupHeight(group, GameResources);
    }

    protected override void OnUpdate()
    {
        var group = Model!;
        // An army that is gone ends where it did its last deed.
        if (!group.IsDisposed) PutOn(group.Position, isAnimated: _lastTask is not UnitMoveInstantly);
        _figure?.UpdateResource();
    }

    protected override void Dispose(bool disposing)
    {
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
}
