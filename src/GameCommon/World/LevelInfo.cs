namespace Brindlemor.GameCommon.World;

/// <summary>The level of a player or hero, the experience collected and the experience figure of the level.</summary>
public record struct LevelInfo(int Level, int Xp, int LevelXp);
