namespace Brindlemor.GameCommon.Map;

/// <summary>
/// The shapes of ridges: ridge id n is the n-th of them. Each cell is given as the way to it from the pivot cell, side by side
/// (0 upper right, then clockwise); the pivot itself comes first.
/// </summary>
public static class RidgeShapes
{
    public static IReadOnlyList<IReadOnlyList<int[]>> All { get; } =
    [
        [[]],
        [[], [1]],
        [[], [2]],
        [[], [3]],
        [[], [1], [2]],
        [[], [1], [1, 1]],
        [[], [2], [2, 3]],
        [[], [1], [2], [1, 2]],
        [[], [2], [2, 2], [2, 2, 1], [2, 2, 3]],
        [[], [1], [1, 2], [1, 2, 2], [1, 2, 2, 3], [1, 2, 2, 3, 4]],
    ];
}
