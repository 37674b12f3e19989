/*
 * Parses a binary glTF file and rebuilds its default scene as a Model in the game's mirrored
 * space. Read converts the nodes from the roots down; on the way _nodes records each file node
 * with the node made of it, and _meshes lets nodes with the same mesh share the result. Animations
 * come last, for their joints are picked out of _nodes, and a joint's place in that list is also
 * the index of its track in each clip. An instance holds the state of one file, so the static Read
 * makes a new one for each call.
 */
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Models;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;

namespace Brindlemor.Content.Models.Glb;

/// <summary>
/// Makes the game's models of those whose files are right-handed, with their fronts at +z. Here space is left-handed: x changes its sign, and the
/// order of corners stays, for the mirror turns the faces round and the way to the screen turns them back.
/// </summary>
public sealed class GlbReader
{
    private readonly Dictionary<SharpGLTF.Schema2.Mesh, Engine.Drawing.Mesh> _meshes = [];
    private readonly List<(Node Node, ModelNode Made)> _nodes = [];

    private GlbReader()
    {
    }

    public static Model Read(string name, byte[] glb) =>
        new GlbReader().Read(name, ModelRoot.ParseGLB(glb, new ReadSettings { Validation = ValidationMode.Skip }));

    private Model Read(string name, ModelRoot file)
    {
        var scene = file.DefaultScene ?? throw new InvalidDataException("it has no scene");
        // The nodes that some animation targets. Those found in the scene become the model's
        // joints.
        var moved = file.LogicalAnimations.SelectMany(animation => animation.Channels).Select(channel => channel.TargetNode).ToHashSet();
        var roots = scene.VisualChildren.ToList();
        // The game places a model by its root, so a root that has a place of its own, or moves, hangs below another one.
        var root = roots is [var only] && only.LocalMatrix.IsIdentity && !moved.Contains(only)
            ? Convert(only) with { Name = name }
            : new ModelNode(name, Vector3.Zero, Quaternion.Identity, Vector3.One, null, [.. roots.Select(Convert)]);
        // Must run after the conversion above, which fills _nodes. Children enter that list before
        // their parents, and the joints keep this order. An animated node outside the default
        // scene gets no joint. A root renamed by "with" is a copy that _nodes does not hold, which
        // does no harm, since a moving root never takes that way.
        var joints = _nodes.Where(node => moved.Contains(node.Node)).ToList();
        return new Model(name, root, [.. joints.Select(joint => joint.Made)], [.. file.LogicalAnimations.Select(animation => Convert(animation, joints))]);
    }

    private ModelNode Convert(Node node)
    {
        // The scale stays as it is below: a mirror along x does not change how far things stretch
        // along the axes.
        var place = node.LocalTransform.GetDecomposed();
        var made = new ModelNode(
            node.Name ?? "", Mirror(place.Translation), Mirror(place.Rotation), place.Scale,
            node.Mesh == null ? null : Convert(node.Mesh), [.. node.VisualChildren.Select(Convert)]);
        _nodes.Add((node, made));
        return made;
    }

    private Engine.Drawing.Mesh Convert(SharpGLTF.Schema2.Mesh mesh)
    {
        if (_meshes.TryGetValue(mesh, out var made)) return made;
        var builder = new MeshBuilder();
        foreach (var primitive in mesh.Primitives) Add(builder, primitive);
        return _meshes[mesh] = builder.Build();
    }

    private static void Add(MeshBuilder builder, MeshPrimitive primitive)
    {
        // An unknown name, or no material at all, gives plain solid. The team names share the
        // surface of their plain twins and differ in the tint.
        var (surface, isTinted) = primitive.Material?.Name switch
        {
            "team" => (Surface.Solid, true),
            "water" => (Surface.Water, false),
            "soft" => (Surface.Soft, false),
            "soft_team" => (Surface.Soft, true),
            _ => (Surface.Solid, false),
        };
        var places = primitive.GetVertexAccessor("POSITION").AsVector3Array();
        var colors = primitive.GetVertexAccessor("COLOR_0")?.AsColorArray();
        var feet = primitive.GetVertexAccessor("_FOOT")?.AsVector3Array();
        // Models from elsewhere may colour whole materials and not corners.
        var paint = primitive.Material?.FindChannel("BaseColor")?.Color ?? Vector4.One;

        foreach (var (a, b, c) in primitive.GetTriangleIndices())
        {
            // Soft faces keep a colour and a foot for each corner. Other faces take one colour,
            // that of corner c, and a looseness for each corner. The file's normals are not read.
            if (surface == Surface.Soft) builder.AddSoft(Corner(a), Corner(b), Corner(c), (Foot(a), Foot(b), Foot(c)), isTinted);
            else builder.Add(surface, Mirror(places[a]), Mirror(places[b]), Mirror(places[c]), ColorOf(c), isTinted, new Vector3(Loose(a), Loose(b), Loose(c)));
        }

        (Vector3, Color) Corner(int index) => (Mirror(places[index]), ColorOf(index));
        // Where a file has both, the material's colour and the corner's are multiplied channel by
        // channel.
        Color ColorOf(int index) => Color.FromVector(colors == null ? paint : paint * colors[index]);
        // Nobody sees through what is solid: there the alpha tells how firmly a corner stands in the wind.
        float Loose(int index) => colors == null ? 0 : 1 - colors[index].W;
        // A foot is an offset from the caster, so it is mirrored like a place. Without _FOOT it is
        // zero.
        Vector3 Foot(int index) => feet == null ? default : Mirror(feet[index]);
    }

    private static ModelClip Convert(Animation animation, List<(Node Node, ModelNode Made)> joints)
    {
        // Slots match the joints by index. A null slot means that this clip leaves the joint
        // alone; a null channel within a track, that it leaves that one property alone.
        var tracks = new JointTrack?[joints.Count];
        for (var i = 0; i < joints.Count; i++)
        {
            var position = animation.FindTranslationChannel(joints[i].Node)?.GetTranslationSampler();
            var rotation = animation.FindRotationChannel(joints[i].Node)?.GetRotationSampler();
            var scale = animation.FindScaleChannel(joints[i].Node)?.GetScaleSampler();
            if (position == null && rotation == null && scale == null) continue;
            tracks[i] = new JointTrack(
                Keys(position, animation.Duration, Mirror, Vector3.Lerp), Keys(rotation, animation.Duration, Mirror, Quaternion.Slerp),
                Keys(scale, animation.Duration, static s => s, Vector3.Lerp));
        }
        return new ModelClip(animation.Name ?? "", animation.Duration, tracks);
    }

    private static Keys<T>? Keys<T>(IAnimationSampler<T>? sampler, float length, Func<T, T> convert, Func<T, T, float, T> mix)
    {
        if (sampler == null) return null;
        List<(float Time, T Value)> keys;
        if (sampler.InterpolationMode == AnimationInterpolationMode.LINEAR)
        {
            // Straight lines need no sampling: the keys keep the times they have in the file.
            keys = [.. sampler.GetLinearKeys()];
        }
        else
        {
            // Steps and smooth curves become short straight lines.
            var curve = sampler.CreateCurveSampler();
            // Thirty steps a second, rounded up, and one more key for the end: 0.25 s gives 8 + 1
            // = 9 keys, 0.03125 s apart, the last one at 0.25. A length of 0 gives a single key,
            // and Math.Max keeps its time from being 0 / 0.
            var count = (int)MathF.Ceiling(length * 30) + 1;
            keys = [.. Enumerable.Range(0, count).Select(i => length * i / Math.Max(1, count - 1)).Select(time => (time, curve.GetPoint(time)))];
        }
        return new Keys<T>([.. keys.Select(key => key.Time)], [.. keys.Select(key => convert(key.Value))], mix);
    }

    private static Vector3 Mirror(Vector3 point) => point with { X = -point.X };

    /// <summary>
    /// A mirror in x keeps turns about x and reverses those about y and z: a quarter turn that took
    /// +z to +x now takes +z to -x.
    /// </summary>
    private static Quaternion Mirror(Quaternion rotation) => new(rotation.X, -rotation.Y, -rotation.Z, rotation.W);
}
