namespace Brindlemor.Game.Screens.Menu;

public enum RatingDialogViewModeId
{
    /// <summary>The players of the world being played.</summary>
    RealmRating = 0,

    /// <summary>The players of all worlds.</summary>
    GlobalRating = 1,
}

/// <summary>Who is the best.</summary>
public sealed class RatingDialogState : MissingScreen
{
    public sealed class PushParams
    {
        public RatingDialogViewModeId ViewMode { get; set; }
    }
}
