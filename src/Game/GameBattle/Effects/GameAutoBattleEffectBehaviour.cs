using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameBattle.Effects;

/// <summary>Flies or bursts once, and goes back to the pool.</summary>
public abstract class GameAutoBattleEffectBehaviour : GameResourceBehaviour, IAutoBattleEffect
{
    public override string TypeName => "BattleEffect";

    /// <summary>Battlefields are stretched to their place; what is seen over them keeps its own shape.</summary>
    public override SceneObject? ParentTransform
    {
        get => base.ParentTransform;
        set
        {
            base.ParentTransform = value;
            if (value != null && Matrix4x4.Decompose(value.World, out var stretch, out _, out _)) Scale = Vector3.One / stretch;
        }
    }

    public abstract IEnumerator PlayAnimation();

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        Rotation = Quaternion.Identity;
    }
}

/// <summary>Something bursts.</summary>
public abstract class GameAutoBattleStaticEffectBehaviour : GameAutoBattleEffectBehaviour
{
    public override IEnumerator PlayAnimation()
    {
        if (Host.Get<Animator>() is { } animator) yield return Wait.Seconds(animator.Length);
    }
}

/// <summary>Where somebody is hit.</summary>
public sealed class GameAutoBattleUnitExplosionEffect : GameAutoBattleStaticEffectBehaviour;

/// <summary>Where a wall, a tower or a house is hit.</summary>
public sealed class GameAutoBattleWallExplosionEffectBehaviour : GameAutoBattleStaticEffectBehaviour;
