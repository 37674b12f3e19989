using System.Numerics;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Game.GameMap;

/// <summary>The tint of all that grows. It changes slowly over the land: woods drift from warm to cool.</summary>
internal static class RegionTint
{
    private static readonly Vector4 Warm = Color.Parse("#FFF3B4").ToVector();
    private static readonly Vector4 Cool = Color.Parse("#C2ECD6").ToVector();

    public static Color At(Vector3 place)
    {
        var drift = 0.5f + 0.3f * MathF.Sin(place.X * 0.41f + place.Z * 0.13f) + 0.2f * MathF.Sin(place.Z * 0.73f - place.X * 0.29f + 2);
        return Color.FromVector(Vector4.Lerp(Warm, Cool, drift));
    }
}
