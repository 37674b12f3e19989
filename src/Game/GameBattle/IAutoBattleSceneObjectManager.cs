using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.GameBattle;

/// <summary>What a battle needs of the screen that shows it.</summary>
public interface IAutoBattleSceneObjectManager
{
    /// <summary>Groups stand below this node; its own scale is the size of the grid.</summary>
    SceneObject UnitsRoot { get; }

    /// <summary>Lies on the same place as <see cref="UnitsRoot"/>, for all that flies and bursts.</summary>
    SceneObject EffectsRoot { get; }

    IUiAutoBattleUnitFrame CreateUnitFrame(SceneObject anchor, bool leftSide);

    /// <param name="level">0 for a player without one.</param>
    void SetLeftPlayerInfo(Sprite? avatar, string name, int level, bool isAttacker);

    /// <inheritdoc cref="SetLeftPlayerInfo"/>
    void SetRightPlayerInfo(Sprite? avatar, string name, int level, bool isAttacker);

    /// <param name="score">From 0 to 1.</param>
    void SetLeftPlayerScore(float score);

    /// <inheritdoc cref="SetLeftPlayerScore"/>
    void SetRightPlayerScore(float score);

    /// <param name="buildingsData">How many there are of each type; none when the side has no buildings.</param>
    void UpdateLeftPlayerBuildings(int[]? buildingsData);

    /// <inheritdoc cref="UpdateLeftPlayerBuildings"/>
    void UpdateRightPlayerBuildings(int[]? buildingsData);

    /// <param name="health">In hundredths.</param>
    void UpdateLeftPlayerTileBuilding(int health);

    /// <inheritdoc cref="UpdateLeftPlayerTileBuilding"/>
    void UpdateRightPlayerTileBuilding(int health);

    /// <param name="wallHealth">In hundredths.</param>
    void UpdateWall(bool isWallPresent, bool isWallBelongsToLeftPlayer, int wallHealth);

    /// <summary>The battle is decided. Told again with each of its later updates.</summary>
    void ShowBattleResult(UnitBattle battle);
}
