/*
 * Builds the player's panel and fills it for a user. Build sets the parts at fixed places; Show
 * then writes avatar, name and rating, and moves the rating's icon and the name to suit the width
 * of the number. The experience part is filled by others.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens;

/// <summary>Who is playing: face, level, name, rating and experience. A click leads to the profile.</summary>
public sealed class PlayerPanel : Component
{
    private const float TextLeft = 140;
    /// <summary>
    /// The right edge of the rating. Show measures the icon and the name back from here.
    /// </summary>
    private const float TextRight = 384;
    private const float IconSize = 36;

    public required Button Profile { get; init; }
    public required Picture Avatar { get; init; }
    public required Label Name { get; init; }
    public required Picture RatingIcon { get; init; }
    public required Label Rating { get; init; }
    public required UserExperienceBehaviour Experience { get; init; }

    /// <summary>400 wide and 135 high, the face at its left.</summary>
    public static PlayerPanel Build(Area on, float x, float y)
    {
        var panel = on.Part(x, y, 400, 135);
        panel.Frame("counter", 60, 8, 340, 104);
        var avatar = panel.Avatar(0, 0, 120);
        var level = panel.Level(110, 102, 66);
        // The width of 100 holds only until Show gives the name its real room.
        var name = panel.Paragraph(Theme.Text with { Weight = FontWeight.Bold }, TextLeft, 12, 100, 50);
        name.Alignment = Alignment.MiddleLeft;
        (name.LineHeight, name.MinFontSize, name.BreaksWords) = (1.1f, 18, true);
        var rating = panel.Text(new TextStyle(24, FontWeight.Bold, Theme.White), TextRight, 36, 120, TextAlign.Right);
        // The level label belongs to the experience part, which is why Show doesn't write the
        // level.
        var experience = new UserExperienceBehaviour { LevelText = level, Progress = panel.Bar(152, 66, 232, 30, Theme.Experience) };
        panel.Picture(378, 80, 44, "experience");
        return panel.Add(new PlayerPanel
        {
            Profile = panel.Add(new Button { Look = ButtonStyle.Card.Look with { Outline = null } }),
            Avatar = avatar,
            Name = name,
            RatingIcon = panel.Picture(300, 35, IconSize, "rating"),
            Rating = rating,
            Experience = panel.Add(experience),
        });
    }

    /// <summary>All but the experience, which some screens let grow.</summary>
    public void Show(IUserInfo user, int rating, Sprite? avatar)
    {
        Avatar.Sprite = avatar;
        Name.Text = user.Name;
        // Has to be written before its width is read below, or the icon and the name would be
        // placed for the old number.
        Rating.Write(rating);
        // The name has what the rating leaves.
        var left = TextRight - Rating.PreferredWidth - 6 - IconSize;
        // A rating 60 wide puts the icon at 384 - 60 - 6 - 36 = 282, and the name gets 282 - 140 -
        // 6 = 136.
        RatingIcon.Rect.Place(left, 35 - IconSize / 2, IconSize, IconSize);
        Name.Rect.Place(TextLeft, 12, left - TextLeft - 6, 50);
    }
}
