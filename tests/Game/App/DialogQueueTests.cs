/*
 * Queues dialogs on a screen's StateQueueManager and steps frames to see when each one opens.
 */
using Brindlemor.Game.Ui.States;
using Brindlemor.Tests.Game.Foundation;
using Xunit;

namespace Brindlemor.Tests.Game.App;

public sealed class DialogQueueTests : FrameworkFixture
{
    [Fact]
    public void Dialogs_open_one_after_the_other_while_their_screen_is_on_top()
    {
        Stack.PushState<A>();
        Frames();
        var queue = Stack.TopState!.Host.Add<StateQueueManager>();
        // Queued before Initialize, this call opens nothing yet but isn't lost: it is the first
        // dialog shown below.
        queue.AddStateCall<Menu>("first");
        Frames();
        Assert.Equal("A*", Shown);

        queue.Initialize(Stack.TopState);
        queue.AddStateCall<B>("second");
        queue.AddStateCall<Menu>("third");
        foreach (var shown in new[] { "A Menu*", "A- B*", "A Menu*", "A*" })
        {
            Frames();
            Assert.Equal(shown, Shown);
            Frames();
            Assert.Equal(shown, Shown);
            // Closing the dialog on top lets the next one open. In the fourth pass the queue is
            // empty and A itself exits.
            Stack.TopState.Exit();
        }

        Frames();
        Assert.Equal("", Shown);
    }
}
