namespace Brindlemor.Game.GameLogic;

/// <summary>Told of what players do, for statistics.</summary>
public interface IGameEvents
{
    void StartGame(int mainUserId, int testGroupId);
    void LoginWorld(string? worldName);
    void ExitWorld(string worldName);
    void RealmInit();
    void RealmResetClicked();
    void CaptureTileClicked(TileTypeId type);
    void BuildingCreatedClicked(TileBuildingId building);
    void RoadCreatedClicked();
    void CreateBattleClicked();
    void StopBattleClicked();
    void UnitUpgradeClicked(UnitTypeId unit);
    void RealmUpgradeClicked(RealmUpgradeId upgradeId);
    void BuildingDestroyClicked(TileBuildingId building);
    void RoadDestroyClicked();

    /// <summary>An offer was taken for coins; this is what it gave.</summary>
    void MarketOfferBuyComplete(ResourceTypeId currency, int value);

    /// <summary>An offer was taken for goods; this is what it cost.</summary>
    void MarketOfferSaleComplete(ResourceTypeId currency, int value);

    /// <inheritdoc cref="MarketOfferBuyComplete"/>
    void MarketTradeBuyComplete(ResourceTypeId currency, int value);

    /// <inheritdoc cref="MarketOfferSaleComplete"/>
    void MarketTradeSaleComplete(ResourceTypeId currency, int value);
}
