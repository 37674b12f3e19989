/*
 * Builds the bare head of a PNG and checks that Read refuses it for the size it states.
 */
using System.Buffers.Binary;
using Brindlemor.Engine.Ui;
using Xunit;

namespace Brindlemor.Tests.Engine.Ui;

public sealed class PictureFileTests
{
    [Fact]
    public void A_small_file_that_tells_of_a_huge_picture_is_refused_before_anybody_unpacks_it()
    {
        var head = new byte[64];
        "PNG"u8.CopyTo(head.AsSpan(1));
        // A PNG keeps its width at byte 16 and its height at byte 20.
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(16), 16_000);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(20), 16_000);
        Assert.Contains("'bomb' is too large", Assert.Throws<InvalidDataException>(() => new PictureFile("bomb", () => head).Read()).Message);
    }
}
