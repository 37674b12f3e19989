using Brindlemor.Engine.Drawing;

namespace Brindlemor.Game.GameUnits;

/// <summary>Whom a figure shows: a hero, or soldiers of one kind at their level.</summary>
internal readonly record struct UnitFigureLook(HeroTypeId Hero, UnitTypeId Unit, int Level, Color Color)
{
    private bool IsHero => Hero != HeroTypeId.Undefined;

    /// <summary>The army's hero, or else its best soldiers, in the colour of friend or foe.</summary>
    public static UnitFigureLook Of(UnitGroup group, GameInfo gameInfo, IGameResources gameResources)
    {
        var color = gameResources.GetUserColor(gameInfo.Users.GetRelation(group.UserId));
        if (group.Hero is { } hero) return new UnitFigureLook(hero.Type, UnitTypeId.Undefined, 1, color);
        var realm = gameInfo.Users.Find(group.UserId)?.Realm;
        var unit = GameRules.GetTheCoolestUnitInGroup(realm, group);
        return new UnitFigureLook(HeroTypeId.Undefined, unit, realm?.GetUnitTypeLevel(unit) ?? (group.IsBandits ? group.Level : 1), color);
    }

    public int GetTypeId(IGameResources resources) => IsHero
        ? resources.GetUnitTypeId(Hero, mapView: true)
        : resources.GetUnitTypeId(Unit, Level, mapView: true);

    public int GetSelectionMarkTypeId(IGameResources resources) => IsHero
        ? resources.GetUnitSelectionMarkTypeId(Hero)
        : resources.GetUnitSelectionMarkTypeId(Unit);

    public int GetBattleDustTypeId(IGameResources resources) => IsHero ? resources.GetBattleDustTypeId(Hero) : resources.GetBattleDustTypeId(Unit);
}
