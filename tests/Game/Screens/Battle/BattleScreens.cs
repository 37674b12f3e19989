/*
 * Brings a game to each battle screen by name. The steps build on each other: Begin prepares a
 * battle, Open shows it and End finishes it, while the report is opened without showing the field
 * at all.
 */
using Brindlemor.Game.Screens.Battle;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Economy;

namespace Brindlemor.Tests.Game.Screens.Battle;

/// <summary>The part of the table of screens that tells of battles.</summary>
internal static class BattleScreens
{
    public static readonly (string Name, Action<TestGame> Open)[] Screens =
    [
        ("battle", game => Open(game)),
        ("battle-result", game => End(game, BattleResultStatusId.AttackerWins)),
        ("battle-defeat", game => End(game, BattleResultStatusId.DefenderWins)),
        ("mailbox-report", OpenReport),
    ];

    /// <summary>
    /// Built anew at each call, so no two battles share a reward.
    /// </summary>
    private static RewardInfo Spoils => new()
    {
        Xp = 240,
        Resources = new(new(ResourceTypeId.Quilcoins, 1250), new(ResourceTypeId.Stone, 180), new(ResourceTypeId.Wood, 300), new(ResourceTypeId.Iron, 24)),
    };

    /// <summary>Begins right after the game has asked how things stand: the server doesn't know this battle, and the next answer ends it.</summary>
    private static SampleBattle Begin(TestGame game)
    {
        var isNew = false;
        // Subscribed before the question is sent, so the answer can't be missed. Only news that
        // comes after this point sets the flag.
        game.World.TaskManager.CollectionSynced += (_, _) => isNew = true;
        game.Commands.Sync();
        game.Until(() => isNew, "the game has news");
        return new(game, game.World.Player.Id, game.World.Users.First(user => user.IsEnemy).Id);
    }

    private static SampleBattle Open(TestGame game)
    {
        var battle = Begin(game);
        game.Open<GameAutoBattleState>(battle.Begin(), game.World, game.Commands);
        return battle;
    }

    private static void End(TestGame game, BattleResultStatusId status)
    {
        var battle = Open(game);
        // The losing side is wiped out: the attacker if the defender wins, otherwise the defender.
        battle.WipeOut(isAttacker: status == BattleResultStatusId.DefenderWins);
        battle.End(status, Spoils);
        game.Await<GameAutoBattleResultSubstate>();
    }

    private static void OpenReport(TestGame game)
    {
        var battle = Begin(game);
        battle.WipeOut(isAttacker: false);
        // Decide supplies the result directly, so there is no need to wait for the result screen.
        battle.OpenReport(battle.Decide(BattleResultStatusId.AttackerWins, Spoils));
    }
}
