using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens;

/// <summary>A player's level, and how far the next one is. A new level is seen to come: the bar fills up and begins again.</summary>
public sealed class UserExperienceBehaviour : Component
{
    /// <summary>Of the bar, in a second.</summary>
    private const float Speed = 0.5f;

    private int _shownLevel;

    public required Label LevelText { get; init; }
    public required Slider Progress { get; init; }

    /// <summary>Moves on towards this state; to be called in every frame.</summary>
    public void SetPlayerLevelProgress(int levelXp, int xp, int level)
    {
        if (_shownLevel == 0) SetDisplayLevel(level);
        var target = PartOf(xp, levelXp);
        if (level == _shownLevel && Progress.Value >= target)
        {
            Progress.Value = target;
            return;
        }

        var step = Stage.Time.Delta * Speed;
        Progress.Value += level == _shownLevel ? MathF.Min(step, target - Progress.Value) : step;
        if (Progress.Value < 1 || _shownLevel >= level) return;
        Progress.Value = 0;
        SetDisplayLevel(_shownLevel + 1);
    }

    /// <summary>Shows this state at once.</summary>
    public void ForceSetPlayerLevelProgress(int levelXp, int xp, int level)
    {
        SetDisplayLevel(level);
        Progress.Value = PartOf(xp, levelXp);
    }

    public void SetDisplayLevel(int level)
    {
        _shownLevel = level;
        LevelText.Write(level);
    }

    private static float PartOf(int xp, int levelXp) => levelXp > 0 ? Math.Clamp((float)xp / levelXp, 0, 1) : 0;
}
