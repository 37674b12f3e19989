namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>The stock and the provisions as they will be when everything has been ordered that the player has asked for.</summary>
public sealed class RealmStatsCopy
{
    public ResourceArray Resources { get; private set; }

    /// <summary>The provisions that soldiers and heroes take.</summary>
    public int LimitValue { get; private set; }
    public int LimitMax { get; private set; }

    public void Sync(RealmStatistics stats) => (Resources, LimitValue, LimitMax) = (stats.Resources, stats.Count, stats.Limit);

    public bool Covers(ResourceArray price, int limit) => Resources.IsGreater(price) && HasProvisions(limit);

    public bool HasProvisions(int limit) => LimitValue + limit <= LimitMax;

    public void Spend(ResourceArray price, int limit) => (Resources, LimitValue) = (Resources - price, LimitValue + limit);
}
