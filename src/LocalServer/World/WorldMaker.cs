using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.LocalServer.World;

/// <summary>Fills a new world with realms.</summary>
internal sealed class WorldMaker(GameRulesData rules, TimeProvider clock, Random random)
{
    private readonly WorldState _state = new();

    public WorldState Make()
    {
        var maker = new LandMaker(random);
        var land = maker.Make();
        var now = clock.GetUtcNow();
        _state.Terrain = string.Concat(land.Cells.Select(cell => (int)cell.Type));
        _state.StartTime = _state.Now = now.ToUnixTimeSeconds();
        _state.Stock = rules.UserEstimations!.StartResources;
        foreach (var cell in land.Cells.Where(cell => cell.RidgeId != 0))
            _state.Map.AddTile(cell);

        _state.Users.Add(new UserInfoData
        {
            Id = PlayerRealm.PlayerId,
            Version = 1,
            Name = "Wanderer",
            Relation = UserRelationTypeId.Player,
            Level = new LevelInfo(1, 0, 100),
            TutorialProgress = 3,
            RealmInfo = new UserRealmInfo { UserId = PlayerRealm.PlayerId, Capital = maker.Capitals[0], DailyBonusMultiplier = 1 },
        });
        Claim(land, maker.Capitals[0], PlayerRealm.PlayerId);
        return _state;
    }

    private void Claim(Land land, TileId capital, int userId)
    {
        foreach (var cell in land.Around(capital, 1))
        {
            cell.UserId = userId;
            cell.IsCapital = cell.Position == capital;
            cell.Version++;
            _state.Map.Tiles[cell.Id] = cell;
        }
        _state.Map.AddBuilding(new TileBuildingInfoData { Id = ++_state.LastId, Version = 1, TileId = land[capital].Id, Type = TileBuildingId.Palace, Level = 1 });
    }
}
