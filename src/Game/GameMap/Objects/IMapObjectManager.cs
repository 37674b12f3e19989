using System.Diagnostics.CodeAnalysis;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Game.GameMap.Objects;

/// <summary>Something small that stands on a cell of a map.</summary>
public interface IMapObject : ITavroGameView
{
    TileId MapPosition { get; }
}

/// <summary>What waits over a building to be collected.</summary>
public interface IResourceBox : IMapObject
{
    /// <summary>It can be collected now.</summary>
    bool Interactable { get; }

    /// <summary>Lets what was collected fly to the counters.</summary>
    void CreateLootFrame(IGameUi gameUi, ResourceArray resources);

    /// <summary>Opens the box, which then goes by itself.</summary>
    void PlayCollectAnimation();
}

public interface IBonusChestObject : IMapObject
{
    /// <summary>Opens the chest; its reward flies to the counters.</summary>
    void Collect(IGameUi_Frames gameUi, RewardInfo rewards);
}

/// <summary>A sign that a player has put up.</summary>
public interface IMapSignObject : IMapObject;

/// <summary>One cell of a range.</summary>
public interface IMapRangeItem : IMapObject;

/// <summary>The outline of what a building's shots reach.</summary>
public interface IMapRange : IMvcView
{
    /// <param name="radius">In cells; below 1 there is none.</param>
    void SetNewDamageRange(TileId center, int radius);
}

public interface IMapObjectCollection<T> : IMvcView
    where T : class, IMapObject
{
    /// <summary>The object on a cell, if one is shown there.</summary>
    T? GetView(TileId position);
}

public interface IMapObjectManager : IMvcView
{
    IMapObjectCollection<IBonusChestObject> BonusChests { get; }

    /// <summary>The object that the player points at.</summary>
    bool Raycast(Ray ray, [NotNullWhen(true)] out IMapObject? mapObject);
}

public interface IQuiltarMapObjectManager : IMapObjectManager, IDisposable
{
    IMapObjectCollection<IResourceBox> ResourceBoxes { get; }
    IMapRange MapRadiusView { get; }
}
