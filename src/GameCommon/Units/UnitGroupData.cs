namespace Brindlemor.GameCommon.Units;

public enum UnitStatusId
{
    Idle,

    /// <summary>The group stays inside its realm's garrison.</summary>
    InGarrison,
}

public class UnitBaseData : RemoteObjectData
{
    /// <summary>The group that the unit stands in, 0 for none.</summary>
    public int GroupId { get; set; }
}

public class UnitGroupData : RemoteObjectData
{
    /// <summary>The owner, -1 for bandits.</summary>
    public int UserId { get; set; }

    public TileId Position { get; set; }
    public UnitStatusId Status { get; set; }
    public int Level { get; set; }
    public UnitArray Units { get; set; }
}
