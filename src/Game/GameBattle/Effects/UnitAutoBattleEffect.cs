/*
 * Gives effects their rhythm and looks after the pooled views they use. Step counts up to Cooldown
 * and calls SpawnEffects, whose subclasses take views with GetEffectResource and run them through
 * SpawnEffect or Burst. A view is in _views from the moment it is taken until it is given back, so
 * ReleaseViews can return those cut short. Initialize must come before the first Step.
 */
using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameBattle.Effects;

/// <summary>One kind of effect. Whenever its cooldown is over it looks at the battlefield and spawns what belongs there now.</summary>
public abstract class UnitAutoBattleEffect : TavroScenelet, ISteps
{
    private readonly HashSet<IAutoBattleEffect> _views = [];
    private IGameResources _gameResources = null!;
    private float _timeAccumulator;
    private bool _isBattleFinished;

    /// <summary>Seconds between two volleys.</summary>
    public float Cooldown { get; init; } = 0.01f;

    protected UnitAutoBattleViewManager UnitViewManager { get; private set; } = null!;
    protected UnitAutoBattle Battle => UnitViewManager.Model!;
    protected Random Random => Stage.Random;
    protected virtual bool CanBeSpawned => Battle.IsStarted && !Battle.IsFinished;

    internal void Initialize(IGameResources gameResources, UnitAutoBattleViewManager viewManager)
    {
        _gameResources = gameResources;
        UnitViewManager = viewManager;
        // Comes last, since subclasses already read Battle here, which goes through
        // UnitViewManager.
        OnInitialize();
    }

    public void Step(float seconds)
    {
        if (UnitViewManager.Model == null) return;
        // The first step after the end clears the field, once. Later steps go on to CanBeSpawned,
        // which lets destruction effects still burst.
        if (!_isBattleFinished && Battle.IsFinished)
        {
            _isBattleFinished = true;
            ReleaseViews();
            return;
        }
        if (!CanBeSpawned) return;
        // The time is checked before it is added, and the rest is dropped. With a Cooldown of 1
        // and steps of 0.4 the first volley comes at the fourth step, when 1.2 has gathered.
        if (_timeAccumulator >= Cooldown)
        {
            _timeAccumulator = 0;
            SpawnEffects();
        }
        _timeAccumulator += seconds;
    }

    /// <summary>Ends all that is under way.</summary>
    internal void ReleaseViews()
    {
        // Routines stop first; one that went on would dispose its view a second time.
        StopAllRoutines();
        foreach (var view in _views) view.Dispose();
        _views.Clear();
    }

    protected virtual void OnInitialize()
    {
    }

    protected abstract void SpawnEffects();

    protected Vector3 GetWorldPosition(Vector2 gridPosition) => new(Battle.Battlefield.GridToWorld(gridPosition), 0);

    protected Vector2 GetRandomPointOnRect(GridRect rect) =>
        new(rect.X + (Random.NextSingle() * rect.Width), rect.Y + (Random.NextSingle() * rect.Height));

    /// <summary>Takes an effect from the pool and puts it on its place.</summary>
    protected T GetEffectResource<T>(Vector2 gridPosition, ObjectTypeId effectId)
        where T : class, IAutoBattleEffect
    {
        var effect = _gameResources.GetResource<T>(_gameResources.GetObjectTypeId(effectId));
        _views.Add(effect);
        effect.ParentTransform = Host;
        effect.Position = GetWorldPosition(gridPosition);
        return effect;
    }

    /// <summary>Lets the effect be seen, and gives it back.</summary>
    protected IEnumerator SpawnEffect(IAutoBattleEffect effect)
    {
        yield return effect.PlayAnimation();
        // Forgotten before it is given back, so that ReleaseViews can't return a view that may
        // already be in use elsewhere.
        _views.Remove(effect);
        effect.Dispose();
    }

    protected void Burst(ObjectTypeId effectId, Vector2 gridPosition) =>
        StartRoutine(SpawnEffect(GetEffectResource<IAutoBattleEffect>(gridPosition, effectId)));
}
