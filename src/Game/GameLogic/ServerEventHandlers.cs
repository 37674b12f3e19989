using Brindlemor.Game.GameLogic.Commands;

namespace Brindlemor.Game.GameLogic;

/// <summary>Merges into the model what the server tells without being asked, and passes on what screens have to show.</summary>
internal sealed class ServerEventHandlers : TavroScenelet, IServerEventHandler, IServerEvents
{
    private IServerApi _server = null!;
    private GameInfo _model = null!;
    private int _lastSystemMessageId;
    private EventHandler<DisconnectFromServerEventArgs>? _disconnectReceived;
    private string? _unheardReason;
    private EventHandler<WorldFinishedEventArgs>? _worldFinishedReceived;
    private RewardInfo? _unheardRewards;

    /// <summary>The end of the world is told once, maybe while it still loads: then the first who listens hears of it.</summary>
    public event EventHandler<WorldFinishedEventArgs>? WorldFinishedReceived
    {
        add
        {
            _worldFinishedReceived += value;
            if (_unheardRewards is { } rewards) TellOfFinish(rewards);
        }
        remove => _worldFinishedReceived -= value;
    }

    /// <summary>The end of a session is told once, maybe while its world still loads: then the first who listens hears of it.</summary>
    public event EventHandler<DisconnectFromServerEventArgs>? DisconnectReceived
    {
        add
        {
            _disconnectReceived += value;
            if (_unheardReason is { } reason) Disconnect(reason, 0);
        }
        remove => _disconnectReceived -= value;
    }

    public event EventHandler<BonusChestCollectedEventArgs>? BonusChestCollected;

    /// <summary>For the session itself, which is no screen: the world is over, whoever has heard of it.</summary>
    public event Action? WorldEnded;

    /// <summary>Whether the server has told that the world is over.</summary>
    public bool IsEndKnown { get; private set; }

    /// <summary>The connection for events is open. What happened before has to be asked for.</summary>
    public event Action? BeganToHear;

    public void Initialize(GameInfo gameInfo)
    {
        _model = gameInfo;
        _server = RequireDependency<IServerApi>();
        _server.EventHandler = this;
    }

    public void Disconnect(string reason, long timestamp)
    {
        _unheardReason = _disconnectReceived == null ? _unheardReason ?? reason : null;
        Stage.Log.Raise(_disconnectReceived, this, new(reason), nameof(DisconnectReceived));
    }

    public void WorldUpdated(WorldInfo? data, long timestamp) => _model.SyncWorldInfo(data, timestamp);

    public void WorldFinished(WorldFinishInfo? data, long timestamp)
    {
        if (data?.Player is { } player) _model.Users.AddOrUpdate(player, timestamp);
        if (data?.Rewards is { } rewards && !IsEndKnown) TellOfFinish(rewards);
    }

    public void RealmStatisticsUpdated(RealmStatisticsData? data, long timestamp)
    {
        if (data != null && !_model.World.IsFinished) _model.RealmStats.Sync(data, timestamp);
    }

    public void UsersAddedOrUpdated(UserInfoData[]? users, long timestamp) => Merge(_model.Users, users, timestamp);

    public void UsersRemoved(int[]? users, long timestamp) => _model.Users.Remove(users ?? [], timestamp);

    public void UsersRealmUpdated(UserRealmInfo[]? users, long timestamp)
    {
        _model.Users.UpdateRealmInfo(users ?? [], timestamp);
        EndReachedUpgrades(timestamp);
    }

    public void ChatMessageReceived(int senderUserId, int recipientUserId, long createTime, string text, long timestamp) =>
        _model.Chat.AddMessage(senderUserId, recipientUserId, timestamp, text, DateTimeHelpers.GetDateTime(timestamp), "");

    public void ChatOnlineStatusUpdated(UserOnlineStatusInfo[]? users, long timestamp) => _model.Users.UpdateChatOnlineStatuses(users ?? [], timestamp);

    public void MessagesAddedOrUpdated(MessageInfoData[]? messages, long timestamp)
    {
        foreach (var message in messages ?? [])
        {
            // The server numbers only what players write. Its own messages get ids of this session, so that none hides another.
            if (message is not { Id: RemoteObject.InvalidId, SenderUserId: UserIds.Nobody }) continue;
            message.Id = --_lastSystemMessageId;
            message.Version = 1;
        }
        Merge(_model.NotificationManager.Messages, messages, timestamp);
    }

    public void BattleResultsAddedOrUpdated(BattleResultInfoData[]? battles, long timestamp) =>
        Merge(_model.NotificationManager.BattleResults, battles, timestamp);

    public void DiplomacyOffersAddedOrUpdated(DiplomacyOfferData[]? diplomacyOffers, long timestamp)
    {
        foreach (var offer in diplomacyOffers ?? []) DiplomacyCommands.UpdateRelation(offer, _model.Users);
        Merge(_model.NotificationManager.DiplomacyOffers, diplomacyOffers, timestamp);
    }

    public void UnitsAddedOrUpdated(UnitGroupData[]? groups, UnitSpawnData[]? tasks, long timestamp)
    {
        Merge(_model.UnitManager.Groups, groups, timestamp);
        Merge(_model.TaskManager.UnitSpawns, tasks, timestamp);
    }

    public void HeroesAddedOrUpdated(HeroInfoData[]? heroes, UnitGroupData[]? groups, HeroSpawnData[]? tasks, long timestamp)
    {
        MergeArmies(groups, heroes, timestamp);
        Merge(_model.TaskManager.HeroSpawns, tasks, timestamp);
    }

    public void TilesUpdated(TileInfoData[]? tiles, long timestamp) => Merge(_model.Map, tiles, timestamp);

    public void TileBuildingsAddedOrUpdated(TileBuildingConstructionData[]? tasks, TileBuildingInfoData[]? buildings, long timestamp)
    {
        Merge(_model.Map.Buildings, buildings, timestamp);
        Merge(_model.TaskManager.TileBuildingTasks, tasks, timestamp);
    }

    public void TileBuildingsRemoved(int[]? buildings, long timestamp) => _model.Map.Buildings.Remove(buildings ?? [], timestamp);

    public void MapSignsAddedOrUpdated(MapSignData[]? mapSigns, long timestamp) => Merge(_model.Map.MapSigns, mapSigns, timestamp);

    public void BonusChestsAddedOrUpdated(BonusChestData[]? bonusChests, long timestamp) => Merge(_model.Map.BonusChests, bonusChests, timestamp);

    public void BonusChestsCollected(BonusChestData[]? bonusChests, long timestamp)
    {
        foreach (var collected in bonusChests ?? [])
        {
            // Whoever shows the reward still finds the chest on its cell.
            if (_model.Map.BonusChests.GetValue(collected.Id) is { } chest)
                Stage.Log.Raise(BonusChestCollected, this, new(chest, collected.Reward), nameof(BonusChestCollected));
            // An answer that tells of it for the first time may still be on its way.
            _model.Map.BonusChests.Discard([collected.Id], timestamp);
        }
    }

    public void DailyQuestsAddedOrUpdated(DailyQuestsInfo? quests, long timestamp)
    {
        if (quests != null) _model.DailyQuests.Sync(quests, timestamp);
    }

    public void TileRoadsAddedOrUpdated(TileRoadsConstructionData[]? roads, TileInfoData[]? tiles, long timestamp)
    {
        Merge(_model.Map, tiles, timestamp);
        Merge(_model.TaskManager.TileRoadTasks, roads, timestamp);
        foreach (var task in roads ?? []) _model.Map.GetValue(task.Position)?.NotifyRoadsChanged();
    }

    public void RoutesAddedOrUpdated(UnitRouteData[]? tasks, UnitGroupData[]? groups, long timestamp)
    {
        Merge(_model.UnitManager.Groups, groups, timestamp);
        Merge(_model.TaskManager.Routes, tasks, timestamp);
    }

    public void NpcRoutesAddedOrUpdated(UnitNpcRouteData[]? tasks, UnitGroupData[]? groups, long timestamp)
    {
        Merge(_model.UnitManager.Groups, groups, timestamp);
        Merge(_model.TaskManager.NpcRoutes, tasks, timestamp);
    }

    public void MergesAddedOrUpdated(UnitMergeData[]? tasks, UnitGroupData[]? groups, HeroInfoData[]? heroes, long timestamp)
    {
        MergeArmies(groups, heroes, timestamp);
        Merge(_model.TaskManager.Merges, tasks, timestamp);
    }

    /// <summary>Armies divide at once: the model knows no task for it.</summary>
    public void UnmergesAddedOrUpdated(UnitUnmergeData[]? tasks, UnitGroupData[]? groups, HeroInfoData[]? heroes, long timestamp) =>
        MergeArmies(groups, heroes, timestamp);

    public void CapturesAddedOrUpdated(UnitCaptureData[]? tasks, UnitGroupData[]? groups, TileInfoData[]? tiles, long timestamp)
    {
        Merge(_model.Map, tiles, timestamp);
        Merge(_model.UnitManager.Groups, groups, timestamp);
        Merge(_model.TaskManager.Captures, tasks, timestamp);
    }

    public void BattlesAddedOrUpdated(
        UnitBattleData[]? tasks, UnitGroupData[]? groups, HeroInfoData[]? heroes, TileInfoData[]? tiles, TileBuildingInfoData[]? buildings, long timestamp)
    {
        MergeArmies(groups, heroes, timestamp);
        Merge(_model.TaskManager.Battles, tasks, timestamp);
        Merge(_model.Map, tiles, timestamp);
        Merge(_model.Map.Buildings, buildings, timestamp);
    }

    public void Connected() => BeganToHear?.Invoke();

    public void Disconnected(bool disconnectCalled)
    {
    }

    /// <summary>Hears nothing more, and nobody hears of it.</summary>
    public void End()
    {
        if (_server.EventHandler == this) _server.EventHandler = null;
        _worldFinishedReceived = null;
        _disconnectReceived = null;
        BonusChestCollected = null;
        WorldEnded = null;
    }

    private void TellOfFinish(RewardInfo rewards)
    {
        IsEndKnown = true;
        Stage.Log.Raise(WorldEnded, nameof(WorldEnded));
        _unheardRewards = _worldFinishedReceived == null ? rewards : null;
        if (_worldFinishedReceived == null) return;

        Stage.Log.Raise(_worldFinishedReceived, this, new(_model.Player, rewards), nameof(WorldFinishedReceived));
    }

    /// <summary>No other event tells that an upgrade is done: the level that it leads to does.</summary>
    private void EndReachedUpgrades(long timestamp)
    {
        var (tasks, player) = (_model.TaskManager, _model.Player);
        UnitUpgradeData[] armor =
        [
            .. tasks.UnitUpgrades.Where(work => IsPlayers(work) && work.Level <= player.Realm.GetUnitTypeLevel(work.UnitType))
                .Select(work => End(work, new UnitUpgradeData { Type = work.UnitType, Level = work.Level })),
        ];
        RealmUpgradeData[] upgrades =
        [
            .. tasks.RealmUpgrades.Where(work => IsPlayers(work) && work.TargetLevel <= player.Realm.GetUpgradeLevel(work.Type))
                .Select(work => End(work, new RealmUpgradeData { Type = work.Type, Level = work.TargetLevel })),
        ];
        if (armor.Length + upgrades.Length == 0) return;
        Merge(tasks.UnitUpgrades, armor, timestamp);
        Merge(tasks.RealmUpgrades, upgrades, timestamp);
        // What it changes, and what has waited behind it, comes with the regular news.
        Host.Get<WorldSession>()?.Sync();

        bool IsPlayers(TileBuildingTask work) => work.Building.UserId == player.Id;
    }

    /// <summary>Fills the record that the regular news would bring. Its version makes it newer, also where servers count whole seconds.</summary>
    private static T End<T>(TileBuildingTask work, T record)
        where T : TileBuildingTaskData
    {
        (record.Id, record.Version, record.Status) = (work.Id, work.Version + 1, TaskStatusId.Complete);
        (record.BuildingId, record.Position, record.TotalTime) = (work.Building.Id, work.Position, work.EstimatedTime);
        return record;
    }

    private static void Merge<T, TData>(IRemoteObjectCollection<T, TData> collection, TData[]? records, long timestamp)
        where T : class, IRemoteObjectInstance
        where TData : class, IRemoteObjectProxy
    {
        if (records != null) collection.AddOrUpdate(records, timestamp);
    }

    private void MergeArmies(UnitGroupData[]? groups, HeroInfoData[]? heroes, long timestamp)
    {
        Merge(_model.UnitManager.Groups, groups, timestamp);
        Merge(_model.UnitManager.Heroes, heroes, timestamp);
    }
}
