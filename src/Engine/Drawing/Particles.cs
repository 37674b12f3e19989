using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Drawing;

/// <summary>What a cloud of particles is like. Ranges are from the least to the most; a share of a life goes from 0 to 1.</summary>
public sealed record ParticleStyle(Mesh Mesh)
{
    /// <summary>How many begin in a second.</summary>
    public float Rate { get; init; } = 10;

    /// <summary>How long one lives, in seconds.</summary>
    public (float Least, float Most) Life { get; init; } = (1, 2);

    /// <summary>Where they begin, in the space of their object.</summary>
    public Box Origin { get; init; }

    /// <summary>How far they go in a second, at the beginning.</summary>
    public Box Speed { get; init; }

    /// <summary>How their speed changes in a second.</summary>
    public Vector3 Pull { get; init; }

    /// <summary>Degrees about the vertical in a second.</summary>
    public float Spin { get; init; }

    public (float Least, float Most) Scale { get; init; } = (1, 1);

    /// <summary>The scale by the share of the life that is over.</summary>
    public Curve Growth { get; init; } = new(new(0, 1), new(1, 1));

    /// <summary>The alpha by the share of the life that is over.</summary>
    public Curve Alpha { get; init; } = new(new(0, 0), new(0.2f, 1), new(0.6f, 1), new(1, 0));

    public Color Tint { get; init; } = Color.White;
}

/// <summary>Gives off small shapes as long as it is active, and starts afresh when it becomes so again.</summary>
public sealed class Particles(ParticleStyle style) : Drawable, IAnimates
{
    private readonly List<Particle> _alive = [];
    private float _due;
    private Box _bounds;

    public bool IsPlaying { get; private set; }

    public bool AnyAlive => _alive.Count > 0;

    internal override bool IsShown => AnyAlive;

    private protected override Box Bounds => _bounds;

    public void Play() => IsPlaying = true;

    /// <summary>No new ones begin; those that are there live on.</summary>
    public void Stop() => IsPlaying = false;

    public void Animate(float seconds)
    {
        if (!AnyAlive && !IsPlaying) return;
        Age(seconds);
        _due = IsPlaying ? _due + seconds * style.Rate : 0;
        for (; _due >= 1; _due--) _alive.Add(Begin(Stage.Random));
        Measure();
        Changed();
    }

    internal override void Show(CameraView view, Viewpoint from)
    {
        var tint = style.Tint.ToVector();
        foreach (var particle in _alive)
        {
            var share = particle.Age / particle.Life;
            var place = Matrix4x4.CreateScale(particle.Scale * style.Growth.Evaluate(share)) * Matrix4x4.CreateRotationY(particle.Turn);
            place.Translation = particle.Position;
            view.Add(from, style.Mesh, Host.Layer, place * Host.Place, tint with { W = tint.W * style.Alpha.Evaluate(share) });
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _alive.Clear();
        // The first one comes at once.
        _due = 1;
        Play();
    }

    private void Age(float seconds)
    {
        var kept = 0;
        for (var i = 0; i < _alive.Count; i++)
        {
            var particle = _alive[i];
            if ((particle.Age += seconds) >= particle.Life) continue;
            particle.Speed += style.Pull * seconds;
            particle.Position += particle.Speed * seconds;
            particle.Turn += style.Spin * seconds * (MathF.PI / 180);
            _alive[kept++] = particle;
        }
        _alive.RemoveRange(kept, _alive.Count - kept);
    }

    private Particle Begin(Random random) => new()
    {
        Position = Within(random, style.Origin),
        Speed = Within(random, style.Speed),
        Turn = random.NextSingle() * MathF.Tau,
        Life = Between(random, style.Life),
        Scale = Between(random, style.Scale),
    };

    private void Measure()
    {
        if (!AnyAlive) return;
        Vector3 min = _alive[0].Position, max = min;
        foreach (var particle in _alive) (min, max) = (Vector3.Min(min, particle.Position), Vector3.Max(max, particle.Position));
        var margin = new Vector3(style.Mesh.Bounds.Size.Length() * style.Scale.Most);
        _bounds = new Box(min - margin, max + margin);
    }

    private static float Between(Random random, (float Least, float Most) range) => range.Least + random.NextSingle() * (range.Most - range.Least);

    private static Vector3 Within(Random random, Box box) => box.Min + new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * box.Size;

    private struct Particle
    {
        public Vector3 Position, Speed;
        public float Turn, Age, Life, Scale;
    }
}
