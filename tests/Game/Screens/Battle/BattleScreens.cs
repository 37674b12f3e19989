using Brindlemor.Game.Screens.Battle;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Foundation;
using Brindlemor.GameCommon.Users;

namespace Brindlemor.Tests.Game.Screens.Battle;

/// <summary>The part of the table of screens that tells of battles.</summary>
internal static class BattleScreens
{
    public static readonly (string Name, Action<TestGame> Open)[] Screens =
    [
        ("battle", game => Open(game)),
        ("battle-result", game => End(game, BattleResultStatusId.AttackerWins)),
        ("battle-defeat", game => End(game, BattleResultStatusId.DefenderWins)),
    ];

    private static SampleBattle Open(TestGame game)
    {
        var battle = new SampleBattle(game, game.World.Player.Id, game.World.Users.First(user => user.IsEnemy).Id);
        game.Open<GameAutoBattleState>(battle.Begin(), game.World, game.Commands);
        return battle;
    }

    private static void End(TestGame game, BattleResultStatusId status)
    {
        var battle = Open(game);
        var (attack, defense) = (battle.Data.State.ArmyState!, battle.Data.State.TargetArmyState!);
        var beaten = status == BattleResultStatusId.AttackerWins ? defense : attack;
        Array.Clear(beaten.Units!);
        Array.Clear(beaten.Heroes!);
        battle.End(status, new RewardInfo
        {
            Xp = 240,
            Resources = new(new(ResourceTypeId.Quilcoins, 1250), new(ResourceTypeId.Stone, 180), new(ResourceTypeId.Wood, 300), new(ResourceTypeId.Iron, 24)),
        });
        game.Await<GameAutoBattleResultSubstate>();
    }
}
