namespace Brindlemor.Game.Screens.Menu;

/// <summary>Greets a player whose realm has fallen.</summary>
public sealed class WelcomeDialogSate : MissingScreen
{
    protected override bool IsSilent => true;
}
