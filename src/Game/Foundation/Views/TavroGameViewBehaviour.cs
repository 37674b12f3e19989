/*
 * Passes placement and activity through to the host object and falls back to fixed answers once
 * that object is gone. Each property asks IsGone first: reads then give null, zero, identity or
 * false, and writes do nothing. An override has to keep that check itself.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Views;

/// <summary>A view's place in the world. It can still be asked after the view has been destroyed.</summary>
public interface ITavroGameView : IDisposable
{
    SceneObject? RootTransform { get; }

    /// <summary>Setting it keeps the local placement.</summary>
    SceneObject? ParentTransform { get; set; }

    Vector3 Position { get; set; }
    Vector3 WorldPosition { get; }
    Quaternion Rotation { get; set; }
    Vector3 Scale { get; set; }
    bool Enabled { get; set; }
}

public abstract class TavroGameViewBehaviour : TavroDisposableBehaviour, ITavroGameView
{
    /// <summary>
    /// Null tells ReleaseResource that nothing is left to put back, and it returns at once.
    /// </summary>
    public virtual SceneObject? RootTransform => IsGone ? null : Host;

    public virtual SceneObject? ParentTransform
    {
        get => IsGone ? null : Host.Parent;
        set
        {
            if (!IsGone) Host.Parent = value;
        }
    }

    public virtual Vector3 Position
    {
        get => IsGone ? Vector3.Zero : Host.Position;
        set
        {
            if (!IsGone) Host.Position = value;
        }
    }

    public virtual Quaternion Rotation
    {
        get => IsGone ? Quaternion.Identity : Host.Rotation;
        set
        {
            if (!IsGone) Host.Rotation = value;
        }
    }

    /// <summary>
    /// A view that is gone has scale zero, not one, so a size multiplied by it becomes zero.
    /// </summary>
    public virtual Vector3 Scale
    {
        get => IsGone ? Vector3.Zero : Host.Scale;
        set
        {
            if (!IsGone) Host.Scale = value;
        }
    }

    public virtual bool Enabled
    {
        get => !IsGone && Host.Active;
        set
        {
            if (!IsGone) Host.Active = value;
        }
    }

    /// <summary>
    /// Through ITavroGameView this can only be read; setting it takes the class itself.
    /// </summary>
    public virtual Vector3 WorldPosition
    {
        get => IsGone ? Vector3.Zero : Host.WorldPosition;
        set
        {
            if (!IsGone) Host.WorldPosition = value;
        }
    }

    public virtual Quaternion WorldRotation
    {
        get => IsGone ? Quaternion.Identity : Host.WorldRotation;
        set
        {
            if (!IsGone) Host.WorldRotation = value;
        }
    }

    /// <summary>
    /// Looks at the object and not at IsDisposed, because a resource that was disposed into its
    /// pool still has a living host.
    /// </summary>
    private bool IsGone => Host is null or { IsDestroyed: true };
}
