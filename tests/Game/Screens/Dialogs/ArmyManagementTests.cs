/*
 * Opens the army dialog from the map and reads what it shows of the player's armies, of a hero and
 * of foreign troops. The constructor founds a rich realm on the server and then makes the
 * MapPlayer, whose map the tests watch. Open brings up the dialog for one army, and Content turns
 * its rows into one text to compare.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.Tests.Game.GameLogic;
using Brindlemor.Tests.Game.Screens.Map;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Dialogs;

/// <summary>The player looks at armies while the map lies behind them.</summary>
public sealed class ArmyManagementTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly MapPlayer _player;

    public ArmyManagementTests()
    {
        // Founded before the MapPlayer is made, so that he finds the realm complete.
        GreatRealm.Found(_game.Servers.World);
        _player = new MapPlayer(_game);
    }

    private ArmyManagementDialogBehaviour View => _game.View<ArmyManagementDialogBehaviour>();

    /// <summary>
    /// A row with a visible count reads like "18 Warrior", one without, such as the hero's, just by
    /// its name: "Barbarian, 18 Warrior".
    /// </summary>
    private string Content => string.Join(", ", View.ContentRoot.Children
        .Select(child => child.Get<ArmyManagementContentBehaviour>()!)
        .Select(row => row.CountText.IsVisible ? $"{row.CountText.Text} {row.NameText.Text}" : row.NameText.Text));

    /// <summary>
    /// The errors are checked after the game is closed, so those from closing count too.
    /// </summary>
    public void Dispose()
    {
        _game.Dispose();
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_arrows_lead_through_all_armies_of_the_player_and_the_map_follows()
    {
        var own = _game.World.UnitManager.Groups.Where(group => group.UserId == 1).OrderBy(group => group.Id).ToList();
        // Starts with the last army, so the first click on the right arrow must wrap around to the
        // first. The loop then meets the armies in the order of their ids and ends at the last
        // again.
        Open(own[^1]);
        var place = _player.Map.Offset;
        foreach (var army in own)
        {
            _game.Click(View.RightButton);
            _game.Step(0.6);
            var hero = army.Hero == null ? "" : "Barbarian, ";
            // Only the beginning is compared, since other units may follow the warriors.
            Assert.StartsWith($"{hero}{army.GetUnitCount(UnitTypeId.Warrior)} Warrior", Content);
            // Compared with the offset at the army before, so every click has to move the map.
            Assert.NotEqual(place, _player.Map.Offset);
            place = _player.Map.Offset;
        }
        _game.Click(View.LeftButton);
        Assert.StartsWith($"{(own[^2].Hero == null ? "" : "Barbarian, ")}", Content);

        // The last row, which must lead to a page about units, without an upgrade there.
        _game.Click(View.ContentRoot.Children[^1].Get<ArmyManagementContentBehaviour>()!.InfoButton);
        _game.Await<UnitInfoDialogNewState>();
        Assert.False(_game.View<UnitInfoDialogNewStateBehaviour>().UpgradePanel.Host.Active);
    }

    [Fact]
    public void An_army_shows_its_hero_as_strong_as_he_has_become()
    {
        var world = _game.Servers.World;
        var army = _game.FindHero();
        string health;
        lock (world.Gate)
        {
            // Raised on the server itself until level 5. His health is read afterwards, within the
            // same gate, so that it belongs to the new level.
            var hero = world.State.Armies.Heroes[army.Hero!.Id];
            while (hero.Level.Level < 5) world.Armies.Praise(hero, hero.Level.LevelXp);
            health = $"{hero.Stats![(int)BattleStatId.Health]}";
        }
        // Makes the game catch up with the server, then waits until its own copy of the hero has
        // level 5.
        _game.Commands.Sync();
        _game.Until(() => army.Hero is { Level: 5 }, "the hero is stronger");
        Open(army);
        // The hero's row comes before those of the units.
        _game.Click(View.ContentRoot.Children[0].Get<ArmyManagementContentBehaviour>()!.InfoButton);
        _game.Await<HeroInfoDialogState>();
        Assert.Contains(_game.View<HeroInfoDialogStateBehaviour>().Host.GetAllInChildren<Label>(), label => label.Text == health);
    }

    [Fact]
    public void Foreign_armies_are_looked_at_one_by_one()
    {
        var bandits = _game.World.UnitManager.Groups.First(group => group.UserId == UserIds.Bandits);
        Open(bandits);
        // There is no arrow to a next army, and nothing but the bandits is listed.
        Assert.Equal((false, $"{bandits.Count} Bandit"), (View.RightButton.IsVisible, Content));
    }

    /// <summary>
    /// The map must be on top, because the dialog is asked for through the top state.
    /// </summary>
    private void Open(UnitGroup army)
    {
        ((IGameAppTools)_game.Screens.TopState!).ShowArmyManagementDialog(army);
        _game.Await<ArmyManagementDialogState>();
        _game.Step(0.6);
    }
}
