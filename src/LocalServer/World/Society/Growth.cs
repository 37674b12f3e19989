using Brindlemor.LocalServer.Rules;

namespace Brindlemor.LocalServer.World.Society;

/// <summary>How the computer's realms grow: quickly while they are small, and for as long as the world lasts.</summary>
internal sealed class Growth(GameWorld world)
{
    /// <summary>After n works a ruler lets n * n / this turns pass before he builds again.</summary>
    private const int Stride = 30;

    /// <summary>Every so many works a field is taken and gets a house, and also when no other can grow.</summary>
    private const int NewHouseEvery = 3;

    private const int MostLand = 60;

    /// <summary>So much room is left round the player's land.</summary>
    private const int Distance = 3;

    private static readonly TileBuildingId[] Houses =
    [
        TileBuildingId.Farm, TileBuildingId.Sawmill, TileBuildingId.Mine, TileBuildingId.Storage, TileBuildingId.Barracks,
        TileBuildingId.Garrison, TileBuildingId.Watchtower, TileBuildingId.Market, TileBuildingId.Blacksmith, TileBuildingId.Embassy, TileBuildingId.Altar,
    ];

    /// <summary>It is the ruler's turn to build. The more he has built, the more turns he lets pass.</summary>
    public void Work(Neighbor ruler, UserInfoData user)
    {
        var works = CountWorks(ruler, user.Id);
        if (world.Age / ruler.BuildEvery % (1 + (works * works / Stride)) != 0) return;

        var building = (works % NewHouseEvery == NewHouseEvery - 1 ? Settle(user) : null) ?? FindNext(user.Id) ?? Settle(user);
        if (building == null) return;
        var work = world.Construction.Begin(building);
        world.Push("TileBuildingsAddedOrUpdated", new JsonBody()
            .Add("buildings", MapFormats.Building.List(), [building])
            .Add("tasks", TaskFormats.Construction.List(), [work.Task!]));
    }

    /// <summary>A finished work brings fame, and recruits for the palace.</summary>
    public void Finish(TileBuildingInfoData building)
    {
        if (world.Users.Find(world.Buildings.GetOwner(building)) is not { } user || world.Neighbors.Find(user.Id) is not { } ruler) return;

        user.RealmInfo!.Rating = user.Rating += world.Rules.GetRatingForBuildingUpgraded(building.Type, building.Level);
        var level = Math.Max(user.Level.Level, Neighbor.GetLevel(user.Rating));
        user.Level = new LevelInfo(level, 0, world.Fame.GetLevelXp(level));
        world.Users.Push(user);

        if (ruler.Recruits.Count == 0) return;
        var guards = world.Armies.At(user.RealmInfo.Capital).FirstOrDefault(group => group.UserId == user.Id && group.Status == UnitStatusId.InGarrison);
        if (guards != null && world.Armies.IsBusy(guards)) return;
        // A house that only stands again brings nobody new.
        var most = ruler.Soldiers.Count + (ruler.Recruits.Count * CountWorks(ruler, user.Id));
        if (guards?.Units.Count + ruler.Recruits.Count > most) return;
        guards ??= world.Armies.Add(user.Id, user.RealmInfo.Capital, default, UnitStatusId.InGarrison);
        guards.Units = War.Armies.Join(guards.Units, ruler.Recruits);
        world.Touch(guards);
        world.Push("UnitsAddedOrUpdated", new JsonBody().Add("groups", ArmyFormats.Group.List(), [guards]));
    }

    /// <summary>What has been built since the realm began; what was lost since is built again sooner.</summary>
    private int CountWorks(Neighbor ruler, int userId) =>
        Math.Max(0, world.Buildings.Of(userId).Sum(building => building.Level) - (ruler.Buildings?.Sum() ?? 0));

    /// <summary>The smallest house that the palace lets grow, else the palace.</summary>
    private TileBuildingInfoData? FindNext(int userId)
    {
        var palace = world.Buildings.GetLevel(userId, TileBuildingId.Palace);
        return world.Buildings.Of(userId)
            .Where(building => building.Level < (building.Type == TileBuildingId.Palace ? TileInfo.MaxLevel : palace))
            .Where(building => !world.Buildings.GetTasks(building).Any())
            .MinBy(building => building.Level);
    }

    /// <summary>Takes the nearest free field, and puts there what the realm has fewest of; none when the palace allows no more.</summary>
    private TileBuildingInfoData? Settle(UserInfoData user)
    {
        var land = world.Land.Cells.Where(cell => cell.UserId == user.Id).ToArray();
        if (land.Length >= MostLand) return null;
        var cell = land.SelectMany(own => world.Land.Neighbors(own.Position)).Where(next => world.Wilds.IsFree(next) && !IsNearPlayer(next))
            .MinBy(next => TileHelpers.GetTileDistance(next.Position, user.RealmInfo!.Capital));
        if (cell == null) return null;

        var deposits = world.Rules.GetTileDeposits(cell.Type);
        var palace = world.Buildings.GetLevel(user.Id, TileBuildingId.Palace);
        var type = Houses.Where(type => ProductionRules.FitsTerrain(world.Rules.GetBuildingEstimations(type, TileInfo.MaxLevel).Income, deposits))
            .Select(type => (Type: type, Count: world.Buildings.Of(user.Id).Count(building => building.Type == type)))
            .Where(kind => kind.Count < world.Rules.GetMaxBuildingNumber(kind.Type, palace))
            .OrderBy(kind => kind.Count).FirstOrDefault().Type;
        if (type == TileBuildingId.None) return null;

        cell.UserId = user.Id;
        cell.Decoration = TileDecorationTypeId.None;
        world.Touch(cell);
        world.PushCells(cell);
        return world.Buildings.Add(cell, type, level: 0);
    }

    private bool IsNearPlayer(TileInfoData cell) => world.Land.Around(cell.Position, Distance).Any(other => other.UserId == GameWorld.PlayerId);
}
