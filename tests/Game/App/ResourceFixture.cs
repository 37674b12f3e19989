/*
 * Prepares audio and resource services for derived tests and takes a bundle the way a login does.
 * The constructor registers the services, Bundle makes a copy of the shipped bundle with some
 * files left out, and Load puts it on the server, downloads it and reads it into Resources. Load
 * returns the first failure as text, so a test can compare it directly, and Music shows which clip
 * the audio manager then has.
 */
using System.IO.Compression;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Sound;
using Brindlemor.Game.App.Resources;
using Brindlemor.Game.App.Sounds;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Audio;
using Brindlemor.Game.Foundation.Operations;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Game.Foundation.Views;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.ServerApi;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.Content;
using Brindlemor.Tests.Game.ServerApi;

namespace Brindlemor.Tests.Game.App;

/// <summary>The game's resources, and a content server that has whatever a test puts there.</summary>
public abstract class ResourceFixture : ServerApiFixture
{
    private const string BundlePath = "assetbundles/main";

    protected ResourceFixture()
    {
        var scope = (TavroIocContainer)TavroAppRoot.RootDependencyResolver!;
        var services = Api.Host.Parent!;
        // Audio is registered before GameResources is created, so it can be resolved from the
        // scope by then.
        scope.Register(Audio = services.CreateServiceManager<AudioService>());
        scope.Register<IGameResources>(Resources = services.CreateServiceManager<GameResources>());
        scope.Resolve<ITavroResourceManager>()!.ResourceFactory = Resources;
    }

    protected GameResources Resources { get; }
    protected AudioService Audio { get; }

    protected Clip? Music => TavroAppRoot.RootDependencyResolver!.Resolve<ITavroAudioManager>()!.MusicSource.Clip;

    /// <summary>The bundle that the game ships, without some of its files.</summary>
    protected static byte[] Bundle(params ReadOnlySpan<string> without)
    {
        // The stream starts empty because one laid over a byte array can't change its size, which
        // editing the archive may need.
        var content = new MemoryStream();
        content.Write(File.ReadAllBytes(BuiltContent.Server(BundlePath)));
        using (var zip = new ZipArchive(content, ZipArchiveMode.Update, leaveOpen: true))
        {
            // GetEntry returns null for a name the bundle lacks, so a misspelt one fails here and
            // doesn't pass as a file left out.
            foreach (var file in without) zip.GetEntry(file)!.Delete();
        }
        // The changed archive is written when the block above disposes it, so the bytes are taken
        // only now.
        return content.ToArray();
    }

    protected string Load(byte[] bundle) => Load(bundle, bundle);

    /// <summary>Downloads the bundle and reads everything, as a login does. Returns why it failed, or nothing.</summary>
    /// <param name="sent">What really comes; none: the connection breaks in the middle of it.</param>
    protected string Load(byte[] bundle, byte[]? sent)
    {
        var path = $"/v1/{ServerApiHelper.GetPlatformId()}/{BundlePath}";
        // No other answer steps in for the bundle, so a removed file makes the download fail.
        Server.Answer = _ => null;
        if (sent == null) Server.Files.TryRemove(path, out _);
        else Server.Files[path] = sent;
        // Hash and checksum are those of the announced bundle, not of what is sent. Where the two
        // differ, the loader meets content that doesn't fit its entry.
        var entry = ManifestBundle.Of("main", bundle);
        var loader = new RemoteResourcesLoader(
            TavroAppRoot.AppTools!, Resources, Api, Stage.Web, [new AssetBundleInfo { Name = entry.Name, Hash = entry.Hash, CRC = entry.Crc }]);
        loader.Initialize();
        var download = loader.CreateLoadingOperation(Api);
        Until(() => download.IsCompleted, "the download ends");
        if (download.FailedItem != null) return download.FailedItem.Operation!.StatusText;

        // The phases are held as methods, so the game's resources begin to load only after the
        // shared ones are there, and not at all if those fail.
        foreach (var phase in (Func<IAsyncOperation>[])[Resources.LoadAndInitSharedResources, Resources.LoadAndInitGameResources])
        {
            var loading = phase();
            Until(() => loading.IsCompleted, "the resources are read");
            if (!loading.IsCompletedSuccessfully) return loading.StatusText;
        }
        return "";
    }
}
