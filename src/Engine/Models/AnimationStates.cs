namespace Brindlemor.Engine.Models;

/// <summary>
/// The states that a model can be in and what leads from one to the next. A state plays the clip of its own name; the first one
/// is where everything begins. Many animators share one of these.
/// </summary>
public sealed class AnimationStates
{
    private readonly List<State> _states = [];
    private readonly List<string> _parameters = [];

    internal IReadOnlyList<State> States => _states;

    /// <summary>Adds a state that goes on until something leads out of it.</summary>
    public AnimationStates Loop(string name) => Add(new State(name, Loops: true));

    /// <summary>Adds a state that plays once and stays at its end.</summary>
    public AnimationStates Hold(string name) => Add(new State(name));

    /// <summary>Adds a state that plays once and then becomes another one.</summary>
    /// <param name="clears">A flag that is switched off when the state begins.</param>
    public AnimationStates Once(string name, string then, string? clears = null) => Add(new State(name, Then: then, Clears: clears));

    /// <summary>While the flag is set the model is in one state, else in the other.</summary>
    public AnimationStates Flag(string flag, string off, string on)
    {
        Find(off).Ways.Add(new Way(Declare(flag), true, on));
        Find(on).Ways.Add(new Way(Declare(flag), false, off));
        return this;
    }

    /// <summary>A single call leads from one state to another. In any other state it is forgotten.</summary>
    public AnimationStates Trigger(string trigger, string from, string to)
    {
        Find(from).Ways.Add(new Way(Declare(trigger), true, to));
        return this;
    }

    /// <exception cref="ArgumentException">There is no such state.</exception>
    internal State Find(string name) => _states.Find(state => state.Name == name) ?? throw new ArgumentException($"There is no state '{name}'");

    /// <summary>The bit that stands for a flag or trigger.</summary>
    /// <exception cref="ArgumentException">There is no such flag or trigger.</exception>
    internal int BitOf(string parameter)
    {
        var index = _parameters.IndexOf(parameter);
        return index >= 0 ? 1 << index : throw new ArgumentException($"There is no flag or trigger '{parameter}'");
    }

    private AnimationStates Add(State state)
    {
        _states.Add(state);
        return this;
    }

    private int Declare(string parameter)
    {
        if (!_parameters.Contains(parameter)) _parameters.Add(parameter);
        return BitOf(parameter);
    }

    internal sealed record State(string Name, bool Loops = false, string? Then = null, string? Clears = null)
    {
        public List<Way> Ways { get; } = [];
    }

    /// <summary>Leads to another state when a flag or trigger has the value.</summary>
    internal readonly record struct Way(int Bit, bool Value, string To);
}
