namespace Brindlemor.Game.ServerApi;

/// <summary>
/// Hears what the servers tell without being asked, on the main thread and in the order of its coming. Every record and array may be
/// missing. The timestamp is the server's.
/// </summary>
public interface IServerEventHandler
{
    /// <param name="reason">The id of a text for the player.</param>
    void Disconnect(string reason, long timestamp);

    void WorldUpdated(WorldInfo? data, long timestamp);
    void WorldFinished(WorldFinishInfo? data, long timestamp);

    void RealmStatisticsUpdated(RealmStatisticsData? data, long timestamp);

    void UsersAddedOrUpdated(UserInfoData[]? users, long timestamp);
    void UsersRemoved(int[]? users, long timestamp);
    void UsersRealmUpdated(UserRealmInfo[]? users, long timestamp);

    void ChatMessageReceived(int senderUserId, int recipientUserId, long createTime, string text, long timestamp);
    void ChatOnlineStatusUpdated(UserOnlineStatusInfo[]? users, long timestamp);
    void MessagesAddedOrUpdated(MessageInfoData[]? messages, long timestamp);
    void BattleResultsAddedOrUpdated(BattleResultInfoData[]? battles, long timestamp);
    void DiplomacyOffersAddedOrUpdated(DiplomacyOfferData[]? diplomacyOffers, long timestamp);

    void UnitsAddedOrUpdated(UnitGroupData[]? groups, UnitSpawnData[]? tasks, long timestamp);
    void HeroesAddedOrUpdated(HeroInfoData[]? heroes, UnitGroupData[]? groups, HeroSpawnData[]? tasks, long timestamp);

    void TilesUpdated(TileInfoData[]? tiles, long timestamp);
    void TileBuildingsAddedOrUpdated(TileBuildingConstructionData[]? tasks, TileBuildingInfoData[]? buildings, long timestamp);
    void TileBuildingsRemoved(int[]? buildings, long timestamp);
    void MapSignsAddedOrUpdated(MapSignData[]? mapSigns, long timestamp);
    void BonusChestsAddedOrUpdated(BonusChestData[]? bonusChests, long timestamp);
    void BonusChestsCollected(BonusChestData[]? bonusChests, long timestamp);
    void DailyQuestsAddedOrUpdated(DailyQuestsInfo? quests, long timestamp);
    void TileRoadsAddedOrUpdated(TileRoadsConstructionData[]? roads, TileInfoData[]? tiles, long timestamp);

    void RoutesAddedOrUpdated(UnitRouteData[]? tasks, UnitGroupData[]? groups, long timestamp);
    void NpcRoutesAddedOrUpdated(UnitNpcRouteData[]? tasks, UnitGroupData[]? groups, long timestamp);
    void MergesAddedOrUpdated(UnitMergeData[]? tasks, UnitGroupData[]? groups, HeroInfoData[]? heroes, long timestamp);
    void UnmergesAddedOrUpdated(UnitUnmergeData[]? tasks, UnitGroupData[]? groups, HeroInfoData[]? heroes, long timestamp);
    void CapturesAddedOrUpdated(UnitCaptureData[]? tasks, UnitGroupData[]? groups, TileInfoData[]? tiles, long timestamp);

    void BattlesAddedOrUpdated(
        UnitBattleData[]? tasks, UnitGroupData[]? groups, HeroInfoData[]? heroes, TileInfoData[]? tiles, TileBuildingInfoData[]? buildings, long timestamp);

    /// <summary>The socket for events was opened.</summary>
    void Connected();

    /// <param name="disconnectCalled">The connection was closed on purpose; otherwise it broke.</param>
    void Disconnected(bool disconnectCalled);
}
