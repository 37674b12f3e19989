/*
 * Shows a chest on each cell of the realm map whose tile holds a bonus chest, and plays its
 * opening. Collect only stores the rewards and starts the animation; from then on OnFrameUpdate
 * follows the animator's state, hands out the rewards, shrinks the chest and disposes of it.
 * Meanwhile IsLocked keeps the collection from removing the view when the tile has already lost
 * its chest.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.Objects;

/// <summary>A chest that lies on the land until an army fetches it.</summary>
public sealed class QuiltarMapBonusChest : QuiltarMapObject, IBonusChestObject
{
    /// <summary>How long one may look at the open chest, in seconds.</summary>
    private const float OpenTime = 0.5f;

    /// <summary>How long the empty chest takes to dwindle.</summary>
    private const float DwindleTime = 0.2f;

    private IGameUi_Frames? _gameUi;
    private RewardInfo? _rewards;
    /// <summary>
    /// Seconds counted while the animator is in "Opened", not since Collect.
    /// </summary>
    private float _openSince;
    private bool _isOpening;

    /// <summary>It is being opened, and stays until that has been seen.</summary>
    public override bool IsLocked => _isOpening && Enabled;

    protected override ObjectTypeId ObjectType => ObjectTypeId.BonusChest;
    protected override Vector3 Offset => new(0, 0.27f, 0);

    private IBonusChestResource? Chest => Resource as IBonusChestResource;

    public void Collect(IGameUi_Frames gameUi, RewardInfo rewards)
    {
        if (_isOpening) return;
        (_isOpening, _gameUi, _rewards) = (true, gameUi, rewards);
        Chest?.Animator?.SetFlag("Open", true);
        Chest?.Glow?.Active = false;
    }

    protected override void OnReset(object? arg)
    {
        base.OnReset(arg);
        (_isOpening, _openSince) = (false, 0);
        // Dwindling leaves the scale as low as 0.01, so a view used again must get its size back.
        Scale = Vector3.One;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        Chest?.Glow?.Active = !_isOpening;
    }

    protected override void OnFrameUpdate()
    {
        if (!_isOpening) return;
        // Without an animator the chest counts as opened at once, so the rewards still appear and
        // the chest still goes.
        var state = Chest?.Animator?.State ?? "Opened";
        if (state is "AlmostOpened" or "Opened") ShowRewards();
        if (state != "Opened") return;
        _openSince += Stage.Time.Delta;
        // At 0.6 seconds this gives (0.7 - 0.6) / 0.2 = 0.5; up to 0.5 seconds the clamp holds
        // full size.
        Scale = new Vector3(Math.Clamp((OpenTime + DwindleTime - _openSince) / DwindleTime, 0.01f, 1));
        if (_openSince >= OpenTime + DwindleTime) Dispose();
    }

    protected override void Dispose(bool disposing)
    {
        (_gameUi, _rewards) = (null, null);
        base.Dispose(disposing);
    }

    private void ShowRewards()
    {
        if (_rewards != null) _gameUi?.CreateLootToHud(Host, GameResources, _rewards);
        // Both states lead here frame after frame; clearing the rewards lets them fly only once.
        _rewards = null;
    }
}

public sealed class QuiltarMapBonusChestCollection : QuiltarMapObjectCollection<IBonusChestObject>
{
    protected override string GetName() => "BonusChests";

    protected override SceneObject CreateViewScenode() => new("BonusChest") { Layer = Layer.MapObject };

    protected override GameView CreateView(SceneObject scenode) => scenode.Add(new QuiltarMapBonusChest { MapView = MapView, GameResources = GameResources });

    protected override bool IsObjectVisible(TileInfo tile) => tile.BonusChest != null;
}
