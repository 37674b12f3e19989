/*
 * Deletes battle reports on the server and merges its list of them into the model; a report leaves
 * the model only after the server has agreed.
 */
using static Brindlemor.Game.ServerApi.ServerApiData;

namespace Brindlemor.Game.GameLogic.Commands;

internal sealed class BattleResultCommands() : SyncedCommandFamily<DataArray<BattleResultInfoData>>(540, 30), IGameCommands_BattleResult
{
    private IBattleResultInfoCollection Results => Model.NotificationManager.BattleResults;

    public void DeleteBattleResult(IBattleResultInfo offer)
    {
        ArgumentNullException.ThrowIfNull(offer);
        DeleteBattleResults([offer.Id]);
    }

    public void DeleteBattleResults(int[] ids)
    {
        ArgumentNullException.ThrowIfNull(ids);
        // The joined ids are the key: [3, 7] gives "3 7", so the same call made again before the
        // answer sends nothing, while [7, 3] counts as another order.
        if (ids.Length > 0) Ask(() => Server.RemoveBattleResults(ids), (_, timestamp) => Results.Discard(ids, timestamp), once: string.Join(' ', ids));
    }

    protected override IServerRequest<DataArray<BattleResultInfoData>> AskForNews() => Server.GetBattleResults();

    protected override void Merge(DataArray<BattleResultInfoData> answer, long timestamp)
    {
        if (answer.Objects is { } results) Results.Sync(results, timestamp);
    }
}
