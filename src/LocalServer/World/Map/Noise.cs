namespace Brindlemor.LocalServer.World.Map;

/// <summary>Values between -1 and 1 that change smoothly over the map.</summary>
/// <param name="scale">About how many cells lie between a hill and a valley.</param>
internal sealed class Noise(Random random, int scale)
{
    private readonly float[] _lattice = [.. Enumerable.Range(0, LatticeSide * LatticeSide).Select(_ => (random.NextSingle() * 2) - 1)];

    private const int LatticeSide = 64;

    public float this[int x, int y]
    {
        get
        {
            var (column, right) = Split(x);
            var (row, down) = Split(y);
            return float.Lerp(
                float.Lerp(At(column, row), At(column + 1, row), right),
                float.Lerp(At(column, row + 1), At(column + 1, row + 1), right),
                down);
        }
    }

    private float At(int column, int row) => _lattice[(row % LatticeSide * LatticeSide) + (column % LatticeSide)];

    private (int Index, float Weight) Split(int value)
    {
        var part = (float)(value % scale) / scale;
        return (value / scale, part * part * (3 - (2 * part)));
    }
}
