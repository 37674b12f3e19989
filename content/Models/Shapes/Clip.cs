using System.Numerics;

namespace Brindlemor.Content.Models.Shapes;

/// <summary>One moment of a motion: when, as a share of the clip, and how far from rest.</summary>
public readonly record struct Key<T>(float At, T Value)
{
    public static implicit operator Key<T>((float At, T Value) key) => new(key.At, key.Value);
}

/// <summary>What one part does during a clip. Turns are degrees about its x, y and z axis, in this order, beginning at its rest.</summary>
public sealed record Track(string Part)
{
    public IReadOnlyList<Key<Vector3>>? Turn { get; init; }
    public IReadOnlyList<Key<Vector3>>? Shift { get; init; }
    public IReadOnlyList<Key<Vector3>>? Size { get; init; }

    /// <summary>The part from which this one hangs, if it does not follow its turns.</summary>
    public string? Against { get; init; }
}

/// <summary>A motion of named parts. It eases in and out of every key.</summary>
public sealed class Clip(string name, float seconds)
{
    private readonly List<Track> _tracks = [];

    public string Name => name;
    public float Seconds => seconds;
    public IReadOnlyList<Track> Tracks => _tracks;

    /// <summary>Without easing: wheels and sails keep their speed.</summary>
    public bool Steady { get; init; }

    /// <summary>Of how many straight pieces the way from one key to the next consists.</summary>
    public int Pieces { get; init; } = 4;

    public bool Moves(string part) => _tracks.Exists(track => track.Part == part);

    /// <summary>Nods a part: above 0 its front goes down.</summary>
    public Clip Nod(string part, params ReadOnlySpan<Key<float>> keys) => Turn(part, Along(keys, Vector3.UnitX));

    public Clip Turn(string part, params ReadOnlySpan<Key<Vector3>> keys) => Add(new(part) { Turn = keys.ToArray() });

    /// <summary>Turns a part as if the one from which it hangs were at rest: what a hand holds stays upright while the arm swings.</summary>
    public Clip Hold(string part, string above, params ReadOnlySpan<Key<Vector3>> keys) => Add(new(part) { Turn = keys.ToArray(), Against = above });

    public Clip Lift(string part, params ReadOnlySpan<Key<float>> keys) => Shift(part, Along(keys, Vector3.UnitY));

    public Clip Shift(string part, params ReadOnlySpan<Key<Vector3>> keys) => Add(new(part) { Shift = keys.ToArray() });

    public Clip Size(string part, params ReadOnlySpan<Key<float>> keys) => Add(new(part) { Size = Along(keys, Vector3.One) });

    /// <summary>Moves and sizes a part by how far it has come, from 0 to 1 and again; <paramref name="start"/> is where it is when the clip begins.</summary>
    public Clip Cycle(string part, float start, Func<float, Vector3> shift, Func<float, float> size) =>
        Shift(part, Sample(8, at => shift((start + at) % 1))).Size(part, Sample(8, at => size((start + at) % 1)));

    /// <summary>Keys of equal distance from the beginning to the end.</summary>
    public static Key<T>[] Sample<T>(int pieces, Func<float, T> value) =>
        [.. Enumerable.Range(0, pieces + 1).Select(i => new Key<T>((float)i / pieces, value((float)i / pieces)))];

    private Clip Add(Track track)
    {
        _tracks.Add(track);
        return this;
    }

    private static Key<Vector3>[] Along(ReadOnlySpan<Key<float>> keys, Vector3 axis)
    {
        var along = new Key<Vector3>[keys.Length];
        for (int i = 0; i < keys.Length; i++) along[i] = (keys[i].At, keys[i].Value * axis);
        return along;
    }
}
