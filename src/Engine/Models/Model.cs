using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Models;

/// <summary>A low-poly model with named nodes and rigid clips that move them. It is read once and placed as often as needed.</summary>
public sealed class Model
{
    internal Model(string name, ModelNode root, IReadOnlyList<ModelNode> joints, IReadOnlyList<ModelClip> clips)
    {
        Name = name;
        Root = root;
        Joints = joints;
        Clips = clips;
    }

    public string Name { get; }
    public ModelNode Root { get; }
    public IReadOnlyList<ModelClip> Clips { get; }

    /// <summary>The nodes that clips move.</summary>
    internal IReadOnlyList<ModelNode> Joints { get; }

    /// <summary>Reads a binary glTF file. Any thread may do that.</summary>
    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    public static Model Read(string name, byte[] glb) => GltfReader.Read(name, glb);

    /// <summary>Makes scene objects of the model, asleep: one for each node, with a <see cref="MeshPart"/> where there is something to see.</summary>
    public SceneObject Build() => Build(Root, null);

    public ModelClip? FindClip(string name)
    {
        foreach (var clip in Clips)
        {
            if (clip.Name == name) return clip;
        }
        return null;
    }

    private static SceneObject Build(ModelNode node, SceneObject? parent)
    {
        var made = new SceneObject(node.Name, parent) { Position = node.Position, Rotation = node.Rotation, Scale = node.Scale };
        if (node.Mesh != null) made.Add(new MeshPart(node.Mesh));
        foreach (var child in node.Children) Build(child, made);
        return made;
    }
}
