using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

public sealed class SelectServerStateBehaviour : QuiltarBehaviour<SelectServerState>
{
    /// <summary>One for each server that a player could be on.</summary>
    public required IReadOnlyDictionary<ServerId, Button> Servers { get; init; }

    /// <param name="addressOf">What stands on the buttons.</param>
    public void Initialize(Func<ServerId, string> addressOf)
    {
        foreach (var (server, button) in Servers)
        {
            button.Text = addressOf(server);
            button.Clicked += OnButtonClick;
            button.Clicked += () => ParentState!.LoginToServer(server);
        }
    }
}
