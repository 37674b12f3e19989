/*
 * Keeps a colour in bytes, reads it from hex text and converts it to and from vectors whose
 * channels run from 0 to 1.
 */
using System.Globalization;
using System.Numerics;

namespace Brindlemor.Engine.Drawing;

/// <summary>Red, green, blue and alpha, 8 bits each.</summary>
public readonly record struct Color(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Color White = new(255, 255, 255);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(255, 255, 255, 0);

    public Vector4 ToVector() => new Vector4(R, G, B, A) / 255;

    public static Color FromVector(Vector4 color)
    {
        // Clamping keeps the casts below within a byte, and the added half makes them round to the
        // nearest: 0.5 becomes 128, and 1 becomes 255.
        color = Vector4.Clamp(color, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        return new Color((byte)color.X, (byte)color.Y, (byte)color.Z, (byte)color.W);
    }

    /// <summary>Reads "#RRGGBB" and "#RRGGBBAA".</summary>
    public static Color Parse(string hex)
    {
        // The first character is skipped without a look at it.
        var value = uint.Parse(hex.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        // Only the length decides whether there is an alpha: "#FF000080" gets 128, "#FF0000" the
        // default 255.
        return hex.Length == 9
            ? new Color((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value)
            : new Color((byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }

    public Color WithAlpha(float alpha) => this with { A = (byte)(Math.Clamp(alpha, 0, 1) * 255 + 0.5f) };

    /// <summary>As one colour seen through another: each channel times the other's.</summary>
    public static Color operator *(Color a, Color b) =>
        new((byte)(a.R * b.R / 255), (byte)(a.G * b.G / 255), (byte)(a.B * b.B / 255), (byte)(a.A * b.A / 255));
}
