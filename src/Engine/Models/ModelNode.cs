using System.Numerics;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Engine.Models;

/// <summary>A part of a model that the game can find by its name: an attachment point, a limb, a wheel.</summary>
public sealed record ModelNode(string Name, Vector3 Position, Quaternion Rotation, Vector3 Scale, Mesh? Mesh, IReadOnlyList<ModelNode> Children);
