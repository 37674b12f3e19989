/*
 * Turns a model into bytes and back. Write and Reader go through the same sequence of mark,
 * meshes, node tree, joints and clips, and nothing in the bytes names a field, so a change to one
 * side needs the same change on the other. Nodes refer to meshes, and joints to nodes, by their
 * index in order of writing. The reader holds a single position that every read moves on, so the
 * order of its calls is the format itself. Read gathers what damaged bytes cause into one kind of
 * exception.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Engine.Models;

/// <summary>
/// Models as they lie in memory, so that reading them is copying: the meshes, then the nodes from the root down, then the clips.
/// All numbers are little-endian, as on every computer that the game runs on.
/// </summary>
internal static class ModelFile
{
    private const uint Mark = 0x314D_4C42;

    // Deeper models are damaged ones.
    private const int MostLevels = 100;

    public static byte[] Write(Model model)
    {
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        // A mesh that several nodes share is written once; the nodes name it by its place in this
        // list.
        List<Mesh> meshes = [.. model.Limbs.Select(static limb => limb.Node.Mesh).OfType<Mesh>().Distinct()];

        writer.Write(Mark);
        writer.Write(meshes.Count);
        foreach (var mesh in meshes)
        {
            writer.Write(mesh.Surfaces.Length);
            foreach (var surface in mesh.Surfaces)
            {
                writer.Write((int)surface.Surface);
                WriteAll(surface.Corners);
                WriteAll(surface.Indices);
            }
        }
        WriteNode(model.Root);
        // A joint is stored as its index among the limbs. Limbs and WriteNode both take a node
        // before its children, and the reader counts the same way, so the index finds the same
        // node again.
        WriteAll<int>([.. Enumerable.Range(0, model.Joints.Count).Select(model.LimbOf)]);
        writer.Write(model.Clips.Count);
        foreach (var clip in model.Clips)
        {
            WriteAll<byte>(Encoding.UTF8.GetBytes(clip.Name));
            writer.Write(clip.Length);
            for (var i = 0; i < model.Joints.Count; i++)
            {
                var track = clip.TrackOf(i);
                WriteKeys(track?.Position);
                WriteKeys(track?.Rotation);
                WriteKeys(track?.Scale);
            }
        }
        return file.ToArray();

        void WriteNode(ModelNode node)
        {
            WriteAll<byte>(Encoding.UTF8.GetBytes(node.Name));
            WriteAll<JointPose>([JointPose.Of(node)]);
            // The reader takes any negative number for a node without a mesh.
            writer.Write(node.Mesh == null ? -1 : meshes.IndexOf(node.Mesh));
            writer.Write(node.Children.Count);
            foreach (var child in node.Children) WriteNode(child);
        }

        void WriteKeys<T>(Keys<T>? keys)
            where T : unmanaged
        {
            // Missing keys are a zero count with no values after it; ReadKeys stops at that zero
            // and must not look for values.
            WriteAll<float>(keys == null ? [] : keys.Times);
            if (keys != null) WriteAll<T>(keys.Values);
        }

        void WriteAll<T>(ReadOnlySpan<T> items)
            where T : unmanaged
        {
            // The count is of items, not bytes: two Vector3 give the number 2 and then 24 bytes.
            writer.Write(items.Length);
            writer.Write(MemoryMarshal.AsBytes(items));
        }
    }

    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    public static Model Read(string name, byte[] file)
    {
        // Count and the explicit checks catch much of the damage. The rest shows as a failed
        // index, such as a mesh or joint number beyond its list, or as a span that is too short,
        // and is turned into the same exception here.
        try
        {
            return new Reader(file).Read(name);
        }
        catch (Exception exception) when (exception is InvalidDataException or ArgumentException or IndexOutOfRangeException)
        {
            throw new InvalidDataException($"Model \"{name}\" can't be read: {exception.Message}", exception);
        }
    }

    private sealed class Reader(byte[] file)
    {
        /// <summary>
        /// In the order of reading, a parent before its children; the joints' numbers point into
        /// this list.
        /// </summary>
        private readonly List<ModelNode> _nodes = [];
        private Mesh[] _meshes = [];
        private int _at;

        public Model Read(string name)
        {
            if (Next<uint>() != Mark) throw new InvalidDataException("it is none, or one for another version");
            // Each mesh has at least the four bytes of its surface count, so a damaged number is
            // refused before a huge array is made for it.
            _meshes = new Mesh[Count(sizeof(int))];
            for (var i = 0; i < _meshes.Length; i++) _meshes[i] = ReadMesh();
            var root = ReadNode(0);
            // Works only after ReadNode has filled the list of nodes.
            var joints = Array.ConvertAll(All<int>(), joint => _nodes[joint]);
            var clips = new ModelClip[Count(sizeof(float))];
            // Arguments are evaluated from left to right, which is the order in the file: name,
            // length, tracks. Swapping the calls would misread all that follows.
            for (var i = 0; i < clips.Length; i++) clips[i] = new ModelClip(Text(), Next<float>(), ReadTracks(joints.Length));
            return new Model(name, root, joints, clips);
        }

        private Mesh ReadMesh()
        {
            var surfaces = new MeshSurface[Count(sizeof(int))];
            for (var i = 0; i < surfaces.Length; i++)
            {
                var (surface, corners, indices) = ((Surface)Next<int>(), All<MeshCorner>(), All<ushort>());
                // Starting from 0 also refuses a surface without corners, even if it has no
                // indices. With 3 corners, index 2 passes and index 3 doesn't.
                var last = 0;
                foreach (var index in indices) last = Math.Max(last, index);
                // The graphics card would not notice.
                if (!Enum.IsDefined(surface) || last >= corners.Length || indices.Length % 3 != 0) throw new InvalidDataException("a mesh is damaged");
                surfaces[i] = new MeshSurface(surface, corners, indices);
            }
            return new Mesh(surfaces);
        }

        private ModelNode ReadNode(int level)
        {
            // Stops the recursion before damaged bytes can exhaust the stack, which no catch could
            // handle.
            if (level > MostLevels) throw new InvalidDataException("its parts are damaged");
            // The pose was written as a list of one, so a count precedes it; an empty list fails
            // at the index.
            var (name, pose, mesh) = (Text(), All<JointPose>()[0], Next<int>());
            var children = new ModelNode[Count(sizeof(int))];
            // The node gets its array while that is still empty, and the loop below fills it. So
            // the node can take its number before its children do, as in the model's limbs.
            var node = new ModelNode(name, pose.Position, pose.Rotation, pose.Scale, mesh < 0 ? null : _meshes[mesh], children);
            _nodes.Add(node);
            for (var i = 0; i < children.Length; i++) children[i] = ReadNode(level + 1);
            return node;
        }

        private JointTrack?[] ReadTracks(int count)
        {
            var tracks = new JointTrack?[count];
            for (var i = 0; i < count; i++)
            {
                var (position, rotation, scale) = (ReadKeys<Vector3>(Vector3.Lerp), ReadKeys<Quaternion>(Quaternion.Slerp), ReadKeys<Vector3>(Vector3.Lerp));
                // A joint without any keys keeps null here, which means that it rests during the
                // clip.
                if (position != null || rotation != null || scale != null) tracks[i] = new JointTrack(position, rotation, scale);
            }
            return tracks;
        }

        private Keys<T>? ReadKeys<T>(Func<T, T, float, T> mix)
            where T : unmanaged
        {
            var times = All<float>();
            if (times.Length == 0) return null;
            var values = All<T>();
            // Keys.At uses one index for both arrays, so their lengths must agree.
            return values.Length == times.Length ? new Keys<T>(times, values, mix) : throw new InvalidDataException("a clip is damaged");
        }

        private unsafe T Next<T>()
            where T : unmanaged
        {
            var next = MemoryMarshal.Read<T>(file.AsSpan(_at));
            _at += sizeof(T);
            return next;
        }

        private unsafe T[] All<T>()
            where T : unmanaged
        {
            var count = Count(sizeof(T));
            // Can't overflow, since Count has made sure that so many bytes are left.
            var size = count * sizeof(T);
            var all = MemoryMarshal.Cast<byte, T>(file.AsSpan(_at, size)).ToArray();
            _at += size;
            return all;
        }

        /// <summary>A number of things of which each takes so many bytes at least.</summary>
        private int Count(int size)
        {
            var count = Next<int>();
            // Dividing avoids the overflow that multiplying a damaged count could bring. With 10
            // bytes left and 4 for each item, 2 is accepted and 3 is refused.
            return count >= 0 && count <= (file.Length - _at) / size ? count : throw new InvalidDataException("it ends too soon");
        }

        private string Text() => Encoding.UTF8.GetString(All<byte>());
    }
}
