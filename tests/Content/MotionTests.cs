/*
 * Checks that the feet of walking and running figures do not slide: a foot on the ground has to
 * travel back, relative to its body, as fast as the body moves forward. One model is built on a
 * stage, posed at evenly spaced moments of a looping clip, and the speed of the foot follows from
 * its places.
 */
using System.Numerics;
using Brindlemor.Content.Models;
using Brindlemor.Engine;
using Brindlemor.Engine.Models;
using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.Content;

public sealed class MotionTests : IDisposable
{
    private readonly Stage _stage = new(TimeProvider.System, new Random(1));

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData("figure_warrior_1", "walk", "leg_left", -0.3f, Paces.OnMap)]
    [InlineData("figure_defender", "walk", "leg_left", -0.3f, Paces.OnMap)]
    [InlineData("figure_cavalry_1", "walk", "leg_back_left", -0.36f, Paces.OnMap)]
    [InlineData("soldier_warrior_1", "walk", "shin_left", -0.15f, 0.075f)]
    [InlineData("soldier_spy_1", "run", "shin_left", -0.15f, 0.18f)]
    [InlineData("soldier_cavalry_1", "run", "leg_front_right", -0.36f, 0.25f)]
    public void A_foot_on_the_ground_stays_where_it_is(string name, string clip, string part, float foot, float pace)
    {
        var model = ModelLibrary.All.First(recipe => recipe.Name == name).ToModel();
        var person = _stage.Scenes.Active.Add(model.Build());
        var animator = person.Add(new Animator(new AnimationStates().Loop(clip), model));
        const int moments = 48;
        var feet = new Vector3[moments];
        for (var i = 0; i < moments; i++)
        {
            // The second argument runs from 0 to 47/48 of the clip, and the pose is read straight
            // after it.
            animator.Play(clip, (float)i / moments);
            feet[i] = person.Find(part)!.TransformPoint(new Vector3(0, foot, 0));
        }
        // The foot goes back below its owner, at his speed, for at least a third of the time.
        var speeds = Enumerable.Range(0, moments).Select(i => (feet[i].Z - feet[(i + 1) % moments].Z) * moments / animator.Length);
        // At least 48 / 3 - 2 = 14 moments have to come within 15 percent of the pace, which for
        // 0.18 means between 0.153 and 0.207.
        Assert.InRange(speeds.Count(speed => MathF.Abs(speed - pace) < pace * 0.15f), moments / 3 - 2, moments);
    }
}
