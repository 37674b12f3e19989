namespace Brindlemor.Game.GameLogic;

public interface IGameCommands_Realm
{
    void Upgrade(TileInfo tile, RealmUpgradeId upgradeId, int targetLevel);
    void CancelUpgrade(TileInfo tile, RealmUpgrade task);

    /// <summary>Founds the player's realm where the army stands; none when it can't be founded there.</summary>
    IAsyncWaitHandle? CreateRealm(UnitGroup group);
}
