namespace Brindlemor.Engine.Scenes;

/// <summary>A component that does something in every frame in which it is active.</summary>
public interface ISteps
{
    void Step(float seconds);
}

/// <summary>A component that is stepped at a fixed rate, before the steps of the frame.</summary>
public interface IFixedSteps
{
    void FixedStep(float seconds);
}

/// <summary>A component that moves parts of its object, between the steps and the late steps.</summary>
public interface IAnimates
{
    void Animate(float seconds);
}

/// <summary>A component that looks at what all others have done in this frame.</summary>
public interface ILateSteps
{
    void LateStep(float seconds);
}

[Flags]
internal enum Phases
{
    None = 0,
    Fixed = 1,
    Step = 2,
    Animate = 4,
    Late = 8,
}

/// <summary>
/// The components that take part in one phase of the frame, in the order in which they became active. Whoever is no longer
/// active drops out at the next pass, so that switching objects on and off costs nothing here.
/// </summary>
internal sealed class StepList<T>(Phases phase, Action<T, float> step)
    where T : class
{
    private readonly List<Component> _components = [];

    public void Add(Component component)
    {
        if (component is not T || (component.Listed & phase) != 0) return;
        component.Listed |= phase;
        _components.Add(component);
    }

    public void Run(float seconds, Log log)
    {
        // What becomes active during the pass joins at the next one.
        int count = _components.Count, kept = 0;
        for (var i = 0; i < count; i++)
        {
            var component = _components[i];
            if (!component.IsActive)
            {
                component.Listed &= ~phase;
                continue;
            }
            _components[kept++] = component;
            if (!component.HasStarted) continue;
            try
            {
                step((T)(object)component, seconds);
            }
            catch (Exception exception)
            {
                log.Fault($"{component.GetType().Name}.{phase}", exception);
            }
        }
        _components.RemoveRange(kept, count - kept);
    }
}
