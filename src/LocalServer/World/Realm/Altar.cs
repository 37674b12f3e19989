/*
 * Turns altars into the place where the player gains heroes and gets wounded ones back. Hire and
 * Heal each check their own case and meet in Begin, which takes the price and starts a timed job
 * in the world's task table. A job ends through Cancel, through Boost for a further price, or
 * through PlaySecond when its time is up; the last two share Finish, which puts the hero into a
 * group on the altar's cell. No job records whether it hires or heals: FindHero is asked anew
 * wherever price, time or level depends on it.
 */
namespace Brindlemor.LocalServer.World.Realm;

/// <summary>Heroes for hire, and the healing of those who were wounded.</summary>
internal sealed class Altar(GameWorld world)
{
    /// <summary>Healing takes and costs this part of what hiring did.</summary>
    private const float HealingPart = 0.5f;

    private Dictionary<int, HeroSpawnData> Jobs => world.State.Tasks.HeroSpawns;
    private HeroCatalogItem[] Catalog => world.Tables.HeroEstimations?.CatalogEstimations ?? [];
    /// <summary>
    /// A healing counts as much as a hiring, by the limit of the hero's type.
    /// </summary>
    public int Appetite => Jobs.Values.Sum(job => world.Rules.GetHeroLimit(job.Type));

    public HeroStoreItemData[] GetOffers() => Array.ConvertAll(Catalog, Describe);

    /// <summary>
    /// Changes the world's rules to what the player is told when he comes. Heroes never leave his service, so theirs can stay as they are then.
    /// </summary>
    public GameRulesData UpdateRules()
    {
        // This writes into the world's own catalog, not into a copy, so GetNeededLevel and the
        // refusal in Begin read the changed level afterwards.
        foreach (var offer in Catalog) offer.MinAltarLevel = GetNeededLevel(offer);
        return world.Tables;
    }

    public HeroSpawnData Hire(int offerId, int buildingId)
    {
        var offer = Array.Find(Catalog, offer => offer.Id == offerId) ?? throw new Refusal("Nobody knows this hero");
        if (FindHero(offer) != null) throw new Refusal("This hero already serves you");
        return Begin(offer, buildingId);
    }

    public HeroSpawnData Heal(int heroId, int buildingId)
    {
        // GroupId 0 means that the hero stands in no group, which is what counts as wounded here
        // and in Describe. An unknown id gets the same refusal.
        if (!world.State.Armies.Heroes.TryGetValue(heroId, out var hero) || hero.GroupId != 0) throw new Refusal("This hero isn't wounded");
        return Begin(Catalog.First(offer => offer.Id == hero.CatalogId), buildingId);
    }

    public HeroSpawnState Cancel(int jobId)
    {
        var job = Jobs.End(Jobs.Get(jobId), TaskStatusId.Stopped);
        // The price is worked out again instead of being read from the job. It matches what was
        // paid because a hired hero is added only in Finish, so FindHero still answers as it did
        // in Begin. With a base price of 1000 and a multiplier of 0.8, a hiring gives back 800 and
        // a healing 400.
        world.Treasury.Earn(GetPrice(Catalog.First(offer => offer.Id == job.CatalogId)) * (world.Tables.HeroEstimations?.CancelMultiplier ?? 0));
        return new HeroSpawnState { Task = job };
    }

    public HeroSpawnState Boost(int jobId)
    {
        var job = Jobs.Get(jobId);
        // Finish doesn't look for another hero itself, so this must come first, and before Pay, or
        // a refused boost would cost something.
        RequireRoom(job.Position);
        world.Treasury.Pay(world.Rules.GetHeroSpawnBoostPrice(job.Type));
        return Finish(job);
    }

    public void PlaySecond()
    {
        foreach (var job in Jobs.PlaySecond())
        {
            // Who finds another hero at the altar waits until he has left.
            if (world.Armies.FindHost(job.Position) is { } host && world.Armies.FindHero(host) != null)
            {
                // One second left makes the job due again at the next turn. Finish is skipped, so
                // no hero appears and nothing is pushed until the cell is clear.
                job.TimeLeft = 1;
                continue;
            }
            var done = Finish(job);
            world.Push("HeroesAddedOrUpdated", new JsonBody()
                .Add("heroes", ArmyFormats.Hero.List(), done.Heroes)
                .Add("groups", ArmyFormats.Group.List(), done.Groups)
                .Add("tasks", TaskFormats.HeroSpawn.List(), [job]));
        }
    }

    /// <summary>
    /// Only a hero in the player's service counts; the same catalog entry under another owner
    /// leaves the offer open. Null means hiring, anything else healing.
    /// </summary>
    private HeroInfoData? FindHero(HeroCatalogItem offer) =>
        world.State.Armies.Heroes.Values.FirstOrDefault(hero => hero.CatalogId == offer.Id && world.Armies.GetOwner(hero) == GameWorld.PlayerId);

    /// <summary>Great names come only to great altars, but whoever serves the player already, perhaps since a lesson, is healed at any.</summary>
    private int GetNeededLevel(HeroCatalogItem offer) => FindHero(offer) == null ? offer.MinAltarLevel : 1;

    /// <summary>
    /// Service alone halves the price, not the wound, so Describe shows the lower one for a hero in
    /// good health too: 200 becomes 100.
    /// </summary>
    private ResourceArray GetPrice(HeroCatalogItem offer) => offer.Price.BasePrice * (FindHero(offer) == null ? 1 : HealingPart);

    private int GetTime(HeroCatalogItem offer) => GameRules.MathRound(offer.CreateTime * (FindHero(offer) == null ? 1 : HealingPart));

    private HeroStoreItemData Describe(HeroCatalogItem offer)
    {
        var hero = FindHero(offer);
        // Enabled goes by the player's best altar, while Begin tests the one that was picked, so
        // an enabled offer can still be refused at a smaller altar.
        return new HeroStoreItemData
        {
            Id = offer.Id,
            HeroId = hero?.Id ?? 0,
            Enabled = world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Altar) >= GetNeededLevel(offer),
            Status = hero switch
            {
                null => HeroStoreItemStatusId.NotSpawned,
                { GroupId: 0 } => HeroStoreItemStatusId.Wounded,
                _ => HeroStoreItemStatusId.Alive,
            },
            Level = hero?.Level ?? new LevelInfo(offer.Level, 0, 1),
            Stats = hero?.Stats ?? offer.Stats,
            Type = offer.Type,
            Price = GetPrice(offer),
            CreateTime = GetTime(offer),
        };
    }

    /// <summary>
    /// All checks stand before Pay, so a refusal takes nothing and leaves no job behind.
    /// </summary>
    private HeroSpawnData Begin(HeroCatalogItem offer, int buildingId)
    {
        var altar = world.Buildings.GetFree(buildingId, TileBuildingId.Altar);
        var position = world.Buildings.GetPosition(buildingId);
        if (altar.Level < GetNeededLevel(offer)) throw new Refusal($"This needs an altar of level {offer.MinAltarLevel}");

        // The cell is checked now and again at the end, since another hero can walk there while
        // the job runs.
        RequireRoom(position);
        // A hero who comes back eats from the first army that he finds, however large the others have grown meanwhile.
        if (FindHero(offer) == null) world.Treasury.RequireProvisions(world.Rules.GetHeroLimit(offer.Type));
        world.Treasury.Pay(GetPrice(offer));
        var job = new HeroSpawnData { Id = world.NextId(), BuildingId = buildingId, Position = position, CatalogId = offer.Id, Type = offer.Type };
        return Jobs.Begin(job, GetTime(offer));
    }

    private void RequireRoom(TileId position)
    {
        if (world.Armies.FindHost(position) is { } host && world.Armies.FindHero(host) != null)
            throw new Refusal("Another hero stands at the altar");
    }

    private HeroSpawnState Finish(HeroSpawnData job)
    {
        Jobs.End(job);
        var offer = Catalog.First(offer => offer.Id == job.CatalogId);
        // An empty army is enough here: the call is made for the group it returns, which the hero
        // needs to join.
        var group = world.Armies.Reinforce(job.Position, default);
        // A healed hero is taken as he is, with his level and stats; only a hired one is created.
        // The group id set next is what ends his being wounded.
        var hero = FindHero(offer) ?? world.Armies.AddHero(offer);
        hero.GroupId = group.Id;
        world.Touch(hero);
        world.Fame.Earn(0, world.Tables.RatingEstimations?.CreateHeroRating ?? 0);
        return new HeroSpawnState { Task = job, Heroes = [hero], Groups = [group] };
    }
}
