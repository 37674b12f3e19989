namespace Brindlemor.GameCommon.Rules;

/// <summary>
/// The one source of game numbers: the rule tables of a world and everything derived from them. The client only shows these numbers
/// and checks orders with them; the server decides. A table, level or row that is not there answers with nothing, 0 or false.
/// </summary>
/// <param name="game">The model whose player and world some rules ask about; none where only tables are needed.</param>
public sealed partial class GameRules(GameInfo? game = null)
{
    internal static readonly UpgradeCosts NoCosts = new UpgradeCostsDummy();

    private GameRulesData _data = new();

    /// <summary>Costs that stand in no table.</summary>
    public sealed class UpgradeCostsDummy : UpgradeCosts;

    /// <summary>Adds a half and cuts, as the server does.</summary>
    public static int MathRound(double value) => (int)(value + 0.5);

    public static int CalculateSqrEstim(SqrEstimations? estimations, int x) =>
        estimations == null ? 0 : estimations.C + (x * (estimations.B + (x * estimations.A)));

    public void Sync(GameRulesData data)
    {
        _data = data;
        InitializeBuildingLevelsStats();
    }

    /// <summary>The most cells that a realm may have at a palace level.</summary>
    public int GetRealmSizeLimit(int palaceLevel) => CalculateSqrEstim(_data.UserEstimations?.RealmSizeEstimations, palaceLevel);

    public int GetRatingForBuildingUpgraded(TileBuildingId buildingId, int level) =>
        CalculateSqrEstim(_data.RatingEstimations?.BuildingUpgradeRating.At((int)buildingId), level);
}
