using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.World;

namespace Brindlemor.LocalServer.Main;

/// <summary>What was won in one world and goes along into every other. Nothing of it is ever used up.</summary>
internal sealed class Bank
{
    /// <summary>Everybody may take this one along.</summary>
    private const HeroTypeId FirstHero = HeroTypeId.Barbarian;

    private readonly Player _player;

    public Bank(Player player)
    {
        _player = player;
        Unlock(FirstHero);
    }

    public UserBankInfo All => _player.Bank;

    public void Add(ResourceArray resources) => All.Resources += resources;

    /// <summary>Gives a new realm what was won elsewhere.</summary>
    public void Provide(GameWorld world) => world.State.Stock += All.Resources;

    public void Unlock(HeroTypeId type)
    {
        if (type == HeroTypeId.Undefined || All.Heroes?.Any(hero => hero.Type == type) == true) return;

        var offer = RuleTables.Read("Heroes", ArmyRuleFormats.Heroes).CatalogEstimations!.First(offer => offer.Type == type);
        var hero = new HeroInfoData
        {
            Id = offer.Id,
            Version = 1,
            CatalogId = offer.Id,
            Type = type,
            Stats = offer.Stats,
            Level = new LevelInfo(offer.Level, 0, 1),
        };
        All.Heroes = [.. All.Heroes ?? [], hero];
    }

    /// <summary>The first hero with one of these ids.</summary>
    public HeroTypeId Find(int[] ids) => All.Heroes?.FirstOrDefault(hero => ids.Contains(hero.Id))?.Type ?? HeroTypeId.Undefined;
}
