/*
 * Reads and writes cells, rectangles, resources and units as JSON objects. Cells and rectangles
 * match their two member names by hand and skip others. Resources and units let a TableKind fill a
 * table of numbers on the stack, one place for each name of the enumeration, and build their array
 * type from it. Members may come in any order, and those that are missing count as zero.
 */
using System.Text.Json;

namespace Brindlemor.GameCommon.Serialization;

internal sealed class CellKind() : JsonKind<TileId>(default)
{
    public override void Write(Utf8JsonWriter json, TileId value)
    {
        json.WriteStartObject();
        json.WriteNumber("x"u8, value.X);
        json.WriteNumber("y"u8, value.Y);
        json.WriteEndObject();
    }

    protected override TileId ReadValue(ref Utf8JsonReader json)
    {
        // A coordinate that does not come stays 0, so {"y":5} is read as the cell (0, 5).
        short x = 0;
        short y = 0;
        if (!json.EntersObject()) return default;

        while (json.NextMember())
        {
            // The name is kept before Read moves on to the value; the branches below need both.
            var name = json.Scalar();
            json.Read();
            if (name.SequenceEqual("x"u8)) x = JsonKinds.Short.Read(ref json);
            else if (name.SequenceEqual("y"u8)) y = JsonKinds.Short.Read(ref json);
            else json.Skip();
        }

        return new TileId(x, y);
    }
}

internal sealed class CellRectKind() : JsonKind<TileIdRect>(default)
{
    /// <summary>More than any world has; keeps a walk over a broken rectangle short.</summary>
    private const int MaxSide = 2048;

    public override void Write(Utf8JsonWriter json, TileIdRect value)
    {
        json.WriteStartObject();
        json.WritePropertyName("leftTopCorner"u8);
        JsonKinds.Cell.Write(json, value.Min);
        json.WritePropertyName("rightBottomCorner"u8);
        JsonKinds.Cell.Write(json, value.Max);
        json.WriteEndObject();
    }

    protected override TileIdRect ReadValue(ref Utf8JsonReader json)
    {
        var rect = new TileIdRect(default, default);
        if (!json.EntersObject()) return rect;

        while (json.NextMember())
        {
            var name = json.Scalar();
            json.Read();
            if (name.SequenceEqual("leftTopCorner"u8)) rect.Min = JsonKinds.Cell.Read(ref json);
            else if (name.SequenceEqual("rightBottomCorner"u8)) rect.Max = JsonKinds.Cell.Read(ref json);
            else json.Skip();
        }

        rect.Normalize();
        // The limit is measured from Min, so it comes after Normalize. With Min.X at 10 and Max.X
        // at 5000, Max.X becomes 10 + 2048 - 1 = 2057.
        rect.Max = new TileId(Math.Min(rect.Max.X, rect.Min.X + MaxSide - 1), Math.Min(rect.Max.Y, rect.Min.Y + MaxSide - 1));
        return rect;
    }

    /// <summary>
    /// Makes WriteMember leave an empty rectangle out of a record; a direct call of Write still
    /// writes both corners.
    /// </summary>
    protected override bool IsAbsent(TileIdRect value) => value.IsEmpty;
}

internal sealed class ResourcesKind() : JsonKind<ResourceArray>(default)
{
    /// <summary>
    /// JsonKinds creates this kind while it initializes, so Int has to be declared there before
    /// Resources, or null would be captured here.
    /// </summary>
    private readonly TableKind<ResourceTypeId, int> _amounts = new(JsonKinds.Int);

    public override void Write(Utf8JsonWriter json, ResourceArray value)
    {
        json.WriteStartObject();
        foreach (var entry in value)
        {
            // Amounts of zero or less are left out, and a missing name is read back as 0.
            if (entry.Value > 0) json.WriteNumber(entry.Type.ToString(), entry.Value);
        }

        json.WriteEndObject();
    }

    protected override ResourceArray ReadValue(ref Utf8JsonReader json)
    {
        Span<int> amounts = stackalloc int[EnumNames<ResourceTypeId>.Count];
        _amounts.Fill(ref json, amounts);

        Span<ResourceValue> entries = stackalloc ResourceValue[amounts.Length];
        // The index is a position among the sorted enumeration values, so the cast is right only
        // while those values run from 0 without gaps or duplicates.
        for (var i = 0; i < amounts.Length; i++) entries[i] = new ResourceValue((ResourceTypeId)i, amounts[i]);

        return new ResourceArray(entries);
    }
}

internal sealed class UnitsKind() : JsonKind<UnitArray>(default)
{
    /// <summary>
    /// Needs JsonKinds.Int to be set already, as in ResourcesKind.
    /// </summary>
    private readonly TableKind<UnitTypeId, int> _counts = new(JsonKinds.Int);

    public override void Write(Utf8JsonWriter json, UnitArray value)
    {
        json.WriteStartObject();
        // Each pair that the array yields is written, whatever its count.
        foreach (var pair in value) json.WriteNumber(pair.Type.ToString(), pair.Count);

        json.WriteEndObject();
    }

    protected override UnitArray ReadValue(ref Utf8JsonReader json)
    {
        Span<int> counts = stackalloc int[EnumNames<UnitTypeId>.Count];
        _counts.Fill(ref json, counts);

        Span<UnitTypeCountPair> pairs = stackalloc UnitTypeCountPair[counts.Length];
        // The cast relies on unit types being numbered from 0 without gaps, as for resources.
        for (var i = 0; i < counts.Length; i++) pairs[i] = new UnitTypeCountPair((UnitTypeId)i, counts[i]);

        return new UnitArray(pairs);
    }
}
