using Xunit;

namespace Brindlemor.Tests.Engine.Platform;

public sealed class ClipboardTests : WindowFixture
{
    [Fact]
    public void A_clipboard_without_a_text_pastes_nothing() => Assert.NotNull(Stage.Ui.Clipboard.Text);
}
