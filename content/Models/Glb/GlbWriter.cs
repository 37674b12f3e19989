using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using SharpGLTF.Schema2;

namespace Brindlemor.Content.Models.Glb;

/// <summary>
/// Writes a shape as glTF 2.0: one root node with the model's name, its parts below it, and a primitive for each surface, told apart by
/// the name of its material. Axes and points stand as in the shape.
/// </summary>
public sealed class GlbWriter
{
    private readonly string _name;
    private readonly ModelRoot _model = ModelRoot.CreateModel();
    private readonly GlbMeshes _meshes;
    private readonly Dictionary<string, (Node Node, Matrix4x4 Place)> _parts = [];

    private GlbWriter(string name, Shape shape) => (_name, _meshes) = (name, new(_model, shape));

    /// <summary>Throws when the result is no valid glTF, or two parts share a name.</summary>
    public static byte[] Write(string name, Shape shape)
    {
        var writer = new GlbWriter(name, shape);
        var root = writer._model.UseScene(name).CreateNode(name);
        writer.Fill(root, shape);
        foreach (var clip in shape.Clips) GlbClips.Write(writer._model, clip, part => writer.Find(part));
        using var stream = new MemoryStream();
        writer._model.WriteGLB(stream, new WriteSettings { Validation = SharpGLTF.Validation.ValidationMode.Strict });
        return stream.ToArray();
    }

    private void Fill(Node node, Shape shape)
    {
        node.Mesh = _meshes.Of(shape);
        foreach (var part in shape.Parts)
        {
            var child = node.CreateNode(part.Name);
            if (!_parts.TryAdd(part.Name, (child, part.Place))) throw new InvalidOperationException($"Model {_name} has two parts named {part.Name}");
            if (!Matrix4x4.Decompose(part.Place, out var scale, out var rotation, out var translation))
                throw new InvalidOperationException($"Part {part.Name} of model {_name} is skewed");
            if (!part.Place.IsIdentity) child.LocalTransform = new(scale, rotation, translation);
            Fill(child, part.Shape);
        }
    }

    private (Node, Matrix4x4) Find(string part) =>
        _parts.TryGetValue(part, out var found) ? found : throw new InvalidOperationException($"Model {_name} has a clip for {part}, but no such part");
}
