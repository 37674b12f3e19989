/*
 * Loads the scene with the hints on demand and hands out its arrow, character, mask and guide.
 * Load runs as a routine, and until it has found the GameHints component the accessors throw, so
 * callers wait for it or ask IsLoaded first. Dispose takes everything down again.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Tutorial;

public sealed class GameHintService : TavroServiceManager, IGameHintService
{
    private ITavroScene? _scene;
    private GameHints? _hints;
    private SceneObject? _tutorialScenarioRoot;

    public override string Name => "GameHints";

    public bool IsLoaded => _hints != null;
    public IHintArrow Arrow => Hints.Arrow;
    public ICharacterHint CharacterHint => Hints.Character;
    public ITapWaiter TapWaiter => Hints.TapWaiter;
    public IHintMask Mask => Hints.Mask;
    public HintGuide Guide => Hints.Guide;
    public SceneObject ScenarioRoot => _tutorialScenarioRoot ?? throw NotLoaded();

    private GameHints Hints => _hints ?? throw NotLoaded();

    public IWaitable Load() => StartRoutine(LoadScene());

    /// <summary>
    /// Works before any load too, since each part is checked for null. Clearing the fields turns
    /// IsLoaded false and lets a later Load get past its first check.
    /// </summary>
    public void Dispose()
    {
        _hints?.Hide();
        _scene?.Unload();
        _tutorialScenarioRoot?.Destroy();
        (_hints, _scene, _tutorialScenarioRoot) = (null, null, null);
    }

    private IEnumerator LoadScene()
    {
        // A scene that is already held is not loaded a second time.
        if (_scene != null) yield break;
        var load = RequireDependency<ITavroSceneManager>().LoadScene(Name, null);
        yield return load;
        _scene = load.Result;
        _hints = _scene?.GetComponentRecursive<GameHints>(includeInactive: false);
        if (_hints == null) Stage.Log.Error($"Cannot load {Name} scene");
        else _tutorialScenarioRoot = Host.AddChild("TutrialScenarioRoot");
    }

    private static InvalidOperationException NotLoaded() => new("There are hints only in the worlds that teach");
}
