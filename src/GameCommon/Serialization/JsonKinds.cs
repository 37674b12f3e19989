using System.Globalization;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>The kinds of single values. Unless another default is given, a missing one is 0, false, empty or the zero cell.</summary>
public static class JsonKinds
{
    private const NumberStyles Decimal = NumberStyles.Integer | NumberStyles.AllowDecimalPoint | NumberStyles.AllowThousands;

    public static readonly JsonKind<int> Int = IntOr(0);

    public static readonly JsonKind<long> Long = new NumberKind<long>(NumberStyles.Integer);

    public static readonly JsonKind<short> Short = new NumberKind<short>(NumberStyles.Integer);

    public static readonly JsonKind<uint> Unsigned = new NumberKind<uint>(NumberStyles.Integer);

    public static readonly JsonKind<float> Float = new NumberKind<float>(Decimal);

    public static readonly JsonKind<bool> Flag = FlagOr(false);

    /// <summary>A text of an answer or event.</summary>
    public static readonly JsonKind<string> Text = new TextKind(escapedTwice: true);

    /// <summary>A text of a request or of an envelope.</summary>
    public static readonly JsonKind<string> PlainText = new TextKind(escapedTwice: false);

    public static readonly JsonKind<TileId> Cell = new CellKind();

    public static readonly JsonKind<TileIdRect> CellRect = new CellRectKind();

    public static readonly JsonKind<ResourceArray> Resources = new ResourcesKind();

    public static readonly JsonKind<UnitArray> Units = new UnitsKind();

    public static JsonKind<int> IntOr(int missing) => new NumberKind<int>(NumberStyles.Integer, missing);

    public static JsonKind<bool> FlagOr(bool missing) => new FlagKind(missing);

    /// <summary>The name of a member of an enumeration.</summary>
    public static JsonKind<T> NameOr<T>(T missing)
        where T : struct, Enum => new NameKind<T>(missing);
}
