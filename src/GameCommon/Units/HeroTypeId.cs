/*
 * Names the hero types by which HeroKind finds weapon and health.
 */
namespace Brindlemor.GameCommon.Units;

public enum HeroTypeId
{
    Undefined,
    Barbarian,
    General,
    Assassin,
    Defender,
    Hunter,
    Engineer,
    Alchemist,
}
