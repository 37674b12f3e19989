namespace Brindlemor.Game.Foundation.States;

/// <summary>A state of a small machine that is always in one of a few.</summary>
public interface IFsmState;

public interface IFsmStateSwitcher
{
    /// <param name="args">What the new state begins with, in any order.</param>
    void SetState<T>(params object[] args)
        where T : IFsmState;
}
