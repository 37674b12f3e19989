namespace Brindlemor.Engine.Platform;

/// <summary>
/// Where statistics about the players of all computers would come together. Nobody collects them for this game: what it tells stays here, for
/// whoever listens.
/// </summary>
public sealed class Analytics
{
    public event Action<string>? Told;

    public void Start() => Told?.Invoke("start");

    public void SetUser(string id) => Told?.Invoke($"user {id}");

    public void Design(string name) => Told?.Invoke(name);

    public void Gain(string currency, float amount, string itemType, string itemId) => Told?.Invoke($"+{amount:0} {currency} {itemType} {itemId}");

    public void Spend(string currency, float amount, string itemType, string itemId) => Told?.Invoke($"-{amount:0} {currency} {itemType} {itemId}");
}
