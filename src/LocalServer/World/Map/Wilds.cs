namespace Brindlemor.LocalServer.World.Map;

/// <summary>Land that belongs to nobody, the chests that lie there, and the signs that people leave.</summary>
internal sealed class Wilds(GameWorld world)
{
    private const int ChestCount = 36;
    private const int NewChestEvery = 120;
    private const int NewChestWithin = 12;
    private const int HidingPlaces = 5;
    private const int SignsFrom = 4;
    private const int SignsTo = 10;

    /// <summary>So long a sign can be read. Then the rain has washed it clean.</summary>
    private const int SignTime = 7 * 24 * 3600;

    private static readonly ResourceTypeId[] Goods =
    [
        ResourceTypeId.Wood, ResourceTypeId.Stone, ResourceTypeId.Bread, ResourceTypeId.Ale, ResourceTypeId.Fur, ResourceTypeId.Iron, ResourceTypeId.Board,
    ];

    private List<BonusChestData> Chests => world.State.Map.BonusChests;
    private List<MapSignData> Signs => world.State.Map.MapSigns;

    public void Populate()
    {
        // The first one lies before the gates, where nobody overlooks it.
        var gate = TileHelpers.GetTileNeighborId(world.Player.RealmInfo!.Capital, 2);
        AddChest(world.Land.Find(TileHelpers.GetTileNeighborId(gate, 1)));
        while (Chests.Count < ChestCount && AddChest(4, Chests.Count % 2 == 0 ? Land.Side : Land.Side / 5) != null)
        {
        }
    }

    public void PlaySecond()
    {
        if (world.Age % NewChestEvery == 0 && Chests.Count < ChestCount && AddChest(4, NewChestWithin) is { } chest)
            world.Push("BonusChestsAddedOrUpdated", new JsonBody().Add("bonusChests", MapFormats.BonusChest.List(), [chest]));
        if (!world.IsHurried) RemoveOldSigns();
    }

    /// <summary>Takes down what the rain has washed clean, and what stands on land that somebody has taken since: he builds there.</summary>
    public void RemoveOldSigns() =>
        RemoveSigns(sign => sign.CreateTimestamp + SignTime < world.State.Now || !CanBearSign(world.Land.Find(sign.TileId)));

    /// <summary>A free cell so many steps from the player's capital, with so much room round it; none when luck fails.</summary>
    public TileInfoData? FindPlace(int from, int to, int room = 1)
    {
        for (var attempt = 0; attempt < 400; attempt++)
        {
            var cell = world.Land.Cells[world.Random.Next(world.Land.Cells.Count)];
            var distance = TileHelpers.GetTileDistance(cell.Position, world.Player.RealmInfo!.Capital);
            if (distance >= from && distance <= to && world.Land.Around(cell.Position, room).All(IsFree)) return cell;
        }

        // So near to the capital there are few cells, and chance may have missed them all.
        return to > Land.Side / 4
            ? null
            : world.Land.Around(world.Player.RealmInfo!.Capital, to)
                .FirstOrDefault(cell => TileHelpers.GetTileDistance(cell.Position, world.Player.RealmInfo.Capital) >= from && IsFree(cell));
    }

    public bool IsFree(TileInfoData? cell) =>
        cell is { UserId: UserIds.Nobody } && Land.IsPassable(cell) && !world.Armies.At(cell.Position).Any() && !HasChest(cell);

    /// <summary>Whether an army of the player's can go there, on whose land it may be.</summary>
    public bool IsPassableAndFree(TileId position) =>
        world.Land.Find(position) is { } cell && Land.IsPassable(cell) && !world.Marches.IsBlocked(GameWorld.PlayerId, position);

    public bool HasChest(TileInfoData cell) => Chests.Exists(chest => chest.TileId == cell.Id);

    /// <summary>An army of the player finds what lies on its cell.</summary>
    public void Search(UnitGroupData group)
    {
        var cell = world.Land[group.Position];
        if (group.UserId != GameWorld.PlayerId || Chests.Find(chest => chest.TileId == cell.Id) is not { } chest) return;

        Chests.Remove(chest);
        // The game shows what found room.
        var reward = chest.Reward!;
        reward.Resources = world.Treasury.Earn(reward.Resources);
        world.Fame.Earn(reward.Xp, reward.Rating);
        world.Quests.Count(DailyQuestTypeId.CollectBonuses);
        world.Push("BonusChestsCollected", new JsonBody().Add("bonusChests", MapFormats.BonusChest.List(), [chest]));
    }

    public MapSignData WriteSign(TileId position, UserGroupId recipient, string text)
    {
        if (world.Land.Find(position) is not { } cell || !CanBearSign(cell) || text.Length == 0)
            throw new Refusal("No sign can stand here");

        var sign = Signs.Find(sign => sign.TileId == cell.Id);
        if (sign is { OwnerUserId: not GameWorld.PlayerId }) throw new Refusal("This sign isn't yours");
        if (sign == null)
        {
            if (world.Treasury.Signs.Value >= world.Treasury.Signs.MaxValue) throw new Refusal("You have left enough signs");
            sign = new MapSignData { Id = world.NextId(), TileId = cell.Id, OwnerUserId = GameWorld.PlayerId };
            Signs.Add(sign);
        }
        (sign.Recipient, sign.Text, sign.CreateTimestamp) = (recipient, text, world.State.Now);
        world.Touch(sign);
        return sign;
    }

    /// <summary>A neighbor writes the next thing on a sign where the player may pass by. Each has one at a time.</summary>
    public void LeaveSign(UserInfoData user)
    {
        if (FindPlace(SignsFrom, SignsTo, room: 0) is not { } cell || Signs.Exists(sign => sign.TileId == cell.Id)) return;
        var text = world.Chat.Choose(user.Id, speech => speech.Signs);
        if (text.Length == 0) return;

        RemoveSigns(user.Id);
        var sign = new MapSignData
        {
            Id = world.NextId(),
            Version = 1,
            TileId = cell.Id,
            OwnerUserId = user.Id,
            Recipient = UserGroupId.All,
            Text = text,
            CreateTimestamp = world.State.Now,
        };
        Signs.Add(sign);
        Push(sign);
    }

    /// <summary>Takes down what somebody has written.</summary>
    public void RemoveSigns(int userId) => RemoveSigns(sign => sign.OwnerUserId == userId);

    private static bool CanBearSign(TileInfoData? cell) => cell is { UserId: UserIds.Nobody or UserIds.Bandits };

    private void RemoveSigns(Predicate<MapSignData> isGone)
    {
        var gone = Signs.FindAll(isGone);
        if (gone.Count == 0) return;
        Signs.RemoveAll(isGone);
        Push([.. gone.Select(sign => new MapSignData { Id = sign.Id, Removed = true })]);
    }

    private void Push(params MapSignData[] signs) => world.Push("MapSignsAddedOrUpdated", new JsonBody().Add("mapSigns", MapFormats.MapSign.List(), signs));

    /// <summary>Who hides something looks for rocks, thickets and lonely shores.</summary>
    private BonusChestData? AddChest(int from, int to) =>
        AddChest(Enumerable.Range(0, HidingPlaces).Select(_ => FindPlace(from, to, room: 0)).OfType<TileInfoData>()
            .MaxBy(place => world.Land.Neighbors(place.Position).Count(next => !Land.IsPassable(next) || next.Type != place.Type)));

    private BonusChestData? AddChest(TileInfoData? cell)
    {
        if (cell == null) return null;

        var worth = 1 + (TileHelpers.GetTileDistance(cell.Position, world.Player.RealmInfo!.Capital) / 8);
        var chest = new BonusChestData
        {
            Id = world.NextId(),
            Version = 1,
            TileId = cell.Id,
            Reward = new RewardInfo
            {
                Xp = 5 * worth,
                Resources = new ResourceArray(
                    new ResourceValue(Goods[world.Random.Next(Goods.Length)], 80 * worth),
                    new ResourceValue(ResourceTypeId.Quilcoins, 15 * worth),
                    new ResourceValue(ResourceTypeId.Quilnite, world.Random.Next(3) == 0 ? 1 + worth : 0)),
            },
        };
        Chests.Add(chest);
        return chest;
    }
}
