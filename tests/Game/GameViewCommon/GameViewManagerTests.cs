/*
 * Checks how a GameViewManager keeps its views in step with a model, using a Shelf that shows the
 * signs of a dictionary. A test changes _signs, calls UpdateView to ask for a refresh and runs a
 * step in which the refresh happens. Views and manager events write to the shared _told list, so
 * its order shows what was built, added and removed, and when. Errors logged by the stage gather
 * in _errors.
 */
using System.Collections;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.GameViewCommon;
using Xunit;

namespace Brindlemor.Tests.Game.GameViewCommon;

/// <summary>A shelf of signs, each shown by a view that writes down what happens to it.</summary>
public sealed class GameViewManagerTests : IDisposable
{
    private readonly Stage _stage = new(TimeProvider.System, new Random(1));
    private readonly List<string> _errors = [];
    /// <summary>
    /// Sorted by id so that views are offered, and their messages written, in a predictable order.
    /// </summary>
    private readonly SortedDictionary<int, Sign> _signs = [];
    private readonly Shelf _shelf;
    private readonly List<string> _told = [];

    public GameViewManagerTests()
    {
        _stage.Log.Written += (_, text) => _errors.Add(text);
        _shelf = _stage.Scenes.Active.Add("shelf").Add(new Shelf(_signs, _told));
        _shelf.ViewAdded += (_, args) => _told.Add("+" + args.View.Model!.Text);
        _shelf.ViewRemoved += (_, args) => _told.Add("-" + args.View.Model!.Text);
        _shelf.Changed += (_, _) => _told.Add("changed");
        _stage.Frame(0);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Views_follow_the_model_once_a_step_and_are_used_again()
    {
        Put(1, "inn");
        Put(2, "forge");
        _shelf.UpdateView();
        _shelf.UpdateView();
        Assert.Equal(["show inn", "+inn", "show forge", "+forge", "changed"], Step());
        var inn = _shelf.GetViewUnsafe(1);

        _signs.Remove(1);
        Put(3, "mill");
        _shelf.UpdateView();
        // The new mill is built while the shelf updates, but the known forge is only marked and
        // rebuilds itself later in the frame, hence its place after "changed".
        Assert.Equal(["show mill", "+mill", "-inn", "changed", "show forge"], Step());
        // A removed view is stripped of its id and manager and switched off, but kept; the well
        // below gets this same object.
        Assert.Equal((0, null, false), (inn.GetId(), inn.GetViewManager(), inn.Host.ActiveInTree));
        Assert.Equal([2, 3], _shelf.Select(view => view.GetId()).Order());

        Put(4, "well");
        _shelf.UpdateView();
        Step();
        Assert.Same(inn, _shelf.GetViewUnsafe(4));
        Assert.Equal("well", ((SignView)inn).Model!.Text);
        inn.Dispose();
        Assert.False(_shelf.ContainsView(4));
    }

    [Fact]
    public void A_known_view_is_built_anew_in_its_next_frame_and_one_whose_object_was_replaced_at_once()
    {
        Put(1, "inn");
        var view = _shelf.AddOrUpdateView(1, _signs[1]);
        Assert.Null(_shelf.AddView(1, _signs[1]));
        _told.Clear();
        // Offering the same sign again only marks the view. Together with the UpdateView call
        // below it still leads to a single rebuild in the next step.
        Assert.Same(view, _shelf.AddOrUpdateView(1, _signs[1]));
        view.UpdateView();
        Assert.Empty(_told);
        Assert.Equal(["show inn"], Step());

        _told.Clear();
        // A different sign under a known id swaps the view inside the call itself, which is why no
        // step is run before the check.
        _shelf.AddOrUpdateView(1, new Sign("new inn"));
        Assert.Equal(["-inn", "show new inn", "+new inn"], _told);
    }

    [Fact]
    public void A_locked_view_stays_until_everything_goes()
    {
        Put(1, "inn");
        _shelf.AddOrUpdateView(1, _signs[1]);
        // The view reads the flag through its model, so the sign must be marked before the
        // dictionary is cleared and it can no longer be reached there.
        _signs[1].IsMoving = true;
        _signs.Clear();
        _shelf.UpdateView();
        Step();
        Assert.Single(_shelf);

        // Disabling empties the shelf even of locked views, and while it lasts a requested update
        // adds nothing.
        _shelf.Enabled = false;
        Assert.True(_shelf.IsEmpty);
        Put(2, "forge");
        _shelf.UpdateView();
        Step();
        Assert.True(_shelf.IsEmpty);
    }

    [Fact]
    public void What_comes_back_with_its_screen_is_there_in_the_same_frame()
    {
        Put(1, "inn");
        _shelf.Enabled = false;
        Step();
        // Screens change in routines, which go on after the steps of the frame.
        _stage.Scenes.Active.Add("screens").Add(new Screens()).StartRoutine(Return());
        // No UpdateView is called after the shelf is enabled, so enabling has to refill it by
        // itself, within this one frame.
        _stage.Frame(0.001f);
        Assert.Single(_shelf);

        IEnumerator Return()
        {
            yield return null;
            _shelf.Enabled = true;
        }
    }

    [Fact]
    public void A_view_that_fails_is_told_of_once_and_keeps_nobody_else_from_showing()
    {
        Put(1, "broken");
        Put(2, "forge");
        _shelf.UpdateView();
        Step();
        Assert.Equal(2, _shelf.Count);
        Assert.Contains("broken sign", Assert.Single(_errors));

        _signs.Clear();
        _shelf.UpdateView();
        Step();
        Assert.True(_shelf.IsEmpty);
        // Both views reach the pool although the broken one throws in Dispose. That is the second
        // error; the extra frame proves that neither failure is repeated.
        Assert.Equal(2, _shelf.ViewsPool.Children.Count);
        _stage.Frame(0.02f);
        Assert.Equal(2, _errors.Count);
    }

    [Fact]
    public void A_frame_without_news_allocates_nothing()
    {
        for (var i = 0; i < 50; i++) Put(i, "sign " + i);
        _shelf.UpdateView();
        Assert.Equal(0, Leftovers.Of(() =>
        {
            _stage.Frame(0.02f);
            // Walking the shelf is part of the measured work, so its enumerator must not allocate
            // either.
            foreach (var view in _shelf) view.Touch();
        }));
    }

    private void Put(int id, string text) => _signs[id] = new Sign(text);

    /// <summary>
    /// Returns the shared list itself, not a copy, so a result must be checked before the next step
    /// clears it.
    /// </summary>
    private List<string> Step()
    {
        _told.Clear();
        _stage.Frame(FrameTime.Fixed);
        return _told;
    }

    private sealed class Screens : Component;

    private sealed record Sign(string Text)
    {
        public bool IsMoving { get; set; }
    }

    private sealed class SignView(List<string> told) : GameView<Sign>
    {
        private int _touches;

        /// <summary>
        /// The pattern is also false for a view without a model.
        /// </summary>
        public override bool IsLocked => Model is { IsMoving: true };

        public void Touch() => _touches++;

        protected override void OnUpdate()
        {
            if (Model!.Text == "broken") throw new InvalidOperationException("broken sign");
            told.Add("show " + Model.Text);
        }

        /// <summary>
        /// Throws before the base call, so the manager has to cope with a view whose own clean-up
        /// never ran.
        /// </summary>
        protected override void Dispose(bool disposing)
        {
            if (Model!.Text == "broken") throw new InvalidOperationException("stuck sign");
            base.Dispose(disposing);
        }
    }

    private sealed class Shelf(SortedDictionary<int, Sign> signs, List<string> told) : GameViewManager<SignView>
    {
        protected override void OnCreated() => Initialize();

        protected override GameView CreateView(SceneObject scenode) => scenode.Add(new SignView(told));

        protected override bool UpdateViews()
        {
            foreach (var (id, sign) in signs) AddOrUpdateView(id, sign);
            return true;
        }

        /// <summary>
        /// Looks only at the id; a sign replaced under the same id is dealt with by
        /// AddOrUpdateView.
        /// </summary>
        protected override bool IsViewVisible(GameView view) => signs.ContainsKey(view.GetId());
    }
}
