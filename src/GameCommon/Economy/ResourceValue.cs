namespace Brindlemor.GameCommon.Economy;

/// <summary>An amount of one kind of resource.</summary>
public readonly record struct ResourceValue(ResourceTypeId Type, int Value)
{
    /// <summary>Storable resources fill the realm's storage; coins and Quilnite do not.</summary>
    public bool IsStorable => Type is not (ResourceTypeId.Quilcoins or ResourceTypeId.Quilnite);
}
