namespace Brindlemor.Game.Tutorial;

/// <summary>One step of a lesson. Disposing it ends it at any time, and leaves no hint behind.</summary>
public interface ITutorialScenario : IDisposable
{
    /// <summary>The step is over. It never is while <see cref="Play"/> runs.</summary>
    event EventHandler? Finished;

    /// <summary>Nobody did what it tells of. It comes again, but not at once: until then nothing is in the player's way.</summary>
    bool HasFailed { get; }

    void Play();
}

/// <summary>The map is as free as in any world.</summary>
public interface IAllowAllHudTutorialScenario : ITutorialScenario;

public interface ICreateBuildingTutorialScenario : ITutorialScenario
{
    TileBuildingId TargetBuilding { get; }
}

/// <summary>Armies go only there.</summary>
public interface IGroupNavigationTutorialScenario : ITutorialScenario
{
    TileId TargetMapPosition { get; }
}

public interface IMarketTutorialScenario : ITutorialScenario
{
    ResourceTypeId TargetResource { get; }
}

/// <summary>No other cell can be selected.</summary>
public interface ITileSelectionTutorialScenario : ITutorialScenario
{
    TileId TargetTilePosition { get; }
}

/// <summary>Knows from the state of the world what comes next. Nothing else is remembered, so a lesson goes on wherever it was left.</summary>
public interface ITutorialScenarioFactory
{
    /// <returns>Ready to be played; none when there is nothing to teach at the moment.</returns>
    ITutorialScenario? GetNextScenario(ITutorialHelpTools helpTools);
}
