using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Game.App.Resources;

/// <summary>How clouds of particles behave, by the model of a single one.</summary>
internal static class ParticleStyles
{
    /// <exception cref="InvalidDataException">Nobody has said how this one behaves.</exception>
    public static ParticleStyle Of(string model, Mesh mesh) => model switch
    {
        "mist" => new ParticleStyle(mesh)
        {
            Rate = 0.35f,
            Life = (9, 14),
            Origin = new Box(new Vector3(-1.2f, 0.3f, -0.6f), new Vector3(1.2f, 0.5f, 0.6f)),
            Speed = new Box(new Vector3(-0.04f, 0, -0.02f), new Vector3(0.02f, 0.01f, 0.02f)),
            Scale = (0.7f, 1.3f),
            Alpha = new Curve(new(0, 0), new(0.4f, 1), new(0.6f, 1), new(1, 0)),
        },
        "leaf" => new ParticleStyle(mesh)
        {
            Rate = 0.8f,
            Life = (4, 6),
            Origin = new Box(new Vector3(-0.6f, 0.8f, -0.6f), new Vector3(0.6f, 1, 0.6f)),
            Speed = new Box(new Vector3(-0.35f, -0.05f, -0.1f), new Vector3(-0.15f, 0, 0.15f)),
            Pull = new Vector3(0, -0.03f, 0),
            Spin = 140,
            Scale = (0.7f, 1.2f),
            Growth = new Curve(new(0, 0), new(0.15f, 1), new(0.85f, 1), new(1, 0)),
            Alpha = new Curve(new(0, 1), new(1, 1)),
        },
        _ => throw new InvalidDataException($"Nobody has said how the particles \"{model}\" behave"),
    };
}
