/*
 * Gathers all that a battle shows on the field and passes each change on to the part that shows
 * it. Prepare comes first: it connects the frames, builds the scenery and fills both player panels
 * with the name and picture of bandits, which SetLeftPlayerInfo and SetRightPlayerInfo replace
 * when more is known. After that the battle reports scores, buildings and the wall through the
 * update methods, and asks for a frame for each group. The result is handed to the parent state
 * and not shown here.
 */
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.GameBattle;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Battle;

/// <summary>The battlefield with its wall and buildings, and who fights on it.</summary>
public sealed class GameAutoBattleBehaviour : QuiltarBehaviour<GameAutoBattleState>, IAutoBattleSceneObjectManager
{
    public required PlayerBattleInfoBehaviour LeftPlayerInfo { get; init; }
    public required PlayerBattleInfoBehaviour RightPlayerInfo { get; init; }
    public required BattleScenery Scenery { get; init; }
    /// <summary>
    /// Holds the wall's health bar; UpdateWall switches it off when the wall has fallen.
    /// </summary>
    public required SceneObject WallHpRoot { get; init; }
    public required Slider WallHpBar { get; init; }
    public required AutoBattleUiFrameManager UiFrameManager { get; init; }

    /// <summary>Numbers and bars of buildings.</summary>
    public required IReadOnlyList<BattlePlaceFrame> PlaceFrames { get; init; }

    /// <summary>The ground. It is not stretched, so people can stand on it.</summary>
    public required SceneObject MapPlane { get; init; }

    public required SceneObject UnitsRoot { get; init; }
    public required SceneObject EffectsRoot { get; init; }
    public required Button CloseButton { get; init; }

    /// <summary>Lies over the other one and hides it.</summary>
    public required Button CloseResultButton { get; init; }

    public void EnableCloseButton(bool isEnabled) => CloseButton.IsVisible = isEnabled;

    /// <summary>Puts on the field what stands there from the beginning.</summary>
    public void Prepare(UnitBattle battle, GameInfo gameInfo, IGameResources resources, Camera camera)
    {
        UiFrameManager.MainCamera = camera;
        // Each frame gets its own place as its anchor, and that is the point it hangs over at
        // every update.
        foreach (var frame in PlaceFrames) frame.Initialize(UiFrameManager, UiFrameManager.FramesLayerRoot, frame.Place);
        // Has to come before the first UpdateWall, because the scenery takes the wall's models
        // from the resources it is given here.
        Scenery.Build(battle, gameInfo, resources);
        // Only of bandits nobody may know more than this.
        foreach (var player in (PlayerBattleInfoBehaviour[])[LeftPlayerInfo, RightPlayerInfo])
            player.Initialize(resources.BanditsAvatar, "users.bandits".Localized(), player == LeftPlayerInfo == (battle.TargetUserId != gameInfo.Player.Id));
    }

    public IUiAutoBattleUnitFrame CreateUnitFrame(SceneObject anchor, bool leftSide) => UiFrameManager.CreateUnitFrame(anchor, leftSide);

    public void SetLeftPlayerInfo(Sprite? avatar, string name, int level, bool isAttacker) => LeftPlayerInfo.Initialize(avatar, name, level, isAttacker);

    public void SetRightPlayerInfo(Sprite? avatar, string name, int level, bool isAttacker) => RightPlayerInfo.Initialize(avatar, name, level, isAttacker);

    public void SetLeftPlayerScore(float score) => LeftPlayerInfo.BattleProgress = score;

    public void SetRightPlayerScore(float score) => RightPlayerInfo.BattleProgress = score;

    public void UpdateLeftPlayerBuildings(int[]? buildingsData) => LeftPlayerInfo.UpdateBuildings(buildingsData);

    public void UpdateRightPlayerBuildings(int[]? buildingsData) => RightPlayerInfo.UpdateBuildings(buildingsData);

    public void UpdateLeftPlayerTileBuilding(int health) => LeftPlayerInfo.TileBuilding.UpdateInfo(health);

    public void UpdateRightPlayerTileBuilding(int health) => RightPlayerInfo.TileBuilding.UpdateInfo(health);

    public void UpdateWall(bool isWallPresent, bool isWallBelongsToLeftPlayer, int wallHealth)
    {
        // On a field without a wall nothing is touched, neither the models nor the bar.
        if (!isWallPresent) return;
        // One percent still stands; 0 or less is rubble, and the bar goes with the wall.
        var isStanding = wallHealth >= 1;
        Scenery.ShowWall(isStanding, isWallBelongsToLeftPlayer);
        WallHpRoot.Active = isStanding;
        // Health comes in percent, so 45 fills the bar to 0.45.
        WallHpBar.Value = wallHealth / 100f;
        // The same two colours as on the bars of the groups: Work for the left side, Damage for
        // the right. The bar must have a fill with a picture on it, or this line throws.
        WallHpBar.Fill!.Host.Get<Picture>()!.Color = isWallBelongsToLeftPlayer ? Theme.Work : Theme.Damage;
    }

    /// <summary>
    /// Without a parent state the result is dropped silently.
    /// </summary>
    public void ShowBattleResult(UnitBattle battle) => ParentState?.ShowBattleResult(battle);

    protected override void OnCreated() => CloseButton.Text = CloseResultButton.Text = "buttons.close".Localized();
}
