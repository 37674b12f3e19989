using Brindlemor.Game.Screens.Social;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What lies in one storehouse, or in all of them.</summary>
public sealed class StorageState : QuiltarFullscreenStateWithResourcesHud
{
    private GameInfo _gameInfo = null!;
    private IGameCommands _gameCommands = null!;

    /// <summary>None for all storehouses.</summary>
    private TileInfo? _tile;

    /// <summary>Where goods are exchanged; none without a market.</summary>
    private TileInfo? Market => _gameInfo.Map.Buildings.GetBuilding(TileBuildingId.Market, _gameInfo.Player.Id) is { Level: > 0 } market ? market.Tile : null;

    public void OpenMarketDialog()
    {
        if (Market is { } market) StateManager.PushState<MarketState>(_gameCommands, market);
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        (_gameInfo, _gameCommands) = args.Need<GameInfo, IGameCommands>("GameInfo, TileInfo and IGameCommands are expected as state arguments");
        _tile = args.OfType<TileInfo>().LastOrDefault();
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        var view = ContentManager.GetComponent<StorageBehaviour>()!;
        var stats = _gameInfo.RealmStats;
        view.Initialize(stats, FindStock());
        // The market is one click away from here.
        Heard.Synced(stats, () => view.ShowStock(FindStock()));
        view.MarketButton.IsInteractable = Market != null;
        if (_tile != null) this.CloseWith(_tile, _gameInfo);

        ResourceArray FindStock() => _tile == null ? stats.Resources : stats.GetStorage(_tile.Position);
    }
}
