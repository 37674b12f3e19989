using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.GameUi;

/// <summary>
/// A number of the surface that gains fly to. The world has them at once; here they count when they arrive. What is spent meanwhile is
/// gone at once.
/// </summary>
public sealed class LootCounter(UiRect place)
{
    private int _shown;
    private int _underWay;

    /// <summary>Something has landed.</summary>
    public event Action? Arrived;

    public UiRect Place { get; } = place;

    public bool IsWaiting => _underWay > 0;

    /// <summary>What the player is to see of an amount.</summary>
    public int Show(int amount) => _shown = IsWaiting ? Math.Min(amount, _shown) : amount;

    public void Expect() => _underWay++;

    public void Arrive(int amount)
    {
        _underWay--;
        _shown += amount;
        Arrived?.Invoke();
    }
}
