using System.Text.RegularExpressions;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>A long text in which addresses can be clicked. It can be accepted once somebody has told that it was read.</summary>
public sealed partial class QuiltarUserAgreementBehaviour : QuiltarSubstateBehaviour
{
    public event Action<string>? EmailClicked;
    public event Action<string>? UrlClicked;

    /// <summary>Exactly 0 at the end, which is where a text begins that needs no scrolling.</summary>
    public event Action<float>? ScrollValueChanged;

    public required Label Caption { get; init; }
    public required Button Accept { get; init; }
    public required ScrollList List { get; init; }

    /// <summary>Adds an empty paragraph to the list.</summary>
    public required Func<Label> Paragraph { get; init; }

    public void Fill(IEnumerable<string> paragraphs)
    {
        foreach (var text in paragraphs)
        {
            var label = Paragraph();
            label.Text = text;
            var links = label.Host.Add(new TextLinks());
            links.Mark(Email, Theme.Gold, address => Stage.Log.Raise(EmailClicked, address, nameof(EmailClicked)));
            links.Mark(Url, Theme.Gold, address => Stage.Log.Raise(UrlClicked, address, nameof(UrlClicked)));
        }
        // An empty list would tell that its end is seen.
        List.Layout.LayoutNow();
    }

    public void EnableAcceptButton()
    {
        Accept.IsInteractable = true;
        Accept.Text = "buttons.accept".Localized();
    }

    protected override void OnCreated()
    {
        Caption.Text = "user_agreement.caption".Localized();
        Accept.Text = "user_agreement.read_first".Localized();
        Accept.IsInteractable = false;
        Accept.Clicked += () => QuiltarSubstate.OnButtonClick(ButtonClickId.Default);
        Accept.Clicked += OnCloseClicked;
        List.View.VerticalBar!.Changed += value => Stage.Log.Raise(ScrollValueChanged, value, nameof(ScrollValueChanged));
    }

    [GeneratedRegex(@"\w+([-+.']\w+)*@\w+([-.]\w+)*\.\w+([-.]\w+)*")]
    private static partial Regex Email { get; }

    [GeneratedRegex(@"https?://([\w-]+\.)+[\w-]+(/[\w./?%&=-]*)?")]
    private static partial Regex Url { get; }
}
