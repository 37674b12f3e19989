using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Units;
using Brindlemor.LocalServer.World;

namespace Brindlemor.Tests.LocalServer;

/// <summary>What somebody likes best. All do the rest, too, when there is nothing better to do.</summary>
public enum Taste
{
    /// <summary>Peace, and whatever is cheapest.</summary>
    Peace,

    /// <summary>A greater palace, and what it allows.</summary>
    Splendor,

    /// <summary>A greater army.</summary>
    War,
}

/// <summary>Gives an order whenever there is one to give, as somebody does who sits before the screen.</summary>
internal sealed partial class EveningPlayer(PlayedWorld played, Taste taste)
{
    /// <summary>So long it takes to look, think and click.</summary>
    private const int Moment = 10;

    /// <summary>Who finds nothing to do for so long has begun to wait.</summary>
    private const int Patience = 60;

    private const int Bundle = 100;
    private const int BuildersBread = 100;

    private static readonly int[] Squads = [40, 20, 10, 5];

    private static readonly TileBuildingId[] Unbuildable = [TileBuildingId.None, TileBuildingId.Palace, TileBuildingId.NeutralCamp, TileBuildingId.Academy];

    private readonly GameWorld _world = played.World;

    private int PalaceLevel => _world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Palace);
    private TileBuildingInfoData[] Houses => [.. _world.Buildings.Of(GameWorld.PlayerId).Where(house => !_world.Buildings.GetTasks(house).Any())];

    /// <summary>Plays for a while.</summary>
    /// <returns>How many seconds of it were spent waiting, mostly for armies on their way.</returns>
    public int Play(int seconds)
    {
        var (waited, idle) = (0, 0);
        for (var second = 0; second < seconds; second += Moment)
        {
            Tidy();
            idle = GiveOrder() ? 0 : idle + Moment;
            if (idle > Patience) waited += Moment;
            played.Play(Moment);
        }
        return waited;
    }

    /// <summary>What takes no thought.</summary>
    private void Tidy()
    {
        // What there is plenty of stays where it is: the storehouses have other things to hold.
        var plenty = _world.Treasury.Storage.MaxValue / 4;
        foreach (var storage in _world.Production.GetStorages())
        {
            ResourceArray wanted = new([.. storage.Resources.Where(entry => !entry.IsStorable || _world.Treasury.Stock[entry.Type] < plenty)]);
            if (!wanted.IsEmpty) _world.Production.Collect([new BuildingResources(storage.Position, wanted)]);
        }
        // Of houses of a kind each makes something else.
        foreach (var kind in _world.Buildings.Of(GameWorld.PlayerId).Where(house => house.Level > 1).GroupBy(house => house.Type).ToArray())
        {
            var schemas = _world.Rules.GetBuildingEstimations(kind.Key, TileInfo.MaxLevel).Income?.Length ?? 0;
            foreach (var (place, house) in kind.Index().Where(pair => schemas > 1 && pair.Item.IncomeSchemaIndex != pair.Index % schemas))
                Try("", () => _world.Production.Choose(house.Id, place % schemas));
        }
        if (_world.Player.RealmInfo!.DailyBonusAvailable) _world.Account.CollectGift();
        foreach (var quest in _world.State.Quests.Quests ?? [])
        {
            if (!quest.Completed && quest.ProgressArg1 >= quest.Arg1) _world.Quests.Collect(quest.Id);
        }
        Try("", _world.Quests.CollectAll);
        foreach (var offer in _world.State.Offers.Where(offer => offer is { Status: OfferStatusId.Pending, RecipientUserId: GameWorld.PlayerId }).ToArray())
            _world.Diplomacy.Answer(offer.Id, accepts: true);
    }

    private bool GiveOrder()
    {
        Func<bool>[] all = taste switch
        {
            Taste.Peace => [Build, Train, Research, Arm, Lead, Hire, Trade, Hurry],
            Taste.War => [Lead, Arm, Build, Train, Research, Hire, Trade, Hurry],
            _ => [Build, Research, Arm, Lead, Train, Hire, Trade, Hurry],
        };
        return Array.Exists(all, order => order());
    }

    private bool Try(string what, Action order)
    {
        try
        {
            order();
        }
        catch (Refusal)
        {
            return false;
        }
        if (what.Length > 0) played.NoteOrder(what);
        return true;
    }

    private bool Build()
    {
        if (_world.Treasury.Builders is var builders && builders.Value >= builders.MaxValue) return false;

        List<(float Wish, string What, Action Order)> all = [];
        foreach (var house in Houses.Where(house => house.Level < (house.Type == TileBuildingId.Palace ? TileInfo.MaxLevel : PalaceLevel)))
        {
            var price = _world.Rules.GetBuildingUpgradePrice(house.Type, house.Level + 1, isBuildingExist: true);
            if (_world.Treasury.Stock.IsGreater(price))
                all.Add((Rate(house.Type, price), $"{house.Type} {house.Level + 1}", () => _world.Construction.Upgrade(house.Id)));
        }
        // The only mountain is for a mine.
        var free = Land.GroupBy(cell => cell.Type).OrderByDescending(land => land.Count()).SelectMany(land => land)
            .Where(cell => _world.Buildings.At(cell) == null).DistinctBy(cell => cell.Type).ToArray();
        foreach (var type in Enum.GetValues<TileBuildingId>().Except(Unbuildable))
        {
            var price = _world.Rules.GetBuildingUpgradePrice(type, 1, isBuildingExist: false);
            if (!_world.Treasury.Stock.IsGreater(price)) continue;
            foreach (var cell in free) all.Add((Rate(type, price), $"{type} 1", () => _world.Construction.Create(cell.Id, type)));
        }
        return all.OrderBy(order => order.Wish).Any(order => Try(order.What, order.Order));
    }

    /// <summary>Cheap things first, and those that are liked as if they were cheaper.</summary>
    private float Rate(TileBuildingId type, ResourceArray price) => price.Sum(entry => entry.Value) / (taste, type) switch
    {
        (Taste.Splendor, TileBuildingId.Palace) => 10f,
        (Taste.Splendor, TileBuildingId.Storage) => 4,
        (_, TileBuildingId.Market) => 3,
        (Taste.War, TileBuildingId.Barracks or TileBuildingId.Blacksmith or TileBuildingId.Altar) => 5,
        (_, TileBuildingId.Palace) => 3,
        _ => 1,
    };

    private bool Research() => _world.Tables.RealmUpgradeEstimations!.Upgrades!.Any(upgrade =>
        Houses.FirstOrDefault(house => house.Type == upgrade.Building) is { } house
        && Try($"research: {upgrade.Type}", () => _world.Research.Start(house.Id, upgrade.Type)));

    private bool Arm() => Houses.Where(house => house.Type == TileBuildingId.Blacksmith).Any(house =>
        _world.Armies.Of(GameWorld.PlayerId).SelectMany(group => group.Units.Types).Distinct().ToArray()
            .Any(type => Try($"arms: {type}", () => _world.Smithy.Start(house.Id, type))));

    private bool Hire() => Houses.Where(house => house.Type == TileBuildingId.Altar).Any(house => _world.Altar.GetOffers().Any(offer =>
        offer.Status == HeroStoreItemStatusId.Wounded
            ? Try($"healed: {offer.Type}", () => _world.Altar.Heal(offer.HeroId, house.Id))
            : Try($"hired: {offer.Type}", () => _world.Altar.Hire(offer.Id, house.Id))));

    private bool Train()
    {
        var provisions = _world.Treasury.Provisions;
        if (_world.Treasury.Stock[ResourceTypeId.Bread] < BuildersBread || provisions.MaxValue - provisions.Value < Squads[^1]) return false;
        UnitTypeId[] types = [UnitTypeId.Cavalry, UnitTypeId.Wizard, UnitTypeId.Archer, UnitTypeId.Warrior];
        return Houses.Where(house => house.Type == TileBuildingId.Barracks).Any(house => types.Any(type => Squads.Any(count =>
            Try($"trains {count} {type}", () => _world.Training.Start(house.Id, type, count)))));
    }

    /// <summary>Crystals are for a third builder, and for works that take long.</summary>
    private bool Hurry() => Try("hires a builder", () => _world.Workers.Hire(1))
        || _world.State.Tasks.Buildings.Values.Where(work => _world.Land[work.Position].UserId == GameWorld.PlayerId && work.TimeLeft > Patience)
            .OrderByDescending(work => work.TimeLeft).ToArray().Any(work => Try($"hurries: {work.Type}", () => _world.Construction.Boost(work.Id)));

    /// <summary>Buys what the next house lacks, for what there is most of.</summary>
    private bool Trade()
    {
        if (_world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Market) == 0) return false;
        var stock = _world.Treasury.Stock;
        var next = Houses.Where(house => house.Level < TileInfo.MaxLevel && (house.Type == TileBuildingId.Palace || house.Level < PalaceLevel))
            .Select(house => (house.Type, Price: _world.Rules.GetBuildingUpgradePrice(house.Type, house.Level + 1, isBuildingExist: true)))
            .Where(house => house.Price.SumOfStorageResources <= _world.Treasury.Storage.MaxValue * 3 / 4)
            .OrderBy(house => Rate(house.Type, house.Price)).FirstOrDefault().Price;
        foreach (var lack in next.Where(entry => stock[entry.Type] < entry.Value).ToArray())
        {
            foreach (var given in stock.Where(entry => entry.Type != ResourceTypeId.Quilnite && entry.Value - next[entry.Type] >= Bundle)
                .OrderByDescending(entry => entry.Value - next[entry.Type]).Select(entry => entry.Type).ToArray())
            {
                // Where nothing more finds room, coins do.
                if (new[] { lack.Type, ResourceTypeId.Quilcoins }.Any(wanted =>
                    Try($"sells {given} for {wanted}", () => _world.Market.Trade(given, Math.Min(stock[given] - next[given], 10 * Bundle), wanted))))
                {
                    return true;
                }
            }
        }
        return false;
    }
}
