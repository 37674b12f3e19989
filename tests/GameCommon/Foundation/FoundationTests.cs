/*
 * Checks three independent helpers: the hash of LyHash, the guard against repeated disposal in
 * Disposable, and the argument list that Utility writes.
 */
using Brindlemor.GameCommon.Foundation;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Foundation;

public sealed class FoundationTests
{
    /// <summary>
    /// The row with -1 has the sign bit of its top byte set, where signed and unsigned reading
    /// part.
    /// </summary>
    [Theory]
    [InlineData(0, -1426500812)]
    [InlineData(-1, 2133577960)]
    [InlineData(1, 1514298825)]
    [InlineData(16909060, -1376165986)]
    public void Hashes_count_the_top_byte_as_a_signed_number(int value, int hash) => Assert.Equal(hash, LyHash.Hash(0, value));

    [Fact]
    public void Disposing_again_on_the_way_does_nothing()
    {
        var disposable = new Reentrant();
        disposable.Dispose();
        disposable.Dispose();
        Assert.Equal((1, true), (disposable.Count, disposable.IsDisposed));
    }

    [Fact]
    public void Arguments_are_listed_with_their_types()
    {
        Assert.Equal("", Utility.GetObjectArrayInfo(null));
        Assert.Equal("null, Int32=5", Utility.GetObjectArrayInfo([null, 5]));
    }

    private sealed class Reentrant : Disposable
    {
        public int Count { get; private set; }

        protected override void Dispose(bool disposing)
        {
            // The flag is still unset in here, yet the nested call below must not enter again, so
            // Count stays 1.
            Assert.False(IsDisposed);
            Count++;
            Dispose();
        }
    }
}
