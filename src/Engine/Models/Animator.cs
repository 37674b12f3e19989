using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Models;

/// <summary>
/// Moves the nodes of a model by its clips. Whatever is asked of it takes effect with the next step, and one motion flows into the next.
/// When its object is switched off it goes back to the beginning, so that a pooled model starts afresh.
/// </summary>
public sealed class Animator(AnimationStates states, Model model) : Component, IAnimates
{
    /// <summary>How long one motion takes to flow into the next, in seconds.</summary>
    private const float Blend = 0.14f;

    private readonly SceneObject?[] _joints = new SceneObject?[model.Joints.Count];
    private readonly JointPose[] _pose = [.. model.Joints.Select(JointPose.Of)];
    private readonly JointPose[] _before = new JointPose[model.Joints.Count];
    private Puppet? _puppet;
    private AnimationStates.State _state = states.States[0];
    private ModelClip? _clip;
    private float _time;
    private float _blended = Blend;
    private int _flags;
    private int _triggers;

    /// <summary>The name of the state that the model is in.</summary>
    public string State => _state.Name;

    /// <summary>How much of the state's clip has been played, from 0 to 1.</summary>
    public float NormalizedTime => Length > 0 ? _time / Length : 1;

    /// <summary>The length of the state's clip, in seconds.</summary>
    public float Length => _clip?.Length ?? 0;

    /// <summary>The state goes on until something leads out of it.</summary>
    public bool IsLoop => _state.Loops;

    /// <summary>How fast everything goes: 1 as it was made. A little more or less keeps a crowd from moving like one machine.</summary>
    public float Pace { get; set; } = 1;

    public void SetFlag(string flag, bool value)
    {
        var bit = states.BitOf(flag);
        _flags = value ? _flags | bit : _flags & ~bit;
    }

    public void Trigger(string trigger) => _triggers |= states.BitOf(trigger);

    /// <summary>Puts the model into a state at once, somewhere between the beginning and the end of its clip.</summary>
    public void Play(string state, float normalizedTime = 0)
    {
        Enter(states.Find(state));
        _time = Length * normalizedTime;
        _blended = Blend;
        Pose();
    }

    public void Animate(float seconds)
    {
        _time += seconds * Pace;
        _blended = MathF.Min(_blended + seconds, Blend);
        Follow();
        // What no state took is forgotten, else it would surprise a later one.
        _triggers = 0;
        _time = _state.Loops && Length > 0 ? _time % Length : MathF.Min(_time, Length);
        Pose();
    }

    protected override void OnCreated()
    {
        _puppet = Host.Get<Puppet>();
        if (_puppet == null) for (var i = 0; i < _joints.Length; i++) _joints[i] = Host.Find(model.Joints[i].Name);
        Play(State);
    }

    protected override void OnHidden()
    {
        _flags = _triggers = 0;
        Play(states.States[0].Name);
    }

    /// <summary>Goes from state to state until none leads further; the limit is for flags that lead in a circle.</summary>
    private void Follow()
    {
        for (var i = 0; i < states.States.Count; i++)
        {
            if (Next() is not { } next) return;
            Enter(states.Find(next));
        }
    }

    private string? Next()
    {
        foreach (var (bit, value, to) in _state.Ways)
        {
            if (((_flags | _triggers) & bit) != 0 == value) return to;
        }
        return _time >= Length ? _state.Then : null;
    }

    private void Enter(AnimationStates.State state)
    {
        _state = state;
        _time = _blended = 0;
        _pose.CopyTo(_before, 0);
        _clip = model.FindClip(state.Name);
        if (state.Clears != null) SetFlag(state.Clears, false);
    }

    private void Pose()
    {
        for (var i = 0; i < _pose.Length; i++)
        {
            var pose = JointPose.Of(model.Joints[i]);
            if (_clip?.TrackOf(i) is { } track)
            {
                pose = new JointPose(
                    track.Position?.At(_time) ?? pose.Position, track.Rotation?.At(_time) ?? pose.Rotation, track.Scale?.At(_time) ?? pose.Scale);
            }
            if (_blended < Blend) pose = JointPose.Mix(_before[i], pose, _blended / Blend);
            _pose[i] = pose;
            _puppet?.Pose(i, pose);
            if (_joints[i] is not { } joint) continue;
            joint.Position = pose.Position;
            joint.Rotation = pose.Rotation;
            joint.Scale = pose.Scale;
        }
        _puppet?.Posed();
    }
}
