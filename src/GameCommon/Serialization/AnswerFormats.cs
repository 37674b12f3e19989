/*
 * Composes the answer records out of formats that MapFormats, TaskFormats, ArmyFormats and
 * UserFormats own, so a member changed in one of those changes in each answer that uses it.
 */
namespace Brindlemor.GameCommon.Serialization;

/// <summary>The answers to orders that concern buildings, armies and heroes.</summary>
public static class AnswerFormats
{
    public static readonly RecordFormat<TileBuildingState> Building = new()
    {
        { "building", MapFormats.Building },
        { "task", TaskFormats.Construction },
    };

    public static readonly RecordFormat<UnitHeroState> Army = new()
    {
        { "heroes", ArmyFormats.Hero.List() },
        { "groups", ArmyFormats.Group.List() },
    };

    /// <summary>
    /// One UnitSpawn format serves twice, as a list under "tasks" and as a single record under
    /// "nextTask", so both carry the same members.
    /// </summary>
    public static readonly RecordFormat<UnitSpawnState> Training = new()
    {
        { "tasks", TaskFormats.UnitSpawn.List() },
        { "nextTask", TaskFormats.UnitSpawn },
        { "groups", ArmyFormats.Group.List() },
    };

    public static readonly RecordFormat<HeroSpawnState> Hiring = new()
    {
        { "task", TaskFormats.HeroSpawn },
        { "heroes", ArmyFormats.Hero.List() },
        { "groups", ArmyFormats.Group.List() },
    };

    public static readonly RecordFormat<RealmStateInfo> Founding = new()
    {
        { "user", UserFormats.User },
        { "tiles", MapFormats.Tile.List() },
        { "buildings", MapFormats.Building.List() },
    };
}
