using System.Numerics;
using Brindlemor.Content.Models.Shapes;

namespace Brindlemor.Content.Models.Figures;

/// <summary>How people move. Standing, walking, running, fighting and capturing begin again at their end. Above 0 an arm swings back.</summary>
internal static class Motions
{
    public static Clip[] ForMap(Figure who, float scale) =>
        [Idle(who), Walk("walk", 0.6f, 34, who, scale), Fight("fight", who), Capture(), Death(who, scale), Victory(scale), Rear(who, scale), Merge()];

    public static Clip[] ForCloseUp(Figure who, float scale) =>
        [Idle(who), Walk("walk", 0.6f, 34, who, scale), Walk("run", 0.4f, 45, who, scale), Fight("attack", who)];

    /// <summary>Breathes and looks about.</summary>
    private static Clip Idle(Figure who)
    {
        var clip = new Clip("idle", 3).Lift("torso", (0, 0), (0.5f, -0.012f), (1, 0))
            .Turn("head", (0, Vector3.Zero), (0.3f, new(0, 14, 0)), (0.5f, new(0, 14, 0)), (0.8f, new(0, -12, 0)), (1, Vector3.Zero));
        return who.Horse == null ? clip : clip.Nod("horse_head", (0, 0), (0.55f, 0), (0.65f, 14), (0.75f, 4), (0.85f, 12), (1, 0));
    }

    private static Clip Walk(string name, float seconds, float stride, Figure who, float scale)
    {
        var clip = new Clip(name, seconds).Lift("body", (0, 0), (0.25f, 0.03f * scale), (0.5f, 0), (0.75f, 0.03f * scale), (1, 0));
        if (who.Horse != null)
            return clip.Swing("leg_front_left", stride).Swing("leg_front_right", -stride).Swing("leg_back_left", -stride).Swing("leg_back_right", stride)
                .Nod("horse_head", (0, 0), (0.5f, 8), (1, 0));
        // A robe sways, for its legs can't be seen.
        if (who.Leg == null) return clip.Turn("torso", (0, new(4, 0, -4)), (0.5f, new(4, 0, 4)), (1, new(4, 0, -4)));
        return clip.Swing("leg_left", -stride).Swing("leg_right", stride).Swing("arm_left", 18).Swing("arm_right", -18).Nod("torso", (0, 4), (1, 4));
    }

    private static Clip Swing(this Clip clip, string part, float degrees) => clip.Nod(part, (0, degrees), (0.5f, -degrees), (1, degrees));

    private static Clip Fight(string name, Figure who) => who.Attack switch
    {
        Attack.Stab => new Clip(name, 0.6f).Nod("arm_right", (0, -20), (0.25f, -95), (0.5f, -20), (1, -20))
            .Nod("arm_left", (0, -20), (0.5f, -20), (0.75f, -95), (1, -20))
            .Turn("torso", (0, Vector3.Zero), (0.25f, new(10, 25, 0)), (0.75f, new(10, -25, 0)), (1, Vector3.Zero)),
        Attack.Thrust => new Clip(name, 0.8f).Nod("arm_right", (0, 0), (0.35f, 30), (0.55f, -60), (1, 0))
            .Nod("torso", (0, 0), (0.35f, -8), (0.55f, 16), (1, 0)),
        Attack.Shoot => new Clip(name, 1).Nod("arm_left", (0, -70), (0.8f, -80), (1, -70))
            .Nod("arm_right", (0, -70), (0.15f, -85), (0.6f, -60), (0.65f, -30), (1, -70))
            .Turn("torso", (0, Vector3.Zero), (0.6f, new(-6, -14, 0)), (0.7f, new(4, 0, 0)), (1, Vector3.Zero)),
        Attack.Cast => new Clip(name, 1.1f).Nod("arm_right", (0, 0), (0.4f, -45), (0.55f, 55), (0.75f, 55), (1, 0))
            .Nod("arm_left", (0, 0), (0.4f, -100), (0.75f, -100), (1, 0))
            .Nod("torso", (0, 0), (0.4f, -8), (0.55f, 12), (0.75f, 10), (1, 0)),
        _ => new Clip(name, 0.7f).Nod("arm_right", (0, 0), (0.5f, -150), (0.7f, 40), (1, 0)).Nod("arm_left", (0, 0), (0.5f, -40), (1, 0))
            .Nod("torso", (0, 0), (0.5f, -6), (0.7f, 16), (1, 0)),
    };

    /// <summary>Waves his people on.</summary>
    private static Clip Capture() => new Clip("capturre", 1.2f).Nod("arm_right", (0, -60), (0.5f, -150), (1, -60)).Lift("torso", (0, 0), (0.5f, 0.02f), (1, 0));

    /// <summary>Falls on his back and stays there.</summary>
    private static Clip Death(Figure who, float scale)
    {
        var clip = new Clip("death", 1.2f).Nod("arm_left", (0, 0), (0.7f, -70), (1, -70)).Nod("arm_right", (0, 0), (0.7f, -70), (1, -70))
            .Nod("head", (0, 0), (0.7f, -25), (1, -25));
        return who.Horse == null
            ? clip.Nod("body", (0, 0), (0.15f, 8), (0.7f, -86), (1, -86)).Lift("body", (0, 0), (0.7f, 0.12f * scale), (1, 0.12f * scale))
            : clip.Turn("body", (0, Vector3.Zero), (0.15f, new(-10, 0, 0)), (0.7f, new(0, 0, 84)), (1, new(0, 0, 84)))
                .Lift("body", (0, 0), (0.7f, 0.14f * scale), (1, 0.14f * scale));
    }

    private static Clip Victory(float scale) => new Clip("victory", 1.5f).Nod("arm_left", (0, 0), (0.2f, -160), (0.8f, -160), (1, 0))
        .Nod("arm_right", (0, 0), (0.2f, -160), (0.8f, -160), (1, 0))
        .Lift("body", (0, 0), (0.15f, 0), (0.3f, 0.1f * scale), (0.45f, 0), (0.6f, 0.1f * scale), (0.75f, 0), (1, 0));

    /// <summary>A chosen army answers: a horse rears on its hind legs, who is on foot lifts his arm.</summary>
    private static Clip Rear(Figure who, float scale) => who.Horse == null
        ? new Clip("rear", 0.8f).Nod("arm_right", (0, 0), (0.4f, -150), (0.7f, -150), (1, 0))
            .Lift("body", (0, 0), (0.2f, 0), (0.4f, 0.07f * scale), (0.6f, 0), (1, 0))
        : new Clip("rear", 0.8f).Nod("body", (0, 0), (0.45f, -28), (0.6f, -26), (1, 0))
            .Lift("body", (0, 0), (0.45f, 0.13f * scale), (0.6f, 0.12f * scale), (1, 0))
            .Nod("leg_front_left", (0, 0), (0.4f, -60), (0.6f, -30), (1, 0)).Nod("leg_front_right", (0, 0), (0.4f, -30), (0.6f, -60), (1, 0));

    /// <summary>Holds out his hand to those who join him.</summary>
    private static Clip Merge() => new Clip("marge", 0.8f).Nod("arm_right", (0, 0), (0.4f, -75), (0.6f, -75), (1, 0))
        .Nod("torso", (0, 0), (0.4f, 8), (0.6f, 8), (1, 0));
}
