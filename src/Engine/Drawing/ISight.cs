using System.Numerics;

namespace Brindlemor.Engine.Drawing;

/// <summary>From where the scenery is looked at: by a camera, or by the sun, whose light falls on what it sees.</summary>
internal interface ISight
{
    Scenery Scenery { get; }

    /// <summary>One bit a layer.</summary>
    int Layers { get; }

    Vector3 Eye { get; }

    /// <summary>How far away the last things are that can be seen.</summary>
    float Farthest { get; }

    /// <summary>From the world to the picture, with depths from 0 to 1.</summary>
    Matrix4x4 ToPicture { get; }
}
