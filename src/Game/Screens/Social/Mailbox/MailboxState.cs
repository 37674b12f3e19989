namespace Brindlemor.Game.Screens.Social;

/// <summary>Letters, offers and reports of battles.</summary>
public class MailboxState : MissingScreen
{
    public sealed class PushParams
    {
        public required IGameAppTools GameAppTools { get; init; }

        /// <summary>0 shows the reports of battles, 1 the letters.</summary>
        public int TabToOpen { get; init; }
    }
}
