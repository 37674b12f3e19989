using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits.World;

/// <summary>The armies on the map of the world, each as a token.</summary>
public sealed class WorldUnitViewManager : QuiltarUnitViewManager<IWorldUnitView>, IWorldUnitViewManager
{
    public new void Initialize(GameInfo gameInfo, ITileMapView mapView) => base.Initialize(gameInfo, mapView);

    /// <summary>The player sees his own garrisons here, too, where nobody else stands.</summary>
    protected override bool IsGroupVisibleOnTile(UnitGroup? group)
    {
        if (group == null || GameInfo.Map.GetValue(group.Position) == null) return false;
        var isOwnGarrison = group.UserId == GameInfo.Player.Id && group.Status == UnitStatusId.InGarrison;
        return isOwnGarrison && Model.Groups.Select(group.Position).Count == 1 || base.IsGroupVisibleOnTile(group);
    }

    protected override GameView CreateView(SceneObject scenode) => scenode.Add(new WorldUnitView { GameInfo = GameInfo, GameResources = GameResources });
}

/// <summary>The token of an army: with a crown when a hero leads it, in the colour and with the coat of its ruler.</summary>
public sealed class WorldUnitView : QuiltarUnitView, IWorldUnitView
{
    private ModelSlot _token;

    public required IGameResources GameResources { get; init; }

    protected override void OnUpdate()
    {
        var group = Model!;
        PutOn(group.Position, isAnimated: false);
        _token.Show(GameResources, GameResources.GetObjectTypeId(group.Hero == null ? ObjectTypeId.WorldUnit : ObjectTypeId.WorldHero), Host);
        if (_token.Model is not IWorldUnitResource token) return;
        var users = GameInfo.Users;
        var relation = users.GetRelation(group.UserId);
        token.TintColor = GameResources.GetUserColor(relation);
        // Bandits have no coat. The first one, which they would get, is that of many a player.
        token.Emblem = group.IsBandits ? GameResources.BanditsAvatar
            : relation == UserRelationTypeId.Undefined ? null
            : GameResources.UserEmblems.PictureOf(users.GetEmblemId(group.UserId));
        token.SetGarrisonIconVisible(group.UserId == GameInfo.Player.Id && group.Status == UnitStatusId.InGarrison);
    }

    protected override void Dispose(bool disposing)
    {
        _token.Release();
        base.Dispose(disposing);
    }
}
