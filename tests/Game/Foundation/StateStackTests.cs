/*
 * Checks the stack of screens by asking for changes, running frames and comparing what stands or
 * what the screens told. Changes are gathered until a frame runs, so several asked for together
 * are settled as one. Shown describes the stack from bottom to top, Told collects the calls the
 * screens received, and Taken hands these over and empties the list, so each check sees what is
 * new since the last. Popups and substates go through the same frames.
 */
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Popups;
using Xunit;

namespace Brindlemor.Tests.Game.Foundation;

public sealed class StateStackTests : FrameworkFixture
{
    /// <summary>
    /// In the middle column + pushes, - pops, = replaces the top and ! clears the stack. In the
    /// last one * marks the top and - a screen put away by a full one above it; Menu leaves the
    /// screen below unmarked. For example, "A" with "+Menu =B" gives "A- B*": B takes the place of
    /// Menu, which never came. When a new screen fails to come up, the one before it stays.
    /// </summary>
    public static TheoryData<string, string, string> Queues => new()
    {
        // What stands, what is asked for in one frame, what stands then.
        { "", "+A", "A*" },
        { "A", "+B", "A- B*" },
        { "A", "+Menu", "A Menu*" },
        { "A", "+Menu -", "A*" },
        { "A B", "- +Menu", "A Menu*" },
        { "A", "+Menu =B", "A- B*" },
        { "A", "=B", "B*" },
        { "A", "=B -", "" },
        { "A Menu", "! +B", "B*" },
        { "A Menu", "! =A", "A*" },
        { "A", "! -", "" },
        { "A", "+A", "A*" },
        { "A", "=A", "A*" },
        { "A", "- -", "" },
        { "A Menu", "+B", "A- Menu- B*" },
        { "A", "+PushFails", "A*" },
        { "A", "+PushFails +B", "A- B*" },
        { "A", "+ContentFails", "A*" },
        { "A", "=ContentFails", "A*" },
        { "A", "=ContentFails +B", "A- B*" },
        { "A", "=SceneFails", "A*" },
        { "ActivationFails", "+B", "ActivationFails- B*" },
    };

    [Theory]
    [MemberData(nameof(Queues))]
    public void What_is_asked_for_in_one_frame_merges(string before, string asked, string after)
    {
        // Each starting screen gets its own frames, so that the changes under test alone are
        // merged. An empty start gives no names and leaves the stack empty.
        foreach (var name in before.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            Stack.PushState(Find(name));
            Frames();
        }
        // The signs without a name are tested first, since the others cut the name off after their
        // first character.
        foreach (var change in asked.Split(' '))
        {
            if (change == "-") Stack.PopState();
            else if (change == "!") Stack.PopAll();
            else if (change[0] == '+') Stack.PushState(Find(change[1..]));
            else Stack.SetState(Find(change[1..]));
        }
        Frames();
        Assert.Equal(after, Shown);
        // Errors must appear exactly in the rows that name a failing screen, so a merge that works
        // but logs something fails too.
        Assert.Equal((before + asked).Contains("Fails"), Errors.Count > 0);

        // The names in the table must match public classes nested in the fixture.
        static Type Find(string name) => typeof(FrameworkFixture).GetNestedType(name)!;
    }

    [Fact]
    public void A_screen_hears_of_its_life_in_order_and_a_pair_that_cancels_out_disturbs_nobody()
    {
        Stack.PushState<A>();
        Frames();
        Assert.Equal("A push, A first", Taken());
        Stack.PushState<Menu>();
        Stack.PopState();
        Frames();
        // Push and pop before a frame cancel out, so A does not even hear that it was left.
        Assert.Equal("", Taken());
        Stack.PushState<Menu>();
        Frames();
        Assert.Equal("A leave, Menu push, Menu first", Taken());
        Stack.PopState();
        Frames();
        Assert.Equal("Menu leave, Menu pop, A again", Taken());
        Stack.SetState<B>();
        Frames();
        // The old screen is popped after the new one has been pushed, and the new one gets its
        // first activation last.
        Assert.Equal("A leave, B push, A pop, B first", Taken());
    }

    [Fact]
    public void A_screen_that_leaves_takes_itself_away_once_wherever_it_stands()
    {
        Stack.PushState<A>();
        Stack.PushState<Menu>();
        Stack.PushState<B>();
        Frames(12);
        Assert.Equal("A- Menu- B*", Shown);
        var menu = Stack.States[1];
        Taken();

        menu.Exit();
        // The second call must not take away a neighbour: Menu stands in the middle, with B above
        // it.
        menu.Exit();
        Frames();
        Assert.Equal("A- B*", Shown);
        menu.Exit();
        Stack.States[1].Exit();
        // Exit does not shorten the list before a frame runs, otherwise this index would be out of
        // range.
        Stack.States[1].Exit();
        Frames();
        Assert.Equal("A*", Shown);
    }

    [Fact]
    public void A_wait_box_closed_at_any_moment_never_stays_and_the_message_after_it_comes()
    {
        Stack.PushState<A>();
        Frames();
        var tools = TavroAppRoot.AppTools!;
        // Closes the wait box after 0 to 4 frames, to meet it in different stages of its arrival,
        // from merely asked for onwards.
        for (var frames = 0; frames < 5; frames++)
        {
            var wait = tools.WaitBox("wait");
            Frames(frames);
            var message = tools.MessageBox("failed", "error", PopupMessageTypeId.Error);
            var closed = 0;
            // Added up and not assigned, so that a repeated report is not hidden behind the last
            // one.
            message.PopupClosed += (_, e) => closed += (int)e.Command;
            wait.Close();
            Frames();
            Assert.True(wait.IsCompleted);
            Assert.Equal("A Box*", Shown);
            ((TavroPopupState)Stack.TopState!).Exit(PopupCommandId.Ok);
            Frames();
            Assert.Equal("A*", Shown);
            Assert.Equal((int)PopupCommandId.Ok, closed);
        }

        // A popup that never comes tells so: nobody may wait for it for ever.
        var dropped = tools.MessageBox("text", "", PopupMessageTypeId.Info);
        Stack.PopAll();
        // No frame is run in between: a popup dropped before it was shown completes at once, with
        // None as its result.
        Assert.True(dropped.IsCompleted);
        Assert.Equal(PopupCommandId.None, dropped.Result);
    }

    [Fact]
    public void A_wait_box_goes_also_when_the_screen_that_takes_its_place_is_there_already()
    {
        Stack.PushState<A>();
        var wait = TavroAppRoot.AppTools!.WaitBox("wait");
        Stack.PushState<Menu>();
        Frames(12);
        // B replaces Menu, the box below it is closed, and B is asked for again while already
        // there. The box must still go, though the last push adds nothing.
        Stack.SetState<B>();
        wait.Close();
        Stack.PushState<B>();
        Frames(12);
        Assert.True(wait.IsCompleted);
        Assert.Equal("A- B*", Shown);
    }

    [Fact]
    public void Substates_live_with_their_screen_and_go_before_it()
    {
        Stack.PushState<A>();
        Frames();
        Taken();
        var a = (A)Stack.TopState!;
        a.SubstateManager.PushState<Sub>();
        Frames(12);
        Assert.Equal("sub push, sub animated, sub active", Taken());

        Stack.PushState<B>();
        Frames();
        // The substate leaves before its screen, and below it is also popped before it.
        Assert.Equal("sub leave, A leave, B push, B first", Taken());
        Stack.PopState();
        Frames();
        // On return the substate is activated again, but neither pushed nor animated a second
        // time.
        Assert.Equal("B leave, B pop, A again, sub active", Taken());
        Stack.SetState<B>();
        Frames();
        Assert.Equal("sub leave, A leave, B push, sub pop, A pop, B first", Taken());
    }

    [Theory]
    [InlineData(typeof(B))]
    [InlineData(typeof(Menu))]
    public void A_substate_cut_off_by_a_screen_above_goes_on_when_its_own_comes_back(Type above)
    {
        Stack.PushState<A>();
        Frames();
        ((A)Stack.TopState!).SubstateManager.PushState<Sub>();
        // Two frames are too few for the substate to finish its animation, so the screen above
        // interrupts it.
        Frames(2);
        Stack.PushState(above);
        Frames(12);
        Assert.DoesNotContain("sub animated", Told);
        Stack.PopState();
        Frames(12);
        // The animation must be told of once: neither lost with the interruption nor reported
        // again on return.
        Assert.Single(Told, "sub animated");
        Assert.EndsWith("sub animated, sub active", Taken());
        Assert.Empty(Errors);
    }

    [Fact]
    public void Cameras_of_higher_screens_draw_later_and_popups_leave_what_is_below()
    {
        Stack.PushState<A>();
        Stack.PushState<Menu>();
        TavroAppRoot.AppTools!.MessageBox("text", "", PopupMessageTypeId.Info);
        Frames(12);
        // The lowest camera clears to the sky and those above it clear depth alone, so the picture
        // below them remains.
        Assert.Equal([(10f, "Sky"), (20f, "Depth"), (30f, "Depth")], Stage.Cameras.Select(c => (c.Depth, c.Clear.ToString())));
        Assert.Equal("Box", Stage.Scenes.Loaded[^1].Name);
        Stack.PopAll();
        Frames();
        Assert.Empty(Stage.Cameras);
        Assert.Single(Stage.Scenes.Loaded);
    }
}
