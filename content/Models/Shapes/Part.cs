using System.Numerics;

namespace Brindlemor.Content.Models.Shapes;

/// <summary>A named part of a shape and where it hangs. Place may turn, move and scale, nothing else.</summary>
public readonly record struct Part(string Name, Shape Shape, Matrix4x4 Place);
