namespace Brindlemor.GameCommon.Economy;

/// <summary>The kinds of resources; the member names travel to and from the servers.</summary>
public enum ResourceTypeId
{
    Quilcoins = 0,
    Quilnite = 1,
    Stone = 2,
    Wood = 3,
    Bread = 4,
    Board = 5,
    Meat = 6,
    Ale = 7,
    Fur = 8,
    Ore = 9,
    Iron = 10,
}
