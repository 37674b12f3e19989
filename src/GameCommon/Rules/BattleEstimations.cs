/*
 * Holds the coefficients of battle rewards as plain settable values: the numbers start at 0 and
 * the probabilities at null until something assigns them.
 */
namespace Brindlemor.GameCommon.Rules;

/// <summary>The coefficients of battle rewards.</summary>
public sealed class BattleEstimations
{
    public float XpA { get; set; }
    public float XpC { get; set; }
    public float QuilcoinsA { get; set; }
    public float QuilcoinsC { get; set; }
    public float ResourceN { get; set; }
    public float DestroyResourceN { get; set; }
    public float DestroyAllResourceN { get; set; }
    public float[]? QuilniteProbability { get; set; }
}
