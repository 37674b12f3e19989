using System.Collections;
using Brindlemor.Engine.Bundles;

namespace Brindlemor.Game.App.Resources;

/// <summary>Fetches something that lies on a server, unless it was kept from an earlier time.</summary>
public interface IRemoteResourceLoader<out T> : IAsyncOperation<T>
{
    string Url { get; }

    /// <summary>Names the wanted version.</summary>
    string Hash { get; }

    void Start(Engine.Scenes.Component owner);
}

/// <summary>Fetches one resource bundle.</summary>
public sealed class AssetBundlesLoader(IServerApi serverApi, IAssetBundleInfo bundleInfo, bool isCached)
    : TavroAsyncOperation("AssetBundleLoader" + bundleInfo.Name), IRemoteResourceLoader<ResourceBundle>
{
    private const int PartsOfDownload = 4;

    private IServerRequest<ResourceBundle>? _request;

    public string Url => bundleInfo.Name;
    public string Hash => bundleInfo.Hash;
    public ResourceBundle? Result { get; private set; }

    /// <summary>How many parts the player is told of; none for what is here already.</summary>
    public int PartsCount => isCached ? 0 : PartsOfDownload;

    public override float Progress => _request?.Progress ?? 0;

    protected override IEnumerator Execute()
    {
        _request = serverApi.LoadAssetBundle(bundleInfo);
        yield return _request;
        if (_request.IsCompletedSuccessfully)
        {
            Result = _request.Result;
            Success();
        }
        else
        {
            Fail(_request.StatusText);
        }
    }
}
