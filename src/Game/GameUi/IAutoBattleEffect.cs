using System.Collections;
using System.Numerics;

namespace Brindlemor.Game.GameUi;

/// <summary>Something that flies or bursts over a battlefield, from the pool.</summary>
public interface IAutoBattleEffect : ITavroResource
{
    /// <summary>Ends when the effect has been seen; then it can go back.</summary>
    IEnumerator PlayAnimation();
}

/// <summary>An effect on its way from one point to another, in the space of its parent.</summary>
public interface ITargetableEffect : IAutoBattleEffect
{
    Vector3 StartPosition { set; }
    Vector3 TargetPosition { get; set; }
}
