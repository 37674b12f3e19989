namespace Brindlemor.LocalServer.World.Society;

/// <summary>An additional builder for hire.</summary>
internal sealed class Workers(GameWorld world)
{
    private const int OwnBuilders = 2;

    private InternalStoreWorkerInfo[] All => world.Tables.InternalStoreEstimations?.Workers ?? [];

    /// <summary>How long the hired one stays, which is until the world ends at most.</summary>
    private int TimeLeft => (int)Math.Max(0, Math.Min(world.State.WorkerUntil - world.State.Now, world.Ending.Duration - world.Age));

    public int Builders => OwnBuilders + (TimeLeft > 0 ? 1 : 0);

    public WorkerStoreInfo Describe()
    {
        // Earlier versions hired out some who aren't to be had here any more.
        var hired = Array.Find(All, worker => worker.Id == world.State.WorkerId) ?? All.LastOrDefault();
        return new()
        {
            Items = Array.ConvertAll(All, worker => new WorkerStoreItem
            {
                Id = worker.Id,
                Enabled = worker.Enabled,
                Sale = world.State.IsWorkerOnSale,
                Timeout = worker == hired ? TimeLeft : 0,
            }),
        };
    }

    public WorkerStoreInfo Hire(int workerId)
    {
        var id = workerId.ToString(System.Globalization.CultureInfo.InvariantCulture);
        if (Array.Find(All, worker => worker.Id == id && worker.Enabled) is not { } worker || TimeLeft > 0) throw new Refusal("Nobody is for hire now");
        // The price is the one that was shown: the offer is about the builder who stays longest.
        var isOffer = world.State.IsWorkerOnSale && worker == world.Rules.GetInternalWorkerStoreItemWithMaxActiveTime();
        world.Treasury.Pay(isOffer ? worker.SalePrice : worker.Price);
        (world.State.WorkerId, world.State.WorkerUntil) = (id, world.State.Now + worker.Time);
        return Describe();
    }

    public void EndSale() => world.State.IsWorkerOnSale = false;
}
