namespace Brindlemor.Game.Screens.Menu;

internal static class Failures
{
    private static readonly (string Mark, string Text)[] Known =
    [
        (" HTTP error: ", "errors.request_unanswered"),
        (" response error: ", "errors.request_refused"),
    ];

    /// <summary>Why a request has failed, in the player's language as far as the words are ours; what a server says is shown as it came.</summary>
    public static string Explain(this IAsyncOperation request)
    {
        var status = request.StatusText;
        foreach (var (mark, text) in Known)
        {
            var end = status.IndexOf(mark, StringComparison.Ordinal);
            if (end >= 0) return text.Localized().Fill(status[..end], status[(end + mark.Length)..]);
        }
        return status;
    }
}
