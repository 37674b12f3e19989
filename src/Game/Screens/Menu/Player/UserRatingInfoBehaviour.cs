using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>A player in the ranking.</summary>
public sealed class UserRatingInfoBehaviour : Component
{
    public required Picture Avatar { get; init; }
    public required Label Name { get; init; }
    public required Label Level { get; init; }
    public required Label Place { get; init; }
    public required Label Kills { get; init; }
    public required Label Rating { get; init; }

    /// <summary>The rim that says what the place is worth.</summary>
    public required Picture Highlight { get; init; }

    /// <summary>Lightens the player's own row.</summary>
    public required ColorRect Ground { get; init; }

    /// <param name="reward">Which one the place wins, counted from 1.</param>
    public void Initialize(int place, UserRankInfo user, Sprite? avatar, int reward, bool isPlayer)
    {
        Avatar.Sprite = avatar;
        Name.Text = user.Name;
        Level.Write(user.Level);
        if (place > 0) Place.Write(place);
        else Place.Text = "users.no_level".Localized();
        Kills.Write(user.PvpRating);
        Rating.Write(user.Rating);

        var rim = isPlayer ? Theme.Cream : reward switch
        {
            1 => Theme.Gold,
            2 => Theme.Silver,
            3 => Theme.Bronze,
            _ => Theme.White,
        };
        Highlight.Color = rim;
        Highlight.IsVisible = isPlayer || reward is >= 1 and <= 3;
        Ground.IsVisible = isPlayer;
        Place.Color = isPlayer ? Theme.White : rim;
    }

    /// <param name="y">From the upper edge of the table.</param>
    public void ShowAtEdge(float y)
    {
        var rect = Host.Get<UiRect>()!;
        rect.Place(0, y, rect.Width, rect.Height);
    }
}
