/*
 * Checks that RaiseEach goes on to the next handler after one throws. Inside a ModelScope the
 * error goes to the scope's callback, so both texts are noted in order of subscription; without a
 * scope it reaches the caller.
 */
using Brindlemor.GameCommon.Foundation;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Foundation;

public sealed class EventExtensionsTests
{
    private readonly List<string> _told = [];

    private event EventHandler? Happened;

    [Fact]
    public void A_failing_handler_does_not_stop_the_others()
    {
        Happened += (_, _) => throw new InvalidOperationException("no picture");
        Happened += (_, _) => _told.Add("still told");

        using (new ModelScope(TimeProvider.System, error => _told.Add(error.Message))) Happened.RaiseEach(this);

        Assert.Equal(["no picture", "still told"], _told);
        Assert.Throws<InvalidOperationException>(() => Happened.RaiseEach(this));
    }
}
