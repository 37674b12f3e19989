namespace Brindlemor.Game.Screens.Menu;

/// <summary>The player has reached a new level.</summary>
public class UserLevelUpDialog : MissingScreen
{
    protected override bool IsSilent => true;

    public sealed class PushParams
    {
        public int ReachedLevel { get; set; }
    }
}
