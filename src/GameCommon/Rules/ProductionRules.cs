namespace Brindlemor.GameCommon.Rules;

/// <summary>Where buildings may stand, how many, and when their yield is worth collecting.</summary>
public static class ProductionRules
{
    private static readonly float[] CollectFactors = [0.05f, 0.05f, 0.041f, 0.044f, 0.042f, 0.045f, 0.044f, 0.043f, 0.042f];

    /// <summary>Whether a terrain has a deposit of anything that the income schemas yield. Who yields nothing may stand anywhere.</summary>
    public static bool FitsTerrain(ResourceArray[]? income, ResourceTypeId[]? deposits)
    {
        var yieldsNothing = true;
        foreach (var schema in income ?? [])
        {
            yieldsNothing &= schema.IsEmpty;
            foreach (var entry in schema)
            {
                if (entry.Value != 0 && deposits != null && deposits.Contains(entry.Type)) return true;
            }
        }

        return yieldsNothing;
    }

    /// <summary>The next palace level that allows more buildings than this one, or -1.</summary>
    public static int GetNextPalaceLevel(int[]? maxCountTable, int palaceLevel)
    {
        if (palaceLevel < 1) return -1;

        for (var level = palaceLevel + 1; level <= TileInfo.MaxLevel; level++)
        {
            if (maxCountTable.At(level - 1) > maxCountTable.At(palaceLevel - 1)) return level;
        }

        return -1;
    }

    /// <summary>Whether every waiting amount has grown to a small part of the income.</summary>
    public static bool IsWorthCollecting(ResourceArray waiting, ResourceArray income, int buildingLevel)
    {
        var factor = CollectFactors[Math.Clamp(buildingLevel, 0, CollectFactors.Length - 1)];
        foreach (var entry in waiting)
        {
            if (entry.Value < factor * income[entry.Type]) return false;
        }

        return !waiting.IsEmpty;
    }
}
