using System.Collections;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.App.Resources;

/// <summary>
/// All pictures, models, colours and sounds that came in a bundle. They are read in two phases: first what is needed outside of any
/// world, then the maps. A phase that fails says why, and everything can begin anew with another bundle.
/// </summary>
public sealed partial class GameResources : TavroServiceManager, IGameResources, ITavroResourceFactory, IAsyncOperation
{
    private Dictionary<int, ObjectTemplate> _resourceMap = [];
    private readonly Dictionary<string, ResourceBundle> _assetBundles = [];
    private Routine? _loading;
    private IWaitable? _reading;

    public bool IsSharedResourcesInited { get; private set; }
    public bool IsGameResourcesInited { get; private set; }

    public AsyncOperationStatusId Status { get; private set; }
    public string StatusText { get; private set; } = "";
    public float Progress { get; private set; }
    public bool IsCompleted => Status is AsyncOperationStatusId.Success or AsyncOperationStatusId.Failure;
    public bool IsCompletedSuccessfully => Status == AsyncOperationStatusId.Success;
    public object? WaitHandle => IsLoading ? _loading : null;

    /// <summary>Every picture that came with the game or in its bundle, by name.</summary>
    public Sprites Pictures { get; private set; } = Sprites.BuiltIn;

    /// <summary>Other threads are at work, and no frame is of use before they have finished.</summary>
    internal bool IsReading => _reading is { IsDone: false };

    private bool IsLoading => _loading is { IsDone: false, IsStopped: false };

    public void SetAssetBundle(ResourceBundle assetBundle)
    {
        ArgumentNullException.ThrowIfNull(assetBundle);
        if (IsLoading) throw new InvalidOperationException("Load call before finish previous operation");
        if (_assetBundles.Remove(assetBundle.Name, out var earlier) && earlier != assetBundle) earlier.Dispose();
        _assetBundles.Add(assetBundle.Name, assetBundle);
    }

    public IAsyncOperation LoadAndInitSharedResources() => IsSharedResourcesInited ? Done() : Begin(LoadSharedResources);

    public IAsyncOperation LoadAndInitGameResources() => IsGameResourcesInited ? Done() : Begin(LoadGameResources);

    public SceneObject CreateResource(int resourceTypeId) => _resourceMap.TryGetValue(resourceTypeId, out var template)
        ? template.Build()
        : throw new InvalidOperationException($"Resource with identifier {resourceTypeId} is not registered");

    protected override void OnDestroyed() => DropBundles();

    private GameResources Done()
    {
        Status = AsyncOperationStatusId.Success;
        Progress = 1;
        return this;
    }

    private GameResources Begin(Func<IEnumerator> load)
    {
        if (IsLoading) throw new InvalidOperationException("Load call before finish previous operation");
        if (_assetBundles.Count == 0) throw new InvalidOperationException("AssetBundle does not exist for load resource");
        Status = AsyncOperationStatusId.Pending;
        StatusText = "";
        Progress = 0;
        _loading = StartRoutine(new SafeRun(load(), Fail));
        return this;
    }

    private IEnumerator LoadSharedResources()
    {
        var bundles = _assetBundles.Values.ToList();
        var pictures = new BackgroundWork<Sprites>(() => ReadPictures(bundles));
        yield return _reading = pictures;
        Pictures = pictures.Result;

        yield return LoadHolders(
            (GameProfileResources.FileName, content => _profileResources = new GameProfileResources(content)),
            (AudioResources.FileName, content => RequireDependency<AudioService>().SetAudioResource(new AudioResources(content))),
            (GameUiResources.FileName, content => _uiResources = new GameUiResources(content)));
        IsSharedResourcesInited = true;
        Done();
    }

    private IEnumerator LoadGameResources()
    {
        yield return LoadHolders(
            (GameMapResources.FileName, content => _mapResources = new GameMapResources(content)),
            (GameUnitsResources.FileName, content => _unitResources = new GameUnitsResources(content)),
            (GameHeroesResources.FileName, content => _heroResources = new GameHeroesResources(content)),
            (GameBuildingsResources.FileName, content => _buildingsResources = new GameBuildingsResources(content)),
            (GameWorldMapResources.FileName, content => _worldMapResources = new GameWorldMapResources(content)),
            (GameEffectsResources.FileName, content => _effectsResources = new GameEffectsResources(content)),
            (GameMapObjectsResources.FileName, content => _mapObjectsResources = new GameMapObjectsResources(content)));

        var resourceMap = new Dictionary<int, ObjectTemplate>(1024);
        ScenodesResourcesBase[] holders =
            [_mapResources, _unitResources, _heroResources, _buildingsResources, _worldMapResources, _effectsResources, _mapObjectsResources];
        foreach (var holder in holders) holder.RegisterResourcesToMap(resourceMap, this);
        _resourceMap = resourceMap;
        IsGameResourcesInited = true;
        Done();
        StartRoutine(ReadModels());
    }

    /// <summary>
    /// Other threads read the models while the player is on the way into a world. What is needed sooner is read there and then.
    /// </summary>
    private IEnumerator ReadModels()
    {
        var templates = _resourceMap.Values;
        var reading = new BackgroundWork<ParallelLoopResult>(() => Parallel.ForEach(templates, template => template.ReadModel()));
        yield return reading;
        DropBundles();
        _ = reading.Result;
    }

    /// <summary>Reads all of them side by side, and takes them over one after the other.</summary>
    private IEnumerator LoadHolders(params (string Name, Action<HolderContent> Keep)[] steps)
    {
        var pictures = Pictures;
        var contents = steps.Select(step => (Bundle: FindBundle(step.Name), step.Name)).ToList()
            .ConvertAll(step => new BackgroundWork<HolderContent>(() => new HolderContent(step.Bundle, step.Name, pictures)));
        for (var i = 0; i < steps.Length; i++)
        {
            if (!contents[i].IsDone) yield return _reading = contents[i];
            steps[i].Keep(contents[i].Result);
            Progress = (i + 1f) / steps.Length;
        }
    }

    /// <summary>
    /// What the bundle lacks, no second try will find in it. So the next login fetches one again, and begins with the first phase.
    /// </summary>
    private void Fail(Exception exception)
    {
        var cause = exception.GetBaseException();
        Console.LogException(this, cause);
        DropBundles();
        IsSharedResourcesInited = false;
        StatusText = cause.Message;
        Status = AsyncOperationStatusId.Failure;
    }

    private ResourceBundle FindBundle(string holder) =>
        _assetBundles.Values.FirstOrDefault(bundle => bundle.Contains($"{ResourceBundle.CataloguesFolder}{holder}.json"))
            ?? throw new InvalidDataException($"No resource bundle holds \"{holder}\"");

    private void DropBundles()
    {
        foreach (var bundle in _assetBundles.Values) bundle.Dispose();
        _assetBundles.Clear();
    }

    /// <summary>Pictures go to the graphics card and back again as they are needed, so their files are kept when the bundle is not.</summary>
    private static Sprites ReadPictures(IEnumerable<ResourceBundle> bundles)
    {
        var pictures = new Sprites(Sprites.BuiltIn);
        foreach (var (bundle, path) in bundles.SelectMany(bundle => bundle.Files.Select(path => (bundle, path))))
        {
            if (path.StartsWith(ResourceBundle.PicturesFolder, StringComparison.Ordinal) && path.EndsWith(".json", StringComparison.Ordinal))
            {
                var atlas = bundle.ReadAtlas(path);
                var pages = atlas.Pages.ToDictionary(page => page, page => bundle.Read(ResourceBundle.PicturesFolder + page));
                pictures.AddAtlas(atlas, page => pages[page]);
            }
            else if (path.StartsWith(ResourceBundle.PortraitsFolder, StringComparison.Ordinal))
            {
                var content = bundle.Read(path);
                pictures.Add(Path.ChangeExtension(path, null), () => content);
            }
        }
        return pictures;
    }
}
