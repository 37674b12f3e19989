using System.Text.Json;

namespace Brindlemor.GameCommon.Rules;

/// <summary>What there are several kinds of. Tables go through these lists, so that a new kind needs no line of its own in them.</summary>
public static class Kinds
{
    public static readonly IReadOnlyList<UnitTypeId> Soldiers = From(UnitTypeId.Warrior);

    /// <summary>The soldiers who have tents of their own; the others sleep in these, too.</summary>
    public static readonly IReadOnlyList<UnitTypeId> Tents = [.. Soldiers.Where(unit => UnitKind.Of(unit).Tent == unit)];

    public static readonly IReadOnlyList<HeroTypeId> Heroes = From(HeroTypeId.Barbarian);

    /// <summary>What stands in a realm. Nobody can build an academy yet.</summary>
    public static readonly IReadOnlyList<TileBuildingId> Buildings = [.. From(TileBuildingId.Palace).Except([TileBuildingId.Academy])];

    /// <summary>What people can live on.</summary>
    public static readonly IReadOnlyList<TileTypeId> Lands = [.. From(TileTypeId.FarmingLand).Except([TileTypeId.Ridge])];

    public static readonly IReadOnlyList<ResourceTypeId> Resources = From(ResourceTypeId.Quilcoins);

    /// <summary>The members of an enumeration, from this one on.</summary>
    public static T[] From<T>(T first)
        where T : struct, Enum => [.. Enum.GetValues<T>().SkipWhile(kind => !kind.Equals(first))];

    /// <summary>Makes something for each kind out of its name: "farmingLand".</summary>
    public static Dictionary<T, TValue> Each<T, TValue>(IEnumerable<T> kinds, Func<string, TValue> make)
        where T : struct, Enum => kinds.ToDictionary(kind => kind, kind => make(NameOf(kind)));

    /// <summary>A kind as catalogues write it.</summary>
    public static string NameOf<T>(T kind)
        where T : struct, Enum => JsonNamingPolicy.CamelCase.ConvertName(kind.ToString());
}
