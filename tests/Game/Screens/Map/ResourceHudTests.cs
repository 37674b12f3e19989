/*
 * Checks that numbers on the screen run to a new value instead of jumping there. Each test builds
 * its controls on a page of a bare test screen, shows it, sets values and reads the text while the
 * number is still running and after it has arrived. The waits are chosen so that a count that
 * starts from the wrong number, or starts twice, falls outside the expected range.
 */
using System.Globalization;
using Brindlemor.Engine;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;
using Brindlemor.GameCommon.Economy;
using Brindlemor.Tests.Game.Ui;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

public sealed class ResourceHudTests : IDisposable
{
    private readonly TestScreen _screen = new();
    private readonly Area _page;

    public ResourceHudTests() => _page = _screen.Ui.Pinned(Alignment.MiddleCenter);

    public void Dispose()
    {
        // The screen goes first, so that errors raised while it closes are counted too.
        _screen.Dispose();
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void Counters_count_to_new_values_from_whatever_they_show()
    {
        var (coins, storage) = (_page.Counter(100, 0, 200, "coins"), _page.Counter(400, 0, 300, "storage", hasBar: true));
        var hud = _page.Add(
            new UiHudAnimation { QuilcoinsText = coins.Text, StorageText = storage.Text, StorageProgress = storage.Bar, AnimationCurve = Curve.Linear });
        _screen.Show();
        Assert.Equal("0 0/0", Look());

        hud.SetResource(new ResourceArray(new ResourceValue(ResourceTypeId.Quilcoins, 100)));
        hud.SetStorage(300, 400);
        _screen.Wait(0.5f);
        Assert.InRange(Number(coins.Text.Text), 40, 60);
        // A new goal in the middle of the count. From about 50 towards 1, a tenth of the way leads
        // to about 45; starting over from 0 or from 100 would miss the range below.
        hud.SetResource(new ResourceArray(new ResourceValue(ResourceTypeId.Quilcoins, 1)));
        _screen.Wait(0.1f);
        Assert.InRange(Number(coins.Text.Text), 30, 55);
        _screen.Wait(1.1f);
        Assert.Equal(("1 300/400", 0.75f), (Look(), storage.Bar!.Value));

        string Look() => $"{coins.Text.Text} {storage.Text.Text}";
    }

    [Fact]
    public void An_amount_counts_once_for_each_new_number_and_is_red_when_there_is_too_little()
    {
        var amount = _page.Amount(100, 100);
        amount.Text.Host.Add(new IntTextUiAnimation { Duration = 0.5f });
        var value = _page.Add(new ResourceValueBehaviour { Amount = amount });
        _screen.Show();
        value.SetValue(40, true);
        Assert.Equal(("40", Theme.White), (value.ValueText, amount.Text.Color));

        value.SetValue(90, false);
        _screen.Wait(0.2f);
        // The same number again mustn't restart the count. It takes 0.5 and 0.2 + 0.4 have passed
        // at the end; started anew here, it would have had only 0.4 and not reached 90.
        value.SetValue(90, false);
        Assert.Equal(Theme.Bad, amount.Text.Color);
        Assert.InRange(Number(value.ValueText), 41, 89);
        _screen.Wait(0.4f);
        Assert.Equal("90", value.ValueText);
        value.SetValue("??", true);
        _screen.Wait(0.1f);
        Assert.Equal("??", value.ValueText);
        // After a text that isn't a number there is nothing to count from, so 7 stands there at
        // once.
        value.SetValue(7, true);
        Assert.Equal("7", value.ValueText);
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
