/*
 * Checks the player panel on a bare test screen, without a running game. One test sets the same
 * new level frame by frame and adds up how long each level text stays on the label. The other
 * writes long and short names into a narrow field and asks how small the fitted letters become.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens;
using Brindlemor.Tests.Game.Ui;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Menu;

public sealed class PlayerPanelTests
{
    [Fact]
    public void New_levels_are_seen_to_come_one_after_the_other()
    {
        using var screen = new TestScreen();
        var experience = PlayerPanel.Build(screen.Ui.Pinned(Alignment.MiddleCenter), 0, 0).Experience;
        screen.Show();
        experience.ForceSetPlayerLevelProgress(levelXp: 100, xp: 90, level: 3);

        var levels = new Dictionary<string, float>();
        for (var i = 0; i < 200; i++)
        {
            // The same goal is set again in each frame, so a repeated call must not start the
            // climb from 3 to 5 anew.
            experience.SetPlayerLevelProgress(levelXp: 200, xp: 40, level: 5);
            levels[experience.LevelText.Text] = levels.GetValueOrDefault(experience.LevelText.Text) + TestScreen.FrameTime;
            screen.Wait();
        }
        Assert.Equal(["3", "4", "5"], levels.Keys);
        Assert.Equal(0.2f, levels["3"], 0.05f);
        Assert.Equal(2, levels["4"], 0.05f);
        // 40 of 200 points fill a fifth of the bar.
        Assert.Equal(0.2f, experience.Progress.Value, 0.001f);

        // Within a level the bar follows at once, 10 / 200 = 0.05, and a level of 0 points must
        // give an empty bar, not a division by zero.
        experience.SetPlayerLevelProgress(levelXp: 200, xp: 10, level: 5);
        Assert.Equal(0.05f, experience.Progress.Value, 0.001f);
        experience.SetPlayerLevelProgress(levelXp: 0, xp: 10, level: 5);
        Assert.Equal(0, experience.Progress.Value);
    }

    [Theory]
    [InlineData("Konstantinthecompassionat")]
    [InlineData("Konstantin the patient one")]
    [InlineData("Ann")]
    public void Every_name_that_the_profile_allows_can_be_read(string name)
    {
        using var screen = new TestScreen();
        var panel = PlayerPanel.Build(screen.Ui.Pinned(Alignment.MiddleCenter), 0, 0);
        screen.Show();
        panel.Name.Text = name;
        panel.Rating.Write(12045);
        panel.Name.Rect.Place(140, 12, 120, 50);
        Assert.True(panel.Name.FittedSize >= 18);
    }
}
