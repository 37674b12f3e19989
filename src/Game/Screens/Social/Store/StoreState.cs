namespace Brindlemor.Game.Screens.Social;

/// <summary>Where Quilnite and workers are bought.</summary>
public sealed class StoreState : MissingScreen
{
    public enum StoreType
    {
        /// <summary>Builders, for Quilnite.</summary>
        InternalServerStore = 1,
    }
}
