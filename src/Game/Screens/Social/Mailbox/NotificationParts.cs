using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Social;

/// <summary>What all rows of the mailbox have.</summary>
/// <param name="Sender">None where nobody has written.</param>
/// <param name="Name">Of who has written, or of what it is about.</param>
public sealed record NotificationParts(Area Card, LayoutElement LayoutElement, UserInfoBehaviour? Sender, Label Name, Label ReceivedAgoText, Label MessageText)
{
    public const float Width = 1436;
    public const float Height = 124;

    /// <summary>What stands at the right: a button for more, and one that ends it.</summary>
    public const float ActionX = Width - 336;

    /// <summary>Builds a row from somebody, or about something that has a picture.</summary>
    public static NotificationParts Build(Kit ui, SceneObject place, string? picture = null)
    {
        var card = ui.Card(place, Width, Height);
        var line = card.Part(132, 8, ActionX - 232, 56);
        line.Add(new HorizontalLayout { Spacing = 12, ChildAlignment = Alignment.MiddleLeft, KeepsInside = true });
        var name = line.Part(0, 0, 100, 56).Add(Area.LabelOf(Theme.Name, Alignment.MiddleLeft));
        UserInfoBehaviour? sender = null;
        if (picture == null) sender = card.Add(new UserInfoBehaviour { Avatar = card.Avatar(18, 16, 92), Name = name, Info = line.Info(0, 28, 44) });
        else card.Picture(64, 62, 80, picture);
        var ago = line.Part(0, 0, 100, 56).Add(Area.LabelOf(Theme.Small.In(Theme.Muted), Alignment.MiddleLeft));
        // A letter is read here or nowhere.
        var message = card.Part(132, 53, ActionX - 232, 60).Add(Area.LabelOf(Theme.Text.In(Theme.White), Alignment.MiddleLeft));
        (message.Wraps, message.LineHeight) = (true, 1.2f);
        return new NotificationParts(card, card.Add(new LayoutElement { PreferredHeight = Height }), sender, name, ago, message);
    }

    public Button Action() => Card.Button(ActionX, 26, 210, 72, size: 26);

    public Button End() => Card.Hex(Width - 62, 62, "delete", 84);
}
