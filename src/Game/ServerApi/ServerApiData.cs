namespace Brindlemor.Game.ServerApi;

/// <summary>What requests result in when their answer is no record of its own.</summary>
public static class ServerApiData
{
    /// <summary>The answer tells success or failure alone.</summary>
    public sealed class NoData;

    public sealed class DataArray<T>
    {
        /// <summary>None when the server sent no list, which is not the same as an empty one.</summary>
        public T[]? Objects { get; init; }
    }
}
