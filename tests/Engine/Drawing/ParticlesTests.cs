using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Xunit;

namespace Brindlemor.Tests.Engine.Drawing;

public sealed class ParticlesTests
{
    [Fact]
    public void They_live_on_when_stopped_and_start_afresh_when_switched_on_again()
    {
        using var stage = new Stage(TimeProvider.System, new Random(1));
        var puff = new MeshBuilder().Add(Surface.Solid, new(0, 0, 0), new(0.1f, 0, 0), new(0, 0.1f, 0), Color.White).Build();
        var smoke = stage.Scenes.Active.Add("smoke").Add(new Particles(new ParticleStyle(puff) { Rate = 10, Life = (1, 1) }));
        Run(0.5f);
        Assert.True(smoke is { IsPlaying: true, AnyAlive: true });

        smoke.Stop();
        Run(0.5f);
        Assert.True(smoke.AnyAlive);
        Run(1);
        Assert.False(smoke.AnyAlive);

        smoke.Host.Active = false;
        smoke.Host.Active = true;
        Assert.False(smoke.AnyAlive);
        Run(0.2f);
        Assert.True(smoke is { IsPlaying: true, AnyAlive: true });

        void Run(float seconds)
        {
            for (var i = 0; i < seconds * 20; i++) stage.Frame(0.05f);
        }
    }
}
