namespace Brindlemor.GameCommon.Users;

/// <summary>What a user is to the local player.</summary>
public enum UserRelationTypeId
{
    Undefined = 0,
    Player = 1,
    Ally = 2,
    Enemy = 3,
    Neutral = 4,
}

public enum UserStateId
{
    /// <summary>Playing in the world.</summary>
    WorldDefault = 0,
    NoWorldSelected = 1,

    /// <summary>Must place a realm.</summary>
    WorldInitRealmLocation = 2,
    WorldRealmDestroyed = 3,
}

public enum UserOnlineStatusId
{
    Offline = 0,
    Online = 1,
}

public enum RealmBuffId
{
    Shield = 0,
}

/// <summary>What happened to the account while the player was away.</summary>
public enum UserNotificationId
{
    Disconnected = 0,
    WorldFinished = 1,
    RealmDestroyed = 2,
    Maintenance = 3,
}
