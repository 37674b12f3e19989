using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.GameMap.Templates;

/// <summary>The ground of a cell.</summary>
public interface ITileBasementResource : ITavroResource
{
    /// <summary>Where the building or the decoration stands.</summary>
    SceneObject? BuildingPivot { get; }
}

/// <summary>The yard under a building.</summary>
public interface ITileBuildingBasement
{
    SceneObject? BuildingPivot { get; }
}

/// <summary>A building or a tent.</summary>
public interface ISubtileBuildingResource : ITavroResource
{
    /// <summary>Where figures appear.</summary>
    IReadOnlyList<SceneObject> UnitRespawn { get; }

    /// <summary>Where figures stand.</summary>
    IReadOnlyList<SceneObject> UnitPosition { get; }

    /// <summary>How high above the ground frames and labels hang.</summary>
    float RoofOffset { get; }

    bool IsIdleAnimationEnabled { set; }
}

/// <summary>The roads of a cell: a middle piece and six that lead to its sides.</summary>
public interface ITileRoadsResource : ITavroResource
{
    /// <returns>Whether that changed anything.</returns>
    bool SetSideEnabled(int sideIndex, bool enabled);
}

/// <summary>A piece of a border: wall, tower, fence.</summary>
public interface ITileBordersResource : ITavroResource;

public interface IBonusChestResource : ITavroResource
{
    Animator? Animator { get; }
    SceneObject? Glow { get; }
}

/// <summary>The box over a building that has something to collect.</summary>
public interface IResourceBoxResource : ITavroResource
{
    /// <summary>Shown while there is room for what it holds.</summary>
    SceneObject? IntractableBox { get; }

    /// <summary>Shown otherwise.</summary>
    SceneObject? NotIntractableBox { get; }

    Animator? Animator { get; }
    Hitbox? Collider { get; }
}

/// <summary>The board that tells how many soldiers stand in a garrison.</summary>
public interface IGarrisonFrameResource : ITavroResource
{
    string Text { set; }
}

/// <summary>An army on the map of the whole world.</summary>
public interface IWorldUnitResource : ITavroResource
{
    Color TintColor { set; }
    Sprite? Emblem { set; }

    void SetGarrisonIconVisible(bool isVisible);
}
