using Brindlemor.LocalServer.Rules;

namespace Brindlemor.LocalServer.World.Society;

/// <summary>The player as a person: name and gifts.</summary>
internal sealed class Account(GameWorld world)
{
    private const int LongestName = 32;

    private readonly ResourceArray[] _gifts = RuleTables.Read("Gifts", JsonKinds.Resources.Array());

    public void Rename(string name, int avatarId, int emblemId)
    {
        if (string.IsNullOrWhiteSpace(name) || name.Length > LongestName || avatarId < 0 || emblemId < 0) throw new Refusal("Nobody can be called that");
        (world.Player.Name, world.Player.AvatarId, world.Player.EmblemId) = (name.Trim(), avatarId, emblemId);
        world.Touch(world.Player);
    }

    public UserInfoData CollectGift()
    {
        var realm = world.Player.RealmInfo!;
        if (!realm.DailyBonusAvailable) throw new Refusal("Today's gift is taken");
        world.Treasury.Earn(_gifts[(realm.DailyBonusMultiplier - 1) % _gifts.Length]);
        realm.DailyBonusAvailable = false;
        world.Touch(world.Player);
        return world.Player;
    }

    /// <summary>Lets the player see what the days bring. In lessons that is all: none of them counts there.</summary>
    public void ShowGifts() => world.Player.RealmInfo!.DailyBonusArray = _gifts;

    /// <summary>Each day that the player comes has its gift. The series goes on where it stopped.</summary>
    public void PlaySecond()
    {
        var realm = world.Player.RealmInfo!;
        if (!world.IsNewDay(world.State.GiftDay)) return;

        if (!realm.DailyBonusAvailable) realm.DailyBonusMultiplier = (realm.DailyBonusMultiplier % _gifts.Length) + 1;
        world.State.GiftDay = world.Today;
        ShowGifts();
        realm.DailyBonusAvailable = true;
        world.Users.Push(world.Player);
    }
}
