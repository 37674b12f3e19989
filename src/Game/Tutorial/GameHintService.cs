using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Tutorial;

/// <summary>What a tutorial points with: arrow, character, mask. Loaded only for the worlds that teach.</summary>
public interface IGameHintService : IDisposable
{
    /// <summary>Completes when it has ended, well or not.</summary>
    IWaitable Load();
}

/// <summary>There are no hints yet.</summary>
public sealed class GameHintService : TavroServiceManager, IGameHintService
{
    public override string Name => "GameHints";

    public IWaitable Load() => new Nothing();

    public void Dispose()
    {
    }

    private sealed class Nothing : IWaitable
    {
        public bool IsDone => true;
    }
}
