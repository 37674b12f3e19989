/*
 * Checks the arithmetic, the equality and the storage rules of ResourceArray. The tests build
 * their operands with Vector and mostly compare through AssertEntries, which looks at the entries
 * in order and at the sum of what takes up storage. The default value stands for an empty vector
 * throughout and has to work as an operand.
 */
using Brindlemor.GameCommon.Economy;
using Xunit;
using static Brindlemor.GameCommon.Economy.ResourceTypeId;

namespace Brindlemor.Tests.GameCommon.Economy;

public class ResourceArrayTests
{
    [Fact]
    public void Repeated_types_are_merged_and_what_ends_below_one_is_dropped()
    {
        // Stone adds up to 5 - 5 = 0 and goes, as does Iron with 0; only Wood remains.
        AssertEntries(Vector((Stone, 5), (Wood, 3), (Stone, -5), (Iron, 0)), sum: 3, (Wood, 3));
        // Quilcoins are kept as an entry but left out of the sum.
        AssertEntries(Vector((Quilcoins, 10), (Stone, 2), (Stone, 3)), sum: 5, (Quilcoins, 10), (Stone, 5));
        AssertEntries(Vector((Stone, 0)), sum: 0);
        AssertEntries(default, sum: 0);
    }

    [Fact]
    public void Vectors_add_subtract_and_scale()
    {
        AssertEntries(Vector((Stone, 5)) + Vector((Wood, 2), (Stone, 1)), sum: 8, (Stone, 6), (Wood, 2));
        AssertEntries(default(ResourceArray) + Vector((Wood, 2)), sum: 2, (Wood, 2));
        AssertEntries(Vector((Stone, 5)) - Vector((Stone, 5)), sum: 0);
        // A type missing on the left would end at -2, so it is dropped and no debt remains.
        AssertEntries(Vector((Stone, 5)) - Vector((Wood, 2)), sum: 5, (Stone, 5));
        // Scaling keeps an entry that rounds to 0, unlike building or subtracting; only the factor
        // 0 below empties the vector.
        AssertEntries(Vector((Stone, 1)) * 0.1f, sum: 0, (Stone, 0));
        // 4.5 becomes 5, where rounding halves to even would give 4.
        AssertEntries(Vector((Stone, 3)) * 1.5f, sum: 5, (Stone, 5));
        AssertEntries(Vector((Stone, 3)) * 0, sum: 0);
    }

    [Fact]
    public void Equality_compares_both_ways_whatever_the_order()
    {
        var both = Vector((Stone, 10), (Wood, 5));

        // Both directions are needed: a comparison that walks only the entries of the smaller
        // vector would miss the Stone.
        Assert.False(both == Vector((Wood, 5)));
        Assert.False(Vector((Wood, 5)) == both);
        Assert.Equal(both, Vector((Wood, 5), (Stone, 10)));
        Assert.Equal(both.GetHashCode(), Vector((Wood, 5), (Stone, 10)).GetHashCode());

        // This holds a Stone entry of 0, yet it must equal the empty vector and so share its hash
        // code.
        var withZero = Vector((Stone, 1)) * 0.1f;
        Assert.Equal(default, withZero);
        Assert.Equal(default(ResourceArray).GetHashCode(), withZero.GetHashCode());
    }

    [Fact]
    public void A_stock_covers_a_price_when_it_holds_enough_of_each_type()
    {
        Assert.True(Vector((Stone, 5)).IsGreater(default));
        Assert.True(Vector((Stone, 5)).IsGreater(Vector((Stone, 5))));
        Assert.False(Vector((Stone, 5)).IsGreater(Vector((Stone, 5), (Wood, 1))));
    }

    [Fact]
    public void Only_what_fits_into_the_storage_is_taken_from_the_last_entry_on()
    {
        var stored = Vector((Stone, 10), (Wood, 5));
        AssertEntries(stored.CalculateResourcesExcess(5), sum: 5, (Wood, 5));
        // Wood takes 5 of the 12 first, which leaves 7 for Stone.
        AssertEntries(stored.CalculateResourcesExcess(12), sum: 12, (Stone, 7), (Wood, 5));
        AssertEntries(stored.CalculateResourcesExcess(0), sum: 0);
        AssertEntries(stored.CalculateResourcesExcess(-3), sum: 0);
        // Quilcoins need no room and pass whole even when there is none.
        AssertEntries(Vector((Quilcoins, 4), (Stone, 10)).CalculateResourcesExcess(0), sum: 0, (Quilcoins, 4));
    }

    private static ResourceArray Vector(params (ResourceTypeId Type, int Value)[] entries) =>
        new([.. entries.Select(entry => new ResourceValue(entry.Type, entry.Value))]);

    private static void AssertEntries(ResourceArray vector, int sum, params (ResourceTypeId Type, int Value)[] entries)
    {
        Assert.Equal(entries, vector.Select(entry => (entry.Type, entry.Value)));
        Assert.Equal(sum, vector.SumOfStorageResources);
    }
}
