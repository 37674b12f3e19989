using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>A place for one pooled model. What stands there is exchanged only when another one is wanted.</summary>
internal struct ModelSlot
{
    public ITavroResource? Model { get; private set; }

    private const float GrowthTime = 0.45f, SinkingTime = 0.3f;

    /// <summary>Puts the model of this number here. Returns whether it is a new one.</summary>
    /// <param name="turn">Degrees about the vertical.</param>
    /// <param name="tint">For what grows, or belongs to somebody.</param>
    /// <param name="place">Relative to the parent.</param>
    /// <param name="seenOn">The map, if this happens before the player's eyes: the new model grows out of the ground, and the old one sinks.</param>
    public bool Show(
        IGameResources resources, int typeId, SceneObject parent, float turn = 0, Color? tint = null, Vector3 place = default, SceneObject? seenOn = null)
    {
        if (Model?.TypeId == typeId) return false;
        Release(seenOn);
        Model = MissingModel.Guard(resources, typeId, parent.Stage.Log);
        var root = Model.RootTransform!;
        root.Position = place;
        root.Rotation = Turn.Yaw(turn);
        if (tint is { } color) Paint(root, color);
        // Last, for this brings it to life.
        root.Parent = parent;
        if (seenOn != null) Grow(GrowthTime);
        return true;
    }

    /// <summary>Lets the model grow out of the ground.</summary>
    public readonly void Grow(float seconds) => Growth.Play(Model?.RootTransform, seconds);

    /// <param name="seenOn">The map, if the model shall sink into it before the player's eyes.</param>
    public void Release(SceneObject? seenOn = null, float seconds = SinkingTime)
    {
        if (Model != null && seenOn != null) Sinking.Play(Model, seenOn, seconds);
        else Model?.Dispose();
        Model = null;
    }

    public readonly void Paint(Color tint)
    {
        if (Model?.RootTransform is { } root) Paint(root, tint);
    }

    private static void Paint(SceneObject part, Color tint)
    {
        part.Get<Painted>()?.Tint = tint;
        for (var i = 0; i < part.Children.Count; i++) Paint(part.Children[i], tint);
    }
}
