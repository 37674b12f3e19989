using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Foundation.Views;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Xunit;

namespace Brindlemor.Tests.Game.Ui.Controls;

public sealed class ControlTests : IDisposable
{
    private readonly TestScreen _screen = new();
    private readonly List<string> _told = [];
    private readonly Area _page;

    public ControlTests() => _page = _screen.Ui.Pinned(Alignment.MiddleCenter);

    public void Dispose()
    {
        _screen.Dispose();
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void A_tab_opens_its_page_and_closes_the_others()
    {
        var tabs = _page.Tabs(100, 100, 3);
        var view = _page.Add(new Pages(_told) { Menus = [.. tabs.Select(tab => new MenuUI(tab, _page.Part(100, 200, 400, 400).Host))] });
        _screen.Show();
        Assert.Equal("*..", Look());
        _screen.Click(tabs[2].Button);
        _screen.Click(tabs[2].Button);
        Assert.Equal("..*", Look());
        Assert.Equal(["2"], _told);

        string Look() => string.Concat(view.Menus.Select(menu => (menu.MenuContent.Active, menu.MenuImage.Sprite!.Name, menu.Caption.Color == Theme.White) switch
        {
            (true, "frames/tab", true) => '*',
            (false, "frames/tab_off", false) => '.',
            _ => '?',
        }));
    }

    [Fact]
    public void A_choice_tells_of_clicks_but_not_of_what_code_changes()
    {
        var row = _page.Part(100, 100, 600, 100);
        for (var i = 0; i < 3; i++) row.Part(i * 150, 0, 100, 100).CheckBox(0, 50);
        var choice = row.Add(new ToggleTab());
        choice.SubscribeOnToggleClick((isOther, index) => _told.Add($"{index}{(isOther ? " is new" : "")}"));
        choice.SubscribeOnToggleClick((_, _) => _told.Add("a second listener"));
        _screen.Show();

        _screen.Click(choice.Toggles[1]);
        _screen.Click(choice.Toggles[1]);
        choice.SetToggleIndex(2);
        choice.LockToggleTab(true);
        _screen.Click(choice.Toggles[0]);
        Assert.Equal([false, false, true], choice.Toggles.Select(toggle => toggle.IsOn));
        choice.LockToggleTab(false);
        _screen.Click(choice.Toggles[0]);
        Assert.Equal(["1 is new", "1", "0 is new"], _told);
        Assert.Equal([true, false, false], choice.Toggles.Select(toggle => toggle.IsOn));
    }

    [Fact]
    public void A_button_that_is_held_explains_itself_and_is_not_clicked()
    {
        var bubble = _page.Part(0, 0, 100, 100).Add(new Bubble());
        bubble.Enabled = false;
        _page.Add(new GameCanvasSharedUiData { Tooltip = bubble });
        var button = _page.Button(300, 300, 300, 96);
        button.Clicked += () => _told.Add("clicked");
        var help = button.Host.Add(new ButtonTooltipController { LocalizeTextId = "Collects everything", DisableLocalizedTextId = "Nothing to collect" });
        _screen.Show();

        _screen.Click(button);
        Assert.Equal(["clicked"], _told);

        _screen.Press();
        _screen.Wait(0.3f);
        Assert.Equal(("Collects everything", true, help.Anchor), (bubble.Text, bubble.Enabled, bubble.Anchor));
        _screen.LetGo();
        Assert.False(bubble.Enabled);
        Assert.Equal(["clicked"], _told);

        button.IsInteractable = false;
        _screen.Press();
        _screen.Wait(0.3f);
        Assert.Equal("Nothing to collect", bubble.Text);
        _screen.Point(Vector2.Zero);
        Assert.False(bubble.Enabled);
        _screen.LetGo();
    }

    private sealed class Pages(List<string> told) : TabControlBehaviour<object>
    {
        protected override void OnTabIndexChanged(int tabIndex) => told.Add($"{tabIndex}");
    }

    private sealed class Bubble : TavroGameViewBehaviour, IUiTooltip
    {
        public string Text { get; set; } = "";
        public UiRect? Anchor { get; set; }

        protected override void Dispose(bool disposing)
        {
        }
    }
}
