using System.Globalization;

namespace Brindlemor.Game.GameLogic;

public enum ShadowsQualityId
{
    None = 0,
    Low = 1,
    Medium = 2,
    High = 3,
}

/// <summary>The camera of a map, as far as the player's settings concern it.</summary>
public interface IGameCamera
{
    ShadowsQualityId ShadowsQuality { set; }
}

/// <summary>What the player has chosen on this computer. A change acts at once and is remembered.</summary>
public interface IGameSettings
{
    /// <summary>From 0 to 1.</summary>
    float MusicVolume { get; set; }

    /// <inheritdoc cref="MusicVolume"/>
    float SoundVolume { get; set; }

    /// <summary>From 1 to 3.</summary>
    int GraphicsQualityLevel { get; set; }

    /// <summary>Off at every start.</summary>
    bool MapViewRotationEnabled { get; set; }

    bool IsDebugMode { get; }

    /// <summary>The player has just begun anew; the map screen greets them and clears this.</summary>
    bool IsWorldLoadedAfterReset { get; set; }

    bool ShowDebugTileId { get; set; }

    ShadowsQualityId ShadowsQuality { get; set; }

    /// <summary>A language that the game does not speak becomes English.</summary>
    CultureInfo CurrentLocalization { get; set; }

    IReadOnlyList<CultureInfo> KnownLocalizations { get; }

    /// <summary>The camera that follows the settings from now on, or none.</summary>
    void SetGameCamera(IGameCamera? camera);
}
