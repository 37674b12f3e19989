/*
 * Keeps a placement in three parts, so that Mix can blend each in its own way before ToMatrix
 * joins them. ModelFile copies it byte for byte, so the order and types of its fields belong to
 * the file format.
 */
using System.Numerics;

namespace Brindlemor.Engine.Models;

/// <summary>How a joint stands against the part from which it hangs.</summary>
internal readonly record struct JointPose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public static JointPose Of(ModelNode node) => new(node.Position, node.Rotation, node.Scale);

    public Matrix4x4 ToMatrix()
    {
        // The left factor acts first, so a joint is scaled along its own axes and then turned; the
        // translation is set last and stays unscaled.
        var matrix = Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Rotation);
        matrix.Translation = Position;
        return matrix;
    }

    public static JointPose Mix(in JointPose from, in JointPose to, float share) => new(
        Vector3.Lerp(from.Position, to.Position, share), Quaternion.Slerp(from.Rotation, to.Rotation, share), Vector3.Lerp(from.Scale, to.Scale, share));
}
