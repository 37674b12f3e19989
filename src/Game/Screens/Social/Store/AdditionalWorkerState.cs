namespace Brindlemor.Game.Screens.Social;

/// <summary>Offers one more builder to a player who begins anew.</summary>
public class AdditionalWorkerState : MissingScreen
{
    protected override bool IsSilent => true;
}
