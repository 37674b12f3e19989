/*
 * Shows the user agreement and holds the player there until it has been scrolled to the end and
 * accepted. OnPush reads the text for the current language, or the en-US one if that can't be
 * read, and gives it to the view in paragraphs. A scroll value of 0 enables the accept button;
 * accepting stores the setting and goes on to the state named in PushParams. If neither text can
 * be read, it goes on at once and leaves the setting unwritten.
 */
using Brindlemor.Engine.Platform;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>What players and makers of the game can expect from each other. It comes once, before everything else.</summary>
public sealed class QuiltarUserAgreementSubstate : QuiltarSubstate<QuiltarUserAgreementBehaviour>
{
    private const string UserAgreementFile = "/UserAgreement";
    private const string OpenParagraphToken = "<p>";
    private const string CloseParagraphToken = "</p>";
    private const string FallbackFolder = "Localization/en-US";

    private PushParams _pushParams = null!;

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _pushParams = args.NeedOnly<PushParams>("QuiltarUserAgreementSubstate.PushParams is expected as state argument");

        if ((ReadText(AppTools!.LocalizationManager.AssetsFolderPath) ?? ReadText(FallbackFolder)) is { } text)
        {
            // Filled before the scroll event is hooked, since an empty list would report its end
            // and enable the accept button unread.
            SubstateBehaviour.Fill(SplitIntoParagraphs(text));
            SubstateBehaviour.EmailClicked += OnEmailClicked;
            SubstateBehaviour.UrlClicked += OpenUrl;
            SubstateBehaviour.ScrollValueChanged += OnScrollValueChanged;
        }
        else
        {
            // Nobody is kept out of the game for a lost file. The next start asks again.
            GoOn();
        }
    }

    protected override void OnPop()
    {
        base.OnPop();
        // Removing a handler that was not added does nothing, so this also holds when no text was
        // found.
        SubstateBehaviour.EmailClicked -= OnEmailClicked;
        SubstateBehaviour.UrlClicked -= OpenUrl;
        SubstateBehaviour.ScrollValueChanged -= OnScrollValueChanged;
    }

    /// <summary>The player accepts.</summary>
    protected override void OnClose()
    {
        base.OnClose();
        AppTools!.UserSettings.SetValue(_pushParams.AgreementSettingKey, true);
        GoOn();
    }

    /// <summary>
    /// Splits at the opening token, then drops the closing ones and blank pieces. Two marked
    /// paragraphs split into three pieces, and the empty one before the first token falls away;
    /// text standing there would be kept as a paragraph.
    /// </summary>
    private static IEnumerable<string> SplitIntoParagraphs(string text) =>
        text.Split(OpenParagraphToken)
            .Select(paragraph => paragraph.Replace(CloseParagraphToken, "", StringComparison.Ordinal).Trim())
            .Where(paragraph => paragraph != "");

    /// <summary>
    /// An IOException counts as a missing text and gives null, which sends OnPush to its next
    /// choice; other exceptions pass through.
    /// </summary>
    private string? ReadText(string folder)
    {
        try
        {
            return AppTools!.FileSystem.GetFolder(FolderId.ApplicationResources).ReadText(folder + UserAgreementFile);
        }
        catch (IOException exception)
        {
            Console.LogException(this, exception);
            return null;
        }
    }

    private void GoOn() => StateManager.SetState(_pushParams.NextStateType, _pushParams.NextStateParams);

    private void OnScrollValueChanged(float value)
    {
        // Nothing disables the button again, so it stays usable when the player scrolls back up.
        if (value == 0) SubstateBehaviour.EnableAcceptButton();
    }

    private void OnEmailClicked(string address) => OpenUrl("mailto:" + address);

    private void OpenUrl(string address)
    {
        if (!Links.Open(address)) Console.LogError(this, "Invalid url: \"{0}\"", address);
    }

    /// <param name="AgreementSettingKey">Written when the player accepts.</param>
    /// <param name="NextStateType">What comes then, and with what.</param>
    public sealed record PushParams(string AgreementSettingKey, Type NextStateType, object?[] NextStateParams);
}
