namespace Brindlemor.Game.GameLogic;

/// <summary>Orders to armies, and to the buildings that train them.</summary>
public interface IGameCommands_Units
{
    /// <summary>The server refused a route; the value is the cell to which it should have led.</summary>
    event EventHandler<DataEventArgs<TileId>>? CreateRouteStoppedByServer;

    void CreateUnit(TileInfo tile, UnitTypeId unitType, int count);
    void CancelUnitSpawn(TileInfo tile, UnitSpawn unitSpawnTask);

    /// <summary>Hires the hero of an offer, or brings it back when it is wounded.</summary>
    void CreateHero(HeroStoreItem heroInfo, TileInfo tile);
    void CancelHeroSpawn(TileInfo tile, HeroSpawn spawnTask);

    /// <summary>Asks for the heroes on offer.</summary>
    IAsyncWaitHandle GetAltarHeroes();

    void Attack(UnitGroup group, TileId targetPosition, bool manual);

    /// <param name="path">The cells in their order, the army's own first.</param>
    void Move(UnitGroup group, TileId[] path);

    /// <summary>Puts the army that will found the realm somewhere else.</summary>
    void MoveImmediately(UnitGroup group, TileId tileId);

    /// <summary>Sends an army to join another one.</summary>
    void Merge(UnitGroup group, UnitGroup group2);
    void CaptureTile(UnitGroup group);
    void Stop(UnitGroup group);

    /// <summary>Divides the soldiers on a cell into an army and a garrison.</summary>
    IAsyncWaitHandle MoveToGarrison(TileInfo tile, int[] heroes, UnitArray units, int[] garrisonHeroes, UnitArray garrisonUnits);

    /// <summary>Raises all units of a type by a level.</summary>
    void UpgradeUnit(TileInfo tile, UnitTypeId type);
    void CancelUpgradeUnit(TileInfo tile, UnitUpgrade task);
}
