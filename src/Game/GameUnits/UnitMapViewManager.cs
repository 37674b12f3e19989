using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits;

/// <summary>The armies on the realm map. One of them can be selected.</summary>
public sealed class UnitMapViewManager : QuiltarUnitViewManager<IUnitMapView>, IUnitMapViewManager
{
    public int SelectedGroupId
    {
        get;
        set
        {
            if (field == value) return;
            (GetView(field) as UnitGroupView)?.SetSelection(false);
            (GetView(value) as UnitGroupView)?.SetSelection(true);
            field = value;
            UpdateView();
        }
    }

    public void Initialize(GameInfo gameInfo, IQuiltarMapView mapView) => base.Initialize(gameInfo, mapView);

    protected override GameView CreateView(SceneObject scenode) =>
        scenode.Add(new UnitGroupView { GameInfo = GameInfo, GameResources = GameResources, MapView = MapView });

    protected override void OnGroupRemoved(UnitGroup group)
    {
        if (SelectedGroupId == group.Id) SelectedGroupId = 0;
        base.OnGroupRemoved(group);
    }
}
