namespace Brindlemor.GameCommon.Units;

/// <summary>The armies and heroes of a payload, by their ids.</summary>
public class UnitManagerData
{
    public Dictionary<int, HeroInfoData> Heroes { get; } = new(32);
    public Dictionary<int, UnitGroupData> Groups { get; } = new(32);

    public void AddGroup(UnitGroupData data)
    {
        if (data.Id != 0) Groups.Add(data.Id, data);
    }

    public void AddHero(HeroInfoData data)
    {
        if (data.Id != 0) Heroes.Add(data.Id, data);
    }
}

/// <summary>The answer to an order that concerns heroes.</summary>
public class UnitHeroState
{
    public HeroInfoData[]? Heroes { get; set; }
    public UnitGroupData[]? Groups { get; set; }
}

/// <summary>The answer to an order that concerns training.</summary>
public class UnitSpawnState
{
    public UnitSpawnData[]? Tasks { get; set; }
    public UnitSpawnData? NextTask { get; set; }
    public UnitGroupData[]? Groups { get; set; }
}

/// <summary>The answer to the hiring of a hero.</summary>
public class HeroSpawnState
{
    public HeroSpawnData? Task { get; set; }
    public HeroInfoData[]? Heroes { get; set; }
    public UnitGroupData[]? Groups { get; set; }
}
