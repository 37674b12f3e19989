using Brindlemor.Engine.Models;

namespace Brindlemor.Game.GameUnits;

/// <summary>What a figure on the map is doing, and what may follow from that.</summary>
internal sealed class UnitFigureAnimation(Animator animator)
{
    public UnitAnimationStates State { get; private set; }

    /// <summary>It lies on the ground.</summary>
    public bool HasFallen => animator is { State: "death", NormalizedTime: >= 0.99f };

    /// <summary>Looks at what the figure is doing now, and lets it go over to something else if there is a way from one to the other.</summary>
    /// <returns>Whether it does that now.</returns>
    public bool Update(UnitAnimationStates target)
    {
        State = animator.State switch
        {
            "walk" => UnitAnimationStates.Walk,
            "fight" => UnitAnimationStates.Fight,
            "capturre" => UnitAnimationStates.Capture,
            "death" => UnitAnimationStates.Die,
            "victory" => UnitAnimationStates.Win,
            "marge" => UnitAnimationStates.Marge,
            _ => UnitAnimationStates.Idle,
        };
        if (State == target) return true;
        if (!LeadsTo(target)) return false;
        Begin(target);
        // A rearing horse can do something else at once.
        if (target != UnitAnimationStates.Rear) State = target;
        return true;
    }

    private bool LeadsTo(UnitAnimationStates target) => target switch
    {
        UnitAnimationStates.Idle => State is not (UnitAnimationStates.Die or UnitAnimationStates.Win or UnitAnimationStates.Marge),
        UnitAnimationStates.Fight => State is UnitAnimationStates.Idle or UnitAnimationStates.Walk or UnitAnimationStates.Capture,
        UnitAnimationStates.Capture => State is UnitAnimationStates.Idle or UnitAnimationStates.Walk or UnitAnimationStates.Fight,
        UnitAnimationStates.Die or UnitAnimationStates.Win => State is UnitAnimationStates.Fight,
        UnitAnimationStates.Walk or UnitAnimationStates.Rear or UnitAnimationStates.Marge => State is UnitAnimationStates.Idle,
        _ => false,
    };

    private void Begin(UnitAnimationStates target)
    {
        switch (target)
        {
            case UnitAnimationStates.Die:
                animator.Trigger("Loose");
                break;
            case UnitAnimationStates.Win:
                animator.Trigger("Win");
                break;
            case UnitAnimationStates.Rear:
                animator.Trigger("SelectionChange");
                break;
            case UnitAnimationStates.Marge:
                animator.Trigger("Marge");
                break;
            default:
                animator.SetFlag("Moved", target == UnitAnimationStates.Walk);
                animator.SetFlag("Fight", target == UnitAnimationStates.Fight);
                animator.SetFlag("Capture", target == UnitAnimationStates.Capture);
                break;
        }
    }
}
