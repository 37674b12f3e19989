/*
 * Checks the services that hang on the application root: dependency scopes, folders, language,
 * console and the pool of views. The fixture supplies the running root, and the tests reach the
 * services through its static members or add their own scene objects below it. Errors collects
 * what is logged, so several tests compare it exactly, to prove that one error and no more was
 * told.
 */
using System.Globalization;
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Game.Foundation.Settings;
using Brindlemor.Game.Foundation.Texts;
using Brindlemor.Game.Foundation.Views;
using Xunit;

namespace Brindlemor.Tests.Game.Foundation;

public sealed class ServiceTests : FrameworkFixture
{
    [Fact]
    public void A_second_root_is_refused_and_leaves_the_first_alone()
    {
        var second = Stage.Scenes.Active.Add("second").Add<TestRoot>();
        Assert.Contains("Only one instance of AppRoot is allowed", Assert.Single(Errors));
        // Taking down the refused root must not clear the static state that belongs to the first;
        // the frame after it gives the removal time to happen.
        second.Host.Destroy();
        Frames(1);
        Assert.True(TavroAppRoot.IsCreated);
        Assert.NotNull(Root.ResolveDependency<IConsole>());
    }

    [Fact]
    public void A_scope_answers_before_those_above_it_and_sees_what_they_get_later()
    {
        var screen = Root.Host.AddChild("screen");
        var own = TavroAppRoot.CreateDependencyContainer(screen);
        var view = screen.AddChild("view").Add<View>();
        // The failed lookup comes first on purpose: if the miss were remembered, the later
        // registration at the root would stay unseen from here.
        Assert.Null(view.ResolveDependency<Random>());
        ((TavroIocContainer)TavroAppRoot.RootDependencyResolver!).Register(Stage.Random);
        Assert.Same(Stage.Random, view.ResolveDependency<Random>());
        var other = new Random(2);
        own.Register(other);
        Assert.Same(other, view.ResolveDependency<Random>());
        // Lookups go upwards, so what the screen registers stays hidden from the root above it.
        Assert.Same(Stage.Random, Root.ResolveDependency<Random>());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_registered_class_is_made_once_for_all_or_anew_for_each(bool asSingleton)
    {
        var scope = (TavroIocContainer)TavroAppRoot.RootDependencyResolver!;
        var (numbers, list) = (typeof(IEnumerable<int>), typeof(List<int>));
        scope.Register(numbers, list, asSingleton);
        var first = scope.Resolve<IEnumerable<int>>();
        Assert.IsType(list, first);
        // Two lookups must give the same object exactly when the class was registered as a
        // singleton.
        Assert.Equal(asSingleton, ReferenceEquals(first, scope.Resolve<IEnumerable<int>>()));
        // Random is no sequence of numbers, so the mismatch is refused at registration and not at
        // the first lookup.
        Assert.Throws<ArgumentException>(() => scope.Register(numbers, typeof(Random), asSingleton));
    }

    [Theory]
    [InlineData("", "a.txt", true)]
    [InlineData("/", "a.txt", true)]
    [InlineData("/data", "sub/a.txt", true)]
    [InlineData("/data/", "a.txt", true)]
    [InlineData("/data/", "../database/a.txt", false)]
    [InlineData("/data", "/etc/passwd", false)]
    public void A_folder_gives_what_lies_in_it_however_its_path_is_written(string folder, string file, bool isInside)
    {
        // Kept as a function so that the refusal can be caught by the assertion. "/data/" with
        // "../database/a.txt" leads to "/database/a.txt", which begins with the same letters as
        // the folder, so comparing text without the closing separator would let it pass. A rooted
        // path such as "/etc/passwd" replaces the folder altogether when combined.
        var path = () => TavroAppRoot.AppTools!.FileSystem.GetMutableFolder(folder).GetFullPath(file);
        if (isInside) Assert.Equal(System.IO.Path.GetFullPath(System.IO.Path.Combine(folder, file)), path());
        else Assert.Throws<IOException>(path);
    }

    [Fact]
    public void Numbers_and_capitals_follow_the_language_and_not_the_system()
    {
        // Turkish writes a decimal comma and turns i into a dotted capital, so both halves of the
        // expected text would differ if this culture stayed in force.
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("tr-TR");
        TavroAppRoot.AppTools!.LocalizationManager.Culture = CultureInfo.GetCultureInfo("en-US");
        Assert.Equal("BUILDING 1.5", $"building {1.5}".ToUpper(CultureInfo.CurrentCulture));
    }

    [Fact]
    public void Texts_follow_the_language_and_plain_text_passes_through()
    {
        var texts = (TavroLocalizationManager)TavroAppRoot.AppTools!.LocalizationManager;
        // No language is set yet, so the key itself comes back.
        Assert.Equal("buttons.cancel", "buttons.cancel".Localized());
        texts.Culture = CultureInfo.GetCultureInfo("en-US");
        // Keys are found whatever their case.
        Assert.Equal("Cancel", "Buttons.CANCEL".Localized());
        texts.Culture = CultureInfo.GetCultureInfo("ru-RU");
        Assert.Equal("Отменить", "buttons.cancel".Localized());
        Assert.Equal("Some {0} text", "Some {0} text".Localized());

        texts.Culture = CultureInfo.GetCultureInfo("fr-FR");
        Assert.Contains("Localization/fr-FR/Text", Assert.Single(Errors));
        // A language without texts costs one error and drops the Russian ones: the key returns,
        // not the last known translation.
        Assert.Equal("buttons.cancel", "buttons.cancel".Localized());
    }

    [Theory]
    [InlineData(10, "twelve {0}..", "twelve {0}...")]
    [InlineData(10, "exactly 10", "exactly 10")]
    [InlineData(-5, "braces {0} stay", "braces {0} stay")]
    public void A_log_line_is_cut_only_where_it_is_too_long(int limit, string text, string logged)
    {
        var console = TavroAppRoot.AppTools!.Console;
        // The first text has 12 characters: the first 10 stay and three dots follow. The second
        // has exactly 10 and stays whole, and a negative limit cuts nothing.
        console.MaxMessageLength = limit;
        console.LogError(text);
        console.MaxMessageLength = 0;
        // Two placeholders but one argument cannot be formatted, so the pattern is logged as it
        // stands. The limit of 0 also leaves it uncut.
        console.LogError(Root, "{0} {1}", "wrong");
        Assert.Equal([logged, "[AppRoot]: {0} {1}"], Errors);
    }

    [Fact]
    public void Views_come_back_from_the_pool_and_two_asked_for_at_once_are_two()
    {
        var made = 0;
        var pool = new SceneObject("pool", Root.Host).Add<TavroResourceManager>();
        Assert.Throws<InvalidOperationException>(() => pool.GetResource(5));
        pool.ResourceFactory = new Factory(() => made++);
        ITavroResource first = pool.GetResource(5), second = pool.GetResource(5);
        Assert.Equal((1, 2), (first.Id, second.Id));
        // Changed here to see that the next user gets the view with its default layer.
        first.RootTransform!.Layer = Layer.Unit;
        first.Dispose();
        // If a second Dispose put the view into the pool again, the two requests below would both
        // receive it.
        first.Dispose();
        second.Dispose();

        ITavroResource again = pool.GetResource(5), other = pool.GetResource(5);
        // The views return in the order they were given back, and the factory has still been
        // called just twice.
        Assert.Equal((first, second, 2), (again, other, made));
        Assert.Equal(Layer.Default, again.RootTransform!.Layer);
        // A view from the pool stays inactive until it is given a parent.
        Assert.False(again.RootTransform.ActiveInTree);
        again.ParentTransform = Root.Host;
        Assert.True(again.RootTransform.ActiveInTree);

        other.Dispose();
        pool.ClearResourcePool();
        // The cleared pool has nothing to offer, so a new view is made and numbered on from 2.
        Assert.Equal(3, pool.GetResource(5).Id);
        // The scene object goes behind the back of its resource, which must then answer with empty
        // values instead of failing.
        again.RootTransform.Destroy();
        Frames(1);
        Assert.Equal((null, Vector3.Zero, false), (again.RootTransform, again.Position, again.Enabled));
        Assert.Empty(Errors);
    }

    private sealed class View : TavroScenelet;

    /// <summary>
    /// Ignores the type asked for and reports each creation, so the test can tell new views from
    /// reused ones.
    /// </summary>
    private sealed class Factory(Action made) : ITavroResourceFactory
    {
        public SceneObject CreateResource(int resourceTypeId)
        {
            made();
            return new SceneObject();
        }
    }
}
