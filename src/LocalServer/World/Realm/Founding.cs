using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.LocalServer.World.Realm;

/// <summary>How realms begin and end.</summary>
internal sealed class Founding(GameWorld world)
{
    private static readonly UnitArray FirstArmy = new(new UnitTypeCountPair(UnitTypeId.Warrior, 8), new UnitTypeCountPair(UnitTypeId.Archer, 4));

    /// <summary>Without these no palace ever grows, and this is the land that bears them.</summary>
    private static readonly (ResourceTypeId Resource, TileTypeId Land)[] Needs =
    [
        (ResourceTypeId.Wood, TileTypeId.Forest), (ResourceTypeId.Stone, TileTypeId.Mountains), (ResourceTypeId.Bread, TileTypeId.FarmingLand),
    ];

    public static UserRealmInfo NewRealm(int userId, TileId capital) => new()
    {
        UserId = userId,
        Capital = capital,
        UnitLevels = [.. Enum.GetValues<UnitTypeId>().Select(_ => 1)],
        Upgrades = new int[Enum.GetValues<RealmUpgradeId>().Length],
        Buffs = [],
    };

    /// <summary>Takes a capital and the free land round it, and puts each building where its land fits.</summary>
    /// <param name="userId">Whose realm it is.</param>
    /// <param name="capital">Its middle.</param>
    /// <param name="levels">By building type, 0 where there is none.</param>
    /// <param name="size">How many cells it has at most.</param>
    public TileBuildingInfoData[] Claim(int userId, TileId capital, int[] levels, int size = TileInfo.SidesCount + 1)
    {
        // Neighbors spread toward the player, who has something to see that way.
        TileInfoData[] cells =
        [
            .. world.Land.Around(capital, 4).Where(cell => cell.Position == capital || world.Wilds.IsFree(cell))
                .OrderBy(cell => (2 * TileHelpers.GetTileDistance(cell.Position, capital))
                    + TileHelpers.GetTileDistance(cell.Position, world.Player.RealmInfo!.Capital))
                .Take(size),
        ];
        foreach (var cell in cells)
        {
            (cell.UserId, cell.IsCapital) = (userId, cell.Position == capital);
            world.Touch(cell);
        }

        List<TileBuildingInfoData> buildings = [];
        foreach (var type in Kinds.Buildings)
        {
            var income = type == TileBuildingId.Palace ? null : world.Rules.GetBuildingEstimations(type, TileInfo.MaxLevel).Income;
            var place = cells.FirstOrDefault(cell => cell.IsCapital == (type == TileBuildingId.Palace)
                && world.Buildings.At(cell) == null && ProductionRules.FitsTerrain(income, world.Rules.GetTileDeposits(cell.Type)));
            if (levels.At((int)type) is var level and > 0 && place != null) buildings.Add(world.Buildings.Add(place, type, level));
        }
        return [.. buildings];
    }

    /// <summary>Gives the player a first realm, with an army and a hero before the gates.</summary>
    public void Begin(TileId capital)
    {
        Claim(GameWorld.PlayerId, capital, GetFirstBuildings());
        var place = world.Land.Neighbors(capital).First(cell => world.Buildings.At(cell) == null).Position;
        AddFounders(place);
    }

    /// <summary>Takes all from a realm. What is left is land.</summary>
    public List<TileInfoData> Abandon(int userId)
    {
        int[] buildings = [.. world.Buildings.Of(userId).Select(building => building.Id)];
        foreach (var id in buildings) world.Buildings.Remove(world.State.Map.Buildings[id]);
        UnitGroupData[] groups = [.. world.Armies.Of(userId).ToArray().Select(Disband)];
        List<TileInfoData> cells = [.. world.Land.Cells.Where(cell => cell.UserId == userId)];
        foreach (var cell in cells) Free(cell);
        world.Push("TileBuildingsRemoved", new JsonBody().Add("buildings", buildings));
        world.Push("UnitsAddedOrUpdated", new JsonBody().Add("groups", ArmyFormats.Group.List(), groups));
        return cells;
    }

    /// <summary>Makes land nobody's. Whoever builds its road goes home.</summary>
    public void Free(TileInfoData cell)
    {
        (cell.UserId, cell.IsCapital) = (UserIds.Nobody, false);
        world.State.Tasks.Roads.Remove(cell.Id);
        world.Touch(cell);
    }

    /// <summary>The player goes for good, and the realm is lost.</summary>
    public void GiveUp()
    {
        Abandon(GameWorld.PlayerId);
        world.State.IsLeft = true;
    }

    /// <summary>The player comes, perhaps with a hero from elsewhere. Tells whether a realm begins with that.</summary>
    public bool Arrive(HeroTypeId companion)
    {
        // A lesson brings all that it needs.
        var isNew = (!world.State.IsVisited || world.State.IsLeft) && !world.Plan.IsLesson;
        if (!world.State.IsVisited) world.State.StartTime = world.State.Now;
        world.State.IsVisited = true;
        // The game shows the offer after a founding, and never again.
        world.State.IsWorkerOnSale = false;
        if (world.State.IsLeft) Restart(companion);
        else if (isNew && companion != HeroTypeId.Undefined && world.Armies.Of(GameWorld.PlayerId).FirstOrDefault() is { } founders)
        {
            // Nobody has ever met the one who waited here.
            if (world.Armies.FindHero(founders) is { } stranger) world.State.Armies.Heroes.Remove(stranger.Id);
            world.Armies.AddHero(companion).GroupId = founders.Id;
        }
        return isNew;
    }

    /// <summary>Lets the player begin anew: only the founders are left, and look for a place.</summary>
    /// <param name="companion">Who leads them; undefined for whoever served the player before.</param>
    public void Restart(HeroTypeId companion = HeroTypeId.Undefined)
    {
        world.State.IsLeft = false;
        Abandon(GameWorld.PlayerId);
        var player = world.Player;
        var old = player.RealmInfo!;
        world.Battles.Forget(GameWorld.PlayerId);
        world.Raids.Clear(GetGround(old.Capital));
        world.Wilds.RemoveSigns(GameWorld.PlayerId);
        // Merchants who came for an old stock have nothing to ask of a new one.
        world.State.MarketOffers.Clear();
        var site = world.Land.Cells.Where(IsFreeSite).MinBy(cell => TileHelpers.GetTileDistance(cell.Position, old.Capital))
            ?? throw new Refusal("There is no room for another realm");
        player.RealmInfo = NewRealm(GameWorld.PlayerId, site.Position);
        (player.RealmInfo.DailyBonusArray, player.RealmInfo.DailyBonusMultiplier) = (old.DailyBonusArray, old.DailyBonusMultiplier);
        player.RealmInfo.DailyBonusAvailable = old.DailyBonusAvailable;
        player.State = UserStateId.WorldInitRealmLocation;
        world.State.Stock = world.Tables.UserEstimations!.StartResources;
        AddFounders(site.Position, companion);
        world.Touch(player);
    }

    /// <summary>Founders need no time for their way.</summary>
    public UnitHeroState Move(int groupId, TileId target)
    {
        var group = world.Armies.GetIdle(groupId);
        if (world.Player.State != UserStateId.WorldInitRealmLocation || world.Armies.FindHero(group) == null || !world.Wilds.IsFree(world.Land.Find(target)))
            throw new Refusal("The founders can't go there");
        group.Position = target;
        world.Touch(group);
        return new UnitHeroState { Groups = [group], Heroes = [] };
    }

    public RealmStateInfo Found(TileId capital)
    {
        var player = world.Player;
        if (player.State != UserStateId.WorldInitRealmLocation || !IsSite(capital)
            || world.Armies.FindHost(capital) is not { } founders || world.Armies.FindHero(founders) == null)
        {
            throw new Refusal("No realm can be founded here");
        }

        player.State = UserStateId.WorldDefault;
        player.RealmInfo!.Capital = capital;
        Shield(world.Tables.UserEstimations?.ShieldSettings?.ResetTime ?? 0);
        world.State.IsWorkerOnSale = !world.Plan.IsLesson;
        world.Touch(player);
        if (!world.Plan.IsLesson) Cultivate(capital);
        var buildings = Claim(GameWorld.PlayerId, capital, GetFirstBuildings());
        return new RealmStateInfo { User = player, Buildings = buildings, Tiles = [.. world.Land.Around(capital, 1)] };
    }

    public void Shield(int seconds) =>
        world.Player.RealmInfo!.Buffs = [new RealmBuffInfo(RealmBuffId.Shield, world.State.Now, seconds)];

    /// <summary>Room for a realm so many steps from the player's, the nearest first.</summary>
    public TileInfoData? FindSite(int from, int to)
    {
        var home = world.Player.RealmInfo!.Capital;
        return world.Land.Around(home, to).FirstOrDefault(cell => TileHelpers.GetTileDistance(cell.Position, home) >= from && IsFreeSite(cell));
    }

    /// <summary>Wherever the founders settle, they find round their capital what houses are built of.</summary>
    private void Cultivate(TileId capital)
    {
        foreach (var (resource, land) in Needs)
        {
            TileInfoData[] cells = [.. world.Land.Neighbors(capital)];
            if (Array.Exists(cells, cell => world.Rules.GetTileDeposits(cell.Type).Contains(resource))) continue;

            // Of the land that there is most of, one cell can be spared.
            var spared = cells.GroupBy(cell => cell.Type).MaxBy(kind => kind.Count())!.First();
            spared.Type = land;
            world.Touch(spared);
        }
    }

    private int[] GetFirstBuildings()
    {
        var levels = new int[Enum.GetValues<TileBuildingId>().Length];
        foreach (var type in world.Tables.UserEstimations?.StartBuildings ?? []) levels[(int)type] = 1;
        return levels;
    }

    private void AddFounders(TileId position, HeroTypeId companion = HeroTypeId.Undefined)
    {
        var group = world.Armies.Add(GameWorld.PlayerId, position, FirstArmy);
        HeroInfoData[] known = [.. world.State.Armies.Heroes.Values.Where(hero => world.Armies.GetOwner(hero) == GameWorld.PlayerId)];
        if (companion == HeroTypeId.Undefined) companion = known.FirstOrDefault()?.Type ?? world.Tables.HeroEstimations!.CatalogEstimations![0].Type;
        var hero = Array.Find(known, hero => hero.Type == companion) ?? world.Armies.AddHero(companion);
        hero.GroupId = group.Id;
        world.Touch(hero);
    }

    private UnitGroupData Disband(UnitGroupData group)
    {
        if (world.Armies.FindHero(group) is { } hero) world.Armies.Wound(hero, group.UserId);
        return world.Armies.Remove(group);
    }

    private bool IsFreeSite(TileInfoData center) => world.Wilds.IsFree(center) && IsSite(center.Position);

    /// <summary>Room for a realm: nobody's land in every direction, and nobody on it but the founders.</summary>
    private bool IsSite(TileId center) => GetGround(center).All(cell =>
        world.Land.Find(cell) is { UserId: UserIds.Nobody } place && !world.Wilds.HasChest(place)
        && (cell == center || !world.Armies.At(cell).Any())
        && (TileHelpers.GetTileDistance(cell, center) > 1 || Land.IsPassable(place)));

    private static IEnumerable<TileId> GetGround(TileId center) =>
        Enumerable.Range(0, TerritoryRules.RealmLocationSize).Select(index => TerritoryRules.GetRealmLocationTile(center, index));
}
