/*
 * Collects resources from buildings, loads tiles and puts signs on the map. Collect takes the
 * resources out of the local statistics before the server has answered and returns them on
 * failure. Every overload of GetTiles ends in Load, which syncs the answer into the map.
 */
namespace Brindlemor.Game.GameLogic.Commands;

// What waits in buildings, and what lies beyond the cells that are known.
internal sealed partial class TileCommands
{
    public void CollectResources(TileInfo tile)
    {
        ArgumentNullException.ThrowIfNull(tile);
        // What counts is what fits, not what is there: with full storages this throws even if the
        // building holds something.
        RequireResources(GetCollectable(tile.Position));
        Collect([tile.Position], once: tile);
    }

    public void CollectResources(TileInfo tile, ResourceArray resources)
    {
        ArgumentNullException.ThrowIfNull(tile);
        RequireResources(resources);
        // Amounts chosen by the caller are only sent. Unlike Collect, this leaves the local
        // statistics alone, so there is nothing to undo.
        Ask(() => Server.CollectResourcesEx([new BuildingResources(tile.Position, resources)]), once: (tile, resources));
    }

    /// <summary>
    /// Leaves out storages and places whose tile is unknown or has no building. The query is lazy
    /// and runs only when Collect walks through it.
    /// </summary>
    public void CollectAllResources() => Collect(
        Model.RealmStats.GetAllStoragesPositions()
            .Where(position => Model.Map.GetValue(position) is { BuildingType: not (TileBuildingId.None or TileBuildingId.Storage) }),
        once: nameof(CollectAllResources));

    public void GetTiles(TileIdRect[] rects)
    {
        ArgumentNullException.ThrowIfNull(rects);
        Load(rects);
    }

    public void GetTiles(TileIdRect rect) => GetTiles([rect]);

    public IAsyncWaitHandle GetTiles(TileId[] tiles)
    {
        ArgumentNullException.ThrowIfNull(tiles);
        return Load([new TileIdRect(tiles)]);
    }

    public void CreateMapSign(TileInfo tile, string message, UserGroupId target)
    {
        ArgumentNullException.ThrowIfNull(tile);
        // Only neutral tiles and neutral camps can carry a sign, and one that belongs to somebody
        // else is not replaced. In both cases the call ends without an error.
        if (!tile.IsNeutral && !tile.IsNeutralCamp) return;
        if (tile.MapSign is { } sign && sign.OwnerUserId != Model.Player.Id) return;

        Ask(
            () => Server.CreateMapSign(tile.Position, target, message),
            (answer, timestamp) => Model.Map.MapSigns.AddOrUpdate(answer, timestamp),
            once: (tile, message, target));
    }

    private static void RequireResources(ResourceArray resources)
    {
        if (resources.IsEmpty) throw new InvalidOperationException("Nothing to collect!");
    }

    private IAsyncWaitHandle Load(TileIdRect[] rects) =>
        Ask(() => Server.GetTilesRect(rects), (answer, timestamp) => Model.Map.Sync(answer, TileIdRect.Empty, timestamp), refusal: Silence);

    /// <summary>As much as the storages have room for.</summary>
    private ResourceArray GetCollectable(TileId position) => Model.RealmStats.GetFitting(Model.RealmStats.GetStorage(position));

    private void Collect(IEnumerable<TileId> positions, object once)
    {
        var statistics = Model.RealmStats;
        // Read before Take changes the statistics. The undoing below therefore relies on
        // CollectResources leaving the revision as it is.
        var revision = statistics.Revision;

        Order(
            begin: () => positions.Select(Take).ToArray(),
            send: Server.CollectResourcesEx,
            end: (collected, success) =>
            {
                // Returns what was taken only to statistics of the same revision. Newer ones no
                // longer lack these amounts for certain, and they could be counted twice.
                if (!success && statistics.Revision == revision) Array.ForEach(collected, statistics.ReturnResources);
                return success;
            },
            once: once);

        BuildingResources Take(TileId position)
        {
            // Has to come before CollectResources, which changes the statistics that the amount is
            // worked out from. The places are taken one after another, so each amount is worked
            // out after the earlier ones were collected.
            var collectable = GetCollectable(position);
            statistics.CollectResources(position);
            return new BuildingResources(position, collectable);
        }
    }
}
