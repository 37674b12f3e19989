using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.Templates;

/// <summary>A building, or a tent of an army.</summary>
public sealed class GameBuildingBehaviour : GameResourceBehaviour, ISubtileBuildingResource
{
    // Labels over lower roofs would touch the soldiers in front of them.
    private const float MinYRoofPosition = 0.6f;

    private MeshPart? _meshRenderer;
    private Animator? _animation;

    public override string TypeName => "TileBuilding";

    public IReadOnlyList<SceneObject> UnitRespawn { get; private set; } = [];
    public IReadOnlyList<SceneObject> UnitPosition { get; private set; } = [];
    public IReadOnlyList<SceneObject> PropPivots { get; private set; } = [];

    /// <summary>That of the grown house, for labels are placed while it still grows.</summary>
    public float RoofOffset
    {
        get
        {
            if (_meshRenderer == null) return MinYRoofPosition;
            var ground = Host.WorldPosition.Y;
            return MathF.Max(ground + (_meshRenderer.WorldBounds.Max.Y - ground) * Growth.TimesHigher(Host), MinYRoofPosition);
        }
    }

    /// <summary>Wheels turn, smoke rises. Always false for buildings without moving parts.</summary>
    public bool IsIdleAnimationEnabled
    {
        get => _animation is { IsEnabled: true };
        set => _animation?.IsEnabled = value;
    }

    public override void Bind()
    {
        PropPivots = FindTransformsByName("prop");
        UnitRespawn = FindTransformsByName("spawn");
        UnitPosition = FindTransformsByName("point_units");
        _meshRenderer = Host.GetInChildren<MeshPart>(includeInactive: true);
        _animation = Host.Get<Animator>();
        // They reach over other cells, and who points at them there doesn't mean this one.
        FindTransformByName("smoke")?.SetLayerOfTree(Layer.Default);
        FindTransformByName("sails")?.SetLayerOfTree(Layer.Default);
    }
}
