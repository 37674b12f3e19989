/*
 * Turns one figure into its clips, with one set for the map and one for a near view. Each builder
 * puts keys on named parts such as arm_left; a key's time is a share of the clip, its value
 * degrees or a distance. Horse, robe and hasKnees decide which leg parts may be named, and scale
 * multiplies the distances the body moves. Steps supplies the keys for walking, Blow those for
 * fighting. Both sets pass through Holding last, as it must see the finished tracks.
 */
using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using Brindlemor.GameCommon.Units;

namespace Brindlemor.Content.Models.Figures;

/// <summary>How people move. Above 0 an arm swings back, and what a hand holds leans forward.</summary>
internal sealed class Motions(Figure who, float scale, bool hasKnees)
{
    /// <summary>
    /// From hip to sole, as the shapes have it: Outfit's leg ends at -0.3, the horse's hoof at
    /// -0.36. Steps works out the cycle from this, so a wrong length makes feet slide.
    /// </summary>
    private const float LegLength = 0.3f, HorseLeg = 0.36f;

    // A blow, in seconds: slow up, fast down, and a moment in which it is seen.
    private const float Ready = 0.4f, Hit = 0.5f, Still = 0.62f, Length = 1.05f;

    private bool OnHorse => who.Horse != null;
    /// <summary>
    /// A rider may lack Legs too, so a horse has to be ruled out here.
    /// </summary>
    private bool InRobe => who is { Horse: null, Legs: null };

    public Clip[] ForMap() =>
        Holding(Idle(), Walk("walk", Paces.OnMap), Fight("fight"), Capture(), Death(), Victory(), Rear(), Merge());

    public Clip[] ForCloseUp() =>
        Holding(Idle(), Look(), Rest(), Walk("walk", who.Paces.Walk), Walk("run", who.Paces.Run), Fight("attack"), SecondBlow(), Flinch());

    /// <summary>What hands hold goes its own way; where a clip says nothing of it, it stays as it is at rest.</summary>
    private static Clip[] Holding(params Clip[] clips)
    {
        // A hand hangs from its arm and would turn with it. One key at zero, held against the arm,
        // makes GlbClips take the arm's turn off again. Hands the clip already moves are passed
        // over, so that they keep their own turn.
        foreach (var clip in clips)
            foreach (string side in (ReadOnlySpan<string>)["left", "right"])
                if (clip.Moves($"arm_{side}") && !clip.Moves($"hand_{side}")) clip.Hold($"hand_{side}", $"arm_{side}", (0, Vector3.Zero));
        return clips;
    }

    /// <summary>
    /// Pieces is the number of straight steps written for one eased stretch between two keys;
    /// figures with knees get finer ones.
    /// </summary>
    private Clip New(string name, float seconds) => new(name, seconds) { Pieces = hasKnees ? 8 : 4 };

    /// <summary>Breathes and looks about.</summary>
    private Clip Idle()
    {
        var clip = New("idle", 3).Lift("torso", (0, 0), (0.5f, -0.012f), (1, 0)).Nod("arm_left", (0, 0), (0.5f, 3), (1, 0))
            .Nod("arm_right", (0, 0), (0.5f, 3), (1, 0))
            .Turn("head", (0, Vector3.Zero), (0.3f, new(0, 14, 0)), (0.5f, new(0, 14, 0)), (0.8f, new(0, -12, 0)), (1, Vector3.Zero));
        return OnHorse ? clip.Nod("horse_head", (0, 0), (0.55f, 0), (0.65f, 14), (0.75f, 4), (0.85f, 12), (1, 0)) : clip;
    }

    /// <summary>Something caught his eye, first on one side, then on the other.</summary>
    private Clip Look() => New("look", 4)
        .Turn("torso", (0, Vector3.Zero), (0.15f, new(4, 30, 0)), (0.45f, new(4, 30, 0)), (0.6f, new(4, -25, 0)), (0.85f, new(4, -25, 0)), (1, Vector3.Zero))
        .Turn("head", (0, Vector3.Zero), (0.2f, new(0, 32, 0)), (0.4f, new(-6, 20, 0)), (0.65f, new(0, -30, 0)), (0.8f, new(-6, -18, 0)), (1, Vector3.Zero))
        .Nod("arm_right", (0, 0), (0.15f, -12), (0.45f, -12), (0.6f, 8), (1, 0)).Nod("arm_left", (0, 0), (0.15f, 10), (0.45f, 10), (0.6f, -14), (1, 0));

    /// <summary>Sits on the ground; who can't leans on what he has.</summary>
    private Clip Rest()
    {
        var clip = New("rest", 5).Turn("head", (0, new(8, 0, 0)), (0.4f, new(14, 12, 0)), (0.7f, new(2, -14, 0)), (1, new(8, 0, 0)))
            .Nod("arm_left", (0, -38), (0.5f, -42), (1, -38)).Nod("arm_right", (0, -30), (0.5f, -32), (1, -30));
        if (!hasKnees) return clip.Nod("torso", (0, 5), (0.5f, 7), (1, 5));
        // Keys at 0 and 1 are equal, so he is seated for the whole clip. A shin adds its angle to
        // its thigh's: -100 and 78 leave the left one at about -22.
        return clip.Lift("body", (0, -0.2f * scale), (1, -0.2f * scale)).Nod("torso", (0, 8), (0.5f, 11), (1, 8))
            .Turn("leg_left", (0, new(-100, 0, 12)), (1, new(-100, 0, 12))).Turn("leg_right", (0, new(-78, 0, -12)), (1, new(-78, 0, -12)))
            .Nod("shin_left", (0, 78), (1, 78)).Nod("shin_right", (0, 12), (1, 12));
    }

    private Clip Walk(string name, float speed)
    {
        // On foot at scale 1, a speed of 0.6 is 2 leg lengths a second: the legs reach 25.6
        // degrees, are down for half the cycle, and the cycle lasts about 0.86 s. Speed must be
        // above 0, as Steps divides by it.
        float leg = (OnHorse ? HorseLeg : LegLength) * scale;
        var steps = new Steps(speed, leg);
        // Steady turns easing off. Steps has sampled the curve already, and easing would slow the
        // foot at each key while the ground goes on.
        var clip = new Clip(name, steps.Seconds) { Steady = true };
        if (OnHorse)
        {
            // In a gallop the legs go in pairs, in a walk one after the other.
            float[] from = steps.IsRunning ? [0.5f, 0.6f, 0, 0.1f] : [0.25f, 0.75f, 0, 0.5f];
            // Degrees by which the body pitches; its rise uses them too. In a gallop that swings
            // by 0.06 round 0.06, so the body moves between 0 and 0.12 times scale, never below
            // its place. The torso turns by -rock at the same moment to make up for the pitch.
            float rock = steps.IsRunning ? 6 : 1;
            return clip.Nod("leg_front_left", steps.Leg(from[0])).Nod("leg_front_right", steps.Leg(from[1]))
                .Nod("leg_back_left", steps.Leg(from[2])).Nod("leg_back_right", steps.Leg(from[3]))
                .Turn("body", Steps.Swing(Vector3.Zero, new(rock, 0, 0)))
                .Shift("body", Steps.Swing(new(0, 0.01f * rock * scale, 0), new(0, 0.01f * rock * scale, 0), 0.25f))
                .Turn("horse_head", Steps.Swing(new(4, 0, 0), new(-6, 0, 0), 0.1f)).Turn("torso", Steps.Swing(new(steps.Lean, 0, 0), new(-rock, 0, 0)));
        }
        // The left arm is back, above 0, when the left leg lands in front. Lean ends at 14, so the
        // swing ends at 35 degrees.
        var swing = new Vector3(14 + 1.5f * steps.Lean, 0, 0);
        clip.Turn("arm_left", Steps.Swing(Vector3.Zero, swing)).Turn("arm_right", Steps.Swing(Vector3.Zero, -swing));
        // A robe sways, for its legs can't be seen.
        if (InRobe) return clip.Turn("torso", Steps.Swing(new(steps.Lean / 2, 0, 0), new(0, 6, 5)))
            .Shift("body", Steps.Swing(new(0, 0.015f * scale, 0), new(0, 0.015f * scale, 0)));
        // The offsets 0 and 0.5 must be those of the legs below, or a knee would bend while its
        // foot is down.
        if (hasKnees) clip.Nod("shin_left", steps.Knee(0)).Nod("shin_right", steps.Knee(0.5f));
        // Hips counts in leg lengths, hence the factor. It lowers the body while the leg on the
        // ground slants, as the foot would otherwise leave the ground.
        return clip.Nod("leg_left", steps.Leg(0)).Nod("leg_right", steps.Leg(0.5f))
            .Lift("body", [.. steps.Hips().Select(key => new Key<float>(key.At, key.Value * leg))])
            .Turn("torso", Steps.Swing(new(steps.Lean, 0, 0), new(0, 8, 0))).Turn("head", Steps.Swing(new(-steps.Lean / 2, 0, 0), new(0, -6, 0)));
    }

    /// <summary>
    /// Hand angles are held against the arm, so they give the lean of the weapon whatever the arm
    /// does. In the last case it goes from -75, tipped back, to 52, tipped forward, while the arm
    /// comes down from -165 to -52.
    /// </summary>
    private Clip Fight(string name) => who.Attack switch
    {
        Attack.Stab => Lunge(New(name, Length)).Nod("arm_right", Blow(-35, 10, -88, -86))
            .Hold("hand_right", "arm_right", Blow(new(30, 0, 0), new(40, 0, 0), new(66, 0, 0)))
            .Nod("arm_left", Blow(-50, -80, -20, -20)).Hold("hand_left", "arm_left", (0, new(20, 0, 0)))
            .Turn("torso", Blow(new(8, 0, 0), new(2, -32, 0), new(14, 30, 0))),
        Attack.Thrust => Lunge(New(name, Length)).Nod("arm_right", Blow(-10, 40, -62, -58))
            .Hold("hand_right", "arm_right", Blow(new(14, 0, 0), new(12, 0, 0), new(4, 0, 0)))
            .Turn("torso", Blow(new(4, 0, 0), new(-8, -22, 0), new(20, 18, 0))),
        Attack.Shoot => Shoot(name),
        Attack.Cast => Lunge(New(name, Length)).Nod("arm_right", Blow(-30, -125, -70, -66))
            .Hold("hand_right", "arm_right", Blow(new(0, 0, 0), new(-28, 0, 0), new(62, 0, 0)))
            .Nod("arm_left", Blow(-20, -60, -95, -95)).Turn("torso", Blow(Vector3.Zero, new(-10, -15, 0), new(14, 12, 0))),
        _ => Lunge(New(name, Length)).Nod("arm_right", Blow(-40, -165, -52, -46))
            .Hold("hand_right", "arm_right", Blow(new(5, 0, 0), new(-75, 0, 0), new(52, 0, 0)))
            .Nod("arm_left", Blow(-48, -35, -62, -62)).Turn("torso", Blow(new(5, 0, 0), new(-10, -28, 0), new(18, 24, 0))),
    };

    /// <summary>A cut from the side, so that two who fight don't look like one machine.</summary>
    private Clip SecondBlow()
    {
        // These two have no cut from the side, so their usual attack is built again under this
        // clip's name.
        if (who.Attack is Attack.Shoot or Attack.Thrust) return Fight("blow");
        return Lunge(New("blow", Length)).Turn("arm_right", Blow(new(-40, 0, 0), new(-80, -75, 0), new(-78, 35, 0)))
            .Hold("hand_right", "arm_right", Blow(new(5, 0, 0), new(30, -80, 0), new(80, 50, 0)))
            .Nod("arm_left", Blow(-48, -30, -40, -40)).Turn("torso", Blow(new(5, 0, 0), new(2, -38, 0), new(12, 40, 0)));
    }

    /// <summary>Draws slowly, lets go at once, and looks after the arrow.</summary>
    private Clip Shoot(string name)
    {
        // As shares of 1.5 s these are 0.5, 0.54 and about 0.73. The draw runs from 0.15 to 0.5,
        // over half a second; letting go takes 0.06 s.
        const float length = 1.5f, drawn = 0.75f / length, gone = 0.81f / length, after = 1.1f / length;
        // The left shoulder looks at the enemy; the bow stands upright before him.
        Vector3 aside = new(-3, -40, 0), bow = new(-86, 38, 0), reach = new(-84, 20, 0), pull = new(-82, -95, 0);
        var clip = New(name, length).Turn("torso", (0, aside), (drawn, aside with { X = -7 }), (gone, aside with { X = 2 }), (1, aside))
            .Turn("head", (0, new(0, 36, 0)), (1, new(0, 36, 0))).Turn("arm_left", (0, bow), (gone, bow), (after, bow with { X = -78 }), (1, bow))
            .Hold("hand_left", "arm_left", (0, new(0, -50, 0)), (1, new(0, -50, 0)))
            .Turn("arm_right", (0, reach), (0.15f, reach), (drawn, pull), (gone, pull with { Y = -125 }), (after, pull with { Y = -125 }), (1, reach));
        return OnHorse ? clip : Stand(clip, 0);
    }

    /// <summary>A step into the blow; the hind foot stays where it is.</summary>
    private Clip Lunge(Clip clip)
    {
        Vector3 low = new(0, -0.02f * scale, 0), far = new(0, -0.05f * scale, 0.12f * scale), back = new(0, -0.02f * scale, -0.03f * scale);
        clip.Shift("body", Blow(low, back, far));
        if (OnHorse) return clip.Nod("horse_head", Blow(0, -10, 14, 12)).Nod("leg_front_left", Blow(0, 0, -24, -24)).Nod("leg_back_right", Blow(0, 0, 20, 20));
        // By the hit the right leg goes from 18 to 40 degrees. That takes the foot of a straight
        // leg about 0.10 back while the body goes 0.12 forward, so it nearly keeps its place.
        return Stand(clip, 22);
    }

    /// <summary>Legs apart, and further by so many degrees when the blow falls.</summary>
    private Clip Stand(Clip clip, float further)
    {
        if (InRobe) return clip;
        if (hasKnees) clip.Nod("shin_left", Blow(8, 20, 26, 26)).Nod("shin_right", Blow(8, 10, 4, 4));
        return clip.Nod("leg_left", Blow(-20, -20, -20 - further, -20 - further)).Nod("leg_right", Blow(18, 14, 18 + further, 18 + further));
    }

    /// <summary>Struck from the front.</summary>
    private Clip Flinch() => New("flinch", 0.25f).Nod("torso", (0, 0), (0.35f, -16), (1, 0)).Nod("head", (0, 0), (0.35f, -14), (1, 0))
        .Nod("arm_left", (0, -40), (0.35f, -70), (1, -40))
        .Shift("body", (0, Vector3.Zero), (0.35f, new(0, 0, -0.05f * scale)), (1, Vector3.Zero));

    /// <summary>Waves his people on.</summary>
    private Clip Capture() => New("capturre", 1.2f).Nod("arm_right", (0, -100), (0.5f, -165), (1, -100))
        .Hold("hand_right", "arm_right", (0, new(35, 0, 0)), (0.5f, new(-12, 0, 0)), (1, new(35, 0, 0)))
        .Lift("torso", (0, 0), (0.5f, 0.02f), (1, 0)).Turn("torso", (0, new(4, 8, 0)), (0.5f, new(-4, -6, 0)), (1, new(4, 8, 0)));

    /// <summary>Falls on his back and stays there.</summary>
    private Clip Death()
    {
        // The last two keys agree, so he lies still from 0.84 s on, and nothing leads back to the
        // start.
        var clip = New("death", 1.2f).Nod("arm_left", (0, 0), (0.7f, -70), (1, -70)).Nod("arm_right", (0, 0), (0.7f, -70), (1, -70))
            .Nod("head", (0, 0), (0.7f, -25), (1, -25));
        return OnHorse
            ? clip.Turn("body", (0, Vector3.Zero), (0.15f, new(-10, 0, 0)), (0.7f, new(0, 0, 84)), (1, new(0, 0, 84)))
                .Lift("body", (0, 0), (0.7f, 0.14f * scale), (1, 0.14f * scale))
            : clip.Nod("body", (0, 0), (0.15f, 8), (0.7f, -86), (1, -86)).Lift("body", (0, 0), (0.7f, 0.12f * scale), (1, 0.12f * scale));
    }

    /// <summary>Both arms up, weapons to the sky, and two hops.</summary>
    private Clip Victory() => New("victory", 1.5f).Nod("arm_left", (0, 0), (0.2f, -160), (0.8f, -160), (1, 0))
        .Nod("arm_right", (0, 0), (0.2f, -160), (0.8f, -160), (1, 0))
        .Hold("hand_right", "arm_right", (0, Vector3.Zero), (0.2f, new(-20, 0, 0)), (0.8f, new(-20, 0, 0)), (1, Vector3.Zero))
        .Lift("body", (0, 0), (0.15f, 0), (0.3f, 0.1f * scale), (0.45f, 0), (0.6f, 0.1f * scale), (0.75f, 0), (1, 0));

    /// <summary>A chosen army answers: a horse rears on its hind legs, who is on foot lifts his arm.</summary>
    private Clip Rear() => OnHorse
        ? New("rear", 0.8f).Nod("body", (0, 0), (0.45f, -28), (0.6f, -26), (1, 0))
            .Lift("body", (0, 0), (0.45f, 0.13f * scale), (0.6f, 0.12f * scale), (1, 0))
            .Nod("leg_front_left", (0, 0), (0.4f, -60), (0.6f, -30), (1, 0)).Nod("leg_front_right", (0, 0), (0.4f, -30), (0.6f, -60), (1, 0))
        : New("rear", 0.8f).Nod("arm_right", (0, 0), (0.4f, -150), (0.7f, -150), (1, 0))
            .Lift("body", (0, 0), (0.2f, 0), (0.4f, 0.07f * scale), (0.6f, 0), (1, 0));

    /// <summary>Holds out his hand to those who join him.</summary>
    private Clip Merge() => New("marge", 0.8f).Nod("arm_right", (0, 0), (0.4f, -75), (0.6f, -75), (1, 0))
        .Nod("torso", (0, 0), (0.4f, 8), (0.6f, 8), (1, 0));

    /// <summary>
    /// Starts and ends at rest, so another clip can follow without a jump. Blow(-40, -165, -52,
    /// -46) is at -165 after 0.4 s, at -52 after 0.5 s, at -46 after 0.62 s and back at -40 after
    /// 1.05 s.
    /// </summary>
    private static Key<float>[] Blow(float rest, float ready, float hit, float still) =>
        [(0, rest), (Ready / Length, ready), (Hit / Length, hit), (Still / Length, still), (1, rest)];

    /// <summary>
    /// Here the hit itself is held until Still.
    /// </summary>
    private static Key<Vector3>[] Blow(Vector3 rest, Vector3 ready, Vector3 hit) =>
        [(0, rest), (Ready / Length, ready), (Hit / Length, hit), (Still / Length, hit), (1, rest)];
}
