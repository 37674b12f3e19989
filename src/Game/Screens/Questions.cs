namespace Brindlemor.Game.Screens;

internal static class Questions
{
    /// <summary>Asks before something is lost for good. Without a yes, nothing happens.</summary>
    public static void AskBeforeLoss(this IAppTools tools, string text, string title, Action agreed)
    {
        var question = tools.ConfirmationBox(text, title, PopupMessageTypeId.Warning);
        question.LosesSomething = true;
        question.PopupClosed += (_, e) =>
        {
            if (e.Command == PopupCommandId.Ok) agreed();
        };
    }
}
