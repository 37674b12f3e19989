/*
 * Reads and writes a DataArray as the bare JSON list inside it, so no wrapper and a wrapper
 * without a list are written alike.
 */
using System.Text.Json;

namespace Brindlemor.Game.ServerApi.Requests;

/// <summary>A list as the result of a request.</summary>
internal sealed class DataArrayKind<T>(JsonKind<T[]?> list) : JsonKind<ServerApiData.DataArray<T>?>(null)
{
    public override void Write(Utf8JsonWriter json, ServerApiData.DataArray<T>? value) => list.Write(json, value?.Objects);

    protected override ServerApiData.DataArray<T> ReadValue(ref Utf8JsonReader json) => new() { Objects = list.Read(ref json) };
}
