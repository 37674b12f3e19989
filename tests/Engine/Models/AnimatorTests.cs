using Brindlemor.Content.Models;
using Brindlemor.Engine;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Scenes;
using Xunit;

namespace Brindlemor.Tests.Engine.Models;

public sealed class AnimatorTests : IDisposable
{
    private static readonly AnimationStates Figure = new AnimationStates()
        .Loop("idle").Loop("walk").Loop("fight").Hold("death").Once("victory", then: "idle", clears: "Fight").Once("rear", then: "idle")
        .Flag("Moved", off: "idle", on: "walk").Flag("Fight", off: "idle", on: "fight")
        .Trigger("Loose", "fight", "death").Trigger("Win", "fight", "victory").Trigger("SelectionChange", "idle", "rear");

    private readonly Stage _stage = new(TimeProvider.System, new Random(1));
    private readonly SceneObject _figure;
    private readonly Animator _animator;

    public AnimatorTests()
    {
        var made = ModelLibrary.All.First(recipe => recipe.Name == "figure_warrior_1").ToModel().Write();
        var model = Model.Read("figure", made);
        Assert.Equal(made, model.Write());
        _figure = _stage.Scenes.Active.Add(model.Build());
        _animator = _figure.Add(new Animator(Figure, model));
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Changes_take_effect_in_the_next_step_even_by_way_of_other_states()
    {
        _animator.SetFlag("Moved", true);
        Assert.Equal("idle", _animator.State);
        Step();
        Assert.Equal("walk", _animator.State);
        _animator.SetFlag("Moved", false);
        _animator.SetFlag("Fight", true);
        Step();
        Assert.Equal("fight", _animator.State);
        _animator.Trigger("Loose");
        Step();
        Assert.Equal("death", _animator.State);
        Step(5);
        Assert.Equal(("death", 1), (_animator.State, _animator.NormalizedTime));
    }

    [Fact]
    public void What_plays_once_ends_by_itself_and_a_call_that_no_state_took_is_forgotten()
    {
        _animator.Trigger("Win");
        Step();
        _animator.SetFlag("Fight", true);
        Step();
        Assert.Equal("fight", _animator.State);
        _animator.Trigger("Win");
        Step();
        Assert.Equal("victory", _animator.State);
        Step(_animator.Length / 2);
        Assert.InRange(_animator.NormalizedTime, 0.4f, 0.6f);
        Step(_animator.Length);
        Step();
        Assert.Equal("idle", _animator.State);
        Assert.Throws<ArgumentException>(() => _animator.SetFlag("Flying", true));
    }

    [Fact]
    public void A_figure_that_was_put_away_starts_afresh()
    {
        _animator.SetFlag("Fight", true);
        Step();
        Step(0.3f);
        var arm = _figure.Find("arm_right")!;
        var raised = arm.Rotation;
        _animator.IsEnabled = false;
        _figure.Active = false;
        Assert.NotEqual(raised, arm.Rotation);
        _figure.Active = true;
        _animator.IsEnabled = true;
        Step();
        Assert.Equal("idle", _animator.State);
    }

    [Fact]
    public void Clips_move_the_parts_as_they_were_made_to()
    {
        // A walking leg swings about the axis that runs from side to side; the right arm of a fighter goes up in front of him.
        _animator.Play("walk", 0.5f);
        var leg = _figure.Find("leg_left")!;
        Assert.True(MathF.Abs(leg.Rotation.X) > 0.1f && MathF.Abs(leg.Rotation.Y) + MathF.Abs(leg.Rotation.Z) < 1e-3f, $"{leg.Rotation}");
        Assert.True(_figure.Find("arm_right")!.Position.X > 0.1f, "The right arm of whoever looks along +z is at +x");
    }

    private void Step(float seconds = 0.01f) => _stage.Frame(seconds);
}
