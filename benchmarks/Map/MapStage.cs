/*
 * Brings up the game's services, resources, sample world and map scene without a server, for
 * benchmarks that need the real map. The constructor works in a strict order: the root provides
 * the resources, these are loaded, the world is made, and the map's managers are then built on the
 * loaded scene. Since loading moves on with the stage's frames, it draws frames in which no time
 * passes until each step is done.
 */
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.App;
using Brindlemor.Game.App.Resources;
using Brindlemor.Game.App.Sounds;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Operations;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Game.Foundation.Views;
using Brindlemor.Game.GameMap;
using Brindlemor.Game.GameMap.Objects;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.GameUnits;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.World;

namespace Brindlemor.Benchmarks.Map;

/// <summary>The realm map as the game shows it, with all its models, light and air, but with no server and no screen round it.</summary>
public sealed class MapStage
{
    public MapStage(Stage stage)
    {
        Stage = stage;
        // Has to come first: Resources is null until the root's services are set up, and the next
        // line already uses it.
        stage.Scenes.Active.Add("Root").Add(new Root(this));
        Load(Resources.LoadAndInitSharedResources);
        Load(Resources.LoadAndInitGameResources);
        World = SampleLand.Create(stage.Clock);

        // The scenes have to be registered before one can be loaded by its name.
        GameScenes.RegisterAll(stage.Scenes);
        var scene = stage.Scenes.Load("GameMap");
        while (!scene.IsDone) stage.Frame(0);
        Camera = scene.Scene!.Roots[0].GetInChildren<Camera>()!;
        Content = scene.Scene.Roots[0];
        Map = GameMapRoot.InitializeGameMap(Content, World);
        Objects = GameMapRoot.InitializeGameMapObjectsManager(Content, Map, World);
        Armies = GameUnitsRoot.InitializeUnitGroupManager(Content, World, Map);
    }

    public Stage Stage { get; }
    public GameInfo World { get; }
    public GameResources Resources { get; private set; } = null!;
    public SceneObject Content { get; }
    public Camera Camera { get; }
    public IQuiltarMapView Map { get; }
    public IQuiltarMapObjectManager Objects { get; }
    public IUnitMapViewManager Armies { get; }

    /// <summary>Brings a cell below the camera, which stands as far away and is turned as far as the player wants.</summary>
    public void LookAt(TileId tileId, float distance = 8, float turn = 0)
    {
        World.Map.CalcTilePosition(tileId, out var x, out var y);
        // The land moves and the camera stays near the origin, so the offset is the cell's
        // position negated.
        Map.Offset = new Vector2(-x, -y);
        Camera.Host.Rotation = Turn.Euler(30, turn, 0);
        // Backs away from the origin against the direction of sight: at distance 8 and no turn the
        // camera is 4 up and 6.93 back.
        Camera.Host.Position = -distance * Vector3.Transform(Vector3.UnitZ, Camera.Host.Rotation);
        Stage.Frame(0);
        // Comes last, because the tiles to show and to release depend on where the offset and the
        // camera are now.
        Map.UpdateView(Camera, releaseInvisibleTiles: true);
    }

    /// <summary>
    /// Draws frames until the operation ends, with a short wait between them that grows as it goes
    /// on. A failed operation throws with its status text, so the constructor doesn't go on with
    /// half the resources.
    /// </summary>
    private void Load(Func<IAsyncOperation> begin)
    {
        var loading = begin();
        for (var pause = default(SpinWait); !loading.IsCompleted; pause.SpinOnce()) Stage.Frame(0);
        if (!loading.IsCompletedSuccessfully) throw new InvalidDataException(loading.StatusText);
    }

    /// <summary>
    /// Takes the stage in order to hand the resources back to it from within the setup of the
    /// services.
    /// </summary>
    private sealed class Root(MapStage map) : TavroAppRoot
    {
        protected override void InitializeAppServices(SceneObject services, TavroIocContainer scope)
        {
            scope.Register(services.CreateServiceManager<AudioService>());
            map.Resources = services.CreateServiceManager<GameResources>();
            // The bundle is read whole from the program's own directory, and a missing file
            // throws. It is set here because the loading that the constructor starts next draws on
            // these resources.
            map.Resources.SetAssetBundle(
                new ResourceBundle("main", File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "server/v1/windows/assetbundles/main"))));
            scope.Register<IGameResources>(map.Resources);
            scope.Resolve<ITavroResourceManager>()!.ResourceFactory = map.Resources;
        }
    }
}
