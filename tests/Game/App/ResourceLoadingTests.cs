/*
 * Checks that a damaged bundle ends the loading with a telling cause and leaves Resources unmarked
 * as ready but able to load a whole bundle next, and that a second loading asks the server
 * nothing.
 */
using Brindlemor.Game.App.Resources;
using Xunit;

namespace Brindlemor.Tests.Game.App;

public sealed class ResourceLoadingTests : ResourceFixture
{
    [Theory]
    [InlineData("altered on the way", "wrong checksum")]
    [InlineData("cut off on the way", "GetBundle HTTP error: ")]
    [InlineData("catalogues/UI.json", "\"UI\"")]
    [InlineData("catalogues/Effects.json", "\"Effects\"")]
    [InlineData("models/coast_1.model", "coast_1")]
    [InlineData("sounds/battle.ogg", "battle")]
    public void A_faulty_bundle_ends_the_loading_with_the_cause_and_a_second_attempt_succeeds(string fault, string cause)
    {
        var whole = Bundle();
        // The first case overwrites the last 100 bytes with zeros and keeps the length, so the
        // checksum has to notice it; the last builds a bundle with the named entry at fault.
        var failure = fault switch
        {
            "altered on the way" => Load(whole, [.. whole[..^100], .. new byte[100]]),
            "cut off on the way" => Load(whole, null),
            _ => Load(Bundle(fault)),
        };
        Assert.Contains(cause, failure);
        Assert.False(Resources.IsSharedResourcesInited || Resources.IsGameResourcesInited);

        Assert.Equal("", Load(whole));
        Assert.Same(Audio.AudioResources!.GetAudioClip(AudioClipId.BackgroundMenu), Music);
    }

    [Fact]
    public void What_was_read_once_is_neither_fetched_nor_read_again()
    {
        Assert.Throws<InvalidOperationException>(() => Resources.LoadAndInitSharedResources());
        Assert.Equal("", Load(Bundle()));
        // Forgets the questions of the first loading, so that those of the second are counted
        // alone.
        Server.Questions.Clear();
        Assert.Equal("", Load(Bundle()));
        Assert.Empty(Server.Questions);
        Assert.Equal((1, null), (Resources.Progress, Resources.WaitHandle));
    }
}
