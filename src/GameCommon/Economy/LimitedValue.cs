namespace Brindlemor.GameCommon.Economy;

/// <summary>An amount in use and its maximum.</summary>
public record struct LimitedValue(int Value, int MaxValue);
