using System.Globalization;

namespace Brindlemor.Content.Models.Shapes;

/// <summary>
/// A flat colour. One with an alpha below 255 makes a face soft: seen through, and without weight for what stands behind it.
/// <c>Team</c> marks what is multiplied with the tint of the instance.
/// </summary>
public readonly record struct Tone(byte R, byte G, byte B, byte A = 255, bool Team = false)
{
    public static implicit operator Tone(string hex)
    {
        uint value = uint.Parse(hex.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return new Tone((byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }

    /// <summary>The same colour, darker for a share below 1.</summary>
    public Tone Shade(float share) => this with { R = (byte)(R * share), G = (byte)(G * share), B = (byte)(B * share) };

    public Tone Mix(Tone other, float share) => this with { R = Mix(R, other.R, share), G = Mix(G, other.G, share), B = Mix(B, other.B, share) };

    private static byte Mix(byte a, byte b, float share) => (byte)(a + (b - a) * share + 0.5f);
}
