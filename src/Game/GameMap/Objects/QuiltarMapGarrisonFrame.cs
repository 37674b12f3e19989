/*
 * Puts a board that turns by BillboardsBehaviour before each garrison of the player or an ally,
 * and writes the number of soldiers on it. The collection decides which cells get a board; each
 * board then counts for itself, on updates and on frame updates. It touches the text only when the
 * count differs from the one last shown.
 */
using System.Globalization;
using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.Objects;

/// <summary>The board before a garrison, with the number of soldiers inside.</summary>
public sealed class QuiltarMapGarrisonFrame : QuiltarMapObject
{
    private const int Countless = 1000;

    /// <summary>
    /// No count can be shown yet: -1 differs from 0, so an empty garrison gets its "-" as well.
    /// </summary>
    private int _shownCount = -1;

    public required GameInfo GameInfo { get; init; }

    protected override ObjectTypeId ObjectType => ObjectTypeId.GarrisonFrame;

    /// <summary>Over the corner of the cell that is nearest to the player.</summary>
    protected override Vector3 Offset => new(0, 0.4f, -1);

    protected override void OnCreated() => Host.Add(new BillboardsBehaviour());

    protected override void OnReset(object? arg)
    {
        base.OnReset(arg);
        _shownCount = -1;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        ShowCount();
    }

    /// <summary>
    /// When unit groups change, the manager refreshes only the resource boxes, so the board has to
    /// look for itself.
    /// </summary>
    protected override void OnFrameUpdate() => ShowCount();

    private void ShowCount()
    {
        var count = CountSoldiers();
        // The count is remembered only once a frame model is there to take it; until then the next
        // call tries again.
        if (count == _shownCount || Resource is not IGarrisonFrameResource frame) return;
        _shownCount = count;
        // So 999 is written out, 1000 becomes "*", and 0, which also stands for a battle, becomes
        // "-".
        frame.Text = count switch { >= Countless => "*", <= 0 => "-", _ => count.ToString(CultureInfo.InvariantCulture) };
    }

    private int CountSoldiers()
    {
        // While they fight, nobody knows how many are left.
        if (Model?.Building is not { } garrison || GameInfo.TaskManager.Battles.ContainsBuildingInBattle(garrison.Id)) return 0;
        var count = 0;
        // Groups that stand on the same cell but outside the garrison add nothing.
        foreach (var group in GameInfo.UnitManager.Groups.Select(MapPosition)) count += group.IsInGarrison ? group.Count : 0;
        return count;
    }
}

public sealed class QuiltarMapGarrisonFrameCollection : QuiltarMapObjectCollection<IMapObject>
{
    protected override string GetName() => "GarrisonFrames";

    protected override SceneObject CreateViewScenode() => new("GarrisonFrame") { Layer = Layer.Unit };

    protected override GameView CreateView(SceneObject scenode) =>
        scenode.Add(new QuiltarMapGarrisonFrame { GameInfo = GameInfo, MapView = MapView, GameResources = GameResources });

    protected override bool IsObjectVisible(TileInfo tile) => MapView.DisplayMode == GameViewModeId.MapView
        && tile.Building is { Type: TileBuildingId.Garrison, Level: not 0 }
        && GameInfo.Player.State != UserStateId.WorldInitRealmLocation
        && GameInfo.Users.GetRelation(tile.UserId) is UserRelationTypeId.Player or UserRelationTypeId.Ally;
}
