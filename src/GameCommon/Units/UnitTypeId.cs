/*
 * Names the kinds of soldier; the values index UserRealmInfo.UnitLevels, so their order matters.
 */
namespace Brindlemor.GameCommon.Units;

public enum UnitTypeId
{
    Undefined,
    Warrior,
    Archer,
    Wizard,
    Spy,
    Cavalry,
    Bandit,
}
