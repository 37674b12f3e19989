using Brindlemor.LocalServer.Store;
using Brindlemor.LocalServer.World.Society;
using Brindlemor.LocalServer.World.War;

namespace Brindlemor.LocalServer.World;

/// <summary>All that is kept of the world while nobody plays.</summary>
internal sealed class WorldState
{
    /// <summary>Changes with every change that makes older files unreadable.</summary>
    public const int CurrentFormat = 1;

    public int Format { get; set; } = CurrentFormat;

    /// <summary>When the world began, in Unix seconds.</summary>
    public long StartTime { get; set; }

    /// <summary>The last second that has been played.</summary>
    public long Now { get; set; }

    public int LastId { get; set; }

    /// <summary>The terrain of all cells, a digit each. What changed since stands among the tiles of <see cref="Map"/>.</summary>
    public string Terrain { get; set; } = "";

    public TileMapData Map { get; } = new();
    public UnitManagerData Armies { get; } = new();
    public TaskManagerData Tasks { get; } = new();

    /// <summary>The player first, then the computer's realms.</summary>
    public List<UserInfoData> Users { get; } = [];

    public ResourceArray Stock { get; set; }

    /// <summary>The resources in the order of the amounts in <see cref="Yields"/>.</summary>
    public ResourceTypeId[]? Resources { get; set; } = Enum.GetValues<ResourceTypeId>();

    /// <summary>By building: what it has yielded since somebody collected last.</summary>
    public Dictionary<int, BuildingYield> Yields { get; } = [];

    /// <summary>By march: where the army may fight.</summary>
    public Dictionary<int, AttackOrder> AttackOrders { get; } = [];

    public Dictionary<int, RaidOrder> RaidOrders { get; } = [];

    /// <summary>By battle: how it will end, from the first blow on.</summary>
    public Dictionary<int, BattleOutcome> Outcomes { get; } = [];

    public List<MessageInfoData> Messages { get; } = [];
    public List<BattleResultInfoData> Reports { get; } = [];
    public List<DiplomacyOfferData> Offers { get; } = [];
    public List<MarketOfferData> MarketOffers { get; } = [];
    public DailyQuestsInfo Quests { get; set; } = new();

    /// <summary>How many seconds earlier than in Greenwich this day began. In earlier versions all began there.</summary>
    public long DayLead { get; set; }

    /// <summary>The day whose quests these are, counted from 1970.</summary>
    public long QuestDay { get; set; }

    /// <summary>The last day that brought a gift, counted in the same way.</summary>
    public long GiftDay { get; set; }

    /// <summary>The day from which the clock was set back. When it or the one before it comes again, that brings nothing new.</summary>
    public long RelivedDay { get; set; }

    /// <summary>The additional builder who was hired last.</summary>
    public string WorkerId { get; set; } = "";

    /// <summary>Until when he works, in Unix seconds.</summary>
    public long WorkerUntil { get; set; }

    /// <summary>Whoever begins anew is offered a builder for less, once.</summary>
    public bool IsWorkerOnSale { get; set; }

    /// <summary>By user.</summary>
    public Dictionary<int, Grudge> Grudges { get; } = [];

    /// <summary>What each neighbor has asked for, the last first.</summary>
    public List<Plea> Pleas { get; } = [];

    /// <summary>How old the world is when the player's houses may lose another level to raiders.</summary>
    public long NextRuin { get; set; }

    /// <summary>How old the world was when neighbors said something for the last time.</summary>
    public Dictionary<string, long> Said { get; } = [];

    /// <summary>What the player and the others said to each other lately.</summary>
    public List<ChatLine> Talk { get; } = [];

    public List<PlannedLine> Plans { get; } = [];

    /// <summary>Users whose chat lines the player does not want to read.</summary>
    public int[] Muted { get; set; } = [];

    /// <summary>The player has been here before.</summary>
    public bool IsVisited { get; set; }

    /// <summary>The player has given the realm up and gone.</summary>
    public bool IsLeft { get; set; }

    public bool IsFinished { get; set; }

    /// <summary>The experience that this round of a lesson was worth so far, whether or not the player had it before.</summary>
    public int TaughtXp { get; set; }

    /// <inheritdoc cref="TaughtXp"/>
    public int TaughtRating { get; set; }

    /// <summary>How much of the world that was kept here could not be read, as long as the player hasn't heard of it.</summary>
    public Loss Loss { get; set; }
}

/// <summary>What waits in a building, by resource, in parts of 3,600: an hourly income adds up without rounding.</summary>
internal sealed class BuildingYield
{
    public int BuildingId { get; set; }
    public long[] Amounts { get; set; } = [];
}

/// <summary>The cells of a route that the player sent an army to attack.</summary>
internal sealed class AttackOrder
{
    public int MarchId { get; set; }
    public TileId[] Targets { get; set; } = [];
}

/// <summary>The place that an army of the computer's was sent to plunder.</summary>
internal sealed class RaidOrder
{
    public int GroupId { get; set; }
    public TileId Target { get; set; }
}
