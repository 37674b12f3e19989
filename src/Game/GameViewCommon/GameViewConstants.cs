/*
 * Derives the wind's direction from its rotation, once.
 */
using System.Numerics;
using Brindlemor.Engine;

namespace Brindlemor.Game.GameViewCommon;

public static class GameViewConstants
{
    /// <summary>
    /// Must stay above WindDirection, which reads it: static fields initialize in textual order.
    /// </summary>
    public static readonly Quaternion WindRotation = Turn.Yaw(30);

    /// <summary>Where clouds and smoke drift.</summary>
    public static readonly Vector3 WindDirection = -Vector3.Transform(Vector3.UnitX, WindRotation);
}
