/*
 * Shows a box over a building of the player's once its storage holds enough to collect, and plays
 * the box's opening. The collection decides which tiles have a box and creates the views; a view's
 * update then sets whether the box can be used. PlayCollectAnimation sets _isOpening, which
 * through IsLocked keeps updates off the box until a frame update finds the animation over and
 * disposes of the view. OnReset clears that flag, so a view that is reset does not begin locked.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.Objects;

/// <summary>What waits over a building of the player's to be collected.</summary>
public sealed class QuiltarMapResourceBox : QuiltarMapObject, IResourceBox
{
    private const float Gap = 0.2f;
    private const float GapOverArmy = 0.1f;

    private bool _isInteractable;
    private bool _isOpening;

    public required GameInfo GameInfo { get; init; }

    public bool Interactable => _isInteractable && !IsLocked;

    /// <summary>It is being opened, and stays until that has been seen.</summary>
    public override bool IsLocked => _isOpening && Enabled && MapView.DisplayMode == GameViewModeId.MapView;

    protected override ObjectTypeId ObjectType => ObjectTypeId.TileStorage;

    /// <summary>Over the roof, and over the army that may stand before it.</summary>
    protected override Vector3 Offset
    {
        get
        {
            var roof = MapView.GetView(MapPosition)?.Building.RoofOffset ?? 0;
            var army = GameInfo.UnitManager.Groups.SelectOne(MapPosition) is { } group ? TavroUiHelper.GetGroupHeight(group, GameResources) + GapOverArmy : 0;
            // The higher of the two counts, not their sum: a roof of 0.5 and an army of 0.6 + 0.1
            // give 0.7 + 0.2 = 0.9. With neither, the box floats at 0.2.
            return new Vector3(0, MathF.Max(roof, army) + Gap, 0);
        }
    }

    private IResourceBoxResource? Box => Resource as IResourceBoxResource;

    public void PlayCollectAnimation()
    {
        _isOpening = true;
        Box?.Animator?.SetFlag("Open", true);
        Box?.Collider?.IsEnabled = false;
    }

    public void CreateLootFrame(IGameUi gameUi, ResourceArray resources) =>
        gameUi.MapFrames.CreateLootToHud(Host, GameResources, new RewardInfo { Resources = resources });

    protected override void OnReset(object? arg)
    {
        base.OnReset(arg);
        _isOpening = false;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // An update during the opening would switch the collider back on, which
        // PlayCollectAnimation has just switched off.
        if (IsLocked) return;
        Box?.Collider?.IsEnabled = true;
        var stats = GameInfo.RealmStats;
        _isInteractable = stats.CanCollectResources(stats.GetStorage(MapPosition));
        Box?.IntractableBox?.Active = _isInteractable;
        Box?.NotIntractableBox?.Active = !_isInteractable;
    }

    protected override void OnFrameUpdate()
    {
        // True when the state is "close", but also when there is no animator, so a box without one
        // does not wait for an end that never comes.
        if (_isOpening && Box?.Animator is not { State: not "close" }) Dispose();
    }
}

public sealed class QuiltarMapResourceBoxCollection : QuiltarMapObjectCollection<IResourceBox>
{
    protected override string GetName() => "ResourceBoxes";

    protected override SceneObject CreateViewScenode() => new("ResourceBox") { Layer = Layer.MapObject };

    protected override GameView CreateView(SceneObject scenode) =>
        scenode.Add(new QuiltarMapResourceBox { GameInfo = GameInfo, MapView = MapView, GameResources = GameResources });

    protected override bool IsObjectVisible(TileInfo tile) => MapView.DisplayMode == GameViewModeId.MapView
        && tile.UserId == GameInfo.Player.Id
        && tile.Building is { Type: not TileBuildingId.Storage } building
        && GameInfo.Rules.IsResourcesEnoughToCollectStorage(building, GameInfo.RealmStats.GetStorage(tile.Position));
}
