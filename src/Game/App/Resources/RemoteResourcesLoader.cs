using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Web;

namespace Brindlemor.Game.App.Resources;

/// <summary>Fetches the bundles that the content server names, all at once, and hands them to the game's resources.</summary>
public sealed class RemoteResourcesLoader(
    IAppServices appTools, IGameResources gameResources, IServerApi serverApi, WebRequests web, IReadOnlyList<IAssetBundleInfo> bundlesInfo)
{
    private List<AssetBundlesLoader>? _loaders;

    /// <summary>How many parts the player is told of; 0 when everything is here already.</summary>
    public int DownloadPartsCount { get; private set; }

    public void Initialize()
    {
        if (_loaders != null) return;
        _loaders = [.. bundlesInfo.Select(info => new AssetBundlesLoader(serverApi, info, web.HasBundle(info.Hash)))];
        DownloadPartsCount = _loaders.Sum(loader => loader.PartsCount);
    }

    /// <summary>Begins the download. What it returns tells how far it is and, if it fails, by the failed item, why.</summary>
    public IAsyncQueue CreateLoadingOperation(Component owner)
    {
        if (_loaders == null) throw new InvalidOperationException("Object is not initialized. Call Initialize method");
        ArgumentNullException.ThrowIfNull(owner);
        var queue = TavroUtility.CreateAsyncQueue(owner);
        foreach (var loader in _loaders)
        {
            // Whatever was read once stays until the end of the game.
            if (gameResources.IsSharedResourcesInited || gameResources.IsGameResourcesInited) continue;
            var item = queue.CreateItem(loader.Name, () =>
            {
                appTools.Console.Log("Start downloading asset bundles from {0} with hash={1}", loader.Url, loader.Hash);
                loader.Start(owner);
                return loader;
            });
            item.OperationCompleted += (_, _) => TakeOver(loader);
        }
        queue.Execute();
        return queue;
    }

    private void TakeOver(AssetBundlesLoader loader)
    {
        if (loader is { IsCompletedSuccessfully: true, Result: { } bundle })
        {
            appTools.Console.Log("Asset bundles downloaded successfully");
            gameResources.SetAssetBundle(bundle);
        }
        else
        {
            appTools.Console.LogError("{0}", loader.StatusText);
        }
    }
}
