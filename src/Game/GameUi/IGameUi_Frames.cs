using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.GameUi;

/// <summary>Makes the frames that follow things on the map. Whoever asks for one disposes it.</summary>
public interface IGameUi_Frames
{
    bool Enabled { get; set; }

    Button? FirstBattleFrameButton { get; }

    /// <summary>The buttons over another ruler's capital; none where they aren't shown.</summary>
    UiRect? FindCapitalButtons(TileId capital);

    ITavroUiFrameCapital CreateCapitalTileMenuFrame(IUserInfo user, IReadOnlyList<Sprite> emblems, SceneObject anchor, float buildingRoofOffsetY);

    IUiSimpleTextFrame CreateSimpleTextFrame(SceneObject anchor, Vector3 offset);

    IUiUnitGroupFrame CreateUnitGroupFrame(SceneObject anchor);

    /// <summary>Lets rewards fly from a point of the map to the counters.</summary>
    void CreateLootToHud(SceneObject anchor, IGameResources gameResources, RewardInfo rewards);

    /// <summary>Lets a text rise and fade.</summary>
    void ShowDisappearTextFrame(SceneObject anchor, string text, Color color);

    IUiBuildingFrame CreateBuildingTaskProgressFrame(SceneObject anchor, float offsetY);

    ITavroUiFrame CreateAutoBattleUiFrame(UnitBattle unitBattle, SceneObject anchor, SceneObject secondAnchor);

    IUiRealmBuffFrame CreateRealmBuffFrame(RealmBuffInfo buffInfo, SceneObject anchor);
}

public interface IUiSimpleTextFrame : ITavroUiFrame
{
    void SetText(string text);
}

/// <summary>The name plate of a capital.</summary>
public interface ITavroUiFrameCapital : ITavroUiFrame
{
    // Both in world units.
    float RoofTopY { get; set; }
    float AdditionalOffsetY { get; set; }
}

/// <summary>The one thing that can be done with an army from its frame.</summary>
public enum UnitGroupFrameModeId
{
    Default = 0,
    Merge = 1,
    Attack = 2,
    CaptureTile = 3,
    ChoosingRealmLocation = 4,
    UnderShieldProtection = 5,
    Chat = 6,
}

public interface IUiUnitGroupFrame : ITavroUiFrame
{
    UnitGroupFrameModeId Mode { get; set; }

    void SetGroupInfo(int groupId, float groupHeight);

    void SetUnitCount(int count);

    void SetUnitTask(UnitTaskTypeId task);

    /// <param name="progress">From 0 to 1.</param>
    void SetProgress(float progress);

    void SetProgressTime(TimeSpan timeLeft);

    void SetUserName(string name);

    /// <summary>A battle tells itself who fights there. Only a number that somebody knows stays over the armies.</summary>
    void SetInBattle(bool isInBattle);
}

/// <summary>Shows how far the work on a building is.</summary>
public interface IUiBuildingFrame : ITavroUiFrame
{
    void UpdateFrame(Task? task);
}

public interface IUiRealmBuffFrame : ITavroUiFrame;

/// <summary>A gain on its way.</summary>
public interface IUiLootFrame : ITavroUiFrame;
