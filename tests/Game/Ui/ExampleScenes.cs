/*
 * Builds three small scenes and holds the views that give them behaviour. A builder lays out the
 * controls and passes them to a view through required properties, so a view can't be constructed
 * without them. The view's OnCreated then fills in texts and connects clicks. Rows and panels
 * report to each other by direct reference: a WorldRow calls its dialog, and a PanelView switches
 * its partner off.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Tests.Game.Ui;

/// <summary>Three scenes as all screens are written: a function that reads like the picture, and views that name what they need.</summary>
internal static class ExampleScenes
{
    /// <summary>Loaded twice it shows two boxes, one over the other.</summary>
    public static SceneObject MessageBox(Kit ui)
    {
        // The initialiser below runs from top to bottom, so the order of the two footer calls is
        // the order in which the buttons are made.
        var notice = ui.Notice();
        return ui.Scene(new MessageBoxView
        {
            Title = notice.Window.Header(),
            Icon = notice.Icon,
            Message = notice.Message,
            Cancel = notice.Footer.Button(),
            Ok = notice.Footer.Button(ButtonStyle.Danger),
            ShowAnimation = notice.Window.PopIn(),
            HideAnimation = notice.Window.PopOut(),
        });
    }

    /// <summary>A list whose rows know their dialog.</summary>
    public static SceneObject Worlds(Kit ui)
    {
        // The positions and alignments of the columns come back in the row below, at 108, 620 and
        // 1356. Change both together, or headings and values no longer line up.
        var table = ui.Table(10, (108, TextAlign.Left), (620, TextAlign.Left), (1356, TextAlign.Right));
        return ui.Scene(new WorldsView
        {
            Title = table.Window.Header(),
            Back = table.Window.Back(),
            Headings = table.Headings,
            Rows = table.List.Content,
            Row = (dialog, parent) =>
            {
                // The dialog comes in as a parameter because the view is still being built while
                // this function is assigned to it. WorldsView passes itself when it calls.
                var card = ui.Card(parent, 1388, 94);
                return card.Add(new WorldRow
                {
                    Dialog = dialog,
                    Button = card.Clickable(),
                    Emblem = card.Picture(56, 47, 66),
                    Name = card.Text(Theme.Name, 108, 47, 480),
                    Levels = card.Text(Theme.Name.Of(28), 620, 47, 220),
                    Players = card.Text(Theme.Name.Of(28), 1356, 47, 300, TextAlign.Right),
                });
            },
        });
    }

    /// <summary>Two panels of which only one is open: each knows the other.</summary>
    public static SceneObject Panels(Kit ui)
    {
        // Frames are 440 wide: this one reaches from 24 to 464 and the other from 1456 to 1896,
        // which leaves 24 free at either edge of a canvas 1920 wide.
        var chat = Panel(ui, Alignment.MiddleLeft, 24, "chat", 76);
        var army = Panel(ui, Alignment.MiddleRight, 1456, "army", 1848);
        (chat.Other, army.Other) = (army, chat);
        return ui.Scene(new PanelsView { Chat = chat, Army = army });
    }

    private static PanelView Panel(Kit ui, Alignment side, float x, string picture, float buttonX)
    {
        var panel = ui.Pinned(side).Frame("window", x, 232, 440, 560);
        var button = ui.Pinned(side).Hex(buttonX, 1004, picture);
        // Closed at first, so the first click on the button opens it.
        panel.Host.Active = false;
        // The view sits on the button, not on the frame, because it switches the frame off and the
        // button has to stay usable.
        return button.Host.Add(new PanelView { Content = panel, Toggle = button });
    }
}

internal sealed class MessageBoxView : Component
{
    public required Label Title { get; init; }
    public required Picture Icon { get; init; }
    public required Label Message { get; init; }
    public required Button Cancel { get; init; }
    public required Button Ok { get; init; }
    public required UiAnimation ShowAnimation { get; init; }
    public required UiAnimation HideAnimation { get; init; }

    protected override void OnCreated()
    {
        (Title.Text, Message.Text) = (
            "Leave this world?", "Your realm will be lost and the other players will divide your lands. Heroes and rewards stay with you.");
        Icon.Sprite = Sprites.BuiltIn["warning"];
        (Cancel.Text, Ok.Text) = ("Cancel", "OK");
        // The scene is looked up from this box's own host at the moment of the click, so of two
        // loaded copies only the clicked one is unloaded.
        Ok.Clicked += () => Stage.Scenes.Unload(Host.Scene!);
    }
}

/// <summary>
/// Fills the table and keeps at most one row chosen. Rows don't mark themselves; they go through
/// Choose, which knows the row chosen before.
/// </summary>
internal sealed class WorldsView : Component
{
    public required Label Title { get; init; }
    public required Button Back { get; init; }
    public required IReadOnlyList<Label> Headings { get; init; }
    public required SceneObject Rows { get; init; }
    public required Func<WorldsView, SceneObject, WorldRow> Row { get; init; }
    /// <summary>
    /// Null until a row is clicked for the first time.
    /// </summary>
    public WorldRow? Chosen { get; private set; }

    public void Choose(WorldRow row)
    {
        // The old mark is cleared before the new one is set. In the opposite order, choosing the
        // same row twice would leave it unmarked.
        if (Chosen != null) Chosen.Button.IsChosen = false;
        Chosen = row;
        row.Button.IsChosen = true;
    }

    protected override void OnCreated()
    {
        (Title.Text, Back.Text) = ("Worlds", "Back");
        string[] headings = ["World", "Levels", "Players"];
        // Headings must hold at least as many labels as there are names here, in the order of the
        // table's columns.
        for (var i = 0; i < headings.Length; i++) Headings[i].Text = headings[i];
        string[] names = ["Tutorial: first steps", "Last Harvest", "Amber Coast", "Three Rivers", "Ostermark", "Silent Steppe", "Green Hollow", "Old Marches"];
        for (var i = 0; i < names.Length; i++)
        {
            // Hands over this view as the row's dialog and the list's content as its parent.
            var row = Row(this, Rows);
            row.Name.Text = names[i];
            // Runs from emblem_01 to emblem_08. The zero is fixed, so the pattern holds for up to
            // nine names.
            row.Emblem.Sprite = Sprites.BuiltIn[$"emblem_0{i + 1}"];
            // Made-up values that differ by row: the first shows "1 - 5" and "27/500", the last "8
            // - 26" and "454/500".
            row.Levels.Write($"{i + 1} - {3 * i + 5}");
            row.Players.Write($"{61 * i + 27}/{500}");
        }
    }
}

internal sealed class WorldRow : Component
{
    public required WorldsView Dialog { get; init; }
    public required Button Button { get; init; }
    public required Picture Emblem { get; init; }
    public required Label Name { get; init; }
    public required Label Levels { get; init; }
    public required Label Players { get; init; }

    /// <summary>
    /// The row passes itself on, so the dialog needs no index to know which one was clicked.
    /// </summary>
    protected override void OnCreated() => Button.Clicked += () => Dialog.Choose(this);
}

internal sealed class PanelsView : Component
{
    public required PanelView Chat { get; init; }
    public required PanelView Army { get; init; }
}

/// <summary>
/// A panel with the button that opens and closes it. At most one of two linked panels is open, as
/// long as they are switched by their buttons.
/// </summary>
internal sealed class PanelView : Component
{
    public required SceneObject Content { get; init; }
    public required Button Toggle { get; init; }
    /// <summary>
    /// Settable afterwards, unlike the rest, because two panels that name each other can't both be
    /// complete at construction. Left null, the panel works alone.
    /// </summary>
    public PanelView? Other { get; set; }

    protected override void OnCreated() => Toggle.Clicked += () =>
    {
        Content.Active = !Content.Active;
        // Only opening affects the other panel; closing this one leaves it as it is. Its content
        // is switched directly, not through its button, so nothing calls back.
        if (Content.Active && Other != null) Other.Content.Active = false;
    };
}
