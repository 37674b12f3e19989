using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.GameBattle;
using Brindlemor.Game.GameBattle.Effects;

namespace Brindlemor.Game.App.Resources;

/// <summary>An entry of a catalogue with its model: makes the objects that views show.</summary>
public sealed class ObjectTemplate
{
    /// <summary>What stands on the root of each kind of model, and knows its parts.</summary>
    private static readonly Dictionary<string, Func<GameResourceBehaviour>?> Behaviours = new()
    {
        ["Figure"] = null, // many limbs, and nothing to take hold of
        ["TileBasement"] = static () => new GameBasementBehaviour(),
        ["TileBuildingBasement"] = static () => new GameTileBuildingBasement(),
        ["TileBuilding"] = static () => new GameBuildingBehaviour(),
        ["TileRoads"] = static () => new GameRoadsBehaviour(),
        ["Borders"] = static () => new GameBordersBehaviour(),
        ["BonusChest"] = static () => new GameBonusChestBehaviour(),
        ["ResourceBox"] = static () => new GameResourceBoxBehaviour(),
        ["GarrisonFrame"] = static () => new GameGarrisonFrameBehaviour(),
        ["Effect"] = static () => new GameEffectBehaviour(),
        ["Particles"] = static () => new GameEffectBehaviour(), // the model is one of many that drift, fall or rise
        ["WorldUnit"] = static () => new GameWorldUnitBehaviour(),
        ["BattleBasement"] = static () => new GameBattleBasementBehaviour(),
        ["BattleArrow"] = static () => new GameAutoBattleArrowEffect(),
        ["BattleFireball"] = static () => new GameAutoBattleFireballEffectBehaviour(),
        ["BattleUnitExplosion"] = static () => new GameAutoBattleUnitExplosionEffect(),
        ["BattleWallExplosion"] = static () => new GameAutoBattleWallExplosionEffectBehaviour(),
    };

    private readonly Lazy<Model> _model;
    private readonly Layer _layer;
    private readonly AnimationStates? _machine;
    private readonly Func<GameResourceBehaviour>? _behaviour;
    private readonly string? _kind;
    private readonly Gleam? _gleam;

    /// <exception cref="InvalidDataException">The entry asks for something that there is not.</exception>
    public ObjectTemplate(CatalogueEntry entry, Lazy<Model> model)
    {
        _model = model;
        Height = entry.Height;
        if (entry.Layer != null && !Enum.TryParse(entry.Layer, out _layer))
            throw new InvalidDataException($"Model \"{entry.Model}\" shall lie on the unknown layer \"{entry.Layer}\"");
        if (entry.Machine != null) _machine = AnimationMachines.Find(entry.Machine);
        if (entry.Kind != null && !Behaviours.TryGetValue(entry.Kind, out _behaviour))
            throw new InvalidDataException($"Model \"{entry.Model}\" is of the unknown kind \"{entry.Kind}\"");
        _kind = entry.Kind;
        _gleam = entry.Gleams ? new Gleam() : null;
    }

    /// <summary>How high the model reaches above the ground.</summary>
    public float Height { get; }

    /// <exception cref="InvalidDataException">The model's root is no shape.</exception>
    public Mesh Mesh => _model.Value.Root.Mesh ?? throw new InvalidDataException($"Model \"{_model.Value.Name}\" has no shape on its root");

    /// <summary>Reads the model if nobody has needed it yet. Any thread may do that.</summary>
    public void ReadModel() => _ = _model.Value;

    /// <summary>Makes a new object, asleep.</summary>
    public SceneObject Build()
    {
        var model = _model.Value;
        var root = _kind switch
        {
            "Figure" => model.BuildPuppet(),
            "Particles" => BuildCloud(model.Name),
            _ => model.Build(),
        };
        if (_layer != Layer.Default) root.SetLayerOfTree(_layer);
        // A click on anything else is one on its cell: to fetch a chest, one sends an army to it.
        if (_kind == "ResourceBox") root.Add(new Hitbox(model.Bounds));
        if (_gleam != null) AddGleam(root);
        // What has no moving parts needs nobody to move them.
        if (_machine != null && model.Clips.Count > 0) root.Add(new Animator(_machine, model));
        if (_behaviour != null) root.Add(_behaviour()).Bind();
        return root;
    }

    /// <summary>All objects of one kind share their light: they gleam together, and are drawn together.</summary>
    private void AddGleam(SceneObject root)
    {
        foreach (var part in root.GetAllInChildren<Painted>(includeInactive: true)) part.Gleam = _gleam;
        root.GetInChildren<Painted>(includeInactive: true)?.Host.Add(new ScrollUV { ScrollSpeed_X = 0.2f, ScrollSpeed_Y = 0.1f });
    }

    private SceneObject BuildCloud(string name)
    {
        var root = new SceneObject(name);
        root.Add(new Particles(ParticleStyles.Of(name, Mesh)));
        return root;
    }
}
