/*
 * Tries the battle screen in awkward cases: a battle that disappears, one that gets no result, one
 * that was over before it was opened, and rulers with an unknown avatar. The tests share three
 * steps: Begin waits for the map and prepares a SampleBattle, Open shows it, and Leave checks that
 * the way out is there and takes it. Begin needs the map, so a second battle in the same test can
 * only follow once the first is left.
 */
using Brindlemor.Game.Foundation.Views;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Battle;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Ui.States;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Battle;

/// <summary>However a battle ends, or doesn't: the player learns of it once, and gets out.</summary>
public sealed class BattleScreenTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_battle_that_vanishes_or_never_ends_lets_the_player_out()
    {
        var battle = Begin();
        var task = battle.Begin();
        var view = Open(task);
        // A lesson hides the button until there is a result.
        view.EnableCloseButton(false);
        // Taken out of the game's own model, so the screen can no longer expect a result and must
        // show the button after one step.
        _game.World.TaskManager.Battles.Remove(task.Id);
        _game.Step();
        Leave(view);

        battle = Begin();
        // The time is up after 2 seconds. At 5 seconds the screen must still be waiting with its
        // button hidden; at 15 it must have given up and let the player out.
        battle.Data.TimeLeft = 2;
        view = Open(battle.Begin());
        view.EnableCloseButton(false);
        _game.Step(5);
        Assert.False(view.CloseButton.IsVisible);
        _game.Step(10);
        Leave(view);
    }

    [Fact]
    public void A_battle_that_is_over_when_it_is_opened_shows_its_field_and_then_its_result_once()
    {
        var battle = Begin();
        var task = battle.Begin();
        battle.WipeOut(isAttacker: false);
        // Ended before the screen opens, so the result is there from the start.
        battle.End(BattleResultStatusId.AttackerWins);
        var closed = 0;
        QuiltarState.ButtonClickEvent += click => closed += click == ButtonClickId.WindowWarClose ? 1 : 0;
        var view = Open(task);
        // The same news twice more: it must not bring up the result again.
        battle.Push();
        battle.Push();
        _game.Await<GameAutoBattleResultSubstate>();
        _game.Step(5);
        // The test has clicked nothing yet, so this one event comes from the screen itself as it
        // passes to the result.
        Assert.Equal(1, closed);
        Assert.True(view.CloseResultButton.Host.ActiveInTree);
        _game.Click(view.CloseResultButton);
        _game.Await<GameMapState>();
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_ruler_whose_face_is_unknown_here_can_be_watched_all_the_same()
    {
        var battle = Begin().Begin();
        foreach (var user in _game.World.Users) user.AvatarId = 500;
        Leave(Open(battle));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Soldiers_and_shots_go_back_to_the_pool()
    {
        var view = Open(Begin().Begin());
        // Stops in the middle of the fight, when arrows and explosions have already been used; the
        // pool is checked for them below.
        _game.Step(4.3);
        Leave(view);
        _game.Step();
        var pool = _game.Stage.Scenes.Loaded.SelectMany(scene => scene.Roots).Select(root => root.Find("Pool")).First(found => found != null)!;
        // Includes inactive objects, since those resting in the pool need not be active.
        var kept = pool.GetAllInChildren<TavroResourceBehaviour>(includeInactive: true).ToLookup(resource => resource.TypeId);
        Assert.True(kept[_game.Resources.GetUnitTypeId(UnitTypeId.Archer, 1, mapView: true)].Count() >= 15);
        Assert.NotEmpty(kept[_game.Resources.GetObjectTypeId(ObjectTypeId.ArrowEffect)]);
        Assert.NotEmpty(kept[_game.Resources.GetObjectTypeId(ObjectTypeId.WallExplosionEffect)]);
        Assert.Empty(_game.Errors);
    }

    private SampleBattle Begin()
    {
        _game.Await<GameMapState>();
        return new SampleBattle(_game, _game.World.Player.Id, _game.World.Users.First(user => user.IsEnemy).Id);
    }

    private GameAutoBattleBehaviour Open(UnitBattle battle)
    {
        _game.Open<GameAutoBattleState>(battle, _game.World, _game.Commands);
        return _game.View<GameAutoBattleBehaviour>();
    }

    private void Leave(GameAutoBattleBehaviour view)
    {
        Assert.True(view.CloseButton.IsVisible);
        _game.Click(view.CloseButton);
        _game.Await<GameMapState>();
    }
}
